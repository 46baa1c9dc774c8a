#pragma once
#include "game/ui/menuuipanel.h"

// What a tap switches on and off. It starts on, and is silent until its first `setState` is over.
class Toggle : public MenuUIPanel {
public:
    Signal<bool /* isOn */> toggled; // by a tap only

    bool isOn() const { return on_; }
    void setState(bool on);
    void on() { turn(true); }
    void off() { turn(false); }

private:
    virtual void show(bool on) = 0;
    void turn(bool on);
    void complete() override;

    bool on_ = true, sounds_ = false;
};
