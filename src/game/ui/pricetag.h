#pragma once
#include "game/base/display.h"

// A price: the icon of its `PriceType` and, beside it, the amount. To show another price, make another tag.
class PriceTag : public Container {
public:
    PriceTag(int priceType, double price);

    void setText(const std::string& text) { amount_->text(text); } // in place of the amount
    void setTextColor(uint32_t rgb) { amount_->style.colour = rgb; }
    void setImagePos(double x, double y) { at(x, y, icon_); }
    void setTextPos(double x, double y) { at(x, y, amount_); }
    void setTextFieldSize(double width, double height, Align = Align::Centre, double size = 0); // 0 keeps the size of the letters

private:
    Ref<Image> icon_;
    Ref<Text> amount_;
};
