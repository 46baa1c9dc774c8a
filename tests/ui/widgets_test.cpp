/*
 * Exercises the small widgets of the menus: price and reward tags, the tooltip, the countdown and
 * the gauge, along with the reward table and skin prices behind some of them. The tags are built
 * and inspected straight away, while the others need the loop to run, so their tests step frames
 * or wait seconds between looks. Children are found by type and position, which ties these tests
 * to the order in which a widget adds them.
 */
#include "game/player/shopdata.h"
#include "game/resources/pictures.h"
#include "game/ui/globalmethod.h"
#include "game/ui/loadingprograssbar.h"
#include "game/ui/menudescription.h"
#include "game/ui/menuuipanel.h"
#include "game/ui/pricetag.h"
#include "game/ui/quorltimer.h"
#include "game/ui/rewardkind.h"
#include "game/ui/rewardtag.h"
#include "tests/ui/uitest.h"

using TagTest = UiTest;

TEST_F(TagTest, APriceHasTheIconAndColourOfItsCurrency)
{
    const struct {
        int type;
        const char* icon;
        uint32_t colour;
    } cases[] = {{0, "menu_icon_gold", 0xF6E675},
                 {1, "menu_icon_diamond", 0xFFFFFF},
                 {3, "menu_icon_ticket", 0xFFFFFF},
                 {4, "menu_icon_rank", 0xFFFFFF}};
    for (const auto& [type, name, colour] : cases) {
        const auto tag = make<PriceTag>(type, 1234567);
        const auto icon = allOf<Image>(tag).at(0);
        const auto amount = allOf<Text>(tag).at(0);
        EXPECT_EQ(icon->texture, texture(name));
        EXPECT_EQ(amount->text(), "1,234,567");
        EXPECT_EQ(amount->style.colour, colour);
        EXPECT_EQ(amount->x, icon->width() + 10);
    }
    // Type 2 is not among the cases above, yet its amount still has to be readable.
    EXPECT_THAT(wordsIn(scene.add(make<PriceTag>(2, 5))), ElementsAre("5"));
}

TEST_F(TagTest, ARewardWithoutAPictureShowsNothing)
{
    // 1000 and -1 lie outside the range of 0 to 99 that the next test walks through, and must give
    // an empty tag too.
    for (const int kind : {5, 9, 21, 24, 1000, -1}) EXPECT_THAT(make<RewardTag>(kind, 3)->children(), IsEmpty()) << kind;
    EXPECT_EQ(allOf<Image>(make<RewardTag>(8, 3)).at(0)->texture, texture("chapter_box_0"));

    const auto bare = scene.add(make<RewardTag>(7, 3, false));
    // The third argument was false, so even a text set afterwards must not appear.
    bare->setText("many");
    EXPECT_THAT(wordsIn(bare), IsEmpty());
}

TEST_F(TagTest, EveryKindOfRewardHasItsPicturesAndTexts)
{
    for (int kind = 0; kind < 100; ++kind) {
        const RewardKind& reward = RewardKind::of(kind);
        // An empty name means that there is no picture, and only the others are looked up. The
        // names are dereferenced, so none may be null.
        for (const char* name : {reward.listPicture, reward.tag.texture, reward.attendance.texture})
            EXPECT_TRUE(!*name || hasTexture(name)) << name;
        // A negative id and an empty name have to go together, as do a missing attendance picture
        // and an empty attendance text.
        EXPECT_EQ(reward.name().empty(), reward.nameId < 0) << kind;
        EXPECT_EQ(reward.attendanceText(1).empty(), !*reward.attendance.texture) << kind;
    }
    EXPECT_EQ(RewardKind::of(7).attendanceText(5000), "5,000 Gold");
    EXPECT_EQ(RewardKind::of(4).attendanceText(5000), "Gem ×5000");
    EXPECT_EQ(RewardKind::of(36).attendanceText(1), RewardKind::of(2).name());
}

