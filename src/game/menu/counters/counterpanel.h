#pragma once
#include "game/ui/basebutton.h"

// Something that the player holds, as the top bar and other screens show it: a sparkling icon and the amount, which follows the
// records. Its click goes out on the bus and leads to the shop. `add(at(x, y, make<CounterPanel>(CashPanel)))`, 240 x 62.
class CounterPanel : public BaseButton {
public:
    struct Kind {
        const char* type;
        const char* icon;
        double iconX;
        Ref<DisplayObject> (*sparkle)();
        Point sparklePlace;
        std::string (*amount)();
    };
    explicit CounterPanel(const Kind&);

protected:
    void show() { amount_->text(kind_.amount()); }

    Ref<Text> amount_;

private:
    const Kind kind_;
};

extern const CounterPanel::Kind GoldPanel, CashPanel, PvpPointPanel;

// The tickets, with the time until the next one. While it is on the stage, shown or not, it hands out those that are due.
class TicketPanel : public CounterPanel {
public:
    TicketPanel();

private:
    void runTimer();

    Ref<Image> timerBackground_;
    Ref<Text> timer_;
};
