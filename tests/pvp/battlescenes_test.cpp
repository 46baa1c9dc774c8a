/*
 * Plays battles and their result pages in the running game and checks which scene comes next and
 * what is credited. Scripts given to play drive the game and prepare the server's answers, while
 * followScenes notes each scene asked for and keeps the last parameters of the result scene.
 * showResult skips the fight and opens the result with a chosen reply. It is therefore up to the
 * case to set the streak, the reward and the outcome beforehand, and to load the textures.
 */
#include "devserver/world.h"
#include "game/base/scenes.h"
#include "game/player/playerdatamanager.h"
#include "game/player/scramblemanager.h"
#include "game/resources/resourcemanager.h"
#include "tests/support/guide.h"
#include "tests/support/playtest.h"

namespace {

using testing::ElementsAre;

class BattleScenes : public PlayTest, public Owner {
protected:
    // From now on, each scene that is asked for, as "id/page".
    void followScenes()
    {
        // Scenes asked for earlier are not noted, so this is called after the game has reached its
        // starting page.
        Navigation::getInstance().changeScreen.on(this, [this](const SceneChangeParams& to) {
            asked.push_back(concat(to.id, "/", to.menuPage));
            if (to.id == SceneInfo::SCENE_BONUSGAME_RESULT) result = to;
        });
    }
    void showResult(int bonusType, const char* reply)
    {
        // Set before the scene opens; the way back depends on it, as type 5 returns to page 24 and
        // type 1 to page 18 or 17.
        player().bonusType = bonusType;
        changeScreen({.id = SceneInfo::SCENE_BONUSGAME_RESULT, .param = json::parse(reply)});
        play("until text Button:8");
    }

    std::vector<std::string> asked;
    SceneChangeParams result;
};

TEST_F(BattleScenes, AWinThatCannotBeFoughtOutEndsAsTheServerSaid)
{
    play("team attack - 4\nserver verdict win");
    game.server().edit([](devserver::World& world) {
        auto& corvin = *world.find([](auto& account) { return account.nickname == "Corvin"; });
        // The old cards have to go, so that just the three strong ones below defend.
        corvin.cards.clear();
        for (int place = 1; place <= 3; ++place) {
            devserver::Card& card = world.giveCard(corvin, 75);
            card.level = 30, card.up = 5, card.defenceOrder = place;
        }
    });
    play("home");
    installSheet("Character_Level", std::vector<std::string>(CharData::MAX_LEVEL, "*,1,10:9999")); // they have all the strength there is
    followScenes();
    // The wait proves that the end is not reported as soon as the fight stands still; the result
    // follows only later.
    play("fight 3\nuntil standing 1 3\nuntil standing 1 0 5\nwait 1.9\nexpect no call pvp/end\nuntil scene 8 1");
    EXPECT_EQ(game.log.count("run 101 "), 1);
    EXPECT_EQ(std::pair(result.score, result.bonusGameType), std::pair(10., 5));
    EXPECT_NEAR(result.time, 9, 3);
}

TEST_F(BattleScenes, EveryRefusedStartLeadsBackToWhereItCameFrom)
{
    // A team is put together first, and the way home is over before scenes are noted.
    play("team attack 7\nhome");
    followScenes();
    const struct {
        const char *trouble, *start, *text, *page;
    } cases[] = {
        {"code -9", "fight 3", "Menu:426", "1/24"},    {"code -7", "fight 3", "Error:44", "1/24"},
        {"code -2", "fight 3", "Error:42", "1/24"},    {"code -5", "fight 3", "Button:8", "1/24"},
        {"code -8", "minigame 1", "Error:29", "1/18"}, {"code -7", "minigame 2", "Button:8", "1/18"},
    };
    for (const auto& [trouble, start, text, page] : cases) {
        // The prepared refusal meets only the next start. The message must be confirmed before the
        // game returns to the first scene.
        play(concat("server ", trouble, " next on start/post\n", start, "\nuntil text ", text, "\npress ok_button\nuntil scene 1"));
        // The battle scene is asked for first and the page it was started from second. The
        // exchange empties the list for the next case.
        EXPECT_THAT(std::exchange(asked, {}), ElementsAre("5/0", page)) << trouble << ' ' << start;
    }
}

TEST_F(BattleScenes, ARewardIsCreditedOnceWhateverTheEndsReplyLacks)
{
    play("home");
    followScenes();
    // No fight comes before the result here, so its textures are loaded by hand.
    resources().loadPvPTexture({});
    game.wait(1);
    ScrambleData& own = getScrambleMatchingData().getMyData();
    const double gold = player().userData.gold();
    scramble().wbw = true;
    // The reward is held with the player and not in the reply, so it can be credited although the
    // reply does not mention it.
    player().pvpMatchingData.pvpWinRewardData = {"gold", "1500"};
    // The number of wins comes as text and still has to become the streak of 4.
    showResult(5, R"({"response": {"RankInfo": {"myRank": {"totalWin": "4"}}}})");
    play("expect text \"1,500\"\nback");
    EXPECT_EQ(player().userData.gold(), gold + 1500);
    play(concat("server gold ", gold + 1500, "\ntap Button:8\nuntil scene 1\nwait 2")); // the lobby fetches the profile anew
    EXPECT_EQ(own.straightWin, 4);

    scramble().wbw = false;
    // The response is a bare number where an object is expected. The loss must still be counted
    // and the streak ended, without paying the reward that is still stored from the win.
    showResult(5, R"({"response": 7})");
    play("expect no text \"1,500\"");
    EXPECT_EQ(std::tuple(own.win, own.lose, own.straightWin, player().userData.gold()), std::tuple(1, 1, 0, gold + 1500));
    EXPECT_THAT(asked, ElementsAre("8/0", "1/24", "8/0"));
}

TEST_F(BattleScenes, KeepingAStreakTellsWhyItFailsAndMayBeTriedAgain)
{
    play("server cash 4\nhome");
    followScenes();
    resources().loadPvPTexture({});
    game.wait(1);
    const auto loseAfter = [this](int streak) {
        // The fetch has to be over before the streak is set, or it would overwrite it.
        play("wait 2"); // for the page that the last result led to, which fetches the streak anew
        player().pvpMatchingData.getPvpData01().straightWin = streak;
        showResult(1, "{}");
    };
    loseAfter(0);
    // There is no streak to keep, so the button is not offered.
    play("expect no button maintainWinStreak\ntap Button:79\nuntil scene 1");
    loseAfter(6);
    // With 4 cash the game itself turns down a streak of 6: the server is not called and the
    // button goes away.
    play("press maintainWinStreak\nuntil text Error:10\npress ok_button\nexpect no button maintainWinStreak\nexpect no call loseClear");
    play("tap Button:8\nuntil scene 1");
    // A streak of 5 does reach the server. After each refusal the button must still be there,
    // since the next round presses it again.
    loseAfter(5);
    for (const auto& [code, text] : {std::pair(-2, "Error:8"), {-5, "\"no streak\""}, {-7, "Error:10"}, {-99, "Error:2"}})
        play(concat("server code ", code, " next on loseClear\npress maintainWinStreak\nuntil text ", text, "\npress ok_button"));
    // The way back follows the button: Button:79 led to page 18 and Button:8 to page 17. The four
    // refusals changed no scene.
    EXPECT_THAT(asked, ElementsAre("8/0", "1/18", "8/0", "1/17", "8/0"));
}

} // namespace
