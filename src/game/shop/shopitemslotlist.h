#pragma once
#include "engine/display/scrollcontainer.h"
#include "game/shop/shopitemslot.h"

// The products of one shop type, in the catalogue's order, as a row of cards that the player drags sideways.
class ShopItemSlotList : public engine::ScrollContainer {
public:
    ShopItemSlotList(int shopType, double width, double height);

    Signal<const ButtonClickData&> button_click; // of a card's buy button
    void freeAD_Init();                          // puts the card of the free charging stations before the others
    void sparkle(bool moving);

    // Whether there is more to see on that side.
    bool isLeftScroll() const { return position().x > 0; }
    bool isRightScroll() const { return position().x < maxPosition().x; }
    bool isScroll() const { return isScrolling(); }

private:
    std::vector<Ref<ShopItemSlot>> cards_;
};
