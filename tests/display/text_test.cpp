/*
 * Checks that a text's size, colours and glyphs follow its string and style without a call to
 * refresh them. Sizes are read from the object, colours from the pixels of a rendered picture. The
 * last test counts the entries of the shared glyph atlas instead.
 */
#include "engine/display/text.h"
#include "engine/text/glyphatlas.h"
#include "tests/support/stagetest.h"

using namespace engine;

namespace {

class Texts : public StageTest {
protected:
    // Of the pixels that have exactly that colour.
    Rect ink(uint32_t rgb)
    {
        // Blended pixels at the edges of a glyph don't match, so the rectangle can be a little
        // smaller than the glyphs, hence the tolerances in the test.
        const Bitmap screen = picture();
        std::optional<Rect> found;
        for (int y = 0; y < 240; ++y)
            for (int x = 0; x < 640; ++x)
                if (const Rect dot(x, y, 1, 1); (screen.pixel(x, y) & 0xFFFFFF) == rgb) found = dot.united(found.value_or(dot));
        return found.value_or(Rect{});
    }
};

TEST_F(Texts, SizeFollowsTextAndStyleAtOnce)
{
    const auto text = make<Text>(TextStyle{}, "<b>lamp</b>");
    const double literal = text->width();
    text->style.html = true;
    EXPECT_EQ(text->plainText(), "lamp");
    const double word = text->width();
    EXPECT_LT(word, literal);

    text->text("lamp lamp");
    EXPECT_GT(text->width(), 2 * word);
    // Room for one word breaks the text into two lines, 46 high; a height of 30 then shrinks the
    // letters and leaves the scale alone.
    text->width(word);
    EXPECT_DOUBLE_EQ(text->height(), 46);
    text->height(30);
    EXPECT_LT(text->shrunkTo(), 1);
    EXPECT_EQ(text->scaleX, 1);
}

TEST_F(Texts, AreDrawnInTheirColoursWhereTheySay)
{
    const TextStyle style{.width = 400, .height = 100, .size = 60, .colour = 0x00FF00, .html = true};
    const auto text = root.add(at(100, 50, make<Text>(style, "등불<font color='#FF0000'>灯H</font>")));
    const Rect green = ink(0x00FF00), red = ink(0xFF0000), words = text->textBounds();
    EXPECT_NEAR(green.x, 100 + words.x, 8);
    EXPECT_LE(green.right(), red.x);
    EXPECT_NEAR(red.right(), 100 + words.right(), 8);
    EXPECT_NEAR(green.centre().y, 100, 5);

    text->style.colour = 0x0000FF;
    EXPECT_EQ(ink(0x0000FF), green);
}

TEST_F(Texts, AreNotRasterisedAnewInEachFrameOfAZoom)
{
    const auto text = root.add(make<Text>(TextStyle{}, "등불"));
    for (int frame = 1; frame <= 12; ++frame) {
        text->scale(frame / 10.);
        picture();
    }
    const auto& atlas = GlyphAtlas::getInstance();
    // Two characters at two sizes, where a fresh size in each frame would give 24. At rest, scale
    // 1.2 adds two more.
    EXPECT_EQ(atlas.glyphs(), 4u) << "as first seen, and at their natural size";
    picture();
    EXPECT_EQ(atlas.glyphs(), 6u) << "and sharp again at rest";
}

} // namespace
