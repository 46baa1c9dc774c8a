#pragma once
#include "game/base/display.h"

// A film camera in the corner of the map while a recall runs. Its reels turn until the wait is over; a tap leads to the recall.
class RecallNotice : public Container {
public:
    RecallNotice();

private:
    void update();

    Ref<Image> reels_[2];
    int frames_ = 0;
};

// An upright gauge beside the node of the recalled chapter, with the share of the wait that has passed.
class Recall_ing_Panel : public Container {
public:
    explicit Recall_ing_Panel(int type = 1); // 1 to 3, which differ in colour

private:
    void update();

    Ref<Image> blink_, bar_, fullBar_;
    Ref<Text> percent_;
    int frames_ = 0, blinkSteps_ = 0;
};
