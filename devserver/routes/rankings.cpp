// The best scores of the bonus games.
#include "devserver/battles.h"
#include "devserver/rules.h"
#include <cmath>

namespace devserver {
namespace {

// Scores are kept under these numbers, 0 to 2; game() refuses a higher one before anything looks
// it up.
constexpr int RankedGames = 3, MostRows = 100;
constexpr int FirstPlaceGold = 6000; // the second gets half, the third a third

int game(const Call& call)
{
    if (call.number(0) >= RankedGames) reject("that game has no ranking");
    return int(call.number(0));
}

// Sorts everyone who has a score in the game, sends the top rows, and picks out the player's own
// place on the way through the same list.
void sendRanking(Call& call, const char* listName, bool friendsOnly)
{
    const Account& player = call.player();
    // A multimap, since equal scores must not push each other out. Those with equal scores stand
    // in order of account number and still get ranks of their own, such as 4 and 5.
    std::multimap<int, const Account*, std::greater<>> byScore;
    const int bonusType = game(call);
    for (auto& [idx, account] : call.world.accounts) {
        // The player is let in beside the friends, or the own rank would stay 0 in that list.
        const bool counts = !account.login.withdrawn && (!friendsOnly || idx == player.idx || player.friends.contains(idx));
        if (counts && account.scores.contains(bonusType)) byScore.emplace(account.scores.at(bonusType), &account);
    }

    const Tally tally = player.battles.tally(bonusType == LadderScores ? BonusGameInfo::BG_SCRAMBLE : bonusType);
    Json own{{"rank", 0}, {"score", 0}, {"rankPer", 0}, {"win", tally.wins}, {"lost", tally.losses}}, rows = Json::array();
    int rank = 0;
    for (auto& [score, account] : byScore) {
        // The count goes on past the last row sent, so that a player in place 250 still learns the
        // rank.
        if (++rank <= MostRows)
            rows.push_back({
                {"userid", concat(account->idx)},
                {"nickname", account->nickname},
                {"selectCharCode", account->mainCharacter()},
                {"rank", rank},
                {"score", score},
                {"pvpChars",
                 {{"attackData", chosenTeamRows(*account, &Card::attackOrder)},
                  {"defenceData", chosenTeamRows(*account, &Card::defenceOrder)}}},
            });
        // The share of the list down to the player, in percent, rounded up to a tenth: rank 1 of 3
        // gives 333.3, then 334, then 33.4.
        if (account == &player) own.update({{"rank", rank}, {"score", score}, {"rankPer", std::ceil(1000. * rank / byScore.size()) / 10}});
    }
    call.response["RankInfo"] = {{"myRank", own}, {listName, rows}};
}

// Only the ladder pays, once a week and by mail.
void rankReward(Call& call)
{
    call.response["RankReward"] = Json::array();
    if (call.number(0) != LadderScores) return;
    Account& player = call.player();
    // The week is taken as used in the same step that tests it. Whole weeks are compared, not
    // seven days since the last time, so a new week opens the reward at once.
    require(std::exchange(player.battles.rankRewardTaken, call.world.now) / Week != call.world.now / Week, AlreadyHad);
    // Whole division: rank 1 gets 6000, rank 2 gets 3000, rank 7 gets 857.
    const int gold = FirstPlaceGold / rankOf(call.world, player);
    mailReward(call.world, player, RankMail, RewardInfo::GOLD, gold);
    call.response["RankReward"].push_back({{"rewardList", RewardInfo::GOLD}, {"rewardValue", gold}});
}

} // namespace

const std::vector<Route> RankingRoutes{
    {"rank/#/get", [](Call& call) { sendRanking(call, "allRank", false); }},
    {"rank/#/friend/get", [](Call& call) { sendRanking(call, "friendRank", true); }},
    {"rank/#/reward/get", rankReward},
};

} // namespace devserver
