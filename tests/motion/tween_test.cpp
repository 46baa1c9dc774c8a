/*
 * Runs tweens and keyframe players one loop step at a time and compares a box's properties with
 * values worked out by hand. The tests share one fixture: a box and a callback that counts
 * whatever it is attached to, be it the steps, the end or a pause.
 */
#include "engine/display/image.h"
#include "engine/motion/keyframes.h"
#include "engine/motion/tween.h"
#include "tests/support/looptest.h"

using namespace engine;

struct Motion : LoopTest {
    Ref<Quad> box = make<Quad>(10, 20);
    int calls = 0;
    Callback<> count{this, [this] { ++calls; }};
};

TEST_F(Motion, TweensFollowTheirCurveAndArriveExactly)
{
    // Each part is the curve at a quarter of the way: In gives 0.25³ = 0.015625, Out 1 - 0.75³ =
    // 0.578125, InOut 4 · 0.25³ = 0.0625.
    const std::pair<Ease, double> afterAQuarter[]{
        {Ease::Linear, 0.25}, {Ease::In, 0.015625}, {Ease::Out, 0.578125}, {Ease::InOut, 0.0625}, {Ease::ElasticOut, 0.911612}};
    for (const auto [ease, part] : afterAQuarter) {
        box->x = calls = 0;
        box->alpha = 1;
        tween(*box, 0.4, {{box->x, 0.7}, {box->alpha, 0.1}}, {.ease = ease, .done = count});
        // 0.4 seconds last 12 steps, so three are a quarter; after 11 the tween must still be
        // running, and the 12th lands on the exact target.
        step(3);
        EXPECT_NEAR(box->x, 0.7 * part, 1e-6);
        step(8);
        EXPECT_EQ(calls, 0);
        step();
        EXPECT_EQ(box->x, 0.7);
        EXPECT_EQ(box->alpha, 0.1);
        step(5);
        EXPECT_EQ(calls, 1);
    }
}

TEST_F(Motion, TheLaterTweenWinsAndAllStandStillWithTheScheduler)
{
    tween(*box, 1, {{box->x, 300}});
    step(15);
    // Starts from the 150 reached halfway to 300; 15 more steps halve that to 75, and the wait on
    // hold adds neither movement nor calls.
    tween(*box, 1, {{box->x, 0}}, {.step = count});
    Hold stopped = Scheduler::getInstance().stop.hold();
    wait(5);
    EXPECT_NEAR(box->x, 150, 1e-6);
    stopped = {};
    step(15);
    EXPECT_NEAR(box->x, 75, 1e-6);
    EXPECT_EQ(calls, 15);
}

TEST_F(Motion, ANumberThatAShorterTweenTookOverStaysWhereThatLeftIt)
{
    tween(*box, 2, {{box->alpha, 0}, {box->x, 60}}, {.done = count});
    step(5);
    tween(*box, 0.2, {{box->alpha, 1}});
    wait(2);
    EXPECT_EQ(box->alpha, 1);
    EXPECT_EQ(box->x, 60);
    EXPECT_EQ(calls, 1);
}

TEST_F(Motion, ATweenEndsWithItsTargetEvenFromInsideItsOwnStep)
{
    tween(*box, 0.1, {{box->x, 30}}, {.step = {this, [this] { stopTweens(*box); }}, .done = count});
    wait(1);
    EXPECT_NEAR(box->x, 10, 1e-6);

    tween(*box, 0, {{box->x, 1}}, {.step = {this, [this] { box = nullptr; }}, .done = count});
    tween(*box, 1, {{box->y, 1}}, {.done = count});
    wait(2);
    EXPECT_EQ(calls, 0);
}

TEST_F(Motion, KeyframesFillInWhatIsNotWrittenDown)
{
    // x climbs from 10 to 50 between rows 2 and 6, ten a row, and the player adds 1; rows before
    // the first entry take its values. Width 20 on a box 10 wide becomes a scale of 2.
    const KeyframeTable table(8, {{.row = 2, .x = 10, .width = 20, .alpha = 0}, {.row = 4, .alpha = 1}, {.row = 6, .x = 50}},
                              KeyframeTable::Size);
    KeyframePlayer player;
    player.add(box, table, {.x = 1});
    player.play();
    box->y = 7;

    std::vector<std::pair<double, double>> seen;
    for (int i = 0; i < 9; ++i) {
        player.update();
        seen.emplace_back(box->x, box->alpha);
    }
    EXPECT_EQ(seen, (decltype(seen){{11, 0}, {11, 0}, {11, 0}, {21, 0.5}, {31, 1}, {41, 1}, {51, 1}, {51, 1}, {11, 0}}));
    EXPECT_EQ(box->scaleX, 2);
    EXPECT_EQ(box->y, 7);
}

TEST_F(Motion, AnEffectPausesOnceAndKeepsItsLastRow)
{
    const KeyframeTable table(4, {{.row = 0, .x = 0}, {.row = 3, .x = 3}});
    KeyframePlayer player(KeyframePlayer::Stop);
    player.add(box, table);
    player.finished.on(count);
    // The pause is spent once taken: ten updates stop at row 1, and after resuming ten more run to
    // row 3, where finished makes the second call.
    player.pauseAt(1, count);
    const auto run = [&] {
        for (int i = 0; i < 10; ++i) player.update();
        return std::pair(int(std::lround(box->x)), calls);
    };
    player.play();
    EXPECT_EQ(run(), std::pair(1, 1));
    player.resume();
    EXPECT_EQ(run(), std::pair(3, 2));
    EXPECT_FALSE(player.playing());
}
