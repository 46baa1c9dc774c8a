#pragma once
#include "game/player/guidetable.h"
#include <array>

// How cards grow from level to level. A card of level L has the price and the rates of row L - 1, and needs the `exp` of row L.
struct CharLevelData {
    static constexpr auto SHEET = "Character_Level";
    static std::optional<CharLevelData> read(GuideRow);

    int id = 0, level = 0;
    double exp = 0;
    int levelCash = 0;                 // the price of one level-up
    std::array<double, 6> statRates{}; // by grade; 0.5 is half as much again

    double getBonusStatusValue(int grade) const { return size_t(grade) < statRates.size() ? statRates[grade] : 0; }
};

class CharLevelDataManager : public GuideTable<CharLevelDataManager, CharLevelData, &CharLevelData::id> {
public:
    static constexpr int MAX_LEVEL = 30;

    // Past the top level, the top level's row. A row that the sheet lacks is empty.
    const CharLevelData& getCharLevelData(int index) const { return (*this)[std::min(index, MAX_LEVEL - 1)]; }
    double getCharLevelStatRate(int index, int grade) const { return getCharLevelData(index).getBonusStatusValue(grade); }
};
