#pragma once
#include "game/ui/basebutton.h"

// The bar at the foot of a chapter's movie, as wide as the stage: five buttons, the time played and the whole, and a gauge between
// those two. It starts hidden. Only its buttons take touches.
class MoviePlayer : public Container {
public:
    static constexpr double Height = 120;

    MoviePlayer();

    Ref<BaseButton> btn_pause, play_btn, next_btn, prev_btn, skip_btn;

    bool isOpen() const { return touchable; } // from the moment it begins to fade in
    bool open(bool);                          // fades in or out; false, and nothing happens, while it is fading
    void showPaused(bool);
    void showTime(double position, double duration);

private:
    bool fading() const { return alpha != (isOpen() ? 1 : 0); }
    void fade();

    Ref<Text> current_txt, total_txt;
    Ref<DisplayObject> mask_mc, point_mc;
};
