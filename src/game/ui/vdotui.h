#pragma once
#include "game/resources/pictures.h"

// A dotted line that runs downward, a dot for every four units.
class VDotUI : public Container {
public:
    explicit VDotUI(double height)
    {
        for (int count = 0; count < int(height / 4); ++count) {
            const auto dot = add(image("dot"));
            dot->y = count * dot->height();
        }
    }
};
