/*
 * Reads skills from guide rows and writes their numbers into the description once, while loading.
 * "{Sum}" stays in the text, because it depends on the card: getSkillDataSumDesc fills it in on a
 * copy at each call, from sumFor.
 */
#include "game/player/skilldata.h"
#include "game/base/formatting.h"
#include "game/player/chardata.h"

std::optional<SkillData> SkillData::read(GuideRow row)
{
    if (!row) return {};
    SkillData skill{
        .id = row.integer(0),
        .resourceid = row.text(2),
        .name = row.text(3),
        .type = row.integer(4),
        .list = row.integer(5),
        .duration = realAt(row, 6),
        .reuseValue = realAt(row, 7),
        .probability = realAt(row, 8),
        .action = row.integer(9),
        .pointer = row.integer(10),
        .sense = row.integer(11),
        .conversation = row.integer(12),
        .content = row.text(13),
        .pvpPoint = row.integer(14),
        .pvpType = row.integer(15),
        .pvpAbility = row.integer(16),
        .pvpValue = row.integer(17),
    };
    // One call replaces one occurrence, so a mark that stands twice in a description is filled in
    // only the first time.
    const auto fill = [&](const char* mark, double value) { skill.content = engine::replaceFirst(skill.content, mark, concat(value)); };
    fill("{Duration}", skill.duration);
    fill("{Action}", skill.action);
    fill("{Pointer}", skill.pointer);
    fill("{Sense}", skill.sense);
    fill("{Conversation}", skill.conversation);
    fill("{Probability}", skill.probability);
    fill("{PVP_Point}", skill.pvpPoint);
    return skill;
}

double SkillData::sumFor(const StatTotals& totals) const
{
    using namespace StatInfo;
    // A divisor of 0 leaves that stat out of the sum.
    const auto share = [&](int stat, int divisor) { return divisor ? double(totals[stat]) / divisor : 0; };
    const double sum = share(ACTION, action) + share(POINTER, pointer) + share(CONVERSATION, conversation) + share(SENSE, sense);
    // With divisors of 10 for action and 20 for pointer, totals of 250 and 300 give 25 + 15 = 40;
    // a probability of 30 then holds it at 30.
    return std::min(CNumberPlus::round(sum, 0), probability);
}

std::string SkillDataManager::getSkillDataSumDesc(const SkillData& skill, const CharData& card)
{
    return skill.isSumDesc() ? engine::replaceFirst(skill.content, "{Sum}", concat(skill.sumFor(card.totals()))) : skill.content;
}
