#pragma once
#include "engine/graphics/texture.h"

namespace engine {

// Whether anything is being drawn at all; asked on the game thread. Most tests never open a window.
bool texturesAreDrawn();

// None for a file that is damaged. For a game that nobody looks at, a PNG is only checked against its checksums, and decoded if it is
// ever drawn. Any thread may read one.
Texture readTexture(Bytes file, bool isDrawn);

} // namespace engine
