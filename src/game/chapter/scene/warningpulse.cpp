/*
 * Moves the alpha of the warning picture down and up between 1 and about 0.5, one AlphaStep per
 * call of step().
 */
#include "game/chapter/scene/warningpulse.h"
#include "game/resources/pictures.h"

namespace {

constexpr double AlphaStep = 0.03, Faintest = 0.5;
constexpr int PenaltyFades = 3;

} // namespace

WarningPulse::WarningPulse() : Image(::texture("warning")) { visible = false; }

void WarningPulse::bloodMode(bool low)
{
    bloodMode_ = low;
    if (low && !visible) alpha = 1;
    visible = low || penaltyFadesLeft_ > 0;
}

void WarningPulse::penalty()
{
    if (bloodMode_) return;
    penaltyFadesLeft_ = PenaltyFades;
    visible = fading_ = true;
    alpha = 1;
}

void WarningPulse::step()
{
    if (!visible) return;
    alpha += fading_ ? -AlphaStep : AlphaStep;
    if (fading_ ? alpha > Faintest : alpha < 1) return;
    fading_ = !fading_;
    // A fade from 1 takes 17 steps, to about 0.49. Penalty fades are counted here, at the faintest
    // point, so the third one ends hidden without a rise.
    if (!fading_ && !bloodMode_ && --penaltyFadesLeft_ == 0) {
        visible = false;
        fading_ = true;
    }
}
