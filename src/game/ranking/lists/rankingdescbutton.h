#pragma once
#include "game/ui/basebutton.h"

// A small button with words on the edge of the player's standing. Only its holder hears it.
class RankingDescButton : public BaseButton {
public:
    RankingDescButton();
    void able() override { show(true); }
    void disable() override { show(false); }

private:
    void show(bool usable);
    void layOut() override;
};
