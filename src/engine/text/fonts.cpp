/*
 * Finds a face for each letter, shapes runs of letters through HarfBuzz and draws single glyphs
 * through FreeType. Fonts opens font files on demand and keeps the faces, which its callers only
 * borrow. Shaping measures in ems and so serves any size, while a picture is made for one size in
 * pixels. Both libraries read the same mapped file, and a face reuses its shaping buffer and glyph
 * slot, so two threads must not share one.
 */
#include "engine/text/fonts.h"
#include "engine/core/log.h"
#include "engine/system/files.h"
#include <cmath>
#include <freetype/freetype.h>
#include <freetype/ftoutln.h>
#include <hb.h>

namespace engine {
namespace {

// The first face of either Noto collection is the Japanese one.
constexpr std::string_view Myeongjo = "NanumMyeongjoBold.ttf", NotoSerif = "NotoSerifCJK-Bold.ttc", NotoSans = "NotoSansCJK-Regular.ttc";
constexpr std::string_view Signs = "NotoSerifCJK-Regular.ttc"; // for Myeongjo, whose Latin letters are no bolder
constexpr const char* SystemFolders[] = {"/usr/share/fonts/truetype/nanum", "/usr/share/fonts/opentype/noto"};

constexpr int Em = 1 << 14;          // in the shaper's units
constexpr double BoldStroke = 0.025; // of an em; no face has a bolder sister, so its strokes are thickened

// FreeType counts in 64ths of a pixel: a shift of 0.25 becomes 16.
FT_Pos sixtyFourths(double pixels) { return std::lround(pixels * 64); }

Bitmap whiteWithBorder(const FT_Bitmap& coverage)
{
    // One pixel more on each side: coverage of 3 by 5 gives a bitmap of 5 by 7. The coverage goes
    // into all four channels alike, which makes white premultiplied by its alpha.
    Bitmap bitmap(int(coverage.width) + 2, int(coverage.rows) + 2);
    for (unsigned y = 0; y < coverage.rows; ++y)
        for (unsigned x = 0; x < coverage.width; ++x)
            std::fill_n(&bitmap.pixels[((y + 1) * bitmap.width + x + 1) * 4], 4, coverage.buffer[y * coverage.pitch + x]);
    return bitmap;
}

} // namespace

std::unique_ptr<Face> Face::open(const std::string& path)
{
    hb_blob_t* file = hb_blob_create_from_file_or_fail(path.c_str());
    if (!file) return nullptr;
    unsigned length = 0;
    const auto* bytes = reinterpret_cast<const FT_Byte*>(hb_blob_get_data(file, &length));

    std::unique_ptr<Face> face(new Face);
    hb_face_t* tables = hb_face_create(file, 0);
    face->font_ = hb_font_create(tables); // keeps the file mapped, for FreeType too
    face->buffer_ = hb_buffer_create();
    hb_font_set_scale(face->font_, Em, Em);
    hb_face_destroy(tables);
    hb_blob_destroy(file);

    // FreeType does not copy the bytes, so they must stay mapped as long as its face lives. On
    // failure the destructor frees what has been made so far.
    if (FT_Init_FreeType(&face->library_) || FT_New_Memory_Face(face->library_, bytes, length, 0, &face->outlines_)) return nullptr;
    return face;
}

Face::~Face()
{
    // This closes the outlines too, and comes before the font goes, whose file they read.
    FT_Done_FreeType(library_);
    hb_buffer_destroy(buffer_);
    hb_font_destroy(font_);
}

bool Face::has(char32_t letter) const
{
    hb_codepoint_t glyph = 0;
    return hb_font_get_nominal_glyph(font_, letter, &glyph);
}

std::vector<ShapedGlyph> Face::shape(std::u32string_view letters)
{
    // Clearing also forgets direction, language and script, so they are set anew for each run.
    hb_buffer_clear_contents(buffer_);
    hb_buffer_add_utf32(buffer_, reinterpret_cast<const uint32_t*>(letters.data()), int(letters.size()), 0, -1);
    hb_buffer_set_direction(buffer_, HB_DIRECTION_LTR);
    hb_buffer_set_language(buffer_, hb_language_from_string("ja", -1)); // the forms of kanji must not follow the user's locale
    // Fills in only what is still unset, here the script, and so must follow the two settings
    // above.
    hb_buffer_guess_segment_properties(buffer_);
    hb_shape(font_, buffer_, nullptr, 0);

    unsigned count = 0;
    const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer_, &count);
    const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer_, nullptr);
    std::vector<ShapedGlyph> glyphs(count);
    for (unsigned i = 0; i < count; ++i) {
        // HarfBuzz's y points up and ours down. An x offset of 8192 is half an em.
        const Point offset{double(places[i].x_offset) / Em, double(-places[i].y_offset) / Em};
        glyphs[i] = {infos[i].codepoint, infos[i].cluster, double(places[i].x_advance) / Em, offset};
    }
    return glyphs;
}

GlyphPicture Face::rasterise(uint32_t glyph, double pixelsPerEm, bool bold, double shiftRight)
{
    FT_Size_RequestRec size{FT_SIZE_REQUEST_TYPE_NOMINAL, 0, sixtyFourths(pixelsPerEm)};
    // Hinting would pull the outlines towards whole pixels and spoil the shifts by fractions of
    // one.
    if (FT_Request_Size(outlines_, &size) || FT_Load_Glyph(outlines_, glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP)) return {};
    const FT_GlyphSlot slot = outlines_->glyph;
    // At 40 pixels per em the outline grows by 1 pixel. It must happen before rendering, as the
    // translation must.
    if (bold) FT_Outline_Embolden(&slot->outline, sixtyFourths(pixelsPerEm * BoldStroke));
    FT_Outline_Translate(&slot->outline, sixtyFourths(shiftRight), 0);
    if (FT_Render_Glyph(slot, FT_RENDER_MODE_NORMAL) || !slot->bitmap.width || !slot->bitmap.rows) return {};
    // The bitmap's top is counted upwards from the baseline, and the border adds one pixel: left 2
    // and top 10 give the corner (1, -11).
    return {whiteWithBorder(slot->bitmap), {slot->bitmap_left - 1., -slot->bitmap_top - 1.}};
}

Face* Fonts::faceFor(char32_t letter, std::string_view font, bool japanese)
{
    // The signs of the Korean face are made for Hangul: the hyphen is as wide as a minus, and the colon sits high.
    const bool latinSign = letter == '-' || (language == "en" && (letter == ':' || letter == ';' || letter == U'–'));
    // The sans font is asked for first, so neither Japanese nor the signs change its choice.
    const std::string_view first = font == "NotoSansCJKjp" ? NotoSans : japanese ? NotoSerif : latinSign ? Signs : Myeongjo;
    for (const auto file : {first, NotoSerif, Myeongjo})
        if (Face* candidate = face(file); candidate && candidate->has(letter)) return candidate;
    // No face has the letter, so one is returned that will draw its box for missing glyphs.
    return face(NotoSerif) ? face(NotoSerif) : face(first);
}

Face* Fonts::face(std::string_view file)
{
    // The map keeps only a view of the name, which must therefore outlive it, as the constants
    // above do. A null face stays in it as well, so a missing file is searched for and logged
    // once.
    const auto [known, isNew] = faces_.try_emplace(file);
    auto& face = known->second;
    if (!isNew) return face.get();

    face = Face::open(Files::getInstance().application / "fonts" / file);
    for (const char* folder : SystemFolders)
        if (!face) face = Face::open(Path(folder) / file);
    if (!face) logError("Fonts", file, " is missing or damaged");
    return face.get();
}

} // namespace engine
