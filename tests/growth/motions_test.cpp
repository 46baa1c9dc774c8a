/*
 * Plays two growth animations step by step and compares what they show at chosen moments. Each
 * test opens home, puts its motion on the stage's root and moves it on with game.step, so the
 * expected numbers depend on the steps taken before them. A motion is discarded before the next is
 * shown, because some checks count objects of a kind on the whole screen.
 */
#include "engine/core/scheduler.h"
#include "game/growth/results/sfstatusbar.h"
#include "game/growth/workshop/mergemotion.h"
#include "game/resources/pictures.h"
#include "tests/support/playtest.h"

namespace {

struct GrowthMotions : PlayTest {
    template <class T> Ref<T> show(Ref<T> object) { return engine::stage().root->add(std::move(object)); }
};

TEST_F(GrowthMotions, AStatCountsUpInThirtyStepsAndNeverDown)
{
    struct Case {
        int before, after, halfway, last, fewestFrames, mostFrames;
    };
    play("home");
    // 100 to 160 gains 2 a step and so shows 130 after 15 steps; 7 to 8 would be at 7.5 and still
    // shows 7. 50 to 45 stays at 50 and, like no change at all, is over after one frame.
    for (const Case& c : {Case{100, 160, 130, 160, 31, 31}, {7, 8, 7, 8, 31, 32}, {50, 50, 50, 50, 1, 1}, {50, 45, 50, 50, 1, 1}}) {
        SCOPED_TRACE(concat(c.before, " to ", c.after));
        auto row = show(make<SFStatusBar>(0, c.before, c.after, true));
        game.step(3);
        EXPECT_EQ(row->shownValue(), c.before);
        EXPECT_TRUE(screen::showsText(concat(c.after - c.before)));
        int frames = 0;
        for (row->start(); row->isMotion(); game.step())
            if (frames++ == 15) EXPECT_EQ(row->shownValue(), c.halfway);
        EXPECT_EQ(row->shownValue(), c.last);
        EXPECT_THAT(frames, testing::AllOf(testing::Ge(c.fewestFrames), testing::Le(c.mostFrames)));
        discard(row);
    }
    show(make<SFStatusBar>(0, 50, 50, false));
    EXPECT_EQ(std::ranges::count(screen::all<Image>(), texture("stat_up_arrow"), &Image::texture), 0) << "of a failure";
}

TEST_F(GrowthMotions, TheMergeHoldsUntilItIsLetGoAndOutlivesItsCard)
{
    play("home");
    for (const auto& [plan, closingRows] : {std::pair(&CharInfoSlotMotion, 8), {&ItemUpgradeSlotMotion, 7}}) {
        auto motion = show(make<MergeMotion>(*plan));
        const auto specks = [] { return screen::all<StarParticle>().size(); };
        for (int run = 0; run < 2; ++run) {
            int holds = 0;
            const auto card = make<Quad>(10, 10);
            motion->start(card, {motion.get(), [&] { ++holds; }});
            // Asked for before the hold is reached, this must not let the motion run through:
            // after 104 steps and one long tick it still waits at row 66.
            motion->lastMotion();
            game.step(39);
            EXPECT_NEAR(card->x, -259, 0.5);
            EXPECT_EQ(specks(), 0);
            game.step(25);
            EXPECT_EQ(holds, 0);
            game.step(40);
            engine::Scheduler::getInstance().tick.emit(1); // the longest step there is
            EXPECT_EQ(std::tuple(holds, motion->nextRow(), specks()), std::tuple(1, 66, 50));

            if (run == 0) card->remove();
            motion->lastMotion();
            game.step(closingRows - 1);
            EXPECT_TRUE(motion->visible);
            game.step();
            motion->lastMotion(); // too late, and no new run
            game.step();
            // Both runs leave the card without a parent, but only the one removed by hand in the
            // first run has ended.
            EXPECT_EQ(std::tuple(motion->visible, motion->nextRow(), card->parent(), card->ended()),
                      std::tuple(false, 0, nullptr, run == 0));
        }
        discard(motion);
    }
}

} // namespace
