#pragma once
#include "game/player/statdata.h"
#include <vector>

struct SkillData;

// A skill that is at work on the character.
struct BuffModel {
    int type = 0, skillCode = 0;
    int count = 0;       // the turns left; 0 for a passive skill, which stays
    StatTotals values{}; // the skill's four numbers
    bool operator==(const BuffModel&) const = default;
};

// The character on the case: action points, stats, and the buffs that raise them. The character panel shows this.
class Investigator {
public:
    static constexpr int PASSIVE = 3; // a skill's type

    Investigator() = default;
    explicit Investigator(StatTotals chapterStats) : base_(chapterStats), maxAction_(base_[StatInfo::ACTION]), action_(maxAction_) { }

    int action() const { return action_; } // may fall below 0
    void action(int points) { action_ = std::min(points, maxActionTotal()); }
    int maxAction() const { return maxAction_; }
    void maxAction(int points) { maxAction_ = points; }
    int maxActionPlus() const { return bonus(StatInfo::ACTION); }
    int maxActionTotal() const { return maxAction() + maxActionPlus(); }

    int total(int stat) const { return base_[stat] + bonus(stat); } // by its `StatInfo` number
    int totalSkill(int stat) const;                                 // the percent that buffs add to it
    // What is left of a cost after the defences. One that reaches `trapLimit` is a trap, against which another buff helps.
    int defended(int cost, int trapLimit) const;

    const std::vector<BuffModel>& buffs() const { return buffs_; }
    const BuffModel* hasBuff(int skillCode) const;
    void addBuff(const SkillData&); // one that is at work already begins its turns anew
    void removeBuff(int skillCode);
    void updateBuffs(); // a turn has passed
    void resetBuffs() { buffs_.clear(); }

    bool operator==(const Investigator&) const = default;

private:
    int bonus(int stat) const { return int(base_[stat] / 100.0 * totalSkill(stat)); }

    StatTotals base_{};
    std::vector<BuffModel> buffs_;
    int maxAction_ = 0, action_ = 0;
};
