#pragma once
#include "game/player/guidetable.h"
#include "game/player/statdata.h"

struct CharData;

// Something a character can do in a chapter, a bonus game or a battle.
struct SkillData {
    static constexpr auto SHEET = "Skill";
    static std::optional<SkillData> read(GuideRow);

    int id = 0;
    std::string resourceid, name;
    int type = 0; // chooses its frame
    int list = 0; // its family; a bonus game allows only some
    double duration = 0, reuseValue = 0;
    double probability = 0;                                   // percent; for a stat-sum skill, the most that it can come to
    int action = 0, pointer = 0, sense = 0, conversation = 0; // bonuses or chances; for a stat-sum skill, divisors
    std::string content;                                      // the description, its numbers filled in but for "{Sum}"
    int pvpPoint = 0, pvpType = 0;
    int pvpAbility = 0; // the total that it works from: 1 action, 2 conversation, 3 pointer, 4 sense, 5 all four
    int pvpValue = 0;   // percent of that total

    // A stat-sum skill grows with its bearer's stats.
    bool isSumDesc() const { return type == 0 && list == 0; }
    double sumFor(const StatTotals&) const;
};

class SkillDataManager : public GuideTable<SkillDataManager, SkillData, &SkillData::id> {
public:
    Ref<const SkillData> getSkillInfoData(int id) const { return find(id); }
    static std::string getSkillDataSumDesc(const SkillData&, const CharData&); // the description as it holds for that card
};
