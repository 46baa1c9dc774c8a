#pragma once
#include "game/ui/loadingprograssbar.h"

// The foot of the screen while the game starts: a long gauge under one line of text, on a shade that keeps both readable on any picture.
class CaptionedGauge : public Container {
public:
    CaptionedGauge();

protected:
    Ref<LoadingPrograssBar> bar_;
    Ref<Text> caption_;
};
