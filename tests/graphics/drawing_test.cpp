/*
 * Draws small scenes through the real renderer and compares single pixels of the resulting picture
 * with colours worked out by hand. Most scenes use flat quads or a picture in four colours, so
 * that a turn, a mirroring or a wrong crop shows in which colour lands where. Other tests look at
 * how the work is done: when textures are uploaded, how much of a frame is redrawn, and whether
 * textures survive a new context.
 */
#include "engine/display/image.h"
#include "engine/display/text.h"
#include "engine/graphics/renderer.h"
#include "engine/graphics/surface.h"
#include "engine/graphics/texturefile.h"
#include "engine/system/lifecycle.h"
#include "tests/support/stagetest.h"
#include "tests/support/tempfolder.h"
#include <numbers>
#include <random>

using namespace engine;

namespace {

constexpr uint32_t Black = 0, Red = 0xFF0000, Green = 0x00FF00, Blue = 0x0000FF, White = 0xFFFFFF, Solid = 0xFF000000;
constexpr double QuarterTurn = std::numbers::pi / 2;

// Red and green above, blue and white below.
Bitmap quarters(int width, int height)
{
    Bitmap bitmap(width, height);
    // The index gives the column by i % 2 and the row by i / 2, so blue, at 2, starts the lower
    // row. Sizes should be even: at 37 wide, the last column would stay transparent.
    for (int i = 0; const uint32_t rgb : {Red, Green, Blue, White}) {
        bitmap.draw(Bitmap(1, 1, Solid | rgb), Rect(i % 2 * width / 2, i / 2 * height / 2, width / 2, height / 2));
        ++i;
    }
    return bitmap;
}

// Tests fill root and name the spots they expect. Coordinates are those of the finished picture,
// which match the stage's unless a test resizes it.
class Drawing : public StageTest {
protected:
    struct Spot {
        int x, y;
        uint32_t rgb;
    };

