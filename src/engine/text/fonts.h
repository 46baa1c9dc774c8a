#pragma once
#include "engine/core/services.h"
#include "engine/graphics/bitmap.h"
#include <map>
#include <span>

struct FT_FaceRec_;
struct FT_LibraryRec_;
struct hb_buffer_t;
struct hb_font_t;

namespace engine {

// A glyph among its neighbours, measured in ems.
struct ShapedGlyph {
    uint32_t id;
    size_t letter; // the first one it stands for
    double advance;
    Point offset;
};

// A glyph in white, within a clear border of one pixel.
struct GlyphPicture {
    Bitmap bitmap;
    Point corner; // from the pen to its top left
};

// One font file, mapped into memory: only the pages that are used are ever read.
class Face {
public:
    static std::unique_ptr<Face> open(const std::string& path); // none if it is missing or no font
    ~Face();
    Face(const Face&) = delete;
    Face& operator=(const Face&) = delete;

    bool has(char32_t) const;
    std::vector<ShapedGlyph> shape(std::u32string_view);
    GlyphPicture rasterise(uint32_t glyph, double pixelsPerEm, bool bold, double shiftRight);

private:
    Face() = default;

    hb_font_t* font_ = nullptr;
    hb_buffer_t* buffer_ = nullptr;
    FT_LibraryRec_* library_ = nullptr;
    FT_FaceRec_* outlines_ = nullptr;
};

// The faces behind the fonts' names. Each is opened when a letter first needs it, from `fonts/` in the application folder or else
// from the distribution's own.
class Fonts : public Service<Fonts> {
public:
    // Of the texts: "ko", "en" or "ja". A text is Japanese if this says so or if it has kana.
    std::string language = "en";

    // The first of the font's faces that has the letter, else one that draws a box for it. None only if no file was found.
    // "Nanum" has all Hangul but no kanji, so Japanese is set in its fallback, and hyphens (in English also colons) in a lighter one.
    Face* faceFor(char32_t letter, std::string_view font, bool japanese);

private:
    Face* face(std::string_view file);

    std::map<std::string_view, std::unique_ptr<Face>> faces_;
};

} // namespace engine
