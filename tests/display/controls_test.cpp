/*
 * Drives buttons, bars, lists and flipbooks with simulated touches and frames and checks what they
 * show and report. Most tests put a control on the stage, move a finger by press, moveTo and
 * release, or by drag and tap, and let frames pass by step or wait. Button clicks add up in one
 * counter, so its expected value grows through a test.
 */
#include "engine/display/button.h"
#include "engine/display/flipbook.h"
#include "engine/display/progressbar.h"
#include "engine/display/scrollcontainer.h"
#include "tests/support/stagetest.h"

using namespace engine;

namespace {

class Controls : public StageTest {
protected:
    Ref<Button> buttonIn(Container& parent)
    {
        const auto button = parent.add(make<Button>(make<Quad>(100, 100), make<Quad>(100, 100)));
        button->triggered.on(this, [this] { ++clicks; });
        return button;
    }
    // 300 high, over a button of 1000.
    Ref<ScrollContainer> list()
    {
        // The content is 1000 high in a window of 300, so positions run from 0 to 700.
        const auto list = root.add(make<ScrollContainer>(300, 300));
        buttonIn(*list->content)->height(1000);
        return list;
    }

    int clicks = 0;
};

TEST_F(Controls, AButtonTriggersForATouchThatBeginsAndEndsOnIt)
{
    const auto button = buttonIn(root);
    press({50, 50});
    EXPECT_TRUE(button->downSkin()->visible);
    // Off the button the up skin returns, but the touch is not lost: coming back arms it again.
    moveTo({200, 50});
    EXPECT_FALSE(button->downSkin()->visible);
    moveTo({50, 50});
    press({60, 60}, 1);
    release({60, 60}, 1);
    EXPECT_EQ(button->state(), Button::State::Down) << "a second finger changes nothing";
    release({50, 50});
    EXPECT_EQ(clicks, 1);

    // None of these clicks: ending outside, beginning outside, a cancelled touch, and a button
    // made untouchable while held.
    drag({50, 50}, {200, 50});
    drag({200, 50}, {50, 50});
    press({50, 50});
    stage.cancelTouches();
    press({50, 50});
    button->touchable = false;
    release({50, 50});
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(button->state(), Button::State::Up);
}

TEST_F(Controls, AButtonKeepsItsSizeThroughNewSkinsAndMayEndInItsClick)
{
    auto button = sized(300, 80, buttonIn(root));
    button->skins(make<Quad>(10, 10));
    // The new skin is 10 by 10 but takes the button's 300 by 80, by its size and not by scaling
    // the button.
    EXPECT_EQ(button->upSkin()->boundsIn(nullptr), (Rect{0, 0, 300, 80}));
    EXPECT_EQ(button->scaleX, 1);

    // The button is discarded while its own signal is being sent, and the second tap finds nothing
    // there.
    button->triggered.on(this, [&] { discard(button); });
    tap(290, 70);
    tap(290, 70);
    EXPECT_EQ(clicks, 1);
}

TEST_F(Controls, AProgressBarHoldsItsValueWithinItsRange)
{
    const auto fill = make<Quad>(10, 10);
    const auto bar = sized(200, 12, make<ProgressBar>(nullptr, fill));
    bar->range(50, 150);
    // The width is 200 for a range of 100: 75 is 25 above the minimum and gives 50. 999 is held at
    // 150 and 0 at 50, and NaN counts as empty.
    for (const auto [value, width] : {std::array<double, 2>{75, 50}, {999, 200}, {0, 0}, {100, 100}, {NAN, 0}}) {
        bar->value(value);
        EXPECT_DOUBLE_EQ(fill->visible ? fill->width() : 0, width) << value;
    }
    // An empty range must not lead to a division by zero, nor change the bar's size.
    bar->range(0, 0);
    EXPECT_EQ(bar->value(), 0);
    EXPECT_EQ(bar->width(), 200);
}

TEST_F(Controls, AListFollowsADragAndCoastsWithoutPressingAnything)
{
    const auto scroller = list();
    // Four points of movement are too few to start a scroll.
    drag({50, 200}, {50, 196});
    EXPECT_EQ(clicks, 1) << "a shaky tap is still a tap";

    drag({50, 280}, {90, 130}, 5);
    EXPECT_TRUE(scroller->isScrolling());
    ASSERT_TRUE(until([&] { return !scroller->isScrolling(); }));
    // The finger covers 150 and the list coasts another 150. The 40 sideways do nothing, as the
    // content is no wider than the window.
    EXPECT_NEAR(scroller->position().y, 150 + 150, 1);
    EXPECT_EQ(scroller->position().x, 0);

    drag({200, 280}, {200, 130}, 5); // beside the content
    const Point caught = scroller->position();
    // Touching a coasting list stops it where it is, and that tap does not reach the button.
    tap(50, 50);
    step(5);
    EXPECT_GT(caught.y, 450);
    EXPECT_EQ(scroller->position(), caught);
    EXPECT_EQ(clicks, 1);

    tap(50, 50);
    tap(50, 350);
    EXPECT_EQ(clicks, 2) << "only within the window";
}

TEST_F(Controls, AListCoastsWithTheFingersLastMove)
{
    ScrollAxis axis;
    axis.maximum = 5000;
    axis.press(500);
    for (const double finger : {490, 400, 370}) {
        axis.move(finger);
        axis.step();
    }
    for (int rest = 0; rest < 9; ++rest) axis.step();
    // The finger has rested nine frames since its stroke, and no step falls between this move and
    // the release. The list still has to coast.
    axis.move(368); // in the middle of a frame
    axis.release();

    const double lifted = axis.position;
    int frames = 0;
    for (; axis.speed() != 0; ++frames) axis.step();
    EXPECT_EQ(frames, 26);
    EXPECT_NEAR(axis.position - lifted, 150, 1);
}

TEST_F(Controls, AListAlwaysComesToRestWithinItsEnds)
{
    const auto scroller = list();
    drag({50, 20}, {50, 270});
    // 250 of travel beyond the top moves the list by only 50, and once let go it returns to 0.
    EXPECT_DOUBLE_EQ(scroller->position().y, -50);
    tap(50, 150);
    wait(1);
    EXPECT_EQ(scroller->position().y, 0);

    scroller->position({40, 5000});
    EXPECT_EQ(scroller->position(), (Point{0, 700}));
    // The content shrinks below the current position: 400 - 300 leaves 100 as the furthest, and
    // content->y is its negative.
    scroller->contentSize = Point{300, 400};
    wait(1);
    EXPECT_EQ(scroller->content->y, -100);
}

TEST_F(Controls, AListGoesOnWhenTheRowUnderTheFingerIsRecycled)
{
    const auto scroller = list();
    // A fixed size keeps the range when the rows are removed. The drag then has to go on without
    // the button it began on.
    scroller->contentSize = Point{300, 1000};
    scroller->scrolled.on(this, [&] { scroller->content->removeChildren(); });
    drag({50, 280}, {50, 130}, 5);
    wait(2);
    EXPECT_NEAR(scroller->position().y, 300, 1);
    EXPECT_FALSE(scroller->isScrolling());
}

TEST_F(Controls, AFlipbookPlaysAtItsOwnRateAndTellsOfEachPass)
{
    std::vector<Texture> frames(5);
    std::ranges::generate(frames, [] { return makeTexture(Bitmap(2, 2)); });
    const auto book = make<Flipbook>(frames, 10);
    int passes = 0;
    book->passEnded.on(this, [&] { ++passes; });

    book->play();
    // Thirty steps make a second, so a frame lasts three and a pass fifteen. Step 14 still shows
    // the last frame; step 30 completes the second pass.
    step(14);
    EXPECT_EQ(book->texture, frames[4]);
    EXPECT_EQ(passes, 0);
    step(16);
    EXPECT_EQ(book->texture, frames[0]);
    EXPECT_EQ(passes, 2);

    book->loop = false;
    wait(2);
    EXPECT_EQ(book->texture, frames[4]);
    EXPECT_EQ(passes, 3);
    // Playing a finished book starts it over, so three steps lead to frame 1, where the pause
    // holds it.
    book->play();
    step(3);
    book->pause();
    wait(1);
    EXPECT_EQ(book->currentFrame(), 1u);

    // A book without frames still ends its pass, so whoever waits for it is not left waiting, and
    // it may be removed from within that signal.
    const auto missing = make<Flipbook>(std::vector<Texture>{}, 24);
    missing->passEnded.on(this, [&] { missing->remove(); });
    missing->play();
    EXPECT_TRUE(until([&] { return missing->ended(); }, 1));
}

} // namespace
