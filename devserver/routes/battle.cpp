// The teams of both battle modes, and the lobby's choice of opponents.
#include "devserver/rules.h"

namespace devserver {
namespace {

constexpr int TeamSize = 3, Opponents = 3, FightsPerDay = 5;

void saveTeam(Call& call, std::string_view field, int Card::*order)
{
    Account& player = call.player();
    for (Card& card : player.cards) card.*order = 0;
    for (const Json& member : call.list(field)) {
        Card& card = ownCard(player, json::integer64(member, "charNo"));
        const int place = json::integer(member, "pvpOrder");
        require(place >= 1 && place <= TeamSize && !(card.*order) && !std::ranges::count(player.cards, place, order), NotAllowed);
        card.*order = place;
    }
}

void saveScrambleTeams(Call& call)
{
    saveTeam(call, "defenceChars", &Card::defenceOrder);
    saveTeam(call, "attackChars", &Card::attackOrder);
}

Json team(const Account& owner, int Card::*order)
{
    Json rows = Json::array();
    for (const Card& card : owner.cards)
        if (card.*order) rows.push_back(charInfo(owner, card));
    return rows;
}

int score(const Account& account)
{
    const auto found = account.scores.find(BonusGameInfo::BG_SCRAMBLE);
    return found == account.scores.end() ? 0 : found->second;
}

int rank(const World& world, const Account& account)
{
    return 1 + std::ranges::count_if(world.accounts, [&](auto& other) { return score(other.second) > score(account); });
}

// The players nearest in level. Whoever has set no defence stands alone with their main character.
std::vector<Account> opponentsOf(const World& world, const Account& player)
{
    std::vector<Account> others;
    for (const auto& [idx, other] : world.accounts)
        if (idx != player.idx && !other.nickname.empty() && !other.login.withdrawn) others.push_back(other);
    std::ranges::stable_sort(others, {}, [&](auto& other) { return std::abs(other.level - player.level); });
    if (others.size() > Opponents) others.resize(Opponents);
    for (Account& other : others)
        if (std::ranges::none_of(other.cards, &Card::defenceOrder)) ownCard(other, other.mainCard).defenceOrder = 1;
    return others;
}

void matching(Call& call)
{
    const Account& player = call.player();
    Json targets{{"user_row", Json::array()}};
    for (const Account& other : opponentsOf(call.world, player)) {
        targets["user_row"].push_back({
            {"userid", concat(other.idx)},
            {"nickName", other.nickname},
            {"userLevel", other.level},
            {"totalScore", score(other)},
            {"rank", rank(call.world, other)},
        });
        const std::string user = concat("user_", targets["user_row"].size());
        targets[user + "_char"] = team(other, &Card::defenceOrder);
        targets[user + "_item"] = itemList(other);
    }
    call.response = {
        {"RankInfo", {{"myRank", {{"rank", rank(call.world, player)}}}}},
        {"defenceData", team(player, &Card::defenceOrder)},
        {"attackData", team(player, &Card::attackOrder)},
        {"targetUserData", targets},
        {"gameInfo", {{"retryGameTime", 0}, {"leftPlayCount", FightsPerDay}}},
    };
    call.sendUserInfo();
}

} // namespace

const std::vector<Route> BattleRoutes{
    {"pvp/matching/get", matching},
    {"pvp/chars/post", saveScrambleTeams},
    {"mini/#/chars/post", [](Call& call) { saveTeam(call, "selectCharNo", &Card::pvpOrder); }},
};

} // namespace devserver
