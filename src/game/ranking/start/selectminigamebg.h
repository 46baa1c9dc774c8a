#pragma once
#include "game/guide/stattexts.h"
#include "game/player/chardata.h"
#include "game/progress/minigamedata.h"
#include "game/ui/menuuipanel.h"

// A question mark whose tap asks the menu for a tooltip.
class MenuDescButton : public MenuUIPanel {
public:
    explicit MenuDescButton(std::string text);

    std::string descString;

private:
    void complete() override { describe(descString, {10, 0}); }
};

// One stat as a bonus game counts it: an icon above its name, and the value beside them.
struct ChapterAbilitSlot : Container {
    explicit ChapterAbilitSlot(const BonusGameInfo::BonusStat&);
};

// The board that explains a game in three sections: what to do, and which of a character's stats and skills count in it.
class SelectMiniGameBg : public Container {
public:
    explicit SelectMiniGameBg(const MiniGameData&);
    void showStats(const std::vector<BonusGameInfo::BonusStat>&);
    void showSkills(const std::vector<int>& skillIds);

private:
    void addSection(double top, const std::string& heading, const std::string& help);
};

// The character's first skill of each family that the game allows, in the game's order; four at most.
std::vector<int> skillsFor(const MiniGameData&, const CharInfoData&);
