/*
 * Defines a switch whose two states are described by data, a phrase and a colour for each, so that
 * one class serves settings with different wording.
 */
#pragma once
#include "game/guide/phrases.h"
#include "game/ui/toggle.h"

// A switch that shows its state in its label.
class OptionToggle : public Toggle {
public:
    struct Face {
        Phrase label;
        uint32_t colour;
    };
    struct Look {
        Face on, off;
    };
    explicit OptionToggle(const Look&);

private:
    void show(bool on) override;

    const Look look_;
    Ref<Text> label_;
};

constexpr OptionToggle::Look OnOffToggle{{Phrases::On, 0xFCC16A}, {Phrases::Off, 0x988E7E}};
// Both faces have the same bright colour, because neither size means that something is off.
constexpr OptionToggle::Look MovieToggle{{Phrases::Max, 0xFCC16A}, {Phrases::Wide, 0xFCC16A}};
