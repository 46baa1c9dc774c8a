#pragma once
#include "game/base/display.h"

// The large red figures of a loss, which overlap a little.
struct InvestigationGageNum : Container {
    void setNum(const std::string& text); // digits and "-"
};

// A small counter of up to three digits, the last of which keeps its place. At 0 it is hidden.
class ImgNumM : public Container {
public:
    ImgNumM();

    int value() const { return value_; }
    void value(int);

private:
    int value_ = 0;
};
