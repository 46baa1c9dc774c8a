#pragma once
#include "engine/display/progressbar.h"
#include "game/chapter/hud/panel/imagenumbers.h"

// The gauge of the action points. A gain shows at once; a loss runs down under a red flash while its amount floats away. With a fifth
// or less left it turns red. Every redraw tells `BloodMode` whether that is so.
class AtProgress : public Container {
public:
    explicit AtProgress(int maxValue); // full

    int value() const { return value_; } // may be below 0, where the bar stops
    int valueTotal() const { return value_ + valuePlus_; }
    int maxValueTotal() const { return maxValue_ + maxValuePlus_; }
    void value(int);
    void initValue(int); // without the animation
    // These three show at once.
    void valuePlus(int);
    void maxValue(int);
    void maxValuePlus(int);

private:
    double target() const;
    void startLoss();
    void stepLoss();
    void endLoss();
    void redraw();

    int value_, valuePlus_ = 0, maxValue_, maxValuePlus_ = 0;
    double shown_; // where the bar stands
    Owner losing_;
    Ref<engine::ProgressBar> bar_, lowBar_;
    Ref<Text> label_;
    Ref<Image> flash_, spark_;
    Ref<InvestigationGageNum> loss_;
};
