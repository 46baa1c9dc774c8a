#include "engine/text/layout.h"
#include "engine/text/fonts.h"
#include "engine/text/linebreaks.h"
#include <cmath>
#include <numeric>

namespace engine {
namespace {

// In ems. The air above and below the letters may stand out of a box: one as high as the size holds a line.
constexpr double LineHeight = 1.15, Baseline = 0.92, Air = LineHeight - 1;
constexpr double NarrowAdvance = 0.8;

constexpr double SmallestShrunkSize = 8, LargestSize = 1000;
constexpr double WholeWordsScale = 0.7; // it shrinks this far rather than break inside a word
constexpr double Rounding = 1e-3;
constexpr size_t LongestRun = 2000; // letters; the time that accents take grows with the square of their number

// The letters from `begin` up to `end`, measured before shrinking.
struct Line {
    size_t begin, end;
    double width, size;
};

struct Block {
    std::vector<Line> lines;
    double scale = 1, width = 0, height = 0;
    bool brokeWord = false;
};

// Shapes a text once, then tries it in as many sizes as it takes.
class Typesetter {
public:
    Typesetter(const RichText& text, const TextStyle& style)
        : text_(text),
          style_(style),
          advances_(text.letters.size()),
          japanese_(Fonts::getInstance().language == "ja" || std::ranges::any_of(text.letters, isKana))
    {
        shape();
    }

    Block bestFit()
    {
        Block block = wrap(1);
        if (!style_.shrink || style_.height <= 0 || (fits(block) && !block.brokeWord)) return block;

        const double full = sizeOf({});
        for (double size = full - 1; size >= std::max(full * WholeWordsScale, SmallestShrunkSize); --size)
            if (Block smaller = wrap(size / full); fits(smaller) && !smaller.brokeWord) return smaller;
        for (double size = full - 1; size >= SmallestShrunkSize && !fits(block); --size) block = wrap(size / full);
        return block;
    }

    TextLayout place(const Block& block) const
    {
        TextLayout layout{.edges = std::vector<double>(advances_.size() + 1),
                          .box = {0, 0, style_.width > 0 ? style_.width : block.width, style_.height > 0 ? style_.height : block.height},
                          .lines = int(block.lines.size()),
                          .scale = block.scale,
                          .overflows = !fits(block)};
        const auto leftOf = [&](double width) { return (layout.box.width - width) * int(style_.align) / 2; };
        double top = (layout.box.height - block.height) * int(style_.vAlign) / 2;
        layout.bounds = {leftOf(block.width), top, block.width, block.height};

        layout.glyphs.reserve(glyphs_.size());
        auto glyph = glyphs_.begin();
        for (const Line& line : block.lines) {
            layout.edges[line.begin] = leftOf(line.width * block.scale);
            for (size_t i = line.begin; i < line.end; ++i) layout.edges[i + 1] = layout.edges[i] + advances_[i] * block.scale;

            for (; glyph != glyphs_.end() && glyph->letter < line.end; ++glyph) {
                PlacedGlyph& placed = layout.glyphs.emplace_back(glyph->placed);
                placed.pen = {layout.edges[glyph->letter] + placed.pen.x * block.scale,
                              top + (line.size * Baseline + placed.pen.y) * block.scale};
                placed.size *= block.scale;
            }
            top += (line.size * LineHeight + style_.leading) * block.scale;
        }
        return layout;
    }

private:
    // Its pen is still relative to its letter.
    struct Glyph {
        size_t letter;
        PlacedGlyph placed;
    };

    double sizeOf(const Look& look) const { return std::clamp((look.size > 0 ? look.size : style_.size) + look.larger, 1., LargestSize); }

    // In runs of one face and one look.
    void shape()
    {
        const size_t count = text_.letters.size();
        std::vector<Face*> faces(count);
        for (size_t i = 0; i < count; ++i)
            if (text_.letters[i] != '\n') faces[i] = Fonts::getInstance().faceFor(text_.letters[i], style_.font, japanese_);

        glyphs_.reserve(count);
        for (size_t begin = 0, end = 0; begin < count; begin = end) {
            while (end < count && end - begin < LongestRun && faces[end] == faces[begin] && text_.looks[end] == text_.looks[begin]) ++end;
            if (faces[begin]) shapeRun(*faces[begin], begin, end);
        }
    }

