#pragma once
#include <cstdint>
#include <string>

namespace engine {

enum class Align : uint8_t { Left, Centre, Right };
enum class VAlign : uint8_t { Top, Middle, Bottom };

// Written with names: `{.width = 300, .height = 40, .size = 24, .align = Align::Left}`.
struct TextStyle {
    double width = 0, height = 0; // of the box; 0 sizes that side to the content. Lines wrap only where there is a width.
    double size = 20;
    uint32_t colour = 0xFFFFFF;
    Align align = Align::Centre;
    VAlign vAlign = VAlign::Middle;
    bool shrink = true; // to fit the box; else what does not fit stands out of it
    bool html = false;  // <font color size>, <br> and <b>; see markup.h
    bool bold = false;
    double leading = 0;         // added between lines; may be negative
    std::string font = "Nanum"; // or "NotoSansCJKjp"

    bool operator==(const TextStyle&) const = default;
};

} // namespace engine
