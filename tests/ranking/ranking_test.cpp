/*
 * Checks the ranking lists and the mini game pages, partly on single widgets and partly by scripts
 * that drive the whole game. Widgets are made directly, given their data and read back as the
 * texts they show; the scripts open pages by number, tap, and wait for a page, scene or text. The
 * tests of single widgets also play "home" first, so that the game is up before a widget is made.
 */
#include "game/base/scenes.h"
#include "game/menu/mainhandlermanager.h"
#include "game/menu/menupagecontroller.h"
#include "game/player/playerdatamanager.h"
#include "game/ranking/lists/rankinginfo.h"
#include "game/ranking/lists/rankingremaintime.h"
#include "game/ranking/lists/rankingrewardinfopopup.h"
#include "game/ranking/lists/rankingslot.h"
#include "game/ranking/modes/bonusgamemodepage.h"
#include "game/ranking/modes/minigameselectslot.h"
#include "game/ranking/modes/selectbonusmode.h"
#include "game/ranking/start/selectminigamebg.h"
#include "game/ui/popupmanager.h"
#include "game/ui/scrollview.h"
#include "tests/support/playtest.h"

using testing::ElementsAre, testing::IsSupersetOf;

namespace {

using Ranking = PlayTest;

// Only direct children are read, in the order they were added; text inside nested containers is
// left out.
std::vector<std::string> wordsIn(const Container& container)
{
    std::vector<std::string> words;
    for (const auto& child : container.children())
        if (const auto text = std::dynamic_pointer_cast<Text>(child)) words.push_back(text->plainText());
    return words;
}

template <class Slot> std::vector<std::string> rowOf(const RankingData& entry)
{
    // The row goes through a scroll view before it is read, as it would in a list. The view is
    // temporary, but the row lives on through the reference held here.
    const auto row = make<Slot>(make<RankingData>(entry), false);
    make<ScrollView>(ScrollLayout{620, 550, 620, 112})->setScrollItemList(std::vector{row});
    return wordsIn(*row);
}

} // namespace

TEST_F(Ranking, RowsCutNamesAndShowThemAsText)
{
    play("home");
    const auto total = rowOf<MiniGameTotalRankingSlot>, friends = rowOf<MiniGameFriendRankingSlot>;
    // The total list keeps seven characters of a name and the friends' list nine, adding dots only
    // if something was cut: eight become seven and dots, while seven stay whole. Tags and {0} have
    // to come out as plain characters.
    EXPECT_THAT(total({.playerId = "x", .rank = 1000, .nick = "<b>{0}12", .score = 1234567}),
                ElementsAre("1000", "<b>{0}1...", "1,234,567pts"));
    EXPECT_THAT(total({.playerId = "x", .rank = 0, .nick = "1234567"}), ElementsAre("0", "1234567", "0pts"));
    // For rank 3 the text of the rank stays empty.
    EXPECT_THAT(friends({.playerId = "x", .rank = 3, .nick = "1234567890"}), ElementsAre("", "123456789...", "0pts"));
}

TEST_F(Ranking, TheStandingHasDashesForWhatIsMissing)
{
    play("lang ko\nhome");
    const auto points = make<MiniGameRankingInfo>();
    points->updateData(make<RankingData>(), 0);
    // A record without values shows dashes for points, rank and share, but 0 for the games played.
    EXPECT_THAT(wordsIn(*points), IsSupersetOf({" -   점", " - 위", "0  회", "전체 - %"}));

    // The games are not given but added up: 3 won and 4 lost make 7.
    const auto record = make<RankingData>(RankingData{.rank = 1200, .score = 4000, .win = 3, .lose = 4, .rate = 12.5});
    const auto duel = make<CombatRankingInfo>();
    duel->updateData(record, 0);
    EXPECT_THAT(wordsIn(*duel), IsSupersetOf({"4,000  점", "1,200  위", "7  회", "상위 12.5%", "3  승  4  패"}));
    duel->updateData(record, 1);
    // Without a record the rank and the share turn back into dashes, while the points still read
    // 4,000.
    duel->updateData(nullptr, 0);
    EXPECT_THAT(wordsIn(*duel), IsSupersetOf({"4,000  점", " - 위", "상위 -%"}));
}