    // Takes one picture for all the spots of a call, so they are judged on the same frame. Each
    // mismatch is reported with its place and does not end the test.
    void expectSpots(const std::vector<Spot>& spots)
    {
        const Bitmap screen = picture();
        for (const auto& [x, y, rgb] : spots) EXPECT_THAT(screen.pixel(x, y), IsColour(rgb)) << "at " << x << ", " << y;
    }
    Ref<Quad> quad(Rect box, uint32_t rgb) { return root.add(at(box.x, box.y, make<Quad>(box.width, box.height, rgb))); }
};

TEST_F(Drawing, APictureComesOutPixelForPixelWhateverItsSize)
{
    for (const auto [width, height] : {std::pair{2, 2}, {37, 19}, {1024, 700}, {1280, 720}, {300, 5000}}) {
        Bitmap noise(width, height, Solid);
        for (size_t i = 0; i < noise.pixels.size(); ++i)
            if (i % 4 != 3) noise.pixels[i] = uint8_t(i * 2654435761u >> 13);
        root.put(0, make<Image>(makeTexture(noise)));
        const Bitmap screen = picture();
        // The picture is 720 rows high, so of the one with 5000 rows only the top is compared.
        for (int y = 0; y < std::min(height, 720); ++y)
            ASSERT_TRUE(std::equal(noise.at(0, y), noise.at(0, y) + width * 4, screen.at(0, y))) << width << " wide, row " << y;
    }
}

TEST_F(Drawing, APictureThatNobodyLooksAtIsOnlyCheckedButCanStillBeDrawn)
{
    Screen::getInstance().isOpen = false;
    const TextureReader readTexture;
    const Bytes file = encodePng(quarters(60, 40));
    Bytes flipped = file;
    // A single flipped bit in the middle must be noticed at reading, although nothing is being
    // shown.
    flipped[file.size() / 2] ^= 1;
    for (const Bytes& damaged : {flipped, file.substr(0, file.size() / 2), file.substr(0, 20), Bytes()}) EXPECT_FALSE(readTexture(damaged));

    root.add(make<Image>(readTexture(file)));
    expectSpots({{5, 5, Red}, {55, 35, White}, {65, 35, Black}});
}

TEST_F(Drawing, APictureThatWaitsForItsScreenIsSentAheadOneSheetAFrame)
{
    Application& application = Application::getInstance();
    const Texture first = makeTexture(Bitmap(1280, 720)), second = makeTexture(Bitmap(1280, 720));
    // Nothing holds this texture after the call, and the first frame below must go to the next one
    // in line instead of being spent on it.
    uploadSoon(makeTexture(Bitmap(1280, 720))); // gone before its turn
    uploadSoon(first);
    uploadSoon(second);
    application.draw();
    EXPECT_TRUE(first->surface->ready());
    EXPECT_FALSE(second->surface->ready());
    application.draw();
    EXPECT_TRUE(second->surface->ready());
}

TEST_F(Drawing, AFramePatchedWhereItChangedIsTheFrameDrawnWhole)
{
    // A fixed seed, so each run makes the same choices and a failure can be repeated.
    std::mt19937 dice(1);
    root.add(make<Image>(makeTexture(quarters(1280, 720))))->alpha = 0.4;
    // The three groups differ in the area a change touches: blur spreads it beyond the thing, the
    // clip cuts it off, and the plain one leaves it as it is.
    const auto blurred = root.add(make<Container>()), clipped = root.add(make<Container>()), plain = root.add(make<Container>());
    blurred->blurX = blurred->blurY = 6;
    clipped->clip = Rect{100, 100, 700, 400};
    const Texture live = makeTexture(quarters(40, 40));
    const auto words = root.add(at(500, 300, make<Text>(TextStyle{.size = 30}, "")));
    std::vector<Ref<DisplayObject>> things;
    for (int i = 0; i < 12; ++i) {
        // The things for the blurred group are kept within 90 by 90, so redrawing that group stays
        // a small share of the screen.
        const Point place = i % 3 ? Point(dice() % 900, dice() % 500) : Point(300 + dice() % 90, 200 + dice() % 90);
        // Things 0, 5 and 10 show the live texture, one in each group, so a single write to it
        // changes three places at once.
        things.push_back(
            std::array{blurred, clipped, plain}[i % 3]->add(at(place, make<Image>(i % 5 ? makeTexture(quarters(60, 44)) : live))));
    }
    // Each change gets a random thing and an amount from 0 to 0.999. Some ignore the thing and
    // alter what is shared: the texture, the words or the clip.
    const std::function<void(DisplayObject&, float)> changes[] = {
        [](auto& thing, float amount) { thing.x += amount * 90 - 45; },
        [](auto& thing, float amount) { thing.rotation = amount * 6; },
        [](auto& thing, float amount) { thing.alpha = amount; },
        [](auto& thing, float) { thing.blend = Blend::Add; },
        [](auto& thing, float amount) {
            // Scales red by the amount and passes the other channels through.
            thing.filter = make<ColourMatrix>(ColourMatrix{{amount, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0}});
        },
        [&](auto&, float) { live->surface->write(Bitmap(9, 9, Solid | dice()), 15, 15); },
        [&](auto&, float) { words->text(concat(char('A' + dice() % 26), dice())); },
        [&](auto&, float) { clipped->clip->x += 17; },
        [&](auto& thing, float) { thing.visible = !thing.visible; },
    };

    picture();
    Renderer& renderer = *Application::getInstance().renderer();
    for (int round = 0; round < 6; ++round) {
        renderer.keepsCanvas = true;
        picture();
        Bitmap patched = picture();
        for (const auto& change : changes) {
            change(*things[dice() % things.size()], dice() % 1000 / 1000.f);
            patched = picture();
            // Without this limit the comparison below could pass by redrawing everything each
            // time.
            EXPECT_LT(renderer.redrawnShare(), 0.25);
        }
        // Only in the last round, and outside the check on the share: a thing turned about the
        // vertical axis must match the whole frame too.
        if (round == 5) things[2]->rotationY = 1, patched = picture();
        // Without the kept canvas the same scene is drawn from nothing, as the measure for the
        // patched one.
        renderer.keepsCanvas = false;
        const Bitmap whole = picture();
        // Up to 2 steps of difference in a channel are let pass as rounding. The position found is
        // in bytes, so it is divided by 4 to name the pixel.
        const auto differs = std::ranges::mismatch(patched.pixels, whole.pixels, [](int a, int b) { return std::abs(a - b) <= 2; }).in1;
        const auto pixel = (differs - patched.pixels.begin()) / 4;
        EXPECT_TRUE(differs == patched.pixels.end()) << "round " << round << " at " << pixel % 1280 << ", " << pixel / 1280;
    }
}

TEST_F(Drawing, ThingsArePlacedTurnedAndMirrored)
{
    const Texture texture = makeTexture(quarters(40, 40));
    // A positive turn is clockwise as y points down: red goes from the upper left to the upper
    // right, and green from there to the lower right.
    root.add(at(100, 100, centred(make<Image>(texture))))->rotation = QuarterTurn;
    root.add(at(200, 100, centred(make<Image>(texture))))->scaleX = -1;
    // A skew of 45 degrees shifts each row left by its depth. At 25 down, the quad covers 275 to
    // 315, so 280 is red and 330 is black.
    quad({300, 100, 40, 40}, Red)->skewX = QuarterTurn / 2;
    expectSpots({{110, 90, Red}, {110, 110, Green}, {90, 90, Blue}, {210, 90, Red}, {190, 90, Green}, {280, 125, Red}, {330, 125, Black}});
}

TEST_F(Drawing, WhatHasNoFiniteCornersIsNotDrawn)
{
    quad({0, 0, 100, 100}, Green);
    Container* parent = &root;
    for (int i = 0; i < 60; ++i) {
        parent = parent->add(at(3, 3, make<Container>())).get();
        // Sixty levels of nearly a million each multiply to about 10 to the 360, more than a
        // double can hold, so the corners of the inner quads are no longer finite.
        parent->scaleX = parent->scaleY = 999'999;
        parent->rotation = 0.5;
        parent->add(make<Quad>(20, 10, Red));
    }
    expectSpots({{1, 1, Green}});
}

TEST_F(Drawing, ATurnAboutTheVerticalAxisHasPerspective)
{
    const auto card = root.add(at(640, 360, centred(make<Image>(makeTexture(quarters(600, 400))))));
    // Unturned, the card would cover 160 to 560 in height. So green at 120 shows the near side
    // grown, and black at 175 the far side shrunk.
    card->rotationY = 1;
    // The right edge has come nearer and is taller; the middle of the picture stays at the pivot.
    expectSpots({{830, 120, Green}, {515, 175, Black}, {515, 200, Red}, {635, 300, Red}, {645, 300, Green}});
    // Hits must follow the turned outline: a point above the flat card counts, and one within the
    // flat card but above its far side does not.
    EXPECT_EQ(root.hitTest({830, 120}), card.get());
    EXPECT_EQ(root.hitTest({515, 175}), nullptr);
}

TEST_F(Drawing, AlphaTintAndBlendingComeDownFromTheParents)
{
    quad({0, 0, 400, 100}, 0x800000);
    const auto faded = root.add(make<Container>());
    // Alpha multiplies down the tree: 0.5 times 0.5 leaves a quarter of green, 0x40, over three
    // quarters of the ground's 0x80, 0x60.
    faded->alpha = 0.5;
    faded->add(make<Quad>(100, 100, Green, 0.5));
    const auto light = root.add(at(100, 0, make<Container>()));
    // The first child inherits this and adds 0x404040 to 0x800000, which gives 0xC04040. The
    // second sets Normal itself and simply covers the ground.
    light->blend = Blend::Add;
    light->add(make<Quad>(100, 100, 0x404040));
    light->add(at(100, 0, make<Quad>(100, 100, 0x404040)))->blend = Blend::Normal;
    // Half transparent white tinted blue: half of the ground's red, 0x40, remains, and blue comes
    // to 0x80.
    root.add(at(300, 0, make<Image>(makeTexture(Bitmap(100, 100, 0x80FFFFFF)))))->colour = Blue;
    quad({0, 0, 400, 100}, White)->visible = false;
    expectSpots({{50, 50, 0x604000}, {150, 50, 0xC04040}, {250, 50, 0x404040}, {350, 50, 0x400080}});
}

TEST_F(Drawing, AtlasNeighboursNeverBleed)
{
    const Texture atlas = makeTexture(quarters(8, 8));
    // The green quarter is enlarged 50 times, where smoothing at its rim would mix in red or white
    // from the quarters next to it. All four corners must be pure green.
    root.add(at({10, 10, 200, 200}, make<Image>(subTexture(atlas, {4, 0, 4, 4}))));
    expectSpots({{10, 10, Green}, {209, 10, Green}, {10, 209, Green}, {209, 209, Green}, {9, 9, Black}, {210, 210, Black}});

    // Nor do those that merely share a sheet, also after they were written to.
    RenderTexture page(15, 15);
    root.removeChildren();
    root.add(at({10, 10, 600, 600}, make<Image>(page.texture())));
    // Drawn once first, so that the write below goes to a page that is already in use.
    picture();
    // One column and one row larger than the page; the excess has to be cut off.
    page.write(quarters(16, 16));
    expectSpots({{10, 10, Red}, {609, 10, Green}, {10, 609, Blue}, {609, 609, White}, {100, 10, Red}, {609, 500, White}});
}

TEST_F(Drawing, TrimmedAndRotatedRegionsStandAsTheyWereDrawn)
{
    // Turned back, the stored picture has green and white above, red and blue below; 10 were trimmed at its left and 20 at its top.
    const Texture region = subTexture(makeTexture(quarters(40, 80)), {0, 0, 40, 80}, {-10, -20, 100, 70}, true);
    // The width is that of the untrimmed picture, 100, and not the 80 that are stored.
    EXPECT_EQ(root.add(make<Image>(region))->width(), 100);
    // A region of a region counts from the untrimmed corner. Its rows 40 to 69 contain picture
    // only up to 59, so it ends after 20 rows, and the 10 empty columns remain at the left.
    root.add(at(200, 0, make<Image>(subTexture(region, {0, 40, 50, 30}))));
    expectSpots({{9, 25, Black}, {10, 20, Green}, {89, 20, White}, {10, 59, Red}, {89, 59, Blue}, {90, 59, Black}});
    expectSpots({{209, 0, Black}, {210, 0, Red}, {249, 19, Red}, {249, 20, Black}});
}

TEST_F(Drawing, NineSlicesKeepTheirCorners)
{
    Bitmap skin(30, 30, Solid | Red);
    skin.draw(Bitmap(1, 1, Solid | Blue), {10, 10, 10, 10});
    const Texture texture = makeTexture(skin);
    // The corners keep their 10 pixels while the middle grows, so blue reaches from 10 to 289
    // across and from 10 to 89 down.
    root.add(sized(300, 100, make<Scale9Image>(texture, Rect{10, 10, 10, 10})));
    root.add(at({0, 200, 300, 100}, make<Scale9Image>(texture, Rect{80, 80, 200, 200}))); // a grid meant for a larger skin
    // Two corners of 10 do not fit into a width of 10, yet nothing may be drawn beyond it.
    root.add(at({0, 400, 10, 100}, make<Scale9Image>(texture, Rect{10, 10, 10, 10})));    // narrower than its corners
    expectSpots({{9, 50, Red}, {10, 10, Blue}, {289, 89, Blue}, {290, 50, Red}, {299, 99, Red}, {300, 50, Black}});
    expectSpots({{5, 250, Red}, {150, 250, Blue}, {295, 250, Red}, {9, 450, Red}, {10, 450, Black}});
}

TEST_F(Drawing, ClipsNestAndEndWithTheirContainer)
{
    const auto outer = root.add(at(100, 100, make<Container>()));
    outer->clip = {0, 0, 50, 50};
    // Doubles the clip as well, so it covers 100 to 200 on the screen.
    outer->scale(2);
    const auto inner = outer->add(at(25, 0, make<Container>()));
    // Starts at 150 across and, 10 rows doubled, at 120 down. Its far sides lie outside the
    // parent's clip, so that one still ends the red at 200.
    inner->clip = {0, 10, 500, 500};
    inner->add(at(-100, -100, make<Quad>(900, 900, Red)));
    // Outside both clips, so it appears only if they ended with their container.
    quad({300, 300, 10, 10}, Green);
    expectSpots({{150, 120, Red}, {199, 199, Red}, {149, 150, Black}, {150, 119, Black}, {200, 150, Black}, {305, 305, Green}});
}

TEST_F(Drawing, TheStageIsFittedBetweenBlackBarsUnderTheOverlay)
{
    // The stage of 1280 by 720 is halved to 640 by 360, which leaves bars of 60 above and below.
    // The overlay is not scaled and may cover them.
    stage.resize({640, 480});
    quad({-500, -500, 3000, 3000}, Red);
    stage.overlay->add(make<Quad>(10, 100, Green));
    expectSpots({{320, 59, Black}, {320, 60, Red}, {639, 419, Red}, {320, 420, Black}, {9, 0, Green}, {9, 99, Green}, {10, 99, Red}});
    // The stage's content is hidden for as long as this object lives, while the overlay stays.
    const Hold hidden = stage.hideRoot.hold();
    expectSpots({{320, 240, Black}, {9, 99, Green}});
}

TEST_F(Drawing, ColourMatrices)
{
    // All start from 0xC08040. Brightness takes 0x40 off each channel, contrast halves the
    // distance to 0x80, and 0x8C is the weighted grey. The half tint averages the colour with that
    // grey in blue: 0x40 and 0x8C give 0x66.
    const std::pair<ColourMatrix, uint32_t> cases[] = {
        {{}, 0xC08040},
        {ColourMatrix::brightness(-0.25), 0x804000},
        {ColourMatrix::contrast(-0.5), 0xA08060},
        {ColourMatrix::saturation(-1), 0x8C8C8C},
        {ColourMatrix::tint(Red), 0x8C0000},
        {ColourMatrix::tint(Blue, 0.5), 0x604066},
    };
    const auto thing = quad({0, 0, 10, 10}, 0xC08040);
    for (const auto& [matrix, rgb] : cases) {
        thing->filter = make<ColourMatrix>(matrix);
        expectSpots({{5, 5, rgb}});
    }
}

TEST_F(Drawing, AParentsFilterAppliesOnTopOfTheChildsAndLeavesTransparencyAlone)
{
    const auto parent = root.add(make<Container>());
    // White is tinted to 0x800000 first, then 0x40 is added to each channel: 0xC04040. The other
    // order would leave 0x800000, as white cannot get brighter.
    parent->filter = make<ColourMatrix>(ColourMatrix::brightness(0.25));
    parent->add(make<Quad>(10, 10, White))->filter = make<ColourMatrix>(ColourMatrix::tint(0x800000));
    // The filter works on the colour without its alpha: 0x800000 becomes 0xC04040, and half of
    // that over black is 0x602020.
    parent->add(at(10, 0, make<Image>(makeTexture(Bitmap(10, 10, 0x80800000)))));
    parent->add(at(20, 0, make<Image>(makeTexture(Bitmap(10, 10)))));
    quad({30, 0, 10, 10}, Red);
    expectSpots({{5, 5, 0xC04040}, {15, 5, 0x602020}, {25, 5, Black}, {35, 5, Red}});
}

TEST_F(Drawing, BlurSpreadsAlongItsOwnAxesOverWhatLiesBeneath)
{
    const auto ground = quad({0, 0, 1280, 720}, Blue);
    // The ground fills the stage, and its blur must not let black in at the rim.
    ground->blurX = ground->blurY = 8;
    const auto parent = root.add(make<Container>());
    const auto thing = parent->add(at(100, 100, make<Quad>(100, 100, Red)));
    const auto redAt = [this](int x, int y) { return picture().pixel(x, y) >> 16 & 0xFF; };

    // Across only: the upper edge stays sharp, while the left one fades to about half at 100 and
    // has ended by 78.
    thing->blurX = 20;
    expectSpots({{0, 0, Blue}, {1279, 719, Blue}, {150, 100, Red}, {150, 99, Blue}, {78, 150, Blue}});
    EXPECT_NEAR(redAt(100, 150), 128, 12);
    EXPECT_GT(redAt(90, 150), 10);

    parent->blurX = 1;
    // Adds the blur downwards. At the corner each direction leaves about half, so a quarter of 255
    // remains, near 64.
    parent->blurY = 20;
    EXPECT_NEAR(redAt(100, 100), 64, 12);
    expectSpots({{150, 150, Red}, {150, 78, Blue}});

    thing->blurX = parent->blurX = parent->blurY = 0;
    expectSpots({{100, 100, Red}, {99, 100, Blue}});
}

TEST_F(Drawing, ManyTexturesComeAndGoWithoutHarmingOneAnother)
{
    std::vector<Spot> spots(24);
    for (int round = 1; round <= 3; ++round) {
        // The second round replaces every other picture and the third every third. The untouched
        // ones keep their earlier spots and must still show them.
        for (int i = 0; i < 24; i += round) {
            // Red tells the place and blue the round, so a mixed-up texture gives itself away. The
            // spot is the last pixel of its 50 by 50 cell.
            spots[i] = {i * 50 + 49, 49, uint32_t(i * 10 << 16 | round * 80)};
            const Texture texture = makeTexture(Bitmap(200 + i * 13, 500 - i * round * 5, Solid | spots[i].rgb));
            root.put(i, at(Rect(i * 50, 0, 50, 50), make<Image>(texture)));
        }
        step();
        expectSpots(spots);
    }

    std::set<Ref<Sheet>> sheets; // held, so that none ends: what has gone must make room
    for (int i = 0; i < 10; ++i) {
        const Texture texture = makeTexture(Bitmap(900, 900));
        root.put(0, make<Image>(texture));
        step();
        picture();
        sheets.insert(texture->surface->sheet());
    }
    // Two and not one, as each new texture exists before put lets go of the one it replaces.
    EXPECT_LE(sheets.size(), 2);
}

TEST_F(Drawing, EveryTextureIsRightAgainInANewContext)
{
    RenderTexture page(64, 64);
    // Only the right half lies on the page, and its lower half is cut off: green covers 0 to 9
    // across and 54 to 63 down.
    page.write(Bitmap(20, 20, Solid | Green), -10, 54);
    root.add(make<Image>(page.texture()));
    // The textures differ in where their pixels can come from: a page written to, a bitmap with
    // its encoded bytes, a bare bitmap, and a file that stays on disk until the test ends.
    root.add(at(100, 0, make<Image>(makeTexture(quarters(40, 40), encodePng(quarters(40, 40))))));
    root.add(at(0, 100, make<Image>(makeTexture(quarters(2000, 40)))));
    const TempFolder disk;
    root.add(at(200, 0, make<Image>(TextureReader()(disk.write("quarters.png", encodePng(quarters(40, 40)))))));
    picture();
    // Written after the picture was taken, so the new context must bring back later writes too.
    page.write(Bitmap(4, 4, Solid | Red), 30, 30);

    const std::vector<Spot> spots{{9, 54, Green}, {10, 54, Black}, {33, 33, Red}, {130, 30, White}, {230, 30, White}, {1100, 110, Green}};
    expectSpots(spots);
    int notices = 0;
    Lifecycle::getInstance().contextCreated.on(this, [&] { ++notices; });
    Application::getInstance().recreateContext();
    EXPECT_EQ(notices, 1);
    expectSpots(spots);

    // Clearing empties this page alone; the pictures beside it stay.
    page.clear();
    expectSpots({{33, 33, Black}, {130, 30, White}});
}

TEST_F(Drawing, OnlyAFrameThatDiffersIsDrawn)
{
    RenderTexture film(16, 16);
    const auto box = root.add(make<Container>());
    const auto image = box->add(make<Image>(film.texture()));
    // It starts at 2000, beyond the stage's 1280, and moves one pixel further each round, so it
    // never comes into view.
    const auto unseen = quad({2000, 0, 10, 10}, Red);
    // The first entry changes nothing, as the first frame has to be drawn anyway. The order
    // matters: later entries build on the clip, filter and blur set before, and the image is
    // removed last.
    const std::function<void()> changes[] = {
        [] {},
        [&] { image->x += 0.25; },
        [&] { image->alpha = 0.5; },
        [&] { film.write(Bitmap(1, 1, Solid)); },
        [&] {
            box->clip = {0, 0, 8, 8};
        },
        [&] { box->filter = make<ColourMatrix>(ColourMatrix::brightness(0.1)); },
        [&] { box->blurX = box->blurY = 2; },
        [&] { box->blurX = 2.1; },
        [&] { box->filter = make<ColourMatrix>(ColourMatrix::brightness(0.2)); },
        [&] { image->texture = makeTexture(Bitmap(16, 16, Solid)); },
        [&] { Application::getInstance().recreateContext(); },
        [&] { image->remove(); },
    };
    for (const auto& change : changes) {
        // The entry's position in the list, to tell which change failed.
        SCOPED_TRACE(&change - changes);
        change();
        EXPECT_TRUE(Application::getInstance().draw());
        ++unseen->x;
        // A property has changed but the frame has not, so draw must report that nothing was
        // drawn.
        EXPECT_FALSE(Application::getInstance().draw());
    }
}

} // namespace
