#pragma once
#include "game/ui/basebutton.h"

// The buttons that enter sell mode, leave it and start the sale.
struct SellModeButton : BaseButton {
    enum Role { Select, Cancel, Sell };
    explicit SellModeButton(Role);
};

// The bar along the foot of a list in sell mode, 736 x 83: how many are picked, what they bring, and the button that sells them.
class MenuSellDisplay : public Container {
public:
    static constexpr size_t MostPicks = 10;

    MenuSellDisplay(); // closed

    const Ref<BaseButton> sellButton = make<SellModeButton>(SellModeButton::Sell);

    void setData(size_t count, double total);
    void open() { visible = true; }
    void close();

private:
    Ref<Text> addFigure(double x, const std::string& label, uint32_t colour);

    Ref<Text> count_, total_;
};
