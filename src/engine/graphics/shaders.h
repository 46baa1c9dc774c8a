#pragma once
#include "engine/graphics/style.h"
#include <map>

namespace engine {

// The renderer's programs. Each is compiled when it is first needed.
class Shaders {
public:
    enum Attribute { Position, Texel, Limits, Colour };

    struct Inputs {
        Point sheetSize;
        Rect view; // the pixels that the viewport covers; a negative height draws upside down
        const std::optional<ColourMatrix>& colours;
        Point blur;   // the radius in pixels, along one axis
        bool limited; // some quad shows only a part of a picture, and what lies beside that must be kept out
    };

    ~Shaders();
    void use(const Inputs&);

private:
    std::map<const char*, unsigned> programs_; // by the text of their main function
};

} // namespace engine