TEST_F(Ranking, TheCountdownLeavesOutEmptyUnits)
{
    play("home");
    // The times are in milliseconds: 90,061,000 is 86,400,000 + 3,600,000 + 60,000 + 1,000. What
    // is left below a second is dropped, so 500 gives no words at all, while exactly 0 has a word
    // of its own.
    const std::pair<double, const char*> cases[] = {
        {90'061'000, "1d 1h 1min 1sec "}, {3'600'000, "1h "}, {86'400'500, "1d "}, {500, ""}, {0, "Counting"}, {NAN, ""}};
    for (const auto& [left, words] : cases) EXPECT_EQ(RankingRemainTime::wordsFor(left), words);
}

TEST_F(Ranking, RewardRulesStandInTwoColumnsUnderTheirTab)
{
    play("home");
    // The second number sorts an entry under its tab: 0 for ranks, 1 for games played. The one
    // with 2 appears under neither, so six entries make three rows and two.
    const auto popup = make<RankingRewardInfoPopup>(std::vector<RankRewardData>{{0, 0, 0, 1, 1, RewardInfo::CUBIC, 1500},
                                                                                {0, 1, 0, 100, 1'000'000, RewardInfo::TICKET, 5},
                                                                                {0, 0, 0, 2, 10, RewardInfo::NORMAL_CHAR, 1},
                                                                                {0, 2, 0, 7, 7, RewardInfo::GOLD, 7},
                                                                                {0, 0, 1, 11, 50, RewardInfo::S_GOLD_CHAR, 2},
                                                                                {0, 1, 0, 10, 50, RewardInfo::GOLD, 3000}});
    popup->init();
    popups().show(popup);
    play("shot by-rank.png");
    auto rows = screen::all<RankingRewardSlot>();
    ASSERT_EQ(rows.size(), 3);
    // The rows are found last one first, so rows[2] is the first entry. The third number of an
    // entry turns its range into per cent, as in "11 - 50 %".
    EXPECT_THAT(wordsIn(*rows[2]), ElementsAre("1 ", "Gems", "1,500"));
    EXPECT_THAT(wordsIn(*rows[0]), ElementsAre("11 - 50 %", "2"));
    EXPECT_THAT((std::array{rows[1]->x, rows[1]->y, rows[0]->x, rows[0]->y}), ElementsAre(574, 0, 4, 111));

    play("tap Popup:45\nshot by-games.png");
    rows = screen::all<RankingRewardSlot>();
    ASSERT_EQ(rows.size(), 2);
    // An upper end of 1,000,000 is shown as open, "100+".
    EXPECT_EQ(wordsIn(*rows[1])[0], "100+ games");
    EXPECT_EQ(wordsIn(*rows[0])[0], "10 - 50 games");
}

TEST_F(Ranking, SlidingOffTheSelectedTabLeavesItLit)
{
    // Both drags start on the tabs at y 145 and are let go far below at 400, so neither may count
    // as a choice.
    play("home\nbonus 0\nopen page 17\nuntil text \"Corvin\"\ndrag 170 145 170 400\ndrag 360 145 360 400");
    for (const Text* text : screen::all<Text>()) {
        if (text->text() != "Ranking" && text->text() != "Friends") continue;
        EXPECT_EQ(text->style.colour == Palette::White, text->text() == "Ranking");
    }
    // The list must be the same as before, and the friends' ranking must not even have been asked
    // for.
    play("expect text \"Corvin\"\nexpect no call rank/0/friend");
}

