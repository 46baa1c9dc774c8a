/*
 * Checks the tree of display objects: geometry, child order, events of the stage and of frames,
 * and touches. Listeners attached by watched() and felt() append short words to one shared list,
 * and heard() hands that list over and empties it, so an expectation sees just what happened since
 * the call before. They are attached ahead of a test's own listeners, and so note an event before
 * the test reacts to it.
 */
#include "engine/core/log.h"
#include "engine/display/image.h"
#include "engine/system/lifecycle.h"
#include "tests/support/stagetest.h"
#include <numbers>

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

MATCHER_P(IsAbout, rect, "")
{
    *result_listener << arg.x << ", " << arg.y << ", " << arg.width << " x " << arg.height;
    return std::abs(arg.x - rect.x) + std::abs(arg.y - rect.y) + std::abs(arg.width - rect.width) + std::abs(arg.height - rect.height)
        < 1e-3;
}

class DisplayList : public StageTest {
protected:
    static Ref<Quad> square() { return make<Quad>(100, 100); }

    template <class T> Ref<T> watched(const std::string& name, Ref<T> object)
    {
        object->addedToStage.on(this, [=, this] { heard_.push_back(name + " added"); });
        object->removedFromStage.on(this, [=, this] { heard_.push_back(name + " left"); });
        return object;
    }
    template <class T> Ref<T> felt(const std::string& name, Ref<T> object)
    {
        object->touched.on(this, [=, this](const Touch& touch) {
            heard_.push_back(concat(name, " ", touch.cancelled ? "cancelled" : std::array{"began", "moved", "ended"}[touch.phase]));
        });
        return object;
    }
    std::vector<std::string> heard() { return std::exchange(heard_, {}); }

private:
    std::vector<std::string> heard_;
};

TEST_F(DisplayList, SizesAndPointsFollowPivotScaleAndRotation)
{
    const auto box = root.add(at(500, 300, make<Container>()));
    const auto bar = box->add(at(10, 20, make<Quad>(100, 40)));
    box->add(at(-900, -900, make<Container>())); // empty: it has no say in the size
    // Width is set through the scale: the content is 100 wide, so 200 gives scaleX 2, and the bar
    // lands at 500 + 10 * 2 = 520 with twice its width.
    box->width(200);
    EXPECT_EQ(box->scaleX, 2);
    EXPECT_EQ(bar->boundsIn(nullptr), (Rect{520, 320, 200, 40}));

    bar->alignPivot();
    // With the pivot in its centre the bar turns about (10, 20): 40 x 100 around that point begins
    // at (-10, -30). The box then measures 40 * 2 = 80.
    bar->rotation = std::numbers::pi / 2;
    EXPECT_THAT(bar->boundsIn(box.get()), IsAbout(Rect{-10, -30, 40, 100}));
    EXPECT_NEAR(box->width(), 80, 1e-3);

    const auto mirror = root.add(at(600, 0, square()));
    mirror->scaleX = -1;
    EXPECT_EQ(mirror->width(), 100);
    EXPECT_EQ(mirror->toLocal({590, 5}), (Point{10, 5}));
    // The bar covers 480 to 560 on the stage; seen from a mirror at 600 that is 600 - 560 = 40 up
    // to 120.
    EXPECT_THAT(bar->boundsIn(mirror.get()), IsAbout(Rect{40, 270, 80, 100}));

    const auto nothing = make<Image>();
    nothing->width(50);
    EXPECT_EQ(nothing->scaleX, 1);
}

TEST_F(DisplayList, ChildOrderAndLayers)
{
    const Ref<DisplayObject> a = square(), b = square(), c = square(), low = square(), high = square(), other = square();
    root.add(a);
    root.add(b);
    root.addAt(0, c);
    root.add(watched("a", a));
    EXPECT_THAT(root.children(), ElementsAre(c, b, a));
    root.swap(c.get(), a.get());
    root.put(5, high);
    root.put(2, low);
    EXPECT_THAT(root.children(), ElementsAre(low, high, a, b, c));
    // A layer holds one object: 5 gets a new one and ends the old. Putting low where it already is
    // must not end it, and c leaves the plain children for layer 7.
    root.put(5, other);
    root.put(2, low);
    root.put(7, c);
    EXPECT_THAT(root.children(), ElementsAre(low, other, c, a, b));
    EXPECT_TRUE(high->ended());
    EXPECT_THAT(heard(), IsEmpty());

    const LogCapture log;
    root.add(make<Container>())->add(stage.root);
    EXPECT_EQ(root.parent(), nullptr);
}

