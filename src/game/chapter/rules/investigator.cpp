/*
 * Works out what the buffs at work do to the character's stats and costs, and keeps their turns.
 * Each buff is looked up in the skill table to learn which stat or defence it raises.
 */
#include "game/chapter/rules/investigator.h"

#include "game/base/prelude.h"
#include "game/chapter/rules/skilltable.h"
#include "game/player/skilldata.h"

using engine::toInt;

// `totalSkill()` compares a skill's `raises` with a stat number, so the two enums must agree.
static_assert(SkillUse::Action == int(StatInfo::ACTION) && SkillUse::Pointer == int(StatInfo::POINTER)
              && SkillUse::Sense == int(StatInfo::SENSE) && SkillUse::Conversation == int(StatInfo::CONVERSATION));

int Investigator::totalSkill(int stat) const
{
    int percent = 0;
    for (const BuffModel& buff : buffs_) {
        const auto raises = SkillUse::of(buff.skillCode).raises;
        if (raises == stat || raises == SkillUse::AllStats) percent += buff.values[stat];
    }
    return percent;
}

// The percentages of all fitting buffs add up, but mean opposite things. With 25 percent, a cost
// of 20 falls to 15 if it is ordinary; for a trap 25 percent is what remains, which makes 5.
int Investigator::defended(int cost, int trapLimit) const
{
    const bool isTrap = cost >= trapLimit;
    bool isDefended = false;
    double percent = 0;
    for (const BuffModel& buff : buffs_)
        if (SkillUse::of(buff.skillCode).raises == (isTrap ? SkillUse::TrapDefense : SkillUse::Defense)) {
            isDefended = true;
            percent += buff.values[StatInfo::ACTION];
        }
    if (!isDefended) return cost;
    if (isTrap) return toInt(cost * percent / 100);
    return cost > 0 && percent > 0 ? toInt(cost - cost / 100.0 * percent) : cost;
}

const BuffModel* Investigator::hasBuff(int skillCode) const
{
    const auto found = std::ranges::find(buffs_, skillCode, &BuffModel::skillCode);
    return found == buffs_.end() ? nullptr : &*found;
}

void Investigator::addBuff(const SkillData& skill)
{
    const int turns = skill.type == PASSIVE ? 0 : toInt(skill.duration);
    bool isRenewed = false;
    for (BuffModel& buff : buffs_)
        if (buff.skillCode == skill.id && buff.type != PASSIVE) {
            buff.count = turns;
            isRenewed = true;
        }
    // A skill that is not passive and lasts no turns is never added.
    if (!isRenewed && (turns > 0 || skill.type == PASSIVE))
        buffs_.push_back({skill.type, skill.id, turns, {skill.action, skill.pointer, skill.sense, skill.conversation}});
}

void Investigator::removeBuff(int skillCode)
{
    if (const BuffModel* buff = hasBuff(skillCode)) buffs_.erase(buffs_.begin() + (buff - buffs_.data()));
}

// A buff on its last turn goes now. Passive ones stand at 0 and stay.
void Investigator::updateBuffs()
{
    for (BuffModel& buff : buffs_) buff.count = std::max(buff.count - 1, 0);
    std::erase_if(buffs_, [](const BuffModel& buff) { return buff.type != PASSIVE && buff.count == 0; });
}
