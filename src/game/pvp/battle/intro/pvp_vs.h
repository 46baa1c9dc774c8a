#pragma once
#include "game/pvp/battle/intro/versusintro.h"

// The duel's own introduction, which nothing opens: the leaders stand before their grades, over backgrounds that fade into each other.
class PVP_VS : public VersusIntro {
public:
    explicit PVP_VS(Callback<> done = {}); // of the two sides of `PvpMatchingData`

private:
    void build() override;
    void showFrame(int) override;
    void addGrade(int index);
    void changeBackground();

    Ref<Container> backgrounds_;
    std::array<Ref<DisplayObject>, 2> shades_, figures_;
    std::vector<Ref<Container>> grades_;
    Ref<Image> emblem_;
};
