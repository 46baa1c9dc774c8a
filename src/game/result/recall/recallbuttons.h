#pragma once
#include "game/ui/basebutton.h"

class PriceTag;

// The buttons at the foot of the recall screen. Their types do not tell them apart, so only their holder may hear them.

struct Btn_recallCancel : BaseButton {
    explicit Btn_recallCancel(GameText label);
};
using Btn_recallComplete = Btn_recallCancel;

// Ends the wait at once, for a price in that `PriceType`.
class Btn_directComplete : public BaseButton {
public:
    Btn_directComplete(int priceType, int price);

    void setPrice(int);
    int credit() const { return credit_; }

private:
    Ref<PriceTag> tag_;
    int credit_ = 0;
};
