/*
 * Plays ladder fights, duels and mini games against the development server, and compares the reply
 * codes, the game's own records and the server's account. The fixture logs in with fixed winning
 * verdicts and saves an attack team, so a test's outcome does not hang on chance unless it lifts
 * the verdict. A ladder fight goes through lobby(), which reloads the opponents, then attack(),
 * which picks one and starts, and end(), which sends back the token that the start has left in the
 * scramble data.
 */
#include "devserver/battles.h"
#include "game/api/battlereplies.h"
#include "game/base/localmemory.h"
#include "game/player/newmarkmanager.h"
#include "game/player/scramblemanager.h"
#include "game/progress/gamecollectmanager.h"
#include "game/progress/rankingdatamanager.h"
#include "tests/api/apitest.h"

namespace {

using BonusGameInfo::BG_FIGHT_KING, BonusGameInfo::BG_SCRAMBLE;
using testing::ElementsAre;

// A player with three cards in the attack team, and in the duel's.
class Battles : public ApiTest {
protected:
    Battles()
    {
        // The verdict holds for later fights until another one is told or the world's playersWin
        // is reset.
        startWith({"card 7", "card 17", "card 23", "tickets 20", "verdict win"});
        for (int place = 0; place < PvpTeam::SIZE; ++place) {
            // Place 0 in the inventory is the card that the guest began with, so the three new
            // ones are at 1 to 3.
            own().attack[place] = card(place + 1);
            duel().getPvpData01().setCharData(place, card(place + 1));
        }
        EXPECT_TRUE(succeeds(&Api::saveScrambleTeams));
    }

    static ScrambleData& own() { return getScrambleMatchingData().getMyData(); }
    static PvpMatchingData& duel() { return player().pvpMatchingData; }
    // Gives a copy taken at this moment. Later changes on the server do not show in it, so the
    // tests ask again after each call.
    Account account()
    {
        Account held;
        editAccount([&](Account& account) { held = account; });
        return held;
    }

    // The lobby's ranks and names, after the player's own.
    std::string lobby()
    {
        EXPECT_TRUE(succeeds(&Api::loadScrambleMatchingData));
        std::string text = concat(own().rank, ":");
        for (const ScrambleData& other : getScrambleMatchingData().opponents) text += concat(" ", other.rank, other.name);
        return text;
    }

