#pragma once
#include "engine/display/progressbar.h"
#include "game/base/display.h"
#include "game/guide/texts.h"

// One of a fighter's two gauges, with its name and its numbers above it. On the opponent's side it is mirrored.
class ScrambleGauge : public Container {
public:
    static constexpr double Width = 250;

    struct Kind {
        GameText label;
        double labelWidth, labelX; // the last on the player's side
        uint32_t colour;
    };
    ScrambleGauge(const Kind&, bool myTeam, int value, int maxValue);

    int value() const { return int(bar_->value()); }
    void value(int); // the bar keeps it within its ends; the numbers tell it as it is
    void bright(double change);

private:
    const int maxValue_;
    Ref<engine::ProgressBar> bar_;
    Ref<Text> numbers_;
};

extern const ScrambleGauge::Kind ScrambleHpProgress, ScrambleSpProgress;
