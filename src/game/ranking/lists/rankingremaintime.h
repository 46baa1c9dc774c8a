#pragma once
#include "game/base/display.h"

// Counts down, on the server's clock, to when the rankings start over.
class RankingRemainTime : public Container {
public:
    static constexpr int SEC_TIME = 1000, MIN_TIME = 60 * SEC_TIME, HOUR_TIME = 60 * MIN_TIME, DAY_TIME = 24 * HOUR_TIME;

    RankingRemainTime();
    static std::string wordsFor(double millisecondsLeft); // units of which there are none are left out

private:
    void update();

    Ref<Text> value_;
};
