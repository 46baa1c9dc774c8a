#pragma once
#include "game/ui/menuuipanel.h"

// A box with a label beside it; a tap on either ticks or clears it. It starts ticked, and is silent until its first `setState` is over.
class CheckBox : public MenuUIPanel {
public:
    explicit CheckBox(const std::string& label = {}, double labelWidth = 500);

    Signal<bool /* isOn */> toggled; // by a tap only

    void setText(const std::string& label) { label_->text(label); }
    bool isOn() const { return tick_->visible; }
    void setState(bool on);
    void on() { show(true); }
    void off() { show(false); }

private:
    void show(bool on);
    void complete() override;

    Ref<Image> tick_;
    Ref<Text> label_;
    bool sounds_ = false;
};
