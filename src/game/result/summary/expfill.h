#pragma once
#include "game/player/chardata.h"

// A card's experience on its way from before a run to after it, in sixty steps and through every level between.
class ExpFill {
public:
    ExpFill(const CharData& before, const CharData& after, int gainedExp);

    bool step(); // true if the gauge has grown by enough for another tick

    int level() const { return level_; }
    double exp() const { return exp_; } // within that level
    double totalExp() const;
    int percent() const; // 100 at the top level
    bool atTop() const { return level_ >= CharData::MAX_LEVEL; }

private:
    int level_;
    double exp_;
    const int targetLevel_;
    const double targetExp_, perStep_;
    int sinceTick_ = 0; // percent
};
