#pragma once
#include <array>
#include <cstdint>

namespace engine {

// Four rows (red, green, blue, alpha) of four factors and an offset from 0 to 255, applied to colours that are not premultiplied.
struct ColourMatrix {
    std::array<float, 20> values{1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0};

    // Amounts run from -1 to 1; 0 changes nothing.
    static ColourMatrix brightness(double amount);
    static ColourMatrix contrast(double amount);
    static ColourMatrix saturation(double amount);
    // At a strength of 1, each pixel becomes the colour times its own luminance.
    static ColourMatrix tint(uint32_t rgb, double strength = 1);

    ColourMatrix then(const ColourMatrix& next) const;
    bool operator==(const ColourMatrix&) const = default;
};

} // namespace engine
