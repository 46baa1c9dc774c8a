#pragma once
#include "game/cards/grademotion.h"
#include "game/cards/slotmotions.h"
#include "game/ui/scrollitem.h"

// What a character's card and an item's have in common: they can be chosen and marked for sale, also before they are built, and they
// sparkle. Glow and name reach beyond the face, so give one a scale, never a size.
class PossessionSlot : public ScrollItem {
public:
    bool bLoaded() const { return loaded_; }

    void selectItem() override { choose(true); }
    void deselectItem() override { choose(false); }
    bool isSelected() const { return selected_; }

    void focusSellMode() { markForSale(!forSale_); }
    void focusSellModeOff() { markForSale(false); }
    bool isFocus() const { return forSale_; }

    void bSlotEffect(bool moving); // if not, the sparkle stands still, and the shine plays but once

protected:
    void showMotions(Ref<GradeMotion>, Ref<SlotMotion> = {}); // which the caller puts into their layers
    void finishBuilding();
    virtual void showMarks() = 0; // of the choice and the sale

private:
    void choose(bool);
    void markForSale(bool);

    Ref<GradeMotion> sparkle_;
    Ref<SlotMotion> shine_;
    bool loaded_ = false, selected_ = false, forSale_ = false, moving_ = true;
};
