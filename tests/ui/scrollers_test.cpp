/*
 * Drives scrolling lists with simulated fingers and checks positions, taps and which cells exist
 * on the stage. Rows carry a number of their own and count their builds, so a test can tell which
 * cell was hit after the list has changed, and whether one was built twice. Offsets start at 0 and
 * go negative as the list moves up. The gap after the last row counts as well, so n rows end at
 * -(100 * n - 500).
 */
#include "game/ui/menuuipanel.h"
#include "game/ui/scrollview.h"
#include "tests/ui/uitest.h"

namespace {

struct Row : ScrollItem {
    explicit Row(int number) : number(number) { }
    void build() override
    {
        ++builds;
        add(make<Text>(TextStyle{}, concat(number)));
    }

    const int number;
    int builds = 0;
};

std::vector<Ref<Row>> rows(int count)
{
    std::vector<Ref<Row>> made;
    for (int number = 0; number < count; ++number) made.push_back(make<Row>(number));
    return made;
}

} // namespace

// Five rows of 80 with gaps of 20 fill the view, which begins at (100, 100).
class ScrollerTest : public UiTest {
protected:
    ScrollerTest() { listenTo(*list); }

    void listenTo(Scroller& scroller)
    {
        // Notes the row's number and not its index, as the two differ once the list has been
        // sorted or cut.
        scroller.select_scroll_item.on(this, [this, &scroller](int index) { note(concat("row ", scroller.cell<Row>(index)->number)); });
    }
    double offset() const { return list->fCurrentViewPositionY(); }
    void comeToRest()
    {
        ASSERT_TRUE(until([this] { return !list->scrolling(); }));
    }

    // Leaves the finger down, with the list moved up by 300.
    void beginDrag()
    {
        press({200, 550});
        // The first move of 10 makes the touch a drag; the full way from 550 to 250 counts, that
        // step included.
        for (const double y : {540, 250}) moveTo({200, y});
        step();
    }

    // The stage holds the rows whose slots are in view, built and in their places, and no others.
    void expectNoBlank()
    {
        size_t inView = 0;
        for (size_t index = 0; index < list->scrollItemList.size(); ++index) {
            const auto row = list->cell<Row>(int(index));
            const double y = 100. * index + offset();
            // A row counts as seen from the moment its lower edge enters at the top, but already
            // up to one row height below the view. At rest that makes rows 0 to 5.
            ASSERT_EQ(row->bViewAble, y >= -80 && y <= 580) << index;
            if (!row->bViewAble) continue;
            ++inView;
            // One build per row, however often it leaves and comes back.
            ASSERT_TRUE(row->shown() && row->builds == 1 && row->y == y) << index;
        }
        ASSERT_EQ(allOf<Row>(list).size(), inView);
    }

    const Ref<ScrollView> list = scene.add(at(
        100, 100, make<ScrollView>(ScrollLayout{.viewWidth = 600, .viewHeight = 500, .slotWidth = 500, .slotHeight = 80, .rowSpace = 20})));
};

