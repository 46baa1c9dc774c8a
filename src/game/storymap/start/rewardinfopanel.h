#pragma once
#include "game/base/display.h"
#include "game/player/charinfodata.h"
#include "game/player/itemdata.h"

// The bubble that names a reward of the start page. It springs from its origin, the tip of its arrow, and closes after five seconds.
class RewardInfoPanel : public Container {
public:
    RewardInfoPanel();
    void initChar(const CharInfoData&);
    void initItem(const ItemData&);
    void endMotion();

    bool isOpen() const { return open_; }
    double fullWidth() const { return fullWidth_; }

private:
    void open(const std::string& name, int type, Ref<DisplayObject> hint);

    bool open_ = false;
    double fullWidth_ = 0;
    Owner showing_;
};
