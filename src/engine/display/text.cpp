#include "engine/display/text.h"
#include "engine/display/painter.h"
#include "engine/display/stage.h"
#include "engine/text/fonts.h"
#include "engine/text/glyphatlas.h"
#include "engine/text/layout.h"

namespace engine {
namespace {

// While a text grows or shrinks, it is drawn from glyphs of its natural size on this screen, or of twice or four times that:
// a popup that scales in would otherwise rasterise all its words anew in every frame.
double scaleWhileMoving(double pixelsPerUnit)
{
    const double natural = stage().viewport().width / Stage::Width;
    return natural * std::exp2(std::max(0., std::round(std::log2(pixelsPerUnit / natural))));
}

} // namespace

// A layout, what it was made for, and its glyphs as they were last drawn.
struct Text::Typeset {
    struct Sprite {
        GlyphAtlas::Key key;
        Point pen;
        double unitsPerPixel;
        std::weak_ptr<const GlyphAtlas::Glyph> glyph;
    };

    // Pens stand on whole pixels, so that each pixel of a glyph meets one of the screen.
    void rasteriseAt(double pixelsPerUnit)
    {
        if (std::exchange(spriteScale, pixelsPerUnit) == pixelsPerUnit) return;
        sprites.clear();
        for (const PlacedGlyph& glyph : layout.glyphs) {
            const double scale = std::min(pixelsPerUnit, GlyphAtlas::LargestSize / glyph.size);
            const double x = glyph.narrow ? std::round(glyph.pen.x * scale * 4) / 4 : std::round(glyph.pen.x * scale);
            const GlyphAtlas::Key key{glyph.face, glyph.id, toInt(glyph.size * scale * 4 + 0.5), toInt((x - std::floor(x)) * 4),
                                      glyph.bold};
            sprites.push_back({key, {std::floor(x), std::round(glyph.pen.y * scale)}, 1 / scale});
        }
    }

    TextStyle style;
    std::string language;
    TextLayout layout;
    std::vector<Sprite> sprites;
    double spriteScale = 0;
};

Text::Text(TextStyle style, std::string text) : style(std::move(style)), text_(std::move(text)) { touchable = false; }

Text::~Text() = default;

void Text::text(std::string text)
{
    if (text == text_) return;
    text_ = std::move(text);
    typeset_ = nullptr;
}

RichText Text::richText() const { return style.html ? parseMarkup(text_) : withoutMarkup(text_); }

Text::Typeset& Text::typeset() const
{
    const std::string& language = Fonts::getInstance().language;
    if (typeset_) typeset_->style.colour = style.colour; // moves no letter
    if (!typeset_ || typeset_->style != style || typeset_->language != language)
        typeset_ = std::make_unique<Typeset>(Typeset{style, language, layOut(richText(), style)});
    return *typeset_;
}

const TextLayout& Text::layout() const { return typeset().layout; }
std::string Text::plainText() const { return encodeUtf8(richText().letters); }
Rect Text::textBounds() const { return layout().bounds; }
double Text::shrunkTo() const { return layout().scale; }
bool Text::overflows() const { return layout().overflows; }

void Text::width(double width) { style.width = width; }
void Text::height(double height) { style.height = height; }

Rect Text::contentBounds() const
{
    if (style.width > 0 && style.height > 0) return {0, 0, style.width, style.height};
    return layout().box;
}

void Text::paint(Painter& painter)
{
    const double pixelsPerUnit = painter.pixelsPerUnit();
    if (text_.empty() || !(pixelsPerUnit > 0)) return;
    const double before = std::exchange(lastPixelsPerUnit_, pixelsPerUnit);
    const bool atRest = before == 0 || std::abs(pixelsPerUnit / before - 1) < 1e-5;

    Typeset& set = typeset();
    set.rasteriseAt(atRest ? pixelsPerUnit : scaleWhileMoving(pixelsPerUnit));
    const Point origin = atRest ? painter.snapped({}) : Point{};
    for (size_t i = 0; i < set.sprites.size(); ++i) {
        Typeset::Sprite& sprite = set.sprites[i];
        auto glyph = sprite.glyph.lock();
        if (!glyph) sprite.glyph = glyph = GlyphAtlas::getInstance().glyph(sprite.key);
        if (!glyph->texture) continue;

        const Point corner = sprite.pen + glyph->corner;
        const double unit = sprite.unitsPerPixel;
        const Rect place{origin.x + corner.x * unit, origin.y + corner.y * unit, glyph->texture->width() * unit,
                         glyph->texture->height() * unit};
        painter.draw(glyph->texture, place, set.layout.glyphs[i].colour.value_or(style.colour));
    }
}

} // namespace engine
