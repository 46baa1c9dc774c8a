#pragma once
#include "game/player/guidetable.h"

// What the pages of the bonus mode say of one game, and what it costs.
struct MiniGameData {
    static constexpr auto SHEET = "Minigame_List";
    static std::optional<MiniGameData> read(GuideRow);

    std::string name;
    int type = 0;
    std::string division, title, subTitle;
    int ticket = 0; // for each game
    std::string purposeDesc, purposeContent, statusDesc, skillDesc;
    std::vector<std::string> useSkillList; // the families of the skills that work in it
    double fExp = 0, fMinGold = 0, fMaxGold = 0;
    double previewPrice = 0; // gold, to see or to change the opponent
    double continuousWin = 0;
};

class MiniGameInfoManager : public GuideTable<MiniGameInfoManager, MiniGameData> {
public:
    int length() const { return int(records().size()); }
    Ref<const MiniGameData> getMiniGameData(int bonusType) const; // never none: the first game for an unknown type
};

// What the leader of a team says after a battle.
struct ZovuvEradMentInfo {
    static constexpr auto SHEET = "Fighter_Win_Script";
    static std::optional<ZovuvEradMentInfo> read(GuideRow);

    int charid = 0; // the family
    std::string winMent, loseMent;
};

class ZovuvEradMentManager : public GuideTable<ZovuvEradMentManager, ZovuvEradMentInfo, &ZovuvEradMentInfo::charid> {
public:
    Ref<const ZovuvEradMentInfo> getMentByCharId(int charId) const { return find(charId); }
};
