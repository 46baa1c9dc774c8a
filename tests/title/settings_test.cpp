/*
 * Works the settings dialog and the password and invitation dialogs as a player would, by tapping
 * what is on screen, and checks the game's options, the stored records and the requests to the
 * server. Toggles only note a wish: the options change, and are stored or sent, when the dialog
 * closes. Tests therefore compare the state before and after the close button. Sounds, clicks and
 * scene changes go into one event log, which is emptied each time it is read.
 */
#include "game/base/localmemory.h"
#include "game/base/scenes.h"
#include "game/downloads/partdownloadcontent.h"
#include "game/guide/texts.h"
#include "game/menu/menupagedata.h"
#include "game/title/registration.h"
#include "game/title/settings/inducejoinpopup.h"
#include "game/title/settings/optionpopup.h"
#include "game/title/settings/passwordchangepopup.h"
#include "game/ui/gamepausepopup.h"
#include "game/ui/popupmanager.h"
#include "tests/support/signedintest.h"
#include "tests/ui/uitest.h"

using testing::AllOf, testing::Contains, testing::Not;

namespace {

// A signed-in guest, and no scene behind the dialogs.
class SettingsTest : public WithUi<SignedInTest> {
protected:
    SettingsTest() { registerTitle(); }

    template <class P> Ref<P> open()
    {
        const auto popup = popups().getPopup<P>();
        wait(0.4);
        return popup;
    }
    void openTab(int tab)
    {
        // The earlier dialog goes first, so that toggles are looked up in the new one alone.
        discard(settings);
        settings = open<OptionPopup>();
        settings->setTabData(tab);
    }

    // Taps the topmost button that shows this text; the close button shows none.
    void tapButton(const std::string& label = {})
    {
        const auto buttons = allOf<BaseButton>(popups().view);
        // Searches from the back, where the topmost buttons are. Hidden ones are passed over
        // before their text is read. A failed assertion ends this helper but not the test that
        // called it.
        const auto found = std::find_if(buttons.rbegin(), buttons.rend(),
                                        [&](const auto& button) { return button->shown() && allOf<Text>(button).at(0)->text() == label; });
        ASSERT_NE(found, buttons.rend()) << label;
        tap(**found);
    }
    // Those of the game tab, then those of the movie tab.
    OptionToggle& toggle(size_t index) { return *allOf<OptionToggle>(settings).at(index); }

    void submitPassword(const std::vector<std::string>& texts)
    {
        // Needs a text for each field on screen, in order, since at() throws when they run out.
        for (size_t i = 0; const auto& field : allOf<TextInput>(popups().view)) field->text(texts.at(i++));
        tapButton(buttonText(8));
    }
    void awaitServer() { ASSERT_TRUE(untilAnswered()); }
    void expectNotice(const std::string& text)
    {
        awaitServer();
        EXPECT_THAT(wordsIn(popups().view), Contains(testing::HasSubstr(text)));
        // The notice is removed so that the next tap reaches the dialog beneath it.
        popups().removePopup(PopupType::NOTI_POPUP);
    }

    static std::vector<bool> options()
    {
        // In the order of the toggles, so that one index names both: 0 to 3 are the game tab, 4 to
        // 6 the movie tab.
        const GameInfo& game = gameInfo();
        return {game.isBgmSound(),    game.isEffectSound(), game.isVibration, game.isPushMessage,
                game.isMovieFullSize, game.isViewCaption,   game.isMovieSound};
    }
    // Null as long as no option has been stored.
    static Json storedOptions() { return json::field(LocalRecord(LocalMemory::KEY_USER_DATA).load(), "userdata"); }

    Ref<OptionPopup> settings;
    engine::Device& device = engine::Device::getInstance();
};

} // namespace

