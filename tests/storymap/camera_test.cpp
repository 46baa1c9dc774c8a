/*
 * Checks how MapCamera turns presses, moves and lifts of fingers into a scale and a position, with
 * no page or stage involved. The fixture focuses a 2400 by 1350 map on (1000, 700) before each
 * test. Tests then feed in screen points, mostly call follow after a round of moves, and read the
 * outcome through toMap, scale or position.
 */
#include "game/storymap/map/mapcamera.h"
#include <gmock/gmock.h>

namespace {

struct Camera : testing::Test {
    Camera() { camera.focusOn({1000, 700}); }

    // Two fingers, `from` apart about the middle of the screen; one of them moves until they are `to` apart.
    void pinch(double from, double to, int moves = 1)
    {
        camera.press(1, {640 - from / 2, 360});
        camera.press(2, {640 + from / 2, 360});
        for (int i = 1; i <= moves; ++i, camera.follow()) camera.move(2, {640 + from / 2 + (to - from) * i / moves, 360});
        EXPECT_FALSE(camera.release(1) || camera.release(2)) << "a pinch is no tap";
    }
    bool coversTheScreen() const
    {
        const Point first = camera.toMap({0, 0}), last = camera.toMap({1280, 720});
        return first.x > -0.01 && first.y > -0.01 && last.x < 2400.01 && last.y < 1350.01;
    }

    MapCamera camera{{2400, 1350}};
};

TEST_F(Camera, FollowsAFingerAsFarAsTheMapReaches)
{
    EXPECT_EQ(camera.toMap({406, 215}), (Point{1000, 700}));
    for (const auto& [by, tap] : {std::pair{9., true}, {10., false}}) {
        const Point held = camera.toMap({600, 300});
        camera.press(1, {600, 300});
        camera.move(1, {600 + by, 300});
        EXPECT_EQ(camera.release(1), tap) << by;
        EXPECT_EQ(camera.toMap({600 + by, 300}), held);
    }
    camera.press(1, {600, 300});
    // Each move is only 0.6 but together they make 12, past the 10 that ends a tap, so the whole
    // way from the press must count and not the last step.
    for (int i = 1; i <= 20; ++i, camera.follow()) camera.move(1, {600 + i * 0.6, 300});
    EXPECT_FALSE(camera.release(1)) << "a slow drag is no tap either";
    camera.press(1, {0, 0});
    camera.move(1, {5000, -5000});
    camera.follow();
    EXPECT_EQ(camera.toMap({0, 720}), (Point{0, 1350}));
}

TEST_F(Camera, ZoomsWithinItsLimitsAndIgnoresASlip)
{
    pinch(100, 270);
    pinch(100, 30);
    pinch(0, 50);
    EXPECT_EQ(camera.scale, 1);
    pinch(100, 500, 40);
    EXPECT_EQ(camera.scale, 2);
    EXPECT_TRUE(coversTheScreen());
    pinch(600, 60, 80);
    EXPECT_EQ(camera.scale, 720 / 1350.);
    EXPECT_TRUE(coversTheScreen());
}

TEST_F(Camera, TwoFingersThatMoveAtOnceAreOneStep)
{
    const auto press = [this] {
        for (const int finger : {1, 2}) camera.press(finger, {500. + 100 * finger, 360});
    };
    for (const auto& [size, step] : {std::pair{2., -30.}, {720 / 1350., 30.}}) { // towards the limit, if the first finger were alone
        // With the fingers 100 apart at scale 2, the first alone moving by -30 would make it 130,
        // and the limit would swallow that growth; the second then restores 100 and would shrink
        // the map. Both moves must therefore count together in follow.
        camera.scale = size;
        press();
        for (int i = 1; i <= 5; ++i, camera.follow())
            for (const int finger : {1, 2}) camera.move(finger, {500. + 100 * finger + i * step, 360});
        EXPECT_FALSE(camera.release(1) || camera.release(2));
        EXPECT_DOUBLE_EQ(camera.scale, size) << "they only push the map";
    }
    camera.focusOn({1000, 700});
    press();
    camera.move(1, {515, 360});
    camera.move(2, {785, 360});
    camera.release(1);
    EXPECT_EQ(camera.scale, 1) << "a slip, though the half of it would be none";
}

TEST_F(Camera, AFingerThatLiftsEndsTheGesture)
{
    camera.press(1, {600, 300});
    camera.move(1, {650, 300});
    camera.press(2, {100, 100});
    EXPECT_TRUE(camera.release(2)) << "it has not moved";
    const Point before = camera.position;
    EXPECT_FALSE(camera.move(1, {700, 300}));
    camera.follow();
    EXPECT_EQ(camera.position, before);
}

TEST_F(Camera, AMapThatIsNarrowerThanTheScreenIsPinned)
{
    camera = MapCamera({1000, 2000});
    // The map is taller than the screen, yet a focus at y 900 does not scroll it: being too narrow
    // pins both axes.
    camera.focusOn({500, 900});
    EXPECT_EQ(camera.position, Point{});
}

} // namespace

TEST_F(Camera, KeepsThePlaceBetweenTheFingersThroughOneLargeStep)
{
    const Point before = camera.toMap({640, 360});
    // The second finger goes from 740 to 770, so the middle shifts from 640 to 655 and the place
    // must be looked up there.
    pinch(200, 230);
    const Point after = camera.toMap({655, 360});
    EXPECT_NEAR(after.x, before.x, 0.01);
    EXPECT_NEAR(after.y, before.y, 0.01);
}
