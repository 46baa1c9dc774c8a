/*
 * Follows the title from its first visit to a logged-in player: the download question, the terms,
 * the join page for invited guests, the guest login and the nickname dialog. Each test starts as a
 * later visit with accepted terms and changes only what it needs before entering. Entering
 * discards the old title and builds a new one, so what must outlast a visit has to come from the
 * stored records or the shared singletons. Answers from the server arrive later and are waited
 * for.
 */
#include "game/base/adbrixmanager.h"
#include "game/downloads/mainloader.h"
#include "game/player/playerdatamanager.h"
#include "game/title/inputnick.h"
#include "game/title/loadingtips.h"
#include "game/title/loginyappomanager.h"
#include "game/title/titlejoinpage.h"
#include "game/title/userinforecord.h"
#include "tests/support/fulldisk.h"
#include "tests/title/titletest.h"

TEST_F(TitleTest, TheFirstVisitReportsTheKindOfDownloadBeforeItLoads)
{
    std::string reported;
    AdbrixManager::getInstance().reported.on(this, [&](const AdbrixManager::Report& report) { reported = report.name; });
    // The fixture counts one earlier visit, and only a first one is wanted here.
    Navigation::getInstance().titleCount = 0;
    for (const auto& [option, event] : {std::pair{2, "all_download_complete"}, {1, "chapter_first_download_complete"}, {0, ""}}) {
        LocalRecord(LocalMemory::KEY_DOWN_OPTION).save({{"option", option}});
        enter();
        // Polled until the loader exists, pressing the last button of whatever dialog is open on
        // the way.
        ASSERT_TRUE(until([this] {
            if (popups().isActivePopup()) allOf<BaseButton>(popups().currentPopup()).back()->triggered.emit(); // yes, download
            return !allOf<MainLoader>(title).empty();
        }));
        // The loader has just appeared, so the report must have come before it. Taking the name
        // empties it, and option 0 must leave it empty.
        EXPECT_EQ(std::exchange(reported, {}), event);
    }
}

TEST_F(TitleTest, ANewTitleForgetsTheLogin)
{
    enter();
    transport().zrLogined = true;
    enter();
    EXPECT_FALSE(transport().zrLogined);
}

TEST_F(TitleTest, TheTitleCanBeUsedUntilTheTermsAreThere)
{
    LocalRecord(LocalMemory::KEY_TERMS).reset();
    enter();
    // Tapped at once, before the terms can have arrived, and the tap must still be taken up.
    tap({640, 650});
    EXPECT_TRUE(transport().busy());
}

TEST_F(TitleTest, AnInvitedGuestFindsTheJoinPageOnce)
{
    Navigation::getInstance().induceJoin = true;
    enter();
    EXPECT_EQ(allOf<TitleJoinPage>(title).size(), 1u);
    title->backKeyPress();
    EXPECT_THAT(allOf<TitleJoinPage>(title), IsEmpty());
    EXPECT_THAT(wordsIn(title), Contains("Guest Mode"));
    // The invitation was used up by the first visit, so this one shows no join page.
    enter();
    EXPECT_THAT(allOf<TitleJoinPage>(title), IsEmpty());
}

TEST_F(TitleTest, ARecordWithoutAnIndexIsNoAccount)
{
    LocalRecord(LocalMemory::KEY_USER_INFO).save({{"guestId", "lost"}});
    enter();
    titleEvents().startLogin.emit();
    ASSERT_TRUE(until([] { return transport().zrLogined; }));
    // Has to be saved after the login but before the remaining answers bring up the nickname
    // dialog, or there would be nothing for it to empty.
    LocalMemory::saveToken("bell");
    awaitServer();

    const auto account = UserInfoRecord::load();
    EXPECT_THAT(account.guestId, testing::StartsWith("guest"));
    EXPECT_EQ(player().userData.name, account.guestId);
    EXPECT_EQ(player().yappoId(), account.guestIdx);
    EXPECT_EQ(allOf<InputNick>(popups().view).size(), 1u);
    EXPECT_EQ(LocalMemory::getToken(), "") << "the nickname's dialog empties the account's records";
}

TEST_F(TitleTest, TheNicknameFieldTakesOnlyWhatKeepsTheRules)
{
    // Hangul counts double against a limit of 14: "a", six syllables and "b" make 1 + 12 + 1 = 14,
    // while "a" and seven make 15. Input that breaks a rule is refused whole, not cut, which
    // leaves "a", and a single letter is too short to confirm.
    const struct {
        const char *typed, *result; // after an "a"
        bool ok;
    } cases[] = {
        {"b", "ab", true},
        {"bcdefghijklmn", "abcdefghijklmn", true},
        {"bcdefghijklmno", "a", false},
        {"가나다라마바b", "a가나다라마바b", true},
        {"가나다라마바사", "a", false},
        {"あアー灯", "aあアー灯", true},
        {"b_", "a", false},
        {"^b", "a", false},
        {"[b]", "a", false},
        {"\\`", "a\\`", true},
        {" é!", "a", false},
    };
    for (const auto& [typed, result, ok] : cases) {
        const auto dialog = popups().getPopup<InputNick>();
        auto& keyboard = engine::Keyboard::getInstance();
        keyboard.focus(allOf<TextInput>(dialog).front().get());
        keyboard.type("a");
        keyboard.type(typed);
        EXPECT_EQ(dialog->getNickName(), result);
        EXPECT_EQ(allOf<BaseButton>(dialog).back()->isClickAble(), ok) << typed;
        // Removed so that the next row starts with an empty field.
        dialog->remove();
    }
}