TEST_F(SettingsTest, EachToggleSwitchesItsOwnOptionWhenTheSettingsAreClosed)
{
    // The empty names are vibration and push messages, whose stored form is not checked here.
    const std::string stored[] = {"isBgmSound", "isEffectSound", "", "", "isMovieFullSize", "isViewCaption", "isMovieSound"};
    for (size_t i = 0; i < std::size(stored); ++i) {
        auto expected = options();
        openTab(i < 4 ? OptionPopup::GameTab : OptionPopup::MovieTab);
        for (size_t other = 0; other < expected.size(); ++other) EXPECT_EQ(toggle(other).isOn(), expected[other]) << other;
        tap(toggle(i));
        // Still the old values: a tap alone changes nothing in the game.
        EXPECT_EQ(options(), expected) << i;

        tapButton();
        awaitServer();
        expected[i].flip();
        EXPECT_EQ(options(), expected) << i;
        if (!stored[i].empty()) EXPECT_EQ(storedOptions().at(stored[i]), bool(expected[i])) << i;
    }
    // Seven options were switched, but only the one for push messages concerns the server.
    EXPECT_EQ(server.received("push/").size(), 1u);
}

TEST_F(SettingsTest, SwitchingBackOrSlippingOffStoresAndSendsNothing)
{
    events();
    openTab(OptionPopup::GameTab);
    tap(toggle(3));
    tap(toggle(3));
    // Pressed on the toggle and released in the corner of the screen, so it neither switches nor
    // sounds.
    drag(toggle(0).boundsIn(nullptr).centre(), {0, 0});
    EXPECT_THAT(events(), ElementsAre("Sound_75", "Sound_74"));

    tapButton();
    EXPECT_TRUE(settings->ended());
    // Asked right after closing, with no wait, so a request just sent would still show.
    EXPECT_FALSE(transport().busy());
    EXPECT_THAT(server.received("push/"), IsEmpty());
    EXPECT_TRUE(storedOptions().is_null());
}

TEST_F(SettingsTest, ThePauseMenuHidesTheMovieTabAndAnOpenerMayChooseAnother)
{
    const auto menu = open<GamePausePopup>();
    const auto paused = open<OptionPopup>();
    // The pause menu is open beneath, so the movie tab's name must be absent.
    EXPECT_THAT(wordsIn(paused), AllOf(Contains(popupText(26)), Contains(popupText(28)), Not(Contains(popupText(27)))));
    EXPECT_EQ(allOf<PartDownLoadContent>(paused).size(), 1u) << "the first tab is open";

    menu->remove();
    paused->remove();
    openPopup({.popupType = PopupType::OPTION_POPUP, .tab = OptionPopup::InfoTab});
    EXPECT_THAT(
        wordsIn(popups().view),
        AllOf(Contains(gameInfo().getVersion()), Contains(player().yappoId()), Contains(popupText(27)), Not(Contains(popupText(40)))));
}

TEST_F(SettingsTest, TheHelpPageLearnsOfTheDeviceWhateverItIsCalled)
{
    Settings::getInstance().helpSite = "https://help.example";
    openTab(OptionPopup::InfoTab);
    // The model is escaped for the address, so "&" becomes %26 and "#" becomes %231 together with
    // its digit. An empty model is sent as "pc" and an unfamiliar maker as "PC".
    for (const auto& [maker, model, query] :
         {std::tuple{"Android", "A&B #1", "A%26B%20%231&os=Android"}, {"iOS", "Phone", "Phone&os=iOS"}, {"Linux", "", "pc&os=PC"}}) {
        device.maker = maker;
        device.model = model;
        tapButton(popupText(42));
        // Takes the list and empties it, so each round sees only the page it opened.
        EXPECT_THAT(std::exchange(device.openedPages, {}),
                    ElementsAre(concat("https://help.example/?gameCode=mv&lang=en&deviceModel=", query, "&userid=", player().yappoId())));
    }
    tapButton(menuText(310)); // the server has named no terms
    EXPECT_THAT(device.openedPages, IsEmpty());
}

