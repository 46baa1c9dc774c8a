#pragma once
#include "game/base/display.h"

// Words with a thin black glow, which can be read over whatever the camera sees.
class GlowingText : public Text {
public:
    explicit GlowingText(const TextStyle& style) : Text(style) { }

private:
    void paint(engine::Painter&) override;

    const Ref<Text> shade_ = make<Text>();
};