TEST(SkinTest, GainsAndCosts)
{
    using namespace GlobalMethod;
    // A second argument of 4 is past the end and gains 0, where 3 still gains the full 99.
    EXPECT_THAT((std::array{getSkinUpgradeValue(99, 1), getSkinUpgradeValue(99, 3), getSkinUpgradeValue(99, 4)}), ElementsAre(19, 99, 0));
    // A negative first argument or a zero second one costs 0, never a negative amount.
    EXPECT_THAT((std::array{getSkinUpgradePay(10, 2), getSkinUpgradePay(-10, 2), getSkinUpgradePay(10, 0)}), ElementsAre(3000, 0, 0));
    EXPECT_THAT((std::array{getSkinSellPay(7), getSkinChangePay(502), getSkinChangePay(499)}), ElementsAre(700, 600, 0));
}

class TooltipTest : public UiTest {
protected:
    // Requests sent through the shared event object end up in show(), which is how a panel's
    // describe() reaches this tooltip.
    TooltipTest() { MenuUIEvent::getInstance().select_desc_panel.on(this, &TooltipTest::show); }
    void show(const MenuDescriptionRequest& request) { scene.add(tooltip)->setData(request); }
    // In stage coordinates and whole pixels, so that parts can be compared with each other and
    // with the requested point.
    Rect part(size_t index) const { return tooltip->children().at(index)->boundsIn(nullptr).rounded(); }
    // Has to follow the order of the tooltip's children, since part() uses these as indices.
    enum { Edge, Box, Words, Arrow };

    const Ref<MenuDescription> tooltip = make<MenuDescription>();
};

TEST_F(TooltipTest, PointsFromAboveOrBelowAndStaysClearOfTheRightEdge)
{
    show({.desc = "The lamps are lit|at dusk", .fX = 1200, .fY = 300});
    EXPECT_THAT(wordsIn(tooltip), ElementsAre("The lamps are lit\nat dusk"));
    // The box leaves 6 pixels on the left and right of the words and 4 above and below, hence 12
    // and 8 in its size.
    EXPECT_EQ(part(Box), (Rect{part(Words).x - 6, part(Words).y - 4, part(Words).width + 12, part(Words).height + 8}));
    // The box ends at 1240 although the arrow stands at 1200, so it extends to the left of the
    // point instead of running on to the right.
    EXPECT_EQ(part(Box).right(), 1240);
    EXPECT_EQ(part(Box).bottom(), part(Arrow).y);
    EXPECT_EQ((Point{part(Arrow).x, part(Arrow).bottom()}), (Point{1200, 300}));

    show({.desc = "Dusk", .fX = 100, .fY = 300, .dir = "bottom"});
    EXPECT_EQ(part(Arrow).y, 300);
    EXPECT_EQ((Point{part(Box).x, part(Box).y}), (Point{100, part(Arrow).bottom()}));
    EXPECT_THAT(events(), ElementsAre("Sound_20", "Sound_20"));
}

TEST_F(TooltipTest, GoesFiveSecondsAfterTheLastRequest)
{
    for (int request = 0; request < 2; ++request) {
        show({.desc = "Dusk"});
        // The second round ends 9.8 seconds after the first request, so the tooltip is only still
        // there if the second one restarted its time. The 0.2 seconds after the loop bring it to
        // 5.1 since the last.
        wait(4.9);
        EXPECT_TRUE(tooltip->shown());
    }
    wait(0.2);
    EXPECT_FALSE(tooltip->onStage());
}

TEST_F(TooltipTest, TheTouchThatClosesItOpensTheNext)
{
    struct Plate : MenuUIPanel {
        void complete() override { describe("Level 3", {10, 0}); }
    };
    scene.add(at(100, 100, make<Plate>()))->createPanel(200, 200);
    show({.desc = "This one covers the plate", .fX = 100, .fY = 200});
    // Taken while the tooltip is open, as the press closes it and the release must hit the same
    // spot.
    const Point covered = part(Box).centre();
    press(covered);
    EXPECT_FALSE(tooltip->bShow());
    release(covered);
    EXPECT_THAT(wordsIn(tooltip), ElementsAre("Level 3"));
    // The plate stands at 100 and describes itself at 10 within its own coordinates, so the arrow
    // belongs at 110 on the stage.
    EXPECT_EQ(part(Arrow).x, 110);
}

