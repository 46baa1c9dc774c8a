#pragma once
#include "game/ui/basebutton.h"
#include "game/ui/quorltimer.h"

// Offers a video for a reward, or counts down to the next offer. It has no look before `setTimer`.
class AdVideoButton : public BaseButton {
public:
    static constexpr auto type = ButtonType::AD_VIDEO_BUTTON;
    AdVideoButton();

    void setTimer(int seconds); // with 0 it is ready at once

private:
    void showTime();
    void setReady(bool);

    QuorlTimer timer_;
};
