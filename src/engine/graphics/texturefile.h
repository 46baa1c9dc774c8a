#pragma once
#include "engine/core/services.h"
#include "engine/graphics/texture.h"
#include "engine/system/files.h"

namespace engine {

// Whether anybody looks at the game. Most tests never open a window.
struct Screen : Service<Screen> {
    bool isOpen = false;
};

// Reads the files of pictures, on any thread; it is made on the game's, which knows whether there is a screen. None for one that is
// damaged. Without a screen a PNG is only checked against its checksums, and decoded if it is ever drawn.
class TextureReader {
public:
    Texture operator()(Bytes file) const;
    Texture operator()(const Path& file) const; // keeps no copy of it, as it can be read again

private:
    bool screenIsOpen_ = Screen::getInstance().isOpen;
};

} // namespace engine
