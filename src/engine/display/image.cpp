/*
 * Draws textures, plain rectangles and skins that stretch in the middle. A Scale9Image keeps its
 * size apart from the scale; its paint() has cut() divide each axis into three bands and draws the
 * nine cells where they cross.
 */
#include "engine/display/image.h"
#include "engine/display/painter.h"

namespace engine {

Rect Image::contentBounds() const { return texture ? Rect{0, 0, texture->width(), texture->height()} : Rect{}; }

// Image's own bounds by name, so a subclass that reports another size does not distort the picture
// here.
void Image::paint(Painter& painter) { painter.draw(texture, Image::contentBounds(), colour); }

Quad::Quad(double width, double height, uint32_t colour, double alpha) : colour(colour), size_{width, height} { this->alpha = alpha; }

void Quad::paint(Painter& painter) { painter.fill(contentBounds(), colour); }

Scale9Image::Scale9Image(Texture skin, Rect grid) : Image(std::move(skin)), grid_(grid)
{
    if (texture) size_ = {texture->width(), texture->height()};
}

void Scale9Image::width(double value) { size_.x = std::max(value, 0.); }

void Scale9Image::height(double value) { size_.y = std::max(value, 0.); }

namespace {

// The four lines that cut one axis into three bands, in the texture and as drawn.
struct Cuts {
    std::array<double, 4> from, to;
};

Cuts cut(double textureSize, double gridStart, double gridSize, double size)
{
    if (gridSize <= 0 || textureSize < 1) return {{0, 0, textureSize, textureSize}, {0, 0, size, size}};
    // A grid that begins beyond the texture stretches its middle; at least one texel always stretches.
    const bool beyond = gridStart > textureSize - 1;
    const double start = beyond ? std::floor((textureSize - 1) / 2) : std::floor(std::max(gridStart, 0.));
    // The start lies at least one texel before the end of the texture, so the clamp has a valid
    // range.
    const double end = beyond ? start + 1 : std::clamp(std::round(gridStart + gridSize), start + 1, textureSize);
    const double corners = start + textureSize - end;
    // For a texture of 100 and a grid from 20 to 80, size 200 draws at 0, 20, 180, 200. Size 20 is
    // less than the corners' 40, so they are halved and the middle vanishes: 0, 10, 10, 20.
    const double shrink = corners > size ? size / corners : 1;
    return {{0, start, end, textureSize}, {0, start * shrink, size - (textureSize - end) * shrink, size}};
}

} // namespace

void Scale9Image::paint(Painter& painter)
{
    // The size that was set still counts for bounds and touches.
    if (!texture) return;
    const Cuts across = cut(texture->width(), grid_.x, grid_.width, size_.x);
    const Cuts down = cut(texture->height(), grid_.y, grid_.height, size_.y);
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column) {
            const auto cell = [&](auto& xs, auto& ys) { return Rect::between(xs[column], ys[row], xs[column + 1], ys[row + 1]); };
            painter.drawPart(texture, cell(across.from, down.from), cell(across.to, down.to), colour);
        }
}

} // namespace engine
