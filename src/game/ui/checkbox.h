#pragma once
#include "game/ui/toggle.h"

// A box with a label beside it; a tap on either ticks or clears it.
class CheckBox : public Toggle {
public:
    explicit CheckBox(const std::string& label = {}, double labelWidth = 500);

    void setText(const std::string& label) { label_->text(label); }

private:
    void show(bool on) override { tick_->visible = on; }

    Ref<Image> tick_;
    Ref<Text> label_;
};
