#pragma once
#include "game/base/display.h"

// The board on the right of the start page: who may enter, how much has been found, and the headings of the two lists that lie on it.
class SelectChapterBG : public Container {
public:
    static constexpr double NoRate = -1;
    SelectChapterBG();

    void enterCondition(const std::string& text);
    void setAlert(); // the condition is not met: it blinks in red
    void setRate(double rate);

private:
    void blink();

    Ref<Text> condition_, rate_;
    int frames_ = 0;
};
