#pragma once
#include "game/base/gameinfo.h"
#include "game/resources/pictures.h"

// The ornaments along the top and the foot of the screens of a battle.
struct FrameLines : Container {
    FrameLines()
    {
        if (!hasTexture("common_line_deco4")) return;
        add(at(29, 2, image("common_line_deco4")));
        const auto foot = add(at(29, 678, image("common_line_deco4")));
        foot->y += foot->height();
        foot->scaleY = -1;
    }
};

// A picture that is stretched over the whole stage.
inline Ref<Image> backdrop(Texture picture, double alpha = 1)
{
    const auto sheet = sized(GameInfo::GAME_WIDTH, GameInfo::GAME_HEIGHT, make<Image>(std::move(picture)));
    sheet->alpha = alpha;
    return sheet;
}
