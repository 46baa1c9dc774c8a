/*
 * Turns what an object draws in its own units into entries for the renderer, each with the
 * transform, alpha and style in force at that moment. A child paints through this same painter:
 * its transform, alpha and clip replace the current ones for the length of its `paint` and are
 * then put back, so nesting is kept on the call stack alone.
 */
#include "engine/display/painter.h"
#include "engine/display/displayobject.h"
#include "engine/graphics/renderer.h"

namespace engine {

Painter::Painter(Renderer& renderer, const Transform& toScreen, Rect screenClip) : renderer_(renderer), plane_(toScreen), style_{screenClip}
{
}

void Painter::draw(const Texture& texture, Rect place, uint32_t rgb, double alpha)
{
    if (!texture) return;
    const Rect whole{0, 0, texture->width(), texture->height()};
    if (texture->content() != whole) return drawPart(texture, whole, place, rgb, alpha); // an atlas has trimmed it
    renderer_.add({*texture, whole, place, rgb, Alpha(alpha * alpha_)}, *transform_, style_);
}

void Painter::drawPart(const Texture& texture, Rect part, Rect place, uint32_t rgb, double alpha)
{
    if (!texture) return;
    // Only what the atlas still holds can be drawn, so the place shrinks along with the part. A
    // part 100 wide drawn 200 wide, with its first 10 columns trimmed, starts 20 further right and
    // is 180 wide.
    const Rect held = part.intersected(texture->content());
    if (held.empty()) return;
    if (held != part) {
        const double across = place.width / part.width, down = place.height / part.height;
        place = {place.x + (held.x - part.x) * across, place.y + (held.y - part.y) * down, held.width * across, held.height * down};
    }
    renderer_.add({*texture, held, place, rgb, Alpha(alpha * alpha_)}, *transform_, style_);
}

void Painter::fill(Rect place, uint32_t rgb, double alpha) { draw(renderer_.white, place, rgb, alpha); }

void Painter::draw(DisplayObject& object)
{
    if (!object.visible || object.alpha == 0) return;
    const Transform own = *transform_ * object.transform();
    // Points at a local, so it has to be put back before this returns.
    const Transform* outerTransform = std::exchange(transform_, &own);
    const double outerAlpha = alpha_;
    const Rect outerClip = style_.clip;

    alpha_ *= object.alpha;
    if (object.filter || object.blurX > 0 || object.blurY > 0 || object.blend != Blend::Inherit)
        drawStyled(object);
    else
        object.paint(*this);

    transform_ = outerTransform;
    alpha_ = outerAlpha;
    // `paint` may have narrowed the clip for itself; its siblings must not inherit that.
    style_.clip = outerClip;
}

void Painter::drawStyled(DisplayObject& object)
{
    constexpr double LeastBlur = 0.5; // pixels; less would not be seen
    const DrawStyle outer = style_;
    // Scaled by the plane alone: an object that is itself enlarged is not blurred more.
    const Point radius{std::max(0., object.blurX) * plane_.a, std::max(0., object.blurY) * plane_.a};
    const bool blurred = std::max(radius.x, radius.y) >= LeastBlur;

    if (object.blend != Blend::Inherit) style_.blend = object.blend;
    if (object.filter) style_.colours = outer.colours ? object.filter->then(*outer.colours) : *object.filter;
    if (blurred) renderer_.beginBlur(outer.clip);
    object.paint(*this);
    if (blurred) renderer_.endBlur(radius, outer.clip);
    style_ = outer;
}

// Can only narrow what is already in force, and lasts until the `draw` of this object ends.
void Painter::clip(Rect area) { style_.clip = style_.clip.intersected((*transform_)(area).rounded()); }

double Painter::pixelsPerUnit() const
{
    // The longer of the two transformed unit steps: a scale of 2 across and 3 down gives 3, where
    // `w` is 1.
    return std::max(std::hypot(transform_->a, transform_->b), std::hypot(transform_->c, transform_->d)) / std::abs(transform_->w);
}

Point Painter::snapped(Point local) const
{
    const Point screen = (*transform_)(local);
    return transform_->inverse()(Point{std::round(screen.x), std::round(screen.y)});
}

} // namespace engine
