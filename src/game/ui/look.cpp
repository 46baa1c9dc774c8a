/*
 * Makes the stretching images, the percent gauge and the dark sheet that screens are put together
 * from.
 */
#include "game/ui/look.h"
#include "engine/display/stage.h"
#include "game/base/gameinfo.h"
#include "game/resources/pictures.h"

// A skin without a texture name gives an image without a texture, and no lookup is made.
Ref<Scale9Image> scale9(Skin skin) { return make<Scale9Image>(*skin.texture ? texture(skin.texture) : nullptr, skin.grid); }

Ref<engine::ProgressBar> percentGauge(Rect place, Skin track, Skin fill)
{
    const auto gauge = at(place, make<engine::ProgressBar>(scale9(track), scale9(fill)));
    gauge->range(0, 100);
    return gauge;
}

Ref<Quad> darkSheet(double alpha) { return engine::covering(make<Quad>(GameInfo::GAME_WIDTH, GameInfo::GAME_HEIGHT, 0x000000, alpha)); }