TEST_F(SettingsTest, LoggingOutForgetsThePlayButNotThePlayerAndAppliesNoOption)
{
    Navigation::getInstance().changeScreen.on(this, [this](const SceneChangeParams& next) { note(concat("scene ", next.id)); });
    for (const char* key : {LocalMemory::KEY_USER_INFO, LocalMemory::KEY_LASTCHAPTER}) LocalRecord(key).save({{"kept", true}});
    openTab(OptionPopup::GameTab);
    // Left pending on purpose: logging out closes the dialog too, but must not apply the switch as
    // the close button would.
    tap(toggle(0));
    settings->setTabData(OptionPopup::InfoTab);
    tapButton(buttonText(25));
    step();

    EXPECT_TRUE(settings->ended());
    EXPECT_THAT(events(), Contains("scene 0"));
    EXPECT_TRUE(gameInfo().isBgmSound());
    EXPECT_FALSE(transport().zrLogined);
    // The account's record stays for the next login, while the progress on the map goes.
    EXPECT_TRUE(json::flag(LocalRecord(LocalMemory::KEY_USER_INFO).load(), "kept"));
    EXPECT_FALSE(json::flag(LocalRecord(LocalMemory::KEY_LASTCHAPTER).load(), "kept"));
}

TEST_F(SettingsTest, OnlyAMemberByEmailHasAPasswordToChange)
{
    // A guest and a Facebook member have no password here. The case that opens the dialog comes
    // last, because nothing closes it again.
    for (const auto& [guest, facebook, opens] : {std::tuple{true, false, false}, {false, true, false}, {false, false, true}}) {
        api().isGuestMode = guest;
        LocalRecord(LocalMemory::KEY_USER_INFO).save({{"facebook", facebook}});
        openTab(OptionPopup::InfoTab);
        tapButton(menuText(309));
        EXPECT_EQ(popups().isQueuePopup(), opens) << guest << facebook;
    }
}

TEST_F(SettingsTest, APasswordThatBreaksTheRulesIsNotSent)
{
    open<PasswordChangePopup>();
    // The repeated password differs in every row, yet the first three get the message for their
    // own broken rule, so the rules are checked before the match. Only "lantern12" keeps them and
    // fails on the repeat.
    for (const auto& [password, text] : {std::pair{"lanter1", 377}, {"lantern_12", 377}, {"lanterns", 378}, {"lantern12", 374}}) {
        submitPassword({"old", password, "other"});
        expectNotice(menuText(text));
    }
    EXPECT_THAT(server.received("pass/put"), IsEmpty());
}

TEST_F(SettingsTest, ThePasswordDialogStaysUntilTheServerAgrees)
{
    const auto dialog = open<PasswordChangePopup>();
    // Success comes last. The check at the head of each round shows that the refusal before it
    // left the dialog open.
    for (const auto& [trouble, text] : {std::pair{"code -1", menuText(374)}, {"code -5", menuText(375)}, {"code 0", menuText(376)}}) {
        EXPECT_FALSE(dialog->ended()) << trouble;
        tell(trouble);
        submitPassword({"", "lantern12", "lantern12"});
        expectNotice(text);
    }
    EXPECT_TRUE(dialog->ended());
}

TEST_F(SettingsTest, TheFateOfAPasswordIsToldEvenIfTheDialogHasBeenClosed)
{
    const auto dialog = open<PasswordChangePopup>();
    // Delays the answer, so that the dialog can be closed while the request is still under way.
    tell("delay 3");
    submitPassword({"wrong", "lantern12", "lantern12"});
    transport().hidePreLoader(); // as the reply to an earlier call does
    tapButton();
    EXPECT_TRUE(dialog->ended());
    expectNotice(menuText(374));
}

TEST_F(SettingsTest, TheInvitationClosesItselfOnlyIfItHasSomethingToConfirm)
{
    const auto invitation = open<InduceJoinPopup>();
    invitation->button_click.on(this, [this] { note("click"); });
    // Empties the log of whatever opening the dialog put there.
    events();
    tapButton(buttonText(8));
    EXPECT_FALSE(invitation->ended());

    invitation->setFunction(noting("confirm"));
    tapButton(buttonText(8));
    EXPECT_TRUE(invitation->ended());
    // The action runs between the click and its sound, and the first tap sounded although nothing
    // was confirmed.
    EXPECT_THAT(events(), ElementsAre("click", "Sound_00", "click", "confirm", "Sound_00"));
}
