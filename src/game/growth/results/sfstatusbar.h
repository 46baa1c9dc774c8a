#pragma once
#include "game/cards/statusbar.h"

// A stat after a step of growth. Once started it counts from the old value up to the new one, beside an arrow and the gain;
// that of a failure shows the old value alone.
class SFStatusBar : public StatusBar {
public:
    SFStatusBar(int stat, int before, int after, bool isSuccess);

    void start() { counting_ = true; }
    bool isMotion() const { return counting_; }
    int shownValue() const { return int(shown_); }

private:
    void count();

    double shown_, phase_;
    const double target_, step_;
    bool counting_ = false;
    Ref<Image> arrow_;
};

// All four, two by two: 609 x 250.
class SFStatusBarList : public Container {
public:
    SFStatusBarList(const StatData& before, const StatData& after, bool isSuccess);

    void start();
    bool isEndMotion() const; // also before the start

private:
    std::array<Ref<SFStatusBar>, StatData::COUNT> rows_;
};
