/*
 * Steps the card effects frame by frame and compares what they show with fixed tables. One helper
 * adds an effect to the scene and records the pose of its layers after every step; two others
 * reduce such a recording to lit rows or compare a single pose. The row number of a recording is
 * the number of steps since the effect was added, so nothing may step the scene in between. The
 * later tests leave the tables and follow pausing, restarting and the ticket motion, whose
 * callback, removal and ticket count are checked against the clock.
 */
#include "game/cards/grademotion.h"
#include "game/cards/topmotions.h"
#include "game/cards/useticketmotion.h"
#include "tests/cards/cardstest.h"
#include <numbers>

using testing::DoubleNear, testing::Pointwise;

class MotionTest : public CardsTest {
protected:
    // How a layer stood in one frame.
    struct Pose {
        double x, y, scale, alpha, degrees;
        bool operator==(const Pose&) const = default;
    };
    using Track = std::vector<Pose>;

    // Each of its layers, from the frame in which it was made; after that many rows it has to be back at the first.
    std::vector<Track> watchLoop(const Ref<TableEffect>& effect, size_t rows)
    {
        std::vector<Track> tracks(scene.add(effect)->children().size());
        // The bound is inclusive, so rows + 1 poses are recorded: with 34 rows they run from 0 to
        // 34, and pose 34 is the first of the second round.
        for (size_t row = 0; row <= rows; ++row, step())
            for (size_t i = 0; i < tracks.size(); ++i) {
                const DisplayObject& layer = *effect->children()[i];
                tracks[i].push_back({layer.x, layer.y, layer.scaleX, layer.alpha, layer.rotation * 180 / std::numbers::pi});
            }
        // Compared exactly, without the tolerance of expectPose, because the same row of the table
        // has to give the same doubles again.
        for (const Track& track : tracks) EXPECT_EQ(track.back(), track.front());
        // An effect that stands still would pass the check above; this one makes it fail.
        EXPECT_NE(tracks[0][rows - 1], tracks[0][0]);
        return tracks;
    }

    // For each layer the first row in which it is seen, the brightest, and the last.
    static std::vector<std::array<int, 3>> litRows(const std::vector<Track>& tracks)
    {
        std::vector<std::array<int, 3>> found;
        for (const Track& track : tracks) {
            std::vector<int> lit;
            // The closing pose is left out, since it repeats row 0: a layer that is lit at the
            // start would otherwise seem to be lit to the end.
            for (int row = 0; row + 1 < int(track.size()); ++row)
                if (track[row].alpha > 0) lit.push_back(row);
            // Needs a layer that is lit at least once, as front() and back() of an empty vector
            // are undefined. Of equally bright rows max_element takes the first, so the repeated
            // closing pose cannot win.
            found.push_back({lit.front(), int(std::ranges::max_element(track, {}, &Pose::alpha) - track.begin()), lit.back()});
        }
        return found;
    }
    using Rows = std::vector<std::array<int, 3>>;

    static void expectPose(const Pose& is, const std::vector<double>& expected)
    {
        // The tables are written with two decimals, and 0.005 is half of the last one.
        EXPECT_THAT((std::vector{is.x, is.y, is.scale, is.alpha, is.degrees}), Pointwise(DoubleNear(0.005), expected));
    }
};

TEST_F(MotionTest, OnlyTheThreeHighestGradesTwinkle)
{
    for (const int grade : {-1, 0, 1, 2, 6}) EXPECT_EQ(getGradeEffect(grade), nullptr) << grade;

    const auto s = watchLoop(getGradeEffect(3), 34);
    // The first star is lit from row 0 to 10 and brightest in row 6; the second comes in at row 9,
    // so the two overlap for two rows.
    EXPECT_EQ(litRows(s), (Rows{{0, 6, 10}, {9, 14, 17}}));
    expectPose(s[0][0], {9.75, 12.3, 0.58, 0.07, -14.57});
    expectPose(s[1][8], {24.1, 33.79, 0.27, 0, -21.73});
    expectPose(s[1][33], {34.1, 26, 0.63, 0, 74.69});

    const auto ss = watchLoop(getGradeEffect(4), 34);
    EXPECT_EQ(litRows(ss), (Rows{{9, 14, 17}, {13, 18, 21}, {0, 6, 10}}));
    expectPose(ss[0][0], {40.04, 23.45, 0.21, 0, -22});
    expectPose(ss[2][33], {28.95, 0, 1.2, 0, 74});

    const auto sss = watchLoop(getGradeEffect(5), 34);
    EXPECT_EQ(litRows(sss), (Rows{{9, 14, 17}, {5, 10, 13}, {13, 18, 21}, {2, 7, 10}, {0, 6, 10}}));
    expectPose(sss[0][0], {54.35, 33.45, 0.21, 0, -21.72});
    expectPose(sss[4][0], {42.9, 10, 0.58, 0.14, -14.57});
}

