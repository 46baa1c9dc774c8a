#pragma once
#include "pictures.h"

// Pictures packed on one page that is no larger than they need. Their transparent borders are left out.
struct Atlas {
    struct Spot {
        Picture picture;
        int x = 0, y = 0;
        std::map<std::string, int> numbers() const; // as its description has them
    };

    explicit Atlas(const Pictures&);
    Recipe png() const;

    std::vector<Spot> spots;
    int width = 0, height = 0;
};
