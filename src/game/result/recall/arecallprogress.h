#pragma once
#include "engine/display/progressbar.h"
#include "game/base/display.h"

// How far the running recall has come: in percent, as a gauge, and as the time that is left, which at 100 gives way to an end mark.
class aRecallProgress : public Container {
public:
    aRecallProgress();
    void value(int percent);

private:
    Ref<engine::ProgressBar> gauge_;
    Ref<Text> percent_, timeLeft_;
    Ref<Image> endMark_;
};
