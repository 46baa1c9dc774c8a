#pragma once
#include "game/player/scramblematchingdata.h"
#include "game/pvp/teamrow.h"
#include "game/ui/basebutton.h"

// One opponent in the lobby: rank, name and defence team, and the button that challenges them.
class ScrambleCharSlotList : public Container {
public:
    explicit ScrambleCharSlotList(int rankListIdx);

    const Ref<BaseButton> fightButton;

    void setData(const ScrambleData&);
    bool hasData() const { return team_->team().getSelectCount() > 0; }

private:
    Ref<TeamRow> team_;
    Ref<Text> rank_, rankSuffix_, nickName_, power_;
    int64_t targetId_ = 0;
};