TEST_F(MotionTest, TheCountersSparkInTurnAndTheTicketShinesAndRests)
{
    const auto coin = watchLoop(make<TopCoinMotion>(), 49);
    EXPECT_EQ(litRows(coin), (Rows{{0, 12, 21}, {9, 21, 30}, {15, 27, 36}}));
    expectPose(coin[0][0], {47.05, 47, 0.21, 0.06, 0});
    expectPose(coin[1][21], {51.05, 13, 0.69, 0.8, 0});

    EXPECT_EQ(litRows(watchLoop(make<TopCubicMotion>(), 53)), (Rows{{0, 12, 21}, {9, 21, 30}, {15, 27, 36}, {23, 35, 44}}));

    const auto shine = make<TopTicketMotion>();
    const Track band = watchLoop(shine, 54).at(0);
    // The band has reached 29.35 by row 19 and stands there in row 53 too, the last before the
    // loop starts over.
    for (const auto& [row, x] : {std::pair{0, -78.05}, {12, -17.2}, {19, 29.35}, {53, 29.35}})
        expectPose(band[row], {x, -26.5, 1.07, 1, 0});
    EXPECT_EQ(shine->clip, (Rect{0, 0, 42, 46}));
}

TEST_F(MotionTest, AnEffectStandsStillOffTheStageOrPausedAndCanStartOver)
{
    const auto sparkle = getGradeEffect(3);
    const DisplayObject& star = *sparkle->children().front();
    const double start = star.x;
    step(3);
    EXPECT_EQ(star.x, start);

    scene.add(sparkle);
    step(3);
    const double later = star.x;
    EXPECT_GT(later, start);
    sparkle->keyframes.pause();
    step(3);
    EXPECT_EQ(star.x, later);

    // This ends the pause as well: if it did not, the three steps below would leave the star at
    // its start.
    sparkle->restart();
    EXPECT_EQ(star.x, start);
    step(3);
    EXPECT_EQ(star.x, later);
}

TEST_F(MotionTest, SpendingTicketsBlocksTheScreenAndThenGoesOn)
{
    // Added before the motion and therefore beneath it; the tap would be noted here if the motion
    // let it through.
    scene.add(touchArea(1280, 720))->touched.on(this, [this](const Touch&) { note("touched"); });
    const auto motion = scene.add(make<UseTicketMotion>(10, noting("done")));
    tap(640, 360);
    EXPECT_THAT(wordsIn(motion), IsEmpty());

    // The two waits bracket the end: nothing has been called after 1.05 seconds, and everything is
    // over after 1.2.
    wait(1.05);
    EXPECT_THAT(wordsIn(motion), ElementsAre("-10"));
    EXPECT_THAT(events(), IsEmpty());

    wait(0.15);
    EXPECT_THAT(events(), ElementsAre("done"));
    EXPECT_EQ(motion->parent(), nullptr);
    EXPECT_EQ(player().ticketData.currentTicket(), 5);
}

TEST_F(MotionTest, TicketsAreTakenOnceTheScreenIsDarkUnlessItWasCalledOff)
{
    TicketData& tickets = player().ticketData;
    tickets.currentTicket(2);
    const auto calledOff = scene.add(make<UseTicketMotion>(1, noting("done"), true));
    wait(0.1);
    // Removed before it has taken its ticket, the motion must neither take it later nor call back.
    calledOff->remove();
    wait(2);
    EXPECT_EQ(tickets.currentTicket(), 2);
    EXPECT_THAT(events(), IsEmpty());

    // The next step is as a rule another scene, which ends the motion from within its own callback.
    auto menu = scene.add(make<Container>());
    // The callback drops the container that holds the running motion, so the motion has to survive
    // losing its parent there. The lambda refers to the local variable, which outlives the waits.
    menu->add(make<UseTicketMotion>(3, Callback<>{this, [&menu] { discard(menu); }}, true));
    wait(0.25);
    // Two tickets less three leave 0, not -1.
    EXPECT_EQ(tickets.currentTicket(), 0);
    wait(2);
    EXPECT_EQ(menu, nullptr);
}
