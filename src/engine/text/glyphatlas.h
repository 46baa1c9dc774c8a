#pragma once
#include "engine/core/services.h"
#include "engine/graphics/texture.h"
#include <map>

namespace engine {

class Face;

// The glyphs in use, each rasterised once for each size it is seen at, on a few shared pages. When these are full it starts over.
class GlyphAtlas : public Service<GlyphAtlas> {
public:
    static constexpr int PageSide = 1024;
    static constexpr double LargestSize = 256; // in pixels

    struct Key {
        Face* face;
        uint32_t glyph;
        int quarterPixels; // the size
        int quarterShift;  // to the right, 0 to 3
        bool bold;
        auto operator<=>(const Key&) const = default;
    };
    struct Glyph {
        Texture texture; // none for a blank
        Point corner;    // in pixels, from the pen
    };

    // Hold on to it only weakly: it expires when the atlas starts over, and its page is then freed.
    Ref<const Glyph> glyph(const Key&);

    size_t pages() const { return pages_.size(); }
    size_t glyphs() const { return glyphs_.size(); }

private:
    // A row of glyphs of about one height on the newest page.
    struct Shelf {
        int y, height, filled = 0;
    };
    Texture store(const Bitmap&);
    Shelf& shelfFor(int width, int height);
    void turnPage();

    std::map<Key, Ref<const Glyph>> glyphs_;
    std::vector<RenderTexture> pages_;
    std::vector<Shelf> shelves_;
    size_t pageLimit_ = 4;
    std::optional<double> startedOver_;
};

} // namespace engine