TEST_F(TitleTest, TheNicknamesRulesHoldForWhatIsStillBeingComposed)
{
    const auto dialog = popups().getPopup<InputNick>();
    const auto field = allOf<TextInput>(dialog).front();
    auto& keyboard = engine::Keyboard::getInstance();
    keyboard.focus(field.get());
    keyboard.compose("하");
    keyboard.type("하");
    keyboard.compose("늘");
    // The second syllable is still being composed, yet it already counts as part of the name.
    EXPECT_EQ(dialog->getNickName(), "하늘");
    EXPECT_TRUE(allOf<BaseButton>(dialog).back()->isClickAble());

    // Seven syllables now stand in the field, which is 14 and exactly full.
    keyboard.type("늘바람구름별");
    keyboard.compose("밤");
    EXPECT_THAT(wordsIn(field), ElementsAre("하늘바람구름별")) << "an eighth syllable is refused as it appears";
    EXPECT_EQ(dialog->getNickName(), "하늘바람구름별");
}

TEST_F(TitleTest, TheLoadingTipsHoldFadeAndComeRound)
{
    const auto tips = scene.add(make<LoadingTips>())->children();
    // A tip holds for 150 frames and fades into the next over 50, so 25 frames more bring the
    // second to half.
    step(150);
    EXPECT_EQ(tips[0]->alpha, 1);
    step(25);
    EXPECT_NEAR(tips[1]->alpha, 0.5, 0.03);
    // Brings the total to 7 * 200 + 20 frames, 20 into the first tip's second turn. The comparison
    // below gives 1 for that tip and 0 for the others.
    step(7 * 200 - 175 + 20);
    for (const auto& tip : tips) EXPECT_NEAR(tip->alpha, tip == tips[0], 1e-6);
}

TEST_F(TitleTest, TheSecureKeyHandshakeNamesTheApplicationBeforeTheLogin)
{
    LoginChain chain;
    chain.startWithSecureKey();
    awaitServer();
    // The login must carry the token from the handshake in its headers, which is only possible if
    // the handshake was finished first.
    auto headers = server.received("user/login/post").at(0).headers;
    EXPECT_THAT(headers["authorization"], testing::StartsWith("Basic cWs6"));
    EXPECT_FALSE(headers["apptoken"].empty()) << "the stand-in gives one only for the right key";
    EXPECT_TRUE(transport().zrLogined);
}

TEST_F(TitleTest, ThePublishersLoginLeadsNowhere)
{
    const auto dialog = popups().getPopup<LoginYappoManager>();
    wait(0.5);
    EXPECT_THAT(wordsIn(dialog), ElementsAre(LoginYappoManager::LogInLabel()));
    buttonOf(dialog, ButtonType::YAPPO_LOGIN_BUTTON)->triggered.emit();
    wait(0.5);
    EXPECT_FALSE(dialog->ended());
    EXPECT_THAT(server.received(), IsEmpty());
}

TEST_F(TitleTest, TheIdDialogWaitsForAnId)
{
    const auto dialog = popups().getPopup<InputId>();
    const auto ok = allOf<BaseButton>(dialog).back();
    // With the field empty the button must leave the dialog open.
    ok->triggered.emit();
    EXPECT_FALSE(dialog->ended());
    allOf<TextInput>(dialog).front()->text("42");
    ok->triggered.emit();
    EXPECT_TRUE(dialog->ended());
    EXPECT_EQ(player().yappoId(), "42");
}

TEST_F(TitleTest, AGuestWhoseKeyCannotBeSavedIsToldAndDoesNotPlay)
{
    enter();
    const auto start = [this] {
        titleEvents().startLogin.emit();
        awaitServer();
    };
    {
        // Saving fails for as long as this object lives. The second try shows that the first left
        // the title able to start and to warn again.
        const FullDisk full;
        for (int tries = 0; tries < 2; ++tries) {
            start();
            EXPECT_THAT(readNotice(), Contains(embedText(24)));
            // With the notice closed nothing else may be open, in particular no nickname dialog.
            EXPECT_FALSE(popups().isActivePopup());
        }
    }
    EXPECT_EQ(server.received("login/post").size(), 2u) << "the account server alone, and no name is taken";

    // The disk takes records again, and the same title can now log the guest in.
    start();
    const std::string id = UserInfoRecord::load().guestId;
    ASSERT_FALSE(id.empty());
    enter();
    // Only the last three characters of the id are shown after the common beginning.
    EXPECT_THAT(wordsIn(title), Contains("Guest Mode (guest…" + id.substr(id.size() - 3) + ")"));
}
