// The best scores of the bonus games.
#include "devserver/call.h"

namespace devserver {
namespace {

constexpr int RankedGames = 3, MostRows = 100;

int game(const Call& call)
{
    if (call.number(0) >= RankedGames) reject("that game has no ranking");
    return int(call.number(0));
}

void sendRanking(Call& call, const char* listName, bool friendsOnly)
{
    const Account& player = call.player();
    std::multimap<int, const Account*, std::greater<>> byScore;
    const int bonusType = game(call);
    for (auto& [idx, account] : call.world.accounts) {
        const bool counts = !account.login.withdrawn && (!friendsOnly || idx == player.idx || player.friends.contains(idx));
        if (counts && account.scores.contains(bonusType)) byScore.emplace(account.scores.at(bonusType), &account);
    }

    Json own{{"rank", 0}, {"score", 0}, {"rankPer", 0}, {"win", 0}, {"lost", 0}}, rows = Json::array();
    int rank = 0;
    for (auto& [score, account] : byScore) {
        if (++rank <= MostRows)
            rows.push_back({
                {"userid", concat(account->idx)},
                {"nickname", account->nickname},
                {"selectCharCode", account->mainCharacter()},
                {"rank", rank},
                {"score", score},
            });
        if (account == &player) own.update({{"rank", rank}, {"score", score}, {"rankPer", 100. * rank / byScore.size()}});
    }
    call.response["RankInfo"] = {{"myRank", own}, {listName, rows}};
}

} // namespace

const std::vector<Route> RankingRoutes{
    {"rank/#/get", [](Call& call) { sendRanking(call, "allRank", false); }},
    {"rank/#/friend/get", [](Call& call) { sendRanking(call, "friendRank", true); }},
    {"rank/#/reward/get", [](Call& call) { call.response["RankReward"] = Json::array(); }}, // no table names any
};

} // namespace devserver
