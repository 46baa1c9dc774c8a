#pragma once
#include "game/downloads/captionedgauge.h"

// The progress of the start-up download, counted in files. Until it is given numbers it says that the game is looking for new data.
class DownloadProgress : public CaptionedGauge {
public:
    DownloadProgress();

    void maxValue(int);
    void value(int);
    void forceValue(int value) { bar_->setForceValue(value); } // moves only the bar, and at once

private:
    void renewCaption();
};
