#pragma once
#include "game/ui/basebutton.h"

struct Reply;

// The card that is given once for finding every keycut, how many have been found, and the button that claims it.
class KeycutRewardPannel : public Container {
public:
    KeycutRewardPannel();

private:
    void claim();
    void answered(const Reply&);
    void showReceived();

    Ref<Text> title_;
    Ref<BaseButton> button_;
};
