#pragma once
#include "game/menu/counters/counterpanel.h"

// A picture at the camera's right edge. Only the page hears its click.
constexpr ButtonLook CameraTypeButton(const char* type, const char* picture) { return {.type = type, .skin = {picture}}; }

// A counter of the top bar, small enough to leave the view free. It follows the profile, and its click leads to the shop.
class CameraCounter : public BaseButton {
protected:
    CameraCounter(const CounterPanel::Kind&, const char* skin);
};

struct CameraGoldPanel : CameraCounter {
    CameraGoldPanel() : CameraCounter(GoldPanel, "camera_gold_bg") { }
};

struct CameraCashPanel : CameraCounter {
    CameraCashPanel() : CameraCounter(CashPanel, "camera_dia_bg") { }
};
