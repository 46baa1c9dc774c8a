#pragma once
#include "game/ui/look.h"

// The gauge of the loading screens: its bar glides toward the value, led by a pulsing spark. It starts empty, with a maximum of 0.
class LoadingPrograssBar : public Container {
public:
    struct Look {
        Skin background{"loading_bg", {5, 5, 40, 10}}, bar{"loading_gauge", {1, 1, 3, 8}};
        const char* head = "loading_gauge_head"; // may be empty
        double inset = 4;                        // of the bar, on every side
    };

    LoadingPrograssBar(double width, double height) : LoadingPrograssBar(width, height, Look()) { }
    LoadingPrograssBar(double width, double height, const Look&);

    void setSize(double width, double height); // empties it
    void setMaxValue(double value) { maxValue_ = value; }
    double getMaxValue() const { return maxValue_; }
    void setValue(double); // held at the maximum; while that is 0 nothing shows
    double getValue() const { return value_; }
    void setForceValue(double); // without gliding
    void setRate(double share); // of the whole bar, whatever the maximum
    bool isEnd() const { return bar_->width() >= fullWidth_; }

private:
    void aimAt(double value);
    void update();
    void showWidth(double);

    const double inset_;
    Ref<Scale9Image> background_, bar_;
    Ref<Image> head_;
    double fullWidth_ = 0, targetWidth_ = 0;
    double maxValue_ = 0, value_ = 0;
    size_t pulseFrame_ = 0;
};
