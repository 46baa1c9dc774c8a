#pragma once
#include "source.h"

#include <nlohmann/json.hpp>

// One of content/motions.txt, as a thing in a scene uses it.
class Motion {
public:
    static constexpr double frameRate = 30;

    Motion(const std::string& kind, const std::string& name); // "idle" or "click"

    // The keys of a timeline of that length, in which it runs as often as comes nearest to its own pace.
    nlohmann::json keys(double length) const;

    double seconds, amount = 1, phase = 0;
    std::string pivot; // "top", "middle" or "bottom"

private:
    std::map<std::string, std::string> formulas_; // by the number of the pose that each gives
};