TEST_F(Ranking, GatedAndLockedGamesCannotBeChosen)
{
    // Adds a game that opens at level 7 and a locked one to the slots the page sets up itself, so
    // the base's init has to run first.
    struct ThreeGames : SelectBonusMode {
        void init() override
        {
            SelectBonusMode::init();
            addSlot(BonusGameInfo::BG_PASSWORD, 2, 7);
            addLockedSlot("Soon");
        }
    };
    play("home");
    // Has to be registered before page 19 is opened, as the page is made from the factory.
    menu().factory.add<ThreeGames>(MenuPageInfo::SELECT_MINIGAME);
    // The first two taps hit the gated and the locked game and must leave the page as it is; the
    // third takes the open one.
    play(R"(open page 19
            shot three.png
            expect text "This opens at level 7."
            expect text "Lock"
            expect text "Track.00"
            tap 640 400
            tap 1050 400
            expect page 19
            tap 220 400)");
    EXPECT_EQ(player().bonusType, BonusGameInfo::BG_FIGHT_KING);
}

TEST_F(Ranking, TheCarouselComesRoundAfterSevenMoves)
{
    play("home\nopen page 9");
    // Panels change places as the carousel turns, so one of them is held and followed by its
    // position.
    const BonusGamePanel* last = screen::all<BonusGamePanel>().front();
    play("wait 5");
    EXPECT_NEAR(last->x, 1070, 1);
    // After the full round the panel is at 1270, and one more move takes it to 1070, where the
    // first one had put it.
    play("wait 18");
    EXPECT_NEAR(last->x, 1270, 1);

    // Time saved up in a long frame must not set off several moves at once, or the panel would end
    // up past 1070.
    menu().currentMenuPage()->update(10'000); // one long frame is one move
    play("wait 2");
    EXPECT_NEAR(last->x, 1070, 1);
    EXPECT_NEAR(last->alpha, 0.4, 0.01);
}

TEST_F(Ranking, AGameShowsTheFirstSkillOfEachOfItsFamilies)
{
    play("home");
    CharInfoData character;
    // The result follows the order of the game's families, not that of the character's skills:
    // family 1 gives 0, 3 gives nothing, and 6 gives 8, which stands before 7. In the last case
    // five families are asked for but only four skills come back, so the list stops at four.
    character.skillDataList = {-1, 8, 7, 0}; // of the families none, 6, 6 and 1
    EXPECT_THAT(skillsFor({.useSkillList = {"1", "3", "6"}}, character), ElementsAre(0, 8));
    EXPECT_THAT(skillsFor({.useSkillList = {"2"}}, character), ElementsAre());
    EXPECT_THAT(skillsFor({.useSkillList = {"1", "6", "1", "6", "1"}}, character), ElementsAre(0, 8, 0, 8));
}

TEST_F(Ranking, TheWayBackFromAStartPageLeadsThroughRankingAndChoice)
{
    for (const int game : {0, 1, 5}) {
        play(concat("home\nbonus ", game));
        // Jumps straight to the start page without passing the choice or the ranking, so the way
        // back cannot come from the pages visited.
        changeScreen({.id = SceneInfo::SCENE_MAIN, .menuPage = MenuPageInfo::START_MINIGAME, .bRefresh = true});
        play("until page 18\nwait 2\nback\nuntil page 17\nwait 1\nback\nuntil page 19\nback\nuntil page 0");
    }
}

TEST_F(Ranking, TheStartButtonAndTheHandlerBothBeginTheGame)
{
    // Without tickets the button brings up a popup instead of the game.
    play("member\nserver tickets 0\nhome\nbonus 0\nopen page 18\npress migame_start_button\nexpect text Menu:56\npress cancle_button");
    // By now the game's stats hold the health alone, taken from the equipped card's Action.
    EXPECT_EQ(player().bonusGameStatData, (std::map<int, int>{{BonusGameInfo::ST_HEALTH, player().equipCharData->getTotalStatAction()}}));
    // The handler starts the game although there are still no tickets, but not at once: a second
    // later the scene is still the menu's.
    handlers().run(HandlerType::START_MINIGAME, {});
    play("wait 1\nexpect scene 1\nuntil scene 5 1");
    // With tickets the button leads to the same scene.
    play("server tickets 5\nhome\nbonus 0\nopen page 18\npress migame_start_button\nuntil scene 5 1");
}
