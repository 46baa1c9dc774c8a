#pragma once
#include "game/downloads/captionedgauge.h"

// The boot loading after the start-up download: under a gauge and changing tips it reads the guide tables, loads the menu's textures
// and sounds, and builds the records.
class MainLoader : public CaptionedGauge {
public:
    // Shows itself at the foot of `view` until `callback`, and stops if `view` is removed. Without guide tables the game ends instead.
    static void startLoading(Container& view, Callback<> callback = {});

    explicit MainLoader(Callback<> callback);

private:
    void rotateTips();
    void guideLoaded(bool);
    void menuLoaded();
    void finish();

    const Callback<> callback_;
    std::vector<std::string> tips_;
    size_t frames_ = 0;
};