TEST_F(DisplayList, DetachKeepsAThingAndRemoveEndsItWithItsChildren)
{
    auto box = watched("box", make<Container>());
    const std::weak_ptr child = box->add(watched("child", square()));
    root.add(box);
    box->detach();
    root.add(box);
    EXPECT_THAT(heard(), ElementsAre("box added", "child added", "box left", "child left", "box added", "child added"));

    box->remove();
    box->remove();
    root.add(box);
    EXPECT_THAT(heard(), ElementsAre("box left", "child left"));
    EXPECT_TRUE(box->add(square())->ended());
    EXPECT_TRUE(child.lock()->ended());
    // Ended objects are held until the next step, so what still points to them in this frame finds
    // them alive.
    step();
    EXPECT_TRUE(child.expired());
}

TEST_F(DisplayList, StageEventsComeInTurnWhateverTheListenersDo)
{
    const auto box = make<Container>();
    const auto first = box->add(watched("first", square())), second = box->add(watched("second", square()));
    // When second's turn would come it is gone and hears neither event, while late is told once,
    // by its own adding and not again by the round under way.
    first->addedToStage.on(this, [&] {
        second->remove();
        box->add(watched("late", square()));
        first->remove();
    });
    root.add(box);
    EXPECT_THAT(heard(), ElementsAre("first added", "late added", "first left"));

    const auto moved = root.add(watched("moved", square()));
    // A change of parent tells the object that it leaves; if the listener ends it there, the new
    // parent must not take it.
    moved->removedFromStage.on(this, [&] { moved->remove(); });
    box->add(moved);
    EXPECT_THAT(heard(), ElementsAre("moved added", "moved left"));
    EXPECT_EQ(moved->parent(), nullptr);
}

TEST_F(DisplayList, FrameEventsRunOnTheStageWhileItsPlaneRuns)
{
    int below = 0, above = 0;
    const auto quitter = root.add(square()), victim = root.add(square()), thing = square();
    quitter->onFrame({this, [&] { root.removeChildren(); }});
    victim->onFrame({this, [] { FAIL(); }});
    thing->onFrame({this, [&] { ++below; }});
    stage.overlay->add(square())->onFrame({this, [&] { ++above; }});
    step();
    root.add(thing);
    step(2);
    // Below counts two steps, none before it was added and none under the hold; the overlay goes
    // on regardless: 1 + 2 + 4 = 7.
    const Hold stopped = Scheduler::getInstance().stop.hold();
    step(4);
    EXPECT_EQ(below, 2);
    EXPECT_EQ(above, 7);
}

TEST_F(DisplayList, WhatATouchBeginsOn)
{
    using Change = std::function<void(Container&, Quad&)>;
    // Transparent objects still take touches. A turn by 1 radian about the corner puts (90, 10) at
    // about (57, -70) in the square, outside it. A clip's right edge is exclusive: width 91 lets x
    // = 90 through, 90 does not.
    const std::pair<Change, bool> cases[] = {
        {[](auto&, auto& top) { top.alpha = 0; }, true},
        {[](auto&, auto& top) { top.visible = false; }, false},
        {[](auto&, auto& top) { top.touchable = false; }, false},
        {[](auto&, auto& top) { top.scaleY = 0; }, false},
        {[](auto&, auto& top) { top.rotation = 1; }, false},
        {[](auto& box, auto&) { box.touchable = false; }, false},
        {[](auto& box, auto&) {
             box.clip = {0, 0, 91, 11};
         },
         true},
        {[](auto& box, auto&) {
             box.clip = {0, 0, 90, 11};
         },
         false},
    };
    const auto beneath = root.add(square());
    for (const auto& entry : cases) {
        const auto box = root.add(make<Container>());
        const auto top = box->add(square());
        entry.first(*box, *top);
        EXPECT_EQ(root.hitTest({90, 10}), entry.second ? top.get() : beneath.get()) << &entry - cases;
        box->remove();
    }
}

TEST_F(DisplayList, ATouchStaysWithItsObjectAndRisesUntilStopped)
{
    felt("root", stage.root);
    const auto left = root.add(felt("left", square())), right = root.add(felt("right", at(200, 0, square())));
    right->touched.on(this, [](const Touch& touch) { touch.stopPropagation(); });
    press({50, 50}, 1);
    press({250, 50}, 2);
    // The first finger is now over right, yet left goes on hearing it; the last move comes after
    // finger 2 was lifted and reaches nobody.
    moveTo({250, 60}, 1);
    release({50, 50}, 2);
    moveTo({0, 0}, 2);
    EXPECT_THAT(heard(), ElementsAre("left began", "root began", "right began", "left moved", "root moved", "right ended"));
    tap(900, 600);
    EXPECT_THAT(heard(), ElementsAre("root began", "root ended"));
}

