#pragma once
#include "engine/core/geometry.h"
#include "engine/graphics/colourmatrix.h"
#include <optional>

namespace engine {

enum class Blend : uint8_t { Normal, Add, Opaque, Inherit };

// What things must have in common to be drawn in one batch, their sheet apart.
struct DrawStyle {
    Rect clip; // in whole pixels of the screen
    Blend blend = Blend::Normal;
    std::optional<ColourMatrix> colours;

    bool operator==(const DrawStyle&) const = default;
};

} // namespace engine