TEST_F(ScrollerTest, AThousandRowsOpenAtOnceAndOnlyThoseSeenAreBuilt)
{
    const auto all = rows(1000);
    const auto built = [&] { return std::ranges::count(all, 1, &Row::builds); };
    list->setScrollItemList(all);
    EXPECT_EQ(built(), 6);
    expectNoBlank();

    for (int flick = 0; flick < 3; ++flick) {
        beginDrag();
        expectNoBlank();
        release({200, 250});
        for (; list->scrolling(); step()) expectNoBlank();
    }
    // Each flick moves 300 under the finger and coasts another 1500.
    EXPECT_NEAR(offset(), -3 * (300 + 1500), 2);
    // At -5400 the lowest row held is 59, so rows 0 to 59 make 60.
    EXPECT_LE(built(), 60);

    // The very end: 1000 * 100 - 500. Row 999 is then at 400 in the view, which is 500 on the
    // stage.
    list->fCurrentViewPositionY(-99'500);
    expectNoBlank();
    tap(200, 550);
    EXPECT_THAT(events(), ElementsAre("row 999"));
}

TEST_F(ScrollerTest, TellsATapFromADrag)
{
    const struct {
        const char* what;
        int rows;
        Point from, to;
        const char* selected;
    } cases[] = {
        {"five along", 20, {200, 240}, {200, 245}, "row 1"},       {"six along", 20, {200, 240}, {200, 246}, nullptr},
        {"far across", 20, {200, 240}, {550, 240}, "row 1"},       {"a slide in a list that fits", 5, {200, 140}, {200, 440}, "row 3"},
        {"in a gap", 20, {200, 190}, {200, 190}, nullptr},         {"on an edge", 20, {200, 200}, {200, 200}, nullptr},
        {"released outside", 20, {200, 598}, {200, 602}, nullptr}, {"nothing in it", 0, {200, 140}, {200, 140}, nullptr},
    };
    for (const auto& [what, count, from, to, selected] : cases) {
        list->setScrollItemList(rows(count));
        drag(from, to, 1);
        EXPECT_EQ(events(), selected ? std::vector<std::string>{selected} : std::vector<std::string>{}) << what;
        comeToRest();
        EXPECT_EQ(offset(), 0) << what;
    }
}

TEST_F(ScrollerTest, StretchesBeyondItsEndsAndSpringsBack)
{
    list->setScrollItemList(rows(6));
    press({200, 150});
    for (const double y : {160, 400}) moveTo({200, y});
    // The finger has gone 250 past the start, but the list gives way by only a fifth of that.
    EXPECT_EQ(offset(), 50);
    release({200, 400});
    comeToRest();
    EXPECT_EQ(offset(), 0);

    drag({200, 550}, {200, 150});
    comeToRest();
    // Six rows end at -(600 - 500).
    EXPECT_EQ(offset(), -100);
}

TEST_F(ScrollerTest, WhatIsInACellHearsTapsButNoDrag)
{
    list->setScrollItemList(rows(20));
    list->cell<Row>(4)->add(make<BaseButton>(OKButton))->button_click.on(this, noting("button"));
    // The fifth row takes 500 to 580 on the stage. Its panel starts 320 in, which is 420 to 520
    // across, so x = 450 meets the panel and x = 200 the button.
    const auto panel = list->cell<Row>(4)->add(at(320, 0, make<MenuUIPanel>()));
    panel->createPanel(100, 80);
    panel->select_ui_panel.on(this, noting("panel"));

    for (const double x : {200, 450}) {
        // Back to the start, since the drag before has moved the fifth row away from the finger.
        list->setScrollItemPosition();
        drag({x, 550}, {x, 450}); // the cell stays under the finger all the way
        EXPECT_THAT(events(), IsEmpty());
    }
    list->setScrollItemPosition();
    tap(200, 550);
    tap(450, 550);
    EXPECT_THAT(events(), ElementsAre("button", "Sound_00", "row 4", "panel", "row 4"));
}

TEST_F(ScrollerTest, KeepsItsPlaceAndItsTapsWhenTheListChangesInMidDrag)
{
    using Cells = std::vector<Ref<ScrollItem>>;
    const struct {
        const char* what;
        void (*change)(Cells&);
        double offset;
        std::vector<std::string> topRow;
    } cases[] = {
        {"sorted", [](Cells& cells) { std::ranges::reverse(cells); }, -300, {"row 996"}},
        {"its first gone", [](Cells& cells) { cells.erase(cells.begin()); }, -300, {"row 4"}},
        {"shortened", [](Cells& cells) { cells.resize(7); }, -200, {"row 2"}},
        {"emptied", [](Cells& cells) { cells.clear(); }, 0, {}},
    };
    for (const auto& [what, change, kept, topRow] : cases) {
        SCOPED_TRACE(what);
        list->setScrollItemList(rows(1000));
        beginDrag();
        // The list is changed behind the scroller's back while the finger is down; the next step
        // has to bring offset and cells into line.
        change(list->scrollItemList);
        step();
        EXPECT_EQ(offset(), kept);
        expectNoBlank();

        moveTo({200, 250}); // no way at all, so nothing coasts
        step();
        release({200, 250});
        comeToRest();
        EXPECT_EQ(offset(), kept);
        tap(200, 140);
        EXPECT_EQ(events(), topRow);
    }
}

TEST_F(ScrollerTest, FilledAnewItStartsFromRest)
{
    for (const bool coasting : {false, true}) {
        list->setScrollItemList(rows(100));
        beginDrag();
        if (coasting) release({200, 250});
        list->setScrollItemList(rows(100));
        // The finger from the old list, or what is left of its coasting, must not move the new
        // one.
        moveTo({200, 140});
        release({200, 140});
        step(5);
        EXPECT_EQ(offset(), 0);
        expectNoBlank();

        tap(200, 240);
        EXPECT_THAT(events(), ElementsAre("row 1"));
    }
    // A tap that began on the old rows must not select one of the new.
    press({200, 140});
    list->setScrollItemList(rows(100));
    release({200, 140});
    EXPECT_THAT(events(), IsEmpty());
}

TEST_F(ScrollerTest, ASecondFingerAndACancelledTouchSelectNothing)
{
    list->setScrollItemList(rows(20));
    press({200, 140}, 0);
    press({200, 540}, 1);
    // The first finger owns the list, so the second may move and lift without scrolling or
    // selecting.
    for (const double y : {500, 300}) moveTo({200, y}, 1);
    release({200, 340}, 1);
    stage.cancelTouches();
    EXPECT_EQ(offset(), 0);
    EXPECT_THAT(events(), IsEmpty());
}

TEST_F(ScrollerTest, MayBeEmptiedOrRemovedInsideItsOwnTap)
{
    const auto all = rows(20);
    // Joins the listener from the fixture, which came first and so can still read the row before
    // the list is emptied.
    list->select_scroll_item.on(this, [this](int index) { index == 0 ? list->setScrollItemList(rows(0)) : list->remove(); });
    list->setScrollItemList(all);
    tap(200, 140);
    EXPECT_FALSE(all[0]->shown() || all[0]->ended()); // still its owner's

    // The rows are used again, and the check for a single build shows that they kept what they
    // had.
    list->setScrollItemList(all);
    expectNoBlank();
    tap(200, 240);
    EXPECT_THAT(events(), ElementsAre("row 0", "row 1"));
}

TEST_F(ScrollerTest, AGridMayEndWithACellThatAsksForRoom)
{
    ButtonBus::getInstance().button_click.on(this,
                                             [this](const ButtonClickData& click) { note(concat(click.buttonType, click.nSlotType)); });
    list->layout = {.viewWidth = 600, .viewHeight = 500, .slotWidth = 140, .slotHeight = 240, .col = 4, .colSpace = 10, .rowSpace = 10};
    list->setScrollItemList(rows(8));
    // The pitch is 150 by 250, so (300, 400) lies in the second column of the second line: index
    // 5.
    tap(300, 400);
    list->addSlot(1);
    drag({600, 550}, {600, 150});
    comeToRest();
    // The extra cell opens a third line: 3 * 250 - 500 = 250.
    EXPECT_EQ(offset(), -250);
    // Meets that cell, which reports on the button bus with the number given to addSlot() and
    // selects no row.
    tap(170, 470);
    list->removeAddSlot();
    step();
    EXPECT_EQ(offset(), 0);
    EXPECT_THAT(events(), ElementsAre("row 5", "extend_slot_button1"));
}

TEST_F(ScrollerTest, ARowScrollsSidewaysOnceItsCellsAloneAreTooMany)
{
    const auto strip = scene.add(make<VScrollView>(
        ScrollLayout{.viewWidth = 1280, .viewHeight = 100, .slotWidth = 110, .slotHeight = 100, .colSpace = 7, .startPositionX = 33}));
    listenTo(*strip);
    // At a pitch of 117, ten cells take 1170 and fit in 1280, while eleven take 1287. These begin
    // at 33 and so end at 1320, which leaves 40 to scroll.
    for (const auto& [count, farthest] : {std::pair(10, 0), std::pair(11, -40)}) {
        strip->setScrollItemList(rows(count));
        drag({900, 50}, {200, 50});
        wait(2);
        EXPECT_EQ(strip->fCurrentViewPositionX(), farthest);
    }
    tap(120, 50);
    EXPECT_THAT(events(), ElementsAre("row 1", "row 1")); // the slide in the row that fits, and the tap
}
