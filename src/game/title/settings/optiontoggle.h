#pragma once
#include "game/guide/phrases.h"
#include "game/ui/menuuipanel.h"

// A switch that shows its state in its label. It starts on, is silent until its first `setState` is over, and says
// `select_ui_panel` when a tap has switched it.
class OptionToggle : public MenuUIPanel {
public:
    struct Face {
        Phrase label;
        uint32_t colour;
    };
    struct Look {
        Face on, off;
    };
    explicit OptionToggle(const Look&);

    bool isOn() const { return on_; }
    void setState(bool on);
    void on() { show(true); }
    void off() { show(false); }

private:
    void show(bool on);
    void complete() override;

    const Look look_;
    Ref<Text> label_;
    bool on_ = true, sounds_ = false;
};

constexpr OptionToggle::Look OnOffToggle{{Phrases::On, 0xFCC16A}, {Phrases::Off, 0x988E7E}};
constexpr OptionToggle::Look MovieToggle{{Phrases::Max, 0xFCC16A}, {Phrases::Wide, 0xFCC16A}};
