#pragma once
#include "game/ui/basegpupopup.h"
#include "game/ui/popuptype.h"

// The wait for the photo: a ghost's shape fills up in a breathing light, again and again, until the page removes it.
class CameraComposeLoadingPopup : public BaseGpuPopup {
public:
    static constexpr auto type = PopupType::GHOST_DETECTING_POPUP;

    void init() override;

private:
    void show();

    Ref<Image> glow_;
    Ref<Container> filling_;
    double breath_ = 0.05;
    int percent_ = 5;
};

// What the photo has caught: one line across the middle of the screen, on a dark band.
class StringSimpleNoFramePopup : public BaseGpuPopup {
public:
    static constexpr auto type = PopupType::GHOST_CATCH_RESULT_POPUP;

    void init() override;
    void setText(const std::string&);
    void setTouchHandler(Callback<>); // from now on a tap anywhere runs it and then ends the popup

private:
    Ref<Text> line_;
};
