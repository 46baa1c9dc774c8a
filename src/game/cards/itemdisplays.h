#pragma once
#include "game/base/display.h"
#include "game/player/collections.h"
#include "game/player/iteminvendata.h"

// The small things that show an item. Each shows what it was made with.

// Ground, picture, grade label and upgrade step, to lie within a frame of 130 x 130. Of an unknown item, only the ground.
struct ItemFace : Container {
    explicit ItemFace(int itemId, int enchant = 0);
};

// An item's name, 130 wide.
struct ItemInfoNameType : Text {
    explicit ItemInfoNameType(const std::string& name, bool twoLines = false, uint32_t colour = 0xFFFFFF);
};

// An item's large picture in a dialog, 176 x 176.
struct ItemPopupSlot : Container {
    explicit ItemPopupSlot(const ItemInvenData&);
};

// The plate on a page of an album, 505 x 120. It always shows the top level.
struct CollectionPlate : Container {
    CollectionPlate(int grade, const std::string& name, int type);
    void setSlotAlpha(double value) { children().front()->alpha = value; } // of its ground
};

struct CollectionItemInfoSlot : CollectionPlate {
    explicit CollectionItemInfoSlot(const CollectionItemData&);
};
