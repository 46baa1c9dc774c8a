#pragma once
#include "game/base/display.h"

// A reward: its picture and, beside it, the amount. A `RewardKind` without a tag picture shows nothing at all.
class RewardTag : public Container {
public:
    RewardTag(int rewardKind, double amount, bool showsAmount = true);

    void setText(const std::string&); // in place of the amount, if that is shown

private:
    Ref<Text> amount_;
};
