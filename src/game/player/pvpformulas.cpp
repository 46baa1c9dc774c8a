/*
 * Works out team battles purely from its arguments. `partyBonus` collects the rules that a team
 * fulfils into percentages, which `fightValue` then applies to one card's stats and knacks.
 * `streakPrice` stands apart and looks its answer up in a table.
 */
#include "game/player/pvpformulas.h"

namespace {

constexpr int AnyValue = -1, AllStats = 4;
constexpr int PartyMember::*LookedAt[] = {&PartyMember::grade, &PartyMember::type, &PartyMember::code}; // by a rule's type

// Must stay in ascending order of `upTo`, because the first bound that is not exceeded decides.
constexpr struct {
    int upTo, price;
} StreakPrices[] = {{2, 2},    {5, 4},    {10, 6},   {15, 8},   {20, 10},   {25, 13},   {30, 16},   {40, 19},
                    {50, 22},  {60, 25},  {70, 28},  {80, 32},  {90, 36},   {100, 40},  {120, 45},  {150, 50},
                    {200, 60}, {300, 70}, {400, 80}, {500, 90}, {600, 100}, {700, 120}, {800, 150}, {900, 200}};
constexpr int TopStreakPrice = 300;

// Characters and rules name theirs alike.
template <class Record> std::array<int, 7> knacksOf(const Record& r)
{
    return {r.Critical, r.Doublehit, r.Penetration, r.Evasion, r.Defense, r.Counter, r.Reflex};
}

// Each member can meet only one of a rule's values, so `unused` is a copy from which the matched
// are struck. Values 3, 3 and -1 by grade need two members of grade 3. A rule with nothing but -1
// holds for any team that is not empty.
bool holds(const ScramblePartyModel& rule, std::vector<PartyMember> unused)
{
    if (unused.empty() || size_t(rule.type) >= std::size(LookedAt)) return false;
    for (const int value : {rule.value1, rule.value2, rule.value3}) {
        if (value == AnyValue) continue;
        const auto member = std::ranges::find(unused, value, LookedAt[rule.type]);
        if (member == unused.end()) return false;
        unused.erase(member);
    }
    return true;
}

} // namespace

PartyBonus partyBonus(const std::vector<PartyMember>& members, const std::vector<ScramblePartyModel>& rules)
{
    PartyBonus bonus;
    for (const ScramblePartyModel& rule : rules) {
        // Once three rules have been taken the rest are passed over, so those earlier in the table
        // win.
        if (bonus.effects.size() == PartyBonus::MAX_EFFECTS || !holds(rule, members)) continue;
        bonus.effects.push_back(rule);
        // Percentages add up and do not multiply: rules of 10 and 5 on one stat turn 100 into 115.
        for (int stat = 0; stat < StatData::COUNT; ++stat)
            if (rule.Status_Type == stat || rule.Status_Type == AllStats) bonus.stats[stat] += rule.Status_Value;
        std::ranges::transform(bonus.knacks, knacksOf(rule), bonus.knacks.begin(), std::plus());
    }
    return bonus;
}

// Attack leans on pointer and sense, defence on action and conversation, with action counting
// three quarters. With every stat at 100 and no bonus, striking is 200 and lasting 175; an
// attacker then has 120 + 70 + 66.67 + 35, about 291.67, before the factor.
int fightValue(int position, const StatTotals& stats, const CharInfoData& info, const PartyBonus& bonus)
{
    using namespace StatInfo;
    if (position != TeamPosition::ATTACK && position != TeamPosition::DEFENCE) return 0;
    const auto weighed = [&](int stat, double share = 1) { return stats[stat] * share * (bonus.stats[stat] / 100); };
    const double striking = weighed(POINTER) + weighed(SENSE), lasting = weighed(ACTION, 0.75) + weighed(CONVERSATION);
    const auto [major, minor] = position == TeamPosition::ATTACK ? std::pair(striking, lasting) : std::pair(lasting, striking);

    double factor = 1;
    const auto own = knacksOf(info);
    // A knack of 5 with a bonus value of 110 multiplies the result by 1.15; one of 0 without any
    // bonus leaves it alone.
    for (size_t knack = 0; knack < own.size(); ++knack) factor *= (own[knack] + bonus.knacks[knack]) / 100;
    return engine::toInt(((major * 0.6 + minor * 0.4) + (major / 3 + minor / 5)) * factor);
}

int streakPrice(int wins)
{
    // 3 wins cost 4, as 5 is the first bound to hold them; 900 cost 200, and 901 run off the table
    // to the top price.
    for (const auto& [upTo, price] : StreakPrices)
        if (wins <= upTo) return price;
    return TopStreakPrice;
}
