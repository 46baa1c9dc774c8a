/*
 * Makes textures and finds the surface pixels that a piece of one shows. `makeTexture` covers a
 * new surface whole, `subTexture` shares the surface of its source, and `content` and `regionOf`
 * convert between the untrimmed picture's units and surface pixels.
 */
#include "engine/graphics/texture.h"
#include "engine/graphics/surface.h"
#include "engine/graphics/uploads.h"

namespace engine {

Texture makeTexture(Bitmap bitmap, Bytes file)
{
    if (bitmap.empty()) return {};
    const Rect whole(0, 0, bitmap.width, bitmap.height);
    return make<TextureData>(TextureData{make<Surface>(std::move(bitmap), std::move(file)), whole, whole});
}

void uploadSoon(const Texture& texture)
{
    auto& waiting = Uploads::getInstance().waiting;
    // The list does not keep surfaces alive, so those freed while waiting are swept out here.
    std::erase_if(waiting, [](const auto& surface) { return surface.expired(); });
    if (texture) waiting.push_back(texture->surface);
}

Rect TextureData::content() const
{
    return rotated ? Rect{-frame.x, -frame.y, region.height, region.width} : Rect{-frame.x, -frame.y, region.width, region.height};
}

Rect TextureData::regionOf(Rect part) const
{
    const Point in{part.x + frame.x, part.y + frame.y};
    // The picture's top lies at the region's right. In a region {100, 50, 20, 30}, the part {4, 2,
    // 10, 5} of an untrimmed picture lies at {113, 54, 5, 10}.
    if (rotated) return {region.right() - in.y - part.height, region.y + in.x, part.height, part.width};
    return {region.x + in.x, region.y + in.y, part.width, part.height};
}

Texture subTexture(const Texture& whole, Rect region, Rect frame, bool rotated)
{
    if (!whole) return {};
    if (frame.empty()) frame = rotated ? Rect{0, 0, region.height, region.width} : Rect{0, 0, region.width, region.height};

    // What lies outside the whole, or was trimmed from it, counts as trimmed from the part.
    const Rect held = region.intersected(whole->content());
    // Cutting {0, 0, 40, 40} where the content is {5, 3, 30, 20} puts the frame at (-5, -3). When
    // rotated, the picture's x runs down the region and its y leftwards from the right edge.
    frame.x -= rotated ? held.y - region.y : held.x - region.x;
    frame.y -= rotated ? region.right() - held.right() : held.y - region.y;
    return make<TextureData>(TextureData{whole->surface, whole->regionOf(held), frame, rotated || whole->rotated});
}

// Made without a file, so the surface keeps the bitmap that `write` needs. An empty bitmap gives
// no texture, and `write` and `clear` then do nothing.
RenderTexture::RenderTexture(int width, int height) : texture_(makeTexture(Bitmap(width, height))) { }

void RenderTexture::write(const Bitmap& bitmap, int x, int y)
{
    if (texture_) texture_->surface->write(bitmap, x, y);
}

void RenderTexture::clear()
{
    if (texture_) write(Bitmap(texture_->surface->width, texture_->surface->height));
}

} // namespace engine
