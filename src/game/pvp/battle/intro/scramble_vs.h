#pragma once
#include "game/pvp/battle/intro/versusintro.h"

// The introduction of a battle on the ladder.
class Scramble_VS : public VersusIntro {
public:
    explicit Scramble_VS(BattleSides, Callback<> done = {});

private:
    void build() override;
};
