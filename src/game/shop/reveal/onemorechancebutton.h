#pragma once
#include "game/ui/basebutton.h"

class PriceTag;

// The button beneath a reveal that offers the same draw again, with what it would cost.
class OneMoreChanceButton : public BaseButton {
public:
    OneMoreChanceButton();
    void setItemIndex(int priceType, double price, int productId);

private:
    Ref<PriceTag> price_;
};
