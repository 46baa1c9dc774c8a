#pragma once
#include "game/base/display.h"

// Pictures by name, from whichever group is loaded. A name that is not there draws nothing and is logged once.
Texture texture(const std::string& name);
bool hasTexture(const std::string& name);
std::vector<Texture> textures(const std::string& prefix); // in name order: the frames of a flipbook
inline Ref<Image> image(const std::string& name) { return make<Image>(texture(name)); }
inline Ref<Scale9Image> scale9(const std::string& name, Rect grid, double width, double height)
{
    return sized(width, height, make<Scale9Image>(texture(name), grid));
}
