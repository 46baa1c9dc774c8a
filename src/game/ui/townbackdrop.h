#pragma once
#include "game/base/gameinfo.h"
#include "game/resources/pictures.h"

// The map of the part of the story to which a case belongs, faint and as high as the screen. A part without a map has none.
inline void addTownBackdrop(Container& page, int part)
{
    const std::string name = concat("map_bg", part);
    if (!hasTexture(name)) return;
    const auto town = page.add(image(name));
    town->alpha = 0.5;
    town->height(GameInfo::GAME_HEIGHT);
    town->scaleX = town->scaleY;
}
