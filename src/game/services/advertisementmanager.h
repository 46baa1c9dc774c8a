#pragma once
#include "game/base/display.h"

class LoadingPrograssBar;

// The banner that covers the screen while a chapter or a bonus game loads: one of the pictures that came with the login, a line of
// text and a gauge. If none has come, there is nothing to see; if its file is missing, the text and the gauge stand alone.
class AdvertisementManager : public Service<AdvertisementManager> {
public:
    AdvertisementManager();

    // `callback` comes once the banner is up, or will not be. With an `autoTime` the gauge fills by itself in so many seconds.
    void show(double autoTime = 0, bool progressVisible = true, Callback<> callback = {});
    void remove(); // also one that is still loading, whose callback is dropped

    void text(const std::string& html);
    void value(int); // from 0 to 100; ignored until the banner is up
    void maxValue(int);

private:
    void putUp(Texture, double autoTime, bool progressVisible);

    Owner loading_;
    Ref<Image> picture_;
    Ref<LoadingPrograssBar> gauge_;
    Ref<Text> status_;
};

inline AdvertisementManager& loadingBanner() { return AdvertisementManager::getInstance(); }
