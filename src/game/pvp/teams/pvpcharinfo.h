#pragma once
#include "game/player/pvpdata.h"
#include "game/pvp/teamrow.h"
#include "game/pvp/teams/pvpstatlists.h"

// The first card's mark against the second. Each of the four plain types beats the next, and the last the first.
TeamPlace::Mark checkCompareCharType(int type, int other);

// One side of a duel: who it is, their three cards, the chosen one's stats, and what the side is worth.
class PvpCharInfo : public Container {
public:
    explicit PvpCharInfo(bool withStreak); // empty, and deaf until it is given a side

    int getSelectIndex() const { return index_; }
    void setData(PvpData&); // which is the player's record, and outlives the page
    void setCharDataToIndex(int index, const Card&);
    void nextCharSlotSelect() { selectPvpChar(slots_->nextEmpty(index_)); }
    void setBonusStatus(const PvpTeam& against); // marks each card against the one that it faces, and values it so

private:
    void selectPvpChar(int index);
    void showCard(const Card&);
    void setFightValue();

    PvpData* side_ = nullptr;
    Ref<Text> level_, nickName_, streak_, power_, name_;
    Ref<DisplayObject> streakDot_, typeIcon_;
    Ref<TeamRow> slots_;
    Ref<PvpSelectCursor> cursor_;
    Ref<PvpCardDetails> details_;
    int index_ = 0;
};
