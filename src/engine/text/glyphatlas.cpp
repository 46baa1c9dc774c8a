/*
 * Packs glyph pictures onto shared pages, in shelves from top to bottom, and remembers them by
 * key. A new glyph is rasterised, given a place on a shelf of the newest page and written there.
 * When no shelf has room and no new one fits, a page is added, or everything is dropped first if
 * the limit is reached.
 */
#include "engine/text/glyphatlas.h"
#include "engine/core/loop.h"
#include "engine/text/fonts.h"

namespace engine {
namespace {

constexpr size_t MostPages = 16;
constexpr double TooSoon = 1000; // milliseconds between two fresh starts
constexpr int ShelfStep = 8;

} // namespace

Ref<const GlyphAtlas::Glyph> GlyphAtlas::glyph(const Key& key)
{
    if (const auto known = glyphs_.find(key); known != glyphs_.end()) return known->second;
    const auto picture = key.face->rasterise(key.glyph, key.quarterPixels / 4., key.bold, key.quarterShift / 4.);
    const auto glyph = make<Glyph>(Glyph{store(picture.bitmap), picture.corner});
    // Entered only now, because storing the picture may have emptied the map.
    return glyphs_[key] = glyph;
}

Texture GlyphAtlas::store(const Bitmap& bitmap)
{
    if (bitmap.empty() || bitmap.width > PageSide || bitmap.height > PageSide) return nullptr;
    // Heights round up to steps of 8, so pictures 9 to 16 high share shelves.
    Shelf& shelf = shelfFor(bitmap.width, (bitmap.height + ShelfStep - 1) / ShelfStep * ShelfStep);
    const int x = std::exchange(shelf.filled, shelf.filled + bitmap.width);
    pages_.back().write(bitmap, x, shelf.y);
    return subTexture(pages_.back().texture(), {double(x), double(shelf.y), double(bitmap.width), double(bitmap.height)});
}

GlyphAtlas::Shelf& GlyphAtlas::shelfFor(int width, int height)
{
    for (Shelf& shelf : shelves_)
        if (shelf.height == height && shelf.filled + width <= PageSide) return shelf;

    // Without shelves this counts as a full page, so the first glyph makes the first page.
    const int y = shelves_.empty() ? PageSide : shelves_.back().y + shelves_.back().height;
    if (y + height <= PageSide) return shelves_.emplace_back(Shelf{y, height});
    turnPage();
    return shelves_.emplace_back(Shelf{0, height});
}

void GlyphAtlas::turnPage()
{
    // Full again at once: a large screen shows more at a time than the pages hold.
    if (pages_.size() == pageLimit_ && startedOver_ && now() - *startedOver_ < TooSoon) pageLimit_ = std::min(pageLimit_ + 1, MostPages);

    // A limit just raised is not reached yet, so the glyphs then stay and only a page is added.
    if (pages_.size() == pageLimit_) {
        for (const RenderTexture& page : pages_) retire(page.texture()); // this frame may have drawn from it
        pages_.clear();
        glyphs_.clear();
        startedOver_ = now();
    }
    pages_.emplace_back(PageSide, PageSide);
    shelves_.clear();
}

} // namespace engine
