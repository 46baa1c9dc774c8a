/*
 * Decides battles by comparing one number for each team and keeps the ladder that results. A team
 * is read from the place fields of the cards, its value adds up the cards with their items and
 * party bonus, and a roll weighted by both values picks the winner. Ranks are not stored but
 * counted from the scores on demand, so swapping two scores is enough to swap two places.
 */
#include "devserver/battles.h"
#include "devserver/rules.h"
#include "game/player/pvpformulas.h"

namespace devserver {
namespace {

constexpr size_t Opponents = 3, LoggedBattles = 20;
constexpr int DiceSides = 10'000;

// The nickname is what ties a team to its resident. The order of the codes gives the places, which
// run from 1 to 3, so a team has at most three.
const struct {
    const char* nickname;
    std::vector<int> codes;
} ResidentTeams[] = {
    {"Corvin", {4, 14}}, {"Barnaby", {0, 4, 7}}, {"夜鷹", {8, 10, 15}}, {"Odile", {6, 11, 16}}, {"안개꽃", {57, 63, 70}},
};

Stats withItems(const Account& owner, const Card& card)
{
    Stats total = card.stats;
    for (const Item& item : owner.items)
        if (item.wearer == card.no) std::ranges::transform(total, item.stats, total.begin(), std::plus());
    return total;
}

// An empty team gives a blank card, whose number is 0.
Card leadOf(const Account& owner, int Card::*order)
{
    const auto team = teamOf(owner, order);
    return team.empty() ? Card{} : team.front();
}

} // namespace

void armResidents(World& world)
{
    for (const auto& team : ResidentTeams) {
        Account* resident = world.find([&](const Account& a) { return a.login.kind == Login::Resident && a.nickname == team.nickname; });
        // One card with a defence place is enough to leave the resident alone, so calling this
        // again deals no second team.
        if (!resident || std::ranges::any_of(resident->cards, &Card::defenceOrder)) continue;
        int place = 0;
        for (const int code : team.codes) {
            Card& card = world.giveCard(*resident, code);
            card.level = resident->level;
            card.attackOrder = card.defenceOrder = card.pvpOrder = ++place;
            workOutStats(world, card);
        }
    }
}

// The member pointer serves as both filter and sort key: a card whose field is 0 is not in that
// team. The result holds copies, so changing them leaves the account as it was.
std::vector<Card> teamOf(const Account& owner, int Card::*order)
{
    std::vector<Card> team;
    std::ranges::copy_if(owner.cards, std::back_inserter(team), order);
    std::ranges::sort(team, {}, order);
    const auto main = std::ranges::find(owner.cards, owner.mainCard, &Card::no);
    if (team.empty() && order == &Card::defenceOrder && main != owner.cards.end()) team.emplace_back(*main).defenceOrder = 1;
    return team;
}

Json teamRows(const Account& owner, int Card::*order)
{
    Json rows = Json::array();
    for (const Card& card : teamOf(owner, order)) rows.push_back(charInfo(owner, card));
    return rows;
}

Json chosenTeamRows(const Account& owner, int Card::*order)
{
    return std::ranges::any_of(owner.cards, order) ? teamRows(owner, order) : Json::array();
}

int teamValue(const World& world, const Account& owner, int Card::*order, int position)
{
    const auto team = teamOf(owner, order);
    std::vector<PartyMember> members;
    for (const Card& card : team) members.push_back({world.grade(card.code), characterOf(world, card).charType, card.code});
    // The bonus depends on the whole team, so all members are gathered before any card is valued.
    const PartyBonus bonus = partyBonus(members, readPartyRules(world.sheet("Scramble_Party")));

    int sum = 0;
    for (const Card& card : team) sum += fightValue(position, withItems(owner, card), characterOf(world, card), bonus);
    return sum;
}

bool attackerWins(World& world, int attackValue, int defenceValue, bool playerAttacks)
{
    // The fixed luck is the player's, not the attacker's: if players are to win and a resident
    // attacks, the attacker loses.
    if (world.playersWin) return *world.playersWin == playerAttacks;
    // Being first, this gives a battle of 0 against 0 to the defender and keeps the division below
    // from having a zero divisor.
    if (defenceValue >= 2 * attackValue) return false;
    if (attackValue >= 2 * defenceValue) return true;
    // Taken as doubles because the fourth power of 216 already exceeds a 32-bit int. With 300
    // against 200 the chance is 81/97, about 83.5 percent.
    const double attack = std::pow(attackValue, 4), defence = std::pow(defenceValue, 4);
    return world.roll(DiceSides) < DiceSides * attack / (attack + defence);
}

int scoreOf(const Account& account, int game) { return account.scores.contains(game) ? account.scores.at(game) : 0; }

// Equal scores share a rank: 500, 300, 300 and 100 give 1, 2, 2 and 4.
int rankOf(const World& world, const Account& account, int game)
{
    const auto isAbove = [&](auto& entry) { return !entry.second.login.withdrawn && scoreOf(entry.second, game) > scoreOf(account, game); };
    return 1 + std::ranges::count_if(world.accounts, isAbove);
}

std::vector<Account*> opponentsOf(World& world, const Account& player)
{
    std::vector<Account*> above;
    for (auto& [idx, other] : world.accounts)
        if (!other.login.withdrawn && scoreOf(other) > scoreOf(player)) above.push_back(&other);
    std::ranges::stable_sort(above, std::greater(), [](const Account* other) { return scoreOf(*other); });
    // The best come first, so the nearest are at the end: for a player with 500 below 900, 800,
    // 700 and 600, the 900 is dropped. Whoever leads the ladder gets an empty list.
    if (above.size() > Opponents) above.erase(above.begin(), above.end() - Opponents);
    return above;
}

bool fightOnLadder(World& world, Account& attacker, Account& defender)
{
    const bool won =
        attackerWins(world, teamValue(world, attacker, &Card::attackOrder, TeamPosition::ATTACK),
                     teamValue(world, defender, &Card::defenceOrder, TeamPosition::DEFENCE), attacker.login.kind != Login::Resident);
    // Both ranks are read before the swap, since they decide whether it happens and go into the
    // logs as rankBefore.
    const int attackerWas = rankOf(world, attacker), defenderWas = rankOf(world, defender);
    if (won && attackerWas > defenderWas) std::swap(attacker.scores[LadderScores], defender.scores[LadderScores]);

    const Card attackLead = leadOf(attacker, &Card::attackOrder), defenceLead = leadOf(defender, &Card::defenceOrder);
    // Must run after the swap, because it counts rankAfter anew. Both logs name the same defender
    // and the same winner; only the other's name and the ranks differ.
    const auto note = [&](Account& own, const Account& other, int rankBefore) {
        auto& log = own.battles.log;
        log.insert(log.begin(), {defender.idx, other.nickname, won, rankBefore, rankOf(world, own), attackLead, defenceLead});
        if (log.size() > LoggedBattles) log.pop_back();
    };
    note(attacker, defender, attackerWas);
    note(defender, attacker, defenderWas);
    return won;
}

} // namespace devserver
