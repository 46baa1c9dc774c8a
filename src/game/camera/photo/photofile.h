#pragma once
#include "engine/graphics/bitmap.h"
#include "engine/system/files.h"
#include "game/base/prelude.h"
#include <ctime>

// "Morvane_20165973.png" for 5 March 2016 at 09:07:03. With no month and no zeros, names recur: the second is "Morvane_20165973_2.png".
std::string photoFileName(const std::tm& taken, int copy = 1);

// Writes the photo into the folder as a PNG file named after the present moment, on another thread, and never over another file.
// Tells where it is; none if the folder would not take it.
void savePhoto(Ref<const engine::Bitmap>, engine::Path folder, Callback<std::optional<engine::Path>> done);
