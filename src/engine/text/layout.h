#pragma once
#include "engine/core/geometry.h"
#include "engine/text/markup.h"
#include "engine/text/style.h"

namespace engine {

class Face;

struct PlacedGlyph {
    Face* face;
    uint32_t id;
    Point pen; // on the baseline, within the box
    double size;
    bool bold;
    bool narrow;                    // as Latin letters are, whose spacing shows an error of half a pixel
    std::optional<uint32_t> colour; // none is the style's
};

// A text set in its box. A line is 1.15 times as high as its largest letter, in every font.
struct TextLayout {
    std::vector<PlacedGlyph> glyphs;
    std::vector<double> edges; // the x at which each letter begins, and at which the last one ends
    Rect box;
    Rect bounds; // of the lines, within the box
    int lines = 0;
    double scale = 1;       // below 1 if it had to shrink
    bool overflows = false; // it stands out of the box all the same
};

TextLayout layOut(const RichText&, const TextStyle&);

} // namespace engine
