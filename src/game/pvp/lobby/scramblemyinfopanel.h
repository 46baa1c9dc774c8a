#pragma once
#include "game/player/scramblematchingdata.h"
#include "game/pvp/teamrow.h"
#include "game/ui/basebutton.h"

struct Reply;

// The player's own standing in the lobby: the rank with its weekly reward, and both teams, which lead to the team page.
class ScrambleMyInfoPanel : public Container {
public:
    ScrambleMyInfoPanel();
    void setData(const ScrambleData&);

private:
    void rewarded(const Reply&);

    Ref<TeamBox> attack_, defence_;
    Ref<Text> rank_;
    Ref<BaseButton> reward_;
};