TEST_F(DisplayList, TouchesComeInTheUnitsOfTheirPlane)
{
    // The plane of 1280 x 720 is halved to 640 x 360, with bars of 60 above and below: (60, 120)
    // becomes (120, (120 - 60) * 2), and (70, 130) becomes (140, 140).
    stage.resize({640, 480});
    Touch last;
    felt("root", stage.root)->touched.on(this, [&](const Touch& touch) { last = touch; });
    const auto thing = root.add(at(100, 100, square()));
    press({60, 120});
    moveTo({70, 130});
    EXPECT_EQ(last.target, thing.get());
    EXPECT_EQ(last.previous, (Point{120, 120}));
    EXPECT_EQ(last.in(*thing), (Point{40, 40}));
    EXPECT_TRUE(last.over(*thing));
    release({70, 130});
    heard();

    stage.overlay->add(felt("overlay", square()));
    // The overlay counts in window pixels, so (99, 99) is inside its square; on the root's scale x
    // would be 198.
    tap(99, 99);
    tap(300, 30); // a black bar
    const Hold hidden = stage.hideRoot.hold();
    tap(300, 200);
    EXPECT_THAT(heard(), ElementsAre("overlay began", "overlay ended"));
}

TEST_F(DisplayList, TheParentsHearTheEndOfATouchWhoseObjectHasGone)
{
    const auto list = root.add(felt("list", make<Container>()));
    // The cell ends on its first event. The touch keeps the parents it began with, so list hears
    // the rest while the cell hears nothing more.
    list->add(felt("cell", square()))->touched.on(this, [](const Touch& touch) { touch.target->remove(); });
    drag({50, 50}, {60, 50}, 1);
    EXPECT_THAT(heard(), ElementsAre("cell began", "list began", "list moved", "list ended"));

    const auto button = list->add(felt("button", square()));
    press({50, 50});
    // Detached but not ended, the button still hears the end of its touch, and over() has to be
    // false for it off the stage.
    button->detach();
    button->touched.on(this, [&](const Touch& touch) { EXPECT_FALSE(touch.over(*button)); });
    release({50, 50});
    EXPECT_THAT(heard(), ElementsAre("button began", "list began", "button ended", "list ended"));
}

TEST_F(DisplayList, ATouchThatIsTakenAwayEndsOnceAsCancelled)
{
    const auto thing = root.add(felt("thing", square()));
    press({50, 50});
    Lifecycle::getInstance().deactivate.emit();
    release({50, 50});
    EXPECT_THAT(heard(), ElementsAre("thing began", "thing cancelled"));

    press({50, 50});
    press({50, 50}); // its lifting was never reported
    Hold hidden = stage.hideRoot.hold();
    release({50, 50});
    hidden = {};
    EXPECT_THAT(heard(), ElementsAre("thing began", "thing cancelled", "thing began", "thing cancelled"));

    felt("root", stage.root);
    // The listener cancels while the beginning is still on its way up, so root hears the
    // cancellation alone. Cancelling again from inside the cancelled event adds nothing.
    thing->touched.on(this, [this] { stage.cancelTouches(); });
    tap(50, 50);
    EXPECT_THAT(heard(), ElementsAre("thing began", "thing cancelled", "root cancelled"));
}

TEST_F(DisplayList, WhatCoversAFingerTakesIt)
{
    root.add(felt("beneath", square()));
    const auto above = root.add(at(200, 0, felt("above", square())));
    press({50, 50}, 1);
    press({250, 50}, 2);
    // Also inside a click.
    above->touched.on(this, [this](const Touch& touch) {
        // Index 1 is between the two squares, so the cover takes finger 1 away from beneath; above
        // lies over it and is not disturbed.
        if (touch.lifted()) root.addAt(1, covering(make<Quad>(1280, 720)));
    });
    release({250, 50}, 2);
    release({50, 50}, 1);
    press({250, 50});
    root.addAt(0, covering(make<Quad>(1280, 720)));
    release({250, 50});
    EXPECT_THAT(heard(), ElementsAre("beneath began", "above began", "above ended", "beneath cancelled", "above began", "above ended"));
}

} // namespace
