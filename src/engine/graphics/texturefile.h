#pragma once
#include "engine/core/services.h"
#include "engine/graphics/texture.h"

namespace engine {

// Whether anybody looks at the game. Most tests never open a window.
struct Screen : Service<Screen> {
    bool isOpen = false;
};

// None for a file that is damaged. Without a screen a PNG is only checked against its checksums, and decoded if it is ever drawn.
// Any thread may read one.
Texture readTexture(Bytes file, bool screenIsOpen);

} // namespace engine
