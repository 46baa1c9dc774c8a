/*
 * Stacks a shade, a gauge and one line of caption in that order, so that the later ones lie over
 * the shade, and leaves it to subclasses to fill them.
 */
#include "game/downloads/captionedgauge.h"
#include "game/resources/pictures.h"

namespace {

constexpr Rect Shade{0, 450, 1280, 270}, Bar{80, 630, 1120, 20}, Caption{80, 590, 1120, 23};

} // namespace

CaptionedGauge::CaptionedGauge()
{
    touchable = false;
    add(at(Shade, image("loading_shade")));
    bar_ = add(at(Bar.x, Bar.y, make<LoadingPrograssBar>(Bar.width, Bar.height)));
    caption_ = add(at(Caption, make<Text>(TextStyle{.size = 20, .html = true})));
}
