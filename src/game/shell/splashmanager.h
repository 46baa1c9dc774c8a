#pragma once
#include "game/base/display.h"

// The studio's mark on a grey screen, above everything, until the first textures are loaded.
class SplashManager : public Service<SplashManager> {
public:
    void init();
    void returnComplete(Callback<> complete) { complete_ = std::move(complete); }
    void nextSplash(); // calls back, once; the splash stays until `remove`
    void remove();

    static Ref<Image> makerLogo(); // a new one each time; the splash itself does not show it

private:
    void fit();

    Ref<Quad> backdrop_;
    Ref<Image> brand_;
    Callback<> complete_;
};
