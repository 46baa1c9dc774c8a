/*
 * Lays out short marked-up texts in several scripts and checks where lines break, which face draws
 * each letter, how large the result is and when it shrinks. A helper parses the markup and lays it
 * out in one go, and the tests read glyphs, box, bounds or scale from what it returns. The fonts
 * and the glyph atlas are shared singletons, so a language set in the middle of a test governs the
 * layouts after it. The last two tests load the atlas and the parser far beyond ordinary use.
 */
#include "engine/system/files.h"
#include "engine/text/fonts.h"
#include "engine/text/glyphatlas.h"
#include "engine/text/layout.h"
#include "tests/support/fuzz.h"
#include "tests/support/looptest.h"
#include "tests/support/tempfolder.h"

using namespace engine;

namespace {

class Layout : public LoopTest {
protected:
    static TextLayout set(std::string_view markup, const TextStyle& style = {}) { return layOut(parseMarkup(markup), style); }

    // The words with a bar where a line ends, in a box a little wider than `widest`. Each letter must be one glyph.
    static std::string wrapped(std::string_view words, std::string_view widest)
    {
        const auto glyphs = set(words, {.width = set(widest).box.width + 1}).glyphs;
        auto letters = decodeUtf8(words);
        // Works from the end, so that an inserted bar does not shift the letters still to be
        // compared with their glyphs.
        for (size_t i = glyphs.size() - 1; i > 0; --i)
            if (glyphs[i].pen.y != glyphs[i - 1].pen.y) letters.insert(i, U"|");
        return encodeUtf8(letters);
    }
};

TEST_F(Layout, BreaksLinesAsEachLanguageDoes)
{
    EXPECT_EQ(wrapped("the lamp-lighter came", "the lamp-ligh"), "the lamp-|lighter came");
    EXPECT_EQ(wrapped("어두운 골목에서 등불을", "어두운 골목에"), "어두운 |골목에서 |등불을");
    EXPECT_EQ(wrapped("가나다라마바", "가나다라"), "가나다라|마바") << "a word longer than the line";
    EXPECT_EQ(wrapped("受け取る灯の数をもう一度お確かめください", "受け取る灯の数"), "受け取る灯の|数をもう一度|お確かめ|ください");
    EXPECT_EQ(wrapped("3枚の招待状が届いています", "3枚の招待状が届い"), "3枚の招待状が|届いています");
    EXPECT_EQ(wrapped("マルグリット。灯", "マルグリット"), "マルグリッ|ト。灯") << "no line begins with a full stop, nor holds one letter";
    EXPECT_EQ(wrapped("あのチャンス", "あのチ"), "あの|チャ|ンス") << "a phrase longer than the line keeps its small kana";
    EXPECT_EQ(wrapped("등불을 켤 때", "등불을 켤 "), "등불을 |켤 때");
}

TEST_F(Layout, TakesEachLetterFromTheRightFace)
{
    // No kana here, so the Han letter does not turn the text Japanese: it alone falls back to a
    // second face.
    const auto korean = set("가A灯").glyphs;
    EXPECT_EQ(korean[0].face, korean[1].face);
    EXPECT_NE(korean[0].face, korean[2].face);
    for (const auto& glyph : korean) EXPECT_NE(glyph.id, 0u);

    Face* const serif = korean[2].face;
    EXPECT_EQ(set("Aの").glyphs[0].face, serif) << "kana make the whole text Japanese";
    EXPECT_NE(set("Aの", {.font = "NotoSansCJKjp"}).glyphs[0].face, serif);
    Face* const signs = set("sixty-one").glyphs[5].face;
    EXPECT_TRUE(signs != serif && signs != korean[0].face) << "a hyphen for Latin letters, and no bolder";
    // The language settles what the letters leave open. A hyphen between Hangul still comes from
    // the face used for signs, while a colon stays with the Hangul.
    Fonts::getInstance().language = "ko";
    EXPECT_EQ(set("가-나").glyphs[1].face, signs);
    EXPECT_EQ(set("가: 나").glyphs[1].face, korean[0].face);
    Fonts::getInstance().language = "ja";
    EXPECT_EQ(set("A").glyphs[0].face, serif);
}

TEST_F(Layout, PassesOverADamagedFontInTheApplicationFolder)
{
    const TempFolder folder;
    Services::start<Files>(folder.path, folder.path);
    // The damaged file bears a font's name in the folder given to Files, yet the letter must still
    // get its glyph.
    folder.write("fonts/NanumMyeongjoBold.ttf", "not a font");
    EXPECT_EQ(set("가").glyphs.size(), 1u);
}

TEST_F(Layout, AlignsAndSizesToItsContent)
{
    const Rect words = set("Lamp").box;
    EXPECT_DOUBLE_EQ(words.height, 23);
    EXPECT_EQ(set("Lamp", {.width = 200, .height = 100, .align = Align::Left, .vAlign = VAlign::Top}).bounds, words);
    EXPECT_DOUBLE_EQ(set("Lamp", {200, 100}).bounds.centre().x, 100);
    const Rect corner = set("Lamp", {.width = 200, .height = 100, .align = Align::Right, .vAlign = VAlign::Bottom}).bounds;
    EXPECT_DOUBLE_EQ(corner.right(), 200);
    EXPECT_DOUBLE_EQ(corner.bottom(), 100);

    // Leading counts between lines only: three lines of 23 less two gaps of 4 make 61.
    EXPECT_DOUBLE_EQ(set("a<br><br>c", {.leading = -4}).box.height, 3 * 23 - 2 * 4);
    // The largest letter sets the height of its line: 46 at size 40, then 23 for the plain line.
    EXPECT_DOUBLE_EQ(set("a<font size='40'>b</font><br>c").box.height, 46 + 23);
    // The space at the break takes no width, so a box exactly one word wide holds both words on
    // two lines.
    EXPECT_EQ(set("Lamp Lamp", {.width = words.width}).box, (Rect{0, 0, words.width, 46}));
}

TEST_F(Layout, ShrinksOnlyAsFarAsItMustAndSaysSo)
{
    // Size 40 gives a line of 46, so size 30 would need about 34.5, more than the 32 here. It must
    // not shrink for that.
    EXPECT_EQ(set("OK", {300, 32, 30}).scale, 1) << "a box as high as the size holds a line";

    const double width = set("Lamplighter").box.width;
    const auto shrunk = set("Lamplighter", {width * 0.82, 100});
    // A width of 0.82 allows more than 0.8, so the expected scale is a step below the exact fit.
    EXPECT_DOUBLE_EQ(shrunk.scale, 0.8);
    EXPECT_EQ(shrunk.lines, 1);
    EXPECT_FALSE(shrunk.overflows);
    EXPECT_EQ(set("Lamplighter", {width * 0.4, 100}).scale, 1) << "too long for that: the word is broken instead";

    // 24 holds one line of 23 and the word is too wide for one line, so without shrinking
    // something must stick out.
    const auto rigid = set("Lamplighter", {.width = width * 0.82, .height = 24, .shrink = false});
    EXPECT_EQ(rigid.scale, 1);
    EXPECT_TRUE(rigid.overflows);
    EXPECT_TRUE(set(std::string(200, 'w'), {40, 20}).overflows) << "it never becomes too small to read";
}

TEST_F(Layout, TheAtlasStartsOverRatherThanGrow)
{
    auto& atlas = GlyphAtlas::getInstance();
    const auto large = [&, face = set("가").glyphs[0].face](uint32_t id) { return atlas.glyph({face, 1000 + id, 1024}); };
    // A weak pointer shows when the atlas drops the glyph without keeping it alive itself.
    const std::weak_ptr first = large(0);
    for (uint32_t id = 0; id < 200; ++id) {
        large(id);
        step();
        ASSERT_LE(atlas.pages(), 4u);
    }
    EXPECT_TRUE(first.expired());

    // More than that in every frame: it makes room instead of rasterising them for ever.
    const auto frame = [&] {
        for (uint32_t id = 0; id < 100; ++id) large(id);
        step();
    };
    // Two frames let the atlas settle. A glyph fetched after them must then outlive a whole
    // further frame.
    frame();
    frame();
    const std::weak_ptr kept = large(0);
    frame();
    EXPECT_FALSE(kept.expired());
}

TEST_F(Layout, SurvivesDamagedText)
{
    // Accents with no letter to sit on, laid out both without a box and inside one.
    const Bytes accents = encodeUtf8(std::u32string(100'000, U'\u0301'));
    for (const TextStyle& style : {TextStyle{}, TextStyle{90, 60}}) expectPrompt([&] { set(accents, style); });

    const Bytes good =
        "<font color='#FFCC00' size='+4'>등불을 <b>켜라</b></font><br>暗い路地。&#x1F56F;&amp; e\u0301 fi 👩‍👩‍👧 "
        "<font "
        "size=900>שלום";
    fuzz(good, [](const Bytes& bad) {
        // With leading of -50 against a line of 23 each new line moves upwards, and a box of 1 by
        // 1 holds nothing.
        for (const TextStyle& style : {TextStyle{}, TextStyle{90, 60}, TextStyle{.width = 1, .height = 1, .leading = -50}}) {
            const auto layout = set(bad, style);
            // The sum is finite only if both parts are, so one check covers x and y.
            for (const auto& glyph : layout.glyphs) ASSERT_TRUE(std::isfinite(glyph.pen.x + glyph.pen.y));
            if (!layout.glyphs.empty()) layout.glyphs[0].face->rasterise(layout.glyphs[0].id, 20, true, 0.25);
        }
    });
}

} // namespace