    // The call also hands over the battle data as Json, which is dropped here; readBattleStart has
    // its own test.
    Reply start(int game) { return std::get<0>(hear<const Reply&, const Json&>(&Api::startBonusGame, game)); }
    Reply end(int game) { return answer(&Api::endBonusGame, game, Json{{"gameToken", scramble().gameToken}}); }
    // The lobby is reloaded first because a win moves the player and with it the list. Opponents
    // are listed from the best rank down, so from rank 6 index 0 is rank 3 and index 2 is rank 5,
    // the nearest above.
    int attack(int opponent)
    {
        lobby();
        scramble().targetId = json::integer64(getScrambleMatchingData().opponents[opponent].id);
        return start(BG_SCRAMBLE).code();
    }
    // An absent reward reads as "none", so it can be compared like the others.
    static std::string reward() { return duel().pvpWinRewardData.value_or(PvpWinReward{"none"}).rewardType; }
};

TEST_F(Battles, AWinSwapsPlacesAndIsPaidOnceItIsShown)
{
    EXPECT_EQ(lobby(), "6: 3夜鷹 4Barnaby 5Corvin");
    const double gold = player().userData.gold();
    ASSERT_EQ(attack(2), 0);
    // The start has taken a ticket, 20 to 19, and names the reward, yet the gold in the game's
    // records is still the old sum.
    EXPECT_EQ(std::tuple(duel().bWin, reward(), player().userData.gold(), player().ticketData.currentTicket()),
              std::tuple(true, "gold", gold, 19));
    // The server has paid already at the start; only the game's display lags behind.
    EXPECT_EQ(account().gold, gold + engine::toInt(duel().pvpWinRewardData->value));

    // Missions are counted by the end of a fight and not by its start.
    EXPECT_TRUE(account().missions.empty());
    EXPECT_TRUE(end(BG_SCRAMBLE).ok());
    EXPECT_FALSE(account().missions.empty());
    EXPECT_FALSE(end(BG_SCRAMBLE).ok()) << "it counts once";
    EXPECT_EQ(reward(), "none") << "nor is it kept for a later page";
    // The player and Corvin have changed places, 6 for 5, so the list now shows ranks 2 to 4.
    EXPECT_EQ(lobby(), "5: 2Odile 3夜鷹 4Barnaby");
    EXPECT_EQ(own().leftPlayCount, 2);
    const Reply ranking = answer(&Api::getScrambleRanking);
    // Index 4 is rank 5, the player's new row. The fixture fills only the attack team, hence three
    // cards there and none in defence.
    const Json& teams = json::field(json::list(json::field(ranking.response, "RankInfo"), "allRank").at(4), "pvpChars");
    EXPECT_EQ(std::tuple(json::list(teams, "attackData").size(), json::list(teams, "defenceData").size()), std::tuple(3u, 0u))
        << "as the player's own record shows them";

    // The verdict is the player's, also when a resident attacks: the challenge is lost and the
    // player falls from 5 back to 6.
    tell("verdict lose");
    tell("challenge");
    std::vector<std::string> log;
    // The reply is declared in the loop's head so that it lives as long as the rows that are read
    // from it.
    for (const Reply reply = answer(&Api::getScrambleHistory); const Json& row : json::list(reply.response, "gameLogData"))
        log.push_back(concat(json::text(row, "targetUserId") == player().yappoId() ? "by " : "at ", json::text(row, "nickName"), " ",
                             json::text(row, "preRank"), ">", json::text(row, "nextRank"), " ", json::text(row, "acharCode")));
    // The newest fight comes first. Both rows give the player's ranks, before and after, while the
    // last number is the attacker's card: 7 is the first card of the fixture's team.
    EXPECT_THAT(log, ElementsAre("by Corvin 5>6 4", "at Corvin 6>5 7"));
}

TEST_F(Battles, AStartComesFlatOrNested)
{
    // The rows build on one another, because a start that is not read leaves the record as the row
    // before made it. A nested result goes before a flat one, and even an empty resultData keeps
    // the flat one from being read. The flat form counts only on the ladder and not when it is 0.
    // In the second row the nested 2 gives a defeat, and the crystal beside it is ignored, so gold
    // 300 stays.
    const struct {
        const char* gameInfo;
        bool onLadder;
        const char* read; // the verdict of the battle data, the record's, and its reward
    } cases[] = {
        {R"({"result": "1", "rewardType": "gold", "qty": 300, "gameToken": 4711})", true, "1 true gold 300"},
        {R"({"resultData": {"result": 2}, "result": 1, "rewardType": "crystal", "qty": 2})", true, "2 false gold 300"},
        {R"({"result": 1, "rewardType": "gameCollec", "qty": 5, "gameCollec": "K02"})", true, "1 true gameCollec K02"},
        {R"({"result": 2})", false, "none true gameCollec K02"},
        {R"({"result": 0})", true, "none true gameCollec K02"},
        {R"({"resultData": {}, "result": 2})", true, "none true gameCollec K02"},
        {R"({"resultData": {"result": 0}})", true, "0 false gameCollec K02"},
        {R"({"result": -1, "rewardType": "gold", "qty": 1})", true, "-1 false none "},
    };
    for (const auto& [gameInfo, onLadder, read] : cases) {
        const Json battle = readBattleStart({{"gameInfo", json::parse(gameInfo)}}, onLadder);
        EXPECT_EQ(concat(battle.is_null() ? "none" : json::text(battle, "result"), " ", duel().bWin, " ", reward(), " ",
                         duel().pvpWinRewardData ? duel().pvpWinRewardData->value : ""),
                  read);
    }
    // Only the first row brought a token, as a number; it is kept as text and the later rows did
    // not clear it.
    EXPECT_EQ(scramble().gameToken, "4711");
}

TEST_F(Battles, TheLadderIsClimbedThreeFightsADay)
{
    std::vector<std::string> rewards;
    for (int fight = 0; fight < 3; ++fight) {
        // Each win takes the third opponent listed, one rank up at a time: 6 to 5, 4 and 3.
        ASSERT_EQ(attack(2), 0);
        rewards.push_back(reward());
    }
    EXPECT_THAT(rewards, ElementsAre("gold", "gold", "crystal"));
    // Three fights are used up, so the fourth is refused with -7, the code that an empty ticket
    // purse gets too.
    EXPECT_EQ(attack(0), -7);

    // A reset costs 10: with 9 it fails, with 10 it leaves 0 and brings back three fights.
    tell("cash 9");
    EXPECT_FALSE(succeeds(&Api::resetScrambleFightCount));
    tell("cash 10");
    EXPECT_TRUE(succeeds(&Api::resetScrambleFightCount));
    EXPECT_EQ(std::tuple(own().leftPlayCount, player().userData.cash()), std::tuple(3, 0));

    ASSERT_EQ(attack(0), 0);
    EXPECT_EQ(reward(), "gameCollec");
    EXPECT_TRUE(GameCollectManager::getInstance().checkCompleteMap(duel().pvpWinRewardData->value));
    EXPECT_EQ(account().keycuts.size(), 1u);
    EXPECT_EQ(attack(0), -2) << "nobody is above the first";

    // Moving the count's time back by a day gives three fights again, while the rank that was won
    // stays.
    editAccount([](Account& account) { account.battles.playsCounted -= devserver::Day; });
    lobby();
    EXPECT_EQ(std::tuple(own().rank, own().leftPlayCount), std::tuple(1, 3));
}

TEST_F(Battles, ADefeatEndsTheStreakAndBringsAWait)
{
    ASSERT_EQ(attack(2), 0);
    tell("verdict lose");
    ASSERT_EQ(attack(2), 0);
    // The defeat ends the streak that the win before it had begun.
    EXPECT_EQ(std::tuple(duel().bWin, reward(), account().battles.tally(BG_SCRAMBLE).streak), std::tuple(false, "none", 0));
    EXPECT_EQ(attack(2), -9);
    // One win and one defeat leave 1 of 3 fights. The refused attempt is not counted, and the
    // defeat does not cost the rank.
    EXPECT_EQ(std::tuple(own().rank, own().leftPlayCount), std::tuple(5, 1));
    EXPECT_NEAR(own().retryGameTime, 60, 1);

    // With the wait over, the next refusal can only be about tickets.
    wait(60);
    tell("tickets 0");
    EXPECT_EQ(attack(2), -7);
    tell("tickets 1");
    EXPECT_EQ(attack(2), 0);
}

TEST_F(Battles, TheServerWeighsTeamsAsTheGameShowsThem)
{
    server.edit([](devserver::World& world) {
        std::map<std::string, int> values;
        for (const auto& [idx, account] : world.accounts)
            if (account.login.kind == devserver::Login::Resident)
                values[account.nickname] = teamValue(world, account, &devserver::Card::defenceOrder, TeamPosition::DEFENCE);
        // Residents alone are weighed, by their defence order, so the guest's account is not in
        // the map.
        EXPECT_EQ(values, (decltype(values){{"Corvin", 154}, {"Barnaby", 281}, {"夜鷹", 354}, {"Odile", 513}, {"안개꽃", 930}}));

        // Without this the fixture's fixed verdict would decide the fights and strength would not
        // matter.
        world.playersWin.reset();
        for (const auto& [attack, percent] : {std::pair(0, 0), {500, 0}, {1000, 50}, {1250, 71}, {1500, 84}, {2000, 100}}) {
            int wins = 0;
            for (int fight = 0; fight < 5000; ++fight) wins += attackerWins(world, attack, 1000);
            // 5000 fights divided by 50 make a percentage: 3550 wins are 71. Chances of 0 and 100
            // must be met exactly; those between may be off by 2.
            EXPECT_NEAR(wins / 50., percent, percent % 100 ? 2 : 0) << attack;
        }
    });
    lobby();
    // The first opponent is 夜鷹, and the game's own sum gives the same 354 as the server's.
    EXPECT_EQ(scramble().teamFightValue(TeamPosition::DEFENCE, getScrambleMatchingData().opponents[0].defence), 354);
}

TEST_F(Battles, TheRankRewardComesOnceAWeek)
{
    const size_t mails = account().mails.size();
    // True once the local record holds the time of the current weekly reset.
    const auto noted = [] {
        return json::number(LocalRecord(LocalMemory::KEY_RANK_RESET).load(), "time") == gameInfo().rankResetMiniGame1;
    };
    // Cleared first, so that the mark seen later can only come from the reward.
    newMarks().set(NewMark::bMailButton, false);
    tell("code -1 next");
    // All three must be false: a refused call notes no time and sets no mark, which leaves the
    // week open for another try.
    EXPECT_FALSE(answer(&Api::getScrambleReward).ok() || noted() || newMarks().has(NewMark::bMailButton));
    EXPECT_TRUE(answer(&Api::getScrambleReward).ok() && noted() && newMarks().has(NewMark::bMailButton));
    EXPECT_EQ(answer(&Api::getScrambleReward).code(), -4);
    EXPECT_EQ(account().mails.size(), mails + 1);
}

TEST_F(Battles, ARefusedSaveIsToldAndAMangledLoadKeepsTheTeams)
{
    // A gap in the middle. The refused save still moves the orders in the game's records: card 2
    // loses its place and card 3 keeps order 3, which is also sent as the second entry.
    own().attack[1] = nullptr;
    tell("code -1 next");
    EXPECT_FALSE(succeeds(&Api::saveScrambleTeams));
    EXPECT_EQ(std::tuple(card(2)->apvpOrder, card(3)->apvpOrder, shown.open.size()), std::tuple(0, 3, 1u));
    EXPECT_EQ(json::text(json::list(lastRequest().body, "attackChars").at(1), "pvpOrder"), "3");

    // The reply is mangled, so the result is not looked at; what counts is that the two chosen
    // cards are still there.
    tell("wrong next");
    succeeds(&Api::loadScrambleMatchingData);
    EXPECT_EQ(own().attack.getSelectCount(), 2);

    tell("code -1 next");
    EXPECT_FALSE(succeeds(&Api::saveServerCharData));
    EXPECT_EQ(std::tuple(lastRequest().path, shown.open.size()), std::tuple("mini/5/chars/post", 2u));
}

TEST_F(Battles, ADuelsEnemyIsSeenAndChangedForGold)
{
    const double gold = player().userData.gold();
    const PvpData& enemy = duel().getPvpData02();
    tell("code -7 next");
    // A refused preview must not open the view of the enemy.
    EXPECT_FALSE(answer(&Api::previewEnemyData, 1).ok() || duel().bViewMatching);
    EXPECT_TRUE(answer(&Api::previewEnemyData, 1).ok() && duel().bViewMatching);
    answer(&Api::reloadMatchingData, 1, false);
    EXPECT_EQ(std::tuple(enemy.name, enemy.getFightPower()), std::tuple("Corvin", 200));
    answer(&Api::reloadMatchingData, 1, true);
    // The gold was noted before the first call, so 600 is what the whole sequence has cost.
    EXPECT_EQ(std::tuple(enemy.name, enemy.getFightPower(), player().userData.gold()), std::tuple("Barnaby", 300, gold - 600));

    // Put there by hand: the reply to a duel's start names no reward, so this one must survive it.
    duel().pvpWinRewardData = {"gold", "1"};
    ASSERT_TRUE(start(BG_FIGHT_KING).ok());
    EXPECT_EQ(std::tuple(duel().bWin, duel().bViewMatching, reward()), std::tuple(true, false, "gold")) << "the nested form names none";
    for (int place = 0; place < PvpTeam::SIZE; ++place) duel().getPvpData01().setCharData(place, nullptr);
    EXPECT_EQ(start(BG_FIGHT_KING).code(), -8);
}

TEST_F(Battles, ALostStreakIsBoughtBackOnce)
{
    EXPECT_EQ(answer(&Api::winning).code(), -5);
    // Three wins and then a defeat give a streak of 3 to buy back; before that there is nothing to
    // buy, hence -5.
    for (const char* verdict : {"verdict win", "verdict win", "verdict win", "verdict lose"}) {
        tell(verdict);
        ASSERT_TRUE(start(BG_FIGHT_KING).ok());
    }
    const double cash = player().userData.cash();
    EXPECT_TRUE(answer(&Api::winning).ok());
    EXPECT_EQ(answer(&Api::winning).code(), -5);
    answer(&Api::reloadMatchingData, 1, false);
    const PvpData& record = duel().getPvpData01();
    // The streak is 3 again though the defeat stays in the record, and the price of 4 is taken
    // once.
    EXPECT_EQ(std::tuple(record.win, record.lose, record.straightWin, player().userData.cash()), std::tuple(3, 1, 3, cash - 4));
}

TEST_F(Battles, AMiniGamesEndWritesIntoTheRankingsThatThereAre)
{
    // No ranking list has been loaded here, so these ends must succeed without one to write into.
    for (const int game : {0, 1, 4}) EXPECT_TRUE(start(game).ok() && end(game).ok()) << game;

    rankings().getTotalRankList(BG_FIGHT_KING)->load();
    rankings().getFriendRankList(BG_FIGHT_KING)->load();
    EXPECT_TRUE(start(BG_FIGHT_KING).ok() && end(BG_FIGHT_KING).ok());
    EXPECT_EQ(std::tuple(rankings().getMyRank()->score, rankings().getMyRank()->win), std::tuple(65, 2));
    EXPECT_EQ(rankings().getFriendRankList(BG_FIGHT_KING)->getMyRankingData()->score, 65);
    expectInStep();
}

} // namespace
