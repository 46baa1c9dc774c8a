#pragma once
#include "game/player/shopdata.h"
#include "game/ui/basebutton.h"

class StarParticleList;

// The price of a product, which is also the button that buys it. It is live whatever the player can pay.
struct ShopItemSlotButton : BaseButton {
    explicit ShopItemSlotButton(const ShopData&);
};

// One product as a tall card: name, picture, what it gives and its price, with whatever makes it a bargain at the moment when the
// card is made.
class ShopItemSlot : public Container {
public:
    static constexpr double Width = 280;

    explicit ShopItemSlot(const ShopData&);

    const Ref<ShopItemSlotButton> buyButton;
    void sparkle(bool moving); // its stars, if it has any, stand still until then

private:
    void addName(const ShopData&);
    void addBuffBadge(int buffId);
    void addStars(int count);
    void addDrawCaptions(int id);
    void addBonusStamp(const ShopData&);

    Ref<StarParticleList> stars_;
};

// The card of the free charging stations: three buttons, each of which opens the offerwall of one ad network.
struct ShopMonetizeItemSlot : Container {
    ShopMonetizeItemSlot();
};
