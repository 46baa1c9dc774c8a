/*
 * Keeps choice, sale and motion as flags, so they can be set before there are pictures:
 * `finishBuilding` draws the marks for the first time, and `showMotions` passes the motion flag on
 * to new lights.
 */
#include "game/cards/possessionslot.h"

void PossessionSlot::choose(bool on)
{
    selected_ = on;
    if (loaded_) showMarks();
}

void PossessionSlot::markForSale(bool on)
{
    forSale_ = on;
    if (loaded_) showMarks();
}

void PossessionSlot::bSlotEffect(bool moving)
{
    moving_ = moving;
    if (sparkle_) sparkle_->still(!moving);
    if (shine_) shine_->still(!moving);
}

void PossessionSlot::showMotions(Ref<GradeMotion> sparkle, Ref<SlotMotion> shine)
{
    sparkle_ = std::move(sparkle);
    shine_ = std::move(shine);
    bSlotEffect(moving_);
}

void PossessionSlot::finishBuilding()
{
    loaded_ = true;
    showMarks();
}
