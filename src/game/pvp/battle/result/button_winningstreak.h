#pragma once
#include "game/ui/basebutton.h"

class PriceTag;

// Offers to keep the streak that a lost duel has ended, for cubics.
class Button_WinningStreak : public BaseButton {
public:
    Button_WinningStreak();

    void setNum(int wins); // shows the price too
    int getPrice() const { return price_; }
    void showKept(); // and takes no more taps

private:
    int wins_ = 0, price_ = 10;
    Ref<Text> caption_;
    Ref<PriceTag> priceTag_;
};
