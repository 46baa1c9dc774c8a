#include "game/camera/glowingtext.h"
#include "engine/display/painter.h"

// Faint copies all round. A real blur would be hardly seen on such thin strokes, and be worked out anew for each frame of the camera.
constexpr Point GlowOffsets[] = {{-1, -1}, {1, -1}, {-1, 1}, {1, 1}, {-2, 0}, {2, 0}, {0, -2}, {0, 2}};
constexpr double GlowAlpha = 0.45;

void GlowingText::paint(engine::Painter& painter)
{
    shade_->style = style;
    shade_->style.colour = 0;
    shade_->alpha = GlowAlpha;
    shade_->text(text());
    for (const Point offset : GlowOffsets) painter.draw(*at(offset, shade_));
    Text::paint(painter);
}