class CountdownTest : public LoopTest {
protected:
    CountdownTest()
    {
        timer->timeChanged.on(this, [this] {
            const auto& [day, hour, min, sec] = *timer->hhmmss;
            heard.push_back(concat(day, ":", hour, ":", min, ":", sec));
        });
        timer->timeComplete.on(this, [this] { heard.push_back("complete"); });
    }
    std::vector<std::string> count(int from, double seconds)
    {
        timer->resetTime(from);
        if (from != 0) timer->startTimer();
        // The extra tenth lets a tick that is due exactly at the end still be heard.
        wait(seconds + 0.1);
        // Empties the list, so that the next count starts afresh on the same timer.
        return std::exchange(heard, {});
    }

    Ref<QuorlTimer> timer = make<QuorlTimer>();
    std::vector<std::string> heard;
};

TEST_F(CountdownTest, TicksEverySecondDownToZero)
{
    EXPECT_THAT(count(3, 9), ElementsAre("00:00:00:02", "00:00:00:01", "00:00:00:00", "complete"));
    EXPECT_THAT(count(-5, 2), ElementsAre("00:00:00:00", "complete"));
    // 90062 is 86400 + 3600 + 60 + 2, and one tick later each field reads 1.
    EXPECT_THAT(count(90062, 1), ElementsAre("01:01:01:01"));
    EXPECT_THAT(count(100 * 86400 + 1, 1), ElementsAre("100:00:00:00")); // started a second time, it ticks no faster
    EXPECT_THAT(count(0, 2), ElementsAre("complete"));
}

TEST_F(CountdownTest, MayEndInsideItsLastTick)
{
    // Drops the fixture's reference from within the timer's own event. The listener added in the
    // constructor still hears the tick, but "complete" no longer comes.
    timer->timeChanged.on(this, [this] { timer = nullptr; });
    EXPECT_THAT(count(1, 3), ElementsAre("00:00:00:00"));
}

class GaugeTest : public UiTest {
protected:
    const Ref<LoadingPrograssBar> gauge = scene.add(make<LoadingPrograssBar>(1108, 20));
    const Ref<Image> bar = allOf<Image>(gauge).at(1), head = allOf<Image>(gauge).at(2);
};

TEST_F(GaugeTest, GlidesToItsValueAndNoFurtherThanItsEnd)
{
    gauge->setMaxValue(11);
    gauge->setValue(5);
    step();
    // A full bar is 1100 wide for a maximum of 11, or 100 for each unit. After one step it has
    // covered 100 of the 500 that the value 5 stands for.
    EXPECT_EQ(bar->width(), 100);
    EXPECT_TRUE(head->visible);
    EXPECT_EQ(head->x, 104);

    gauge->setValue(99);
    EXPECT_EQ(gauge->getValue(), 11);
    // The value is cut to 11 at once, but the end is reached only when the bar has glided there.
    EXPECT_FALSE(gauge->isEnd());
    step(44);
    EXPECT_EQ(bar->width(), 1100);
    EXPECT_TRUE(gauge->isEnd());
    EXPECT_EQ(head->alpha, 1); // one pulse

    gauge->setForceValue(-3);
    // A forced value needs no step, and one below zero leaves the bar empty.
    EXPECT_EQ(bar->width(), 0);
    EXPECT_DOUBLE_EQ(head->width(), 4);
    gauge->setForceValue(11);
    EXPECT_EQ(head->scaleX, 1);
}

TEST_F(GaugeTest, ShowsNothingWithoutAMaximum)
{
    gauge->setValue(5);
    gauge->setForceValue(5);
    step(10);
    EXPECT_EQ(bar->width(), 0);
    EXPECT_FALSE(head->visible);
}
