#pragma once
#include "engine/motion/keyframes.h"
#include "game/base/display.h"

using engine::KeyframePlayer, engine::KeyframeTable;

// An effect that is nothing but pictures and their keyframe tables. It shows row 0 when made and the next row with each frame that it
// spends on the stage, however long that frame took. Touches go through it.
class TableEffect : public Container {
public:
    struct Layer {
        Ref<DisplayObject> object;
        const KeyframeTable& table; // constant data, which outlives the effect
        Point offset{};
    };
    explicit TableEffect(const std::vector<Layer>& bottomFirst, KeyframePlayer::End = KeyframePlayer::Loop);

    KeyframePlayer keyframes; // to pause it, or to hear of its end
    void restart();
    void still(bool on) { on ? keyframes.pause() : keyframes.resume(); } // of one that loops
};
