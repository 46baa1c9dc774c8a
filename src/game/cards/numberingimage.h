#pragma once
#include "game/base/display.h"
#include <array>

// A number written with pictures of digits and centred on its x; set `pivotX` to 0 after each number to have it begin there instead.
class NumberingImage : public Container {
public:
    explicit NumberingImage(int places = 4); // shows 0

    // Both show with the next number.
    std::array<Texture, 10> digits;
    int gap = 1; // by which the digits overlap

    void show_num(int); // a negative one as 0, one that is too long as all nines

private:
    std::vector<Ref<Image>> places_;
};
