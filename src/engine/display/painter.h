#pragma once
#include "engine/graphics/style.h"
#include "engine/graphics/texture.h"
#include "engine/graphics/transform.h"

namespace engine {

class DisplayObject;
class Renderer;

// What an object draws itself with, in its own units.
class Painter {
public:
    Painter(Renderer&, const Transform& toScreen, Rect screenClip);
    Painter(const Painter&) = delete;

    // The texture stretched over `place` and multiplied by the colour. None draws nothing.
    void draw(const Texture&, Rect place, uint32_t rgb = 0xFFFFFF, double alpha = 1);
    // The same for a part of it, given in its own units.
    void drawPart(const Texture&, Rect part, Rect place, uint32_t rgb = 0xFFFFFF, double alpha = 1);
    void fill(Rect place, uint32_t rgb, double alpha = 1);
    // A child, with its own place, alpha, blending and filter.
    void draw(DisplayObject&);
    // The rest of this object is drawn only within the rectangle.
    void clip(Rect);

    // How many pixels of the screen one unit covers here: text is rasterised at the size it is seen at.
    double pixelsPerUnit() const;
    // The nearest point that lies on a corner of the screen's pixels: what is drawn from there, pixel for pixel, stays sharp.
    Point snapped(Point) const;

private:
    void drawStyled(DisplayObject&);

    Renderer& renderer_;
    const Transform plane_;
    const Transform* transform_ = &plane_; // of the object that is being drawn
    double alpha_ = 1;
    DrawStyle style_;
};

} // namespace engine
