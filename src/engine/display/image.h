#pragma once
#include "engine/display/displayobject.h"
#include "engine/graphics/texture.h"

namespace engine {

// A texture at its own size. Without a texture it has no size and draws nothing.
class Image : public DisplayObject {
public:
    explicit Image(Texture texture = {}) : texture(std::move(texture)) { }

    Texture texture;
    uint32_t colour = 0xFFFFFF; // multiplies the texture

    Rect contentBounds() const override;

protected:
    void paint(Painter&) override;
};

// A rectangle of one colour. With alpha 0 it is a touch area.
class Quad : public DisplayObject {
public:
    Quad(double width, double height, uint32_t colour = 0, double alpha = 1);

    uint32_t colour;

    Rect contentBounds() const override { return {0, 0, size_.x, size_.y}; }

protected:
    void paint(Painter&) override;

private:
    Point size_;
};

// A skin of any size: the part of the texture within `grid` stretches, the corners keep their size. Setting width and height sets
// that size and leaves the scale alone. A grid larger than the texture is clamped to it; an empty one stretches all of it.
class Scale9Image : public Image {
public:
    Scale9Image(Texture, Rect grid);

    using DisplayObject::height, DisplayObject::width;
    void width(double) override;
    void height(double) override;
    Rect contentBounds() const override { return {0, 0, size_.x, size_.y}; }

protected:
    void paint(Painter&) override;

private:
    Rect grid_;
    Point size_;
};

} // namespace engine