    void shapeRun(Face& face, size_t begin, size_t end)
    {
        const Look& look = text_.looks[begin];
        const double size = sizeOf(look);
        for (const ShapedGlyph& glyph : face.shape(std::u32string_view(text_.letters).substr(begin, end - begin))) {
            const size_t letter = begin + glyph.letter;
            const Point pen{advances_[letter] + glyph.offset.x * size, glyph.offset.y * size};
            glyphs_.push_back({letter, {&face, glyph.id, pen, size, style_.bold || look.bold, glyph.advance < NarrowAdvance, look.colour}});
            advances_[letter] += glyph.advance * size;
        }
    }

    Block wrap(double scale)
    {
        Block block{.scale = scale};
        const double limit = style_.width > 0 ? (style_.width + Rounding) / scale : INFINITY;
        for (size_t begin = 0; begin <= advances_.size();) {
            size_t end = firstBeyond(begin, limit);
            const bool wrapped = end < advances_.size() && text_.letters[end] != '\n';
            if (wrapped) {
                const size_t phrase = breakBefore(end, begin, LineBreak::Good);
                block.brokeWord |= !phrase;
                if (const size_t better = phrase ? phrase : breakBefore(end, begin, LineBreak::InWord)) end = better;
            }
            const Line& line = block.lines.emplace_back(measure(begin, end, wrapped ? 0 : limit));
            block.width = std::max(block.width, line.width * scale);
            block.height += (line.size * LineHeight + (begin ? style_.leading : 0)) * scale;
            begin = wrapped ? end : end + 1;
        }
        return block;
    }

    // The line end, or the first letter that finds no room. Spaces and accents hang on, and a line takes one letter at least.
    size_t firstBeyond(size_t begin, double limit) const
    {
        size_t i = begin;
        for (double x = 0; i < advances_.size() && text_.letters[i] != '\n'; ++i) {
            x += advances_[i];
            if (x > limit && i > begin && advances_[i] > 0 && !isSpace(i)) break;
        }
        return i;
    }

    // The last place for such a break, or 0.
    size_t breakBefore(size_t letter, size_t lineBegin, LineBreak kind)
    {
        if (breaks_.empty()) breaks_ = lineBreaks(text_.letters, japanese_); // most texts are one line and never ask
        while (letter > lineBegin && breaks_[letter] != kind) --letter;
        return letter > lineBegin ? letter : 0;
    }

    // Spaces at the end count only as far as there is room for them.
    Line measure(size_t begin, size_t end, double room) const
    {
        Line line{begin, end, std::accumulate(advances_.begin() + begin, advances_.begin() + end, 0.), begin == end ? sizeOf({}) : 0};
        for (size_t i = begin; i < end; ++i) line.size = std::max(line.size, sizeOf(text_.looks[i]));
        for (size_t i = end; i > begin && line.width > room && isSpace(i - 1); --i) line.width -= advances_[i - 1];
        return line;
    }

    bool isSpace(size_t letter) const { return text_.letters[letter] == ' ' || text_.letters[letter] == U'\u3000'; }

    bool fits(const Block& block) const
    {
        const double height = block.height - block.lines.back().size * Air * block.scale;
        return (style_.width <= 0 || block.width <= style_.width + Rounding) && (style_.height <= 0 || height <= style_.height + Rounding);
    }

    const RichText& text_;
    const TextStyle& style_;
    std::vector<double> advances_; // of each letter
    const bool japanese_;
    std::vector<Glyph> glyphs_;
    std::vector<LineBreak> breaks_;
};

} // namespace

TextLayout layOut(const RichText& text, const TextStyle& style)
{
    Typesetter typesetter(text, style);
    return typesetter.place(typesetter.bestFit());
}

} // namespace engine
