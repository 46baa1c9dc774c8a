#pragma once
#include "game/player/charleveldata.h"
#include "game/player/grade.h"
#include "game/player/skilldata.h"

// One character at one grade: what all cards of that kind have in common.
struct CharInfoData {
    static constexpr auto SHEET = "Char";
    static std::optional<CharInfoData> read(GuideRow);

    int charInfoId = 0;         // the server's `charCode`
    std::string resourceCharId; // how the names of its pictures begin
    std::string charName;
    int investigationId = 0; // by which a chapter recognises the character
    int charId = 0;          // the family, the same at every grade; demons from 100 on
    int charType = 0, grade = 0;
    int upgradeAbleLevel = 0;                         // the highest grade that it can evolve to
    std::array<int, 4> skillDataList{-1, -1, -1, -1}; // -1 is an empty slot
    StatData statData;
    std::array<double, StatData::COUNT> bonusRates{};   // by stat; 0.12 is twelve percent more
    std::array<double, StatData::COUNT> enchantGains{}; // by stat, with each upgrade step
    int Critical = 0, Doublehit = 0, Penetration = 0, Evasion = 0, Defense = 0, Counter = 0, Reflex = 0;

    bool isDemon() const { return charId >= 100; }
    std::string getGradeName() const { return gradeLetter(grade); }
    Ref<const SkillData> getSkillData(int slot) const; // none for an empty slot
    int getFightSkillPower() const;
    // What a card is worth by itself, from its level's row and its upgrade step. The servers reckon alike.
    StatData statsAt(const CharLevelData&, int enchant = 0) const;
};

class CharInfoDataManager : public GuideTable<CharInfoDataManager, CharInfoData, &CharInfoData::charInfoId> {
public:
    Ref<const CharInfoData> getCharInfoData(int id) const { return find(id); }
    Ref<const CharInfoData> getCahrInfoDataByCharId(int charId) const; // the first of that family, or none
    int getNextGradeCharInfoDataId(int charId, int grade) const;       // 0 if the family has no higher grade
};
