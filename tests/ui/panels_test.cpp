/*
 * Drives panels, check boxes and tabs with simulated touches and compares what they report with an
 * expected list. The fixture puts one panel on the scene and notes its selections; sounds land in
 * the same list, so their order against the other events is tested too. Reading events() also
 * empties the list, so each expectation covers only what happened since the last one.
 */
#include "game/base/adbrixmanager.h"
#include "game/ui/checkbox.h"
#include "game/ui/menupagecontentmgr.h"
#include "game/ui/menutab.h"
#include "game/ui/vdotui.h"
#include "tests/ui/uitest.h"

class PanelTest : public UiTest {
protected:
    // The panel covers 100 to 300 across and 100 to 180 down, so FarCorner is just inside it.
    static constexpr Point On{110, 110}, FarCorner{299, 179}, Off{900, 600};

    PanelTest()
    {
        panel->createPanel(200, 80);
        panel->panelType = 7;
        panel->select_ui_panel.on(this, [this](int type) { note(concat("panel ", type)); });
    }
    // Press and release both fall inside, so only the way between them can spoil the tap.
    void leaveAndReturn()
    {
        press(On);
        moveTo(Off);
        moveTo(On);
        release(On);
    }

    const Ref<MenuUIPanel> panel = scene.add(at(100, 100, make<MenuUIPanel>()));
};

TEST_F(PanelTest, ATapMayWanderOverItsUnseenArea)
{
    drag(On, FarCorner);
    EXPECT_THAT(events(), ElementsAre("panel 7"));
    EXPECT_FALSE(panel->isClick());
}

TEST_F(PanelTest, ATouchThatWasOnceOffStaysOff)
{
    leaveAndReturn();

    // Being disabled at the press or at some moment during the touch is enough to lose it, even if
    // the panel is able again by the release.
    panel->disable();
    press(On);
    panel->able();
    release(On);

    press(On);
    panel->disable();
    panel->able();
    release(On);

    press(On);
    stage.cancelTouches();
    EXPECT_THAT(events(), IsEmpty());

    // A fresh tap still counts, so none of the lost touches left anything behind.
    tap(On);
    EXPECT_THAT(events(), ElementsAre("panel 7"));
}

TEST_F(PanelTest, TwoFingersAreOneTap)
{
    press(On, 0);
    press(FarCorner, 1);
    release(FarCorner, 1);
    release(On, 0);
    EXPECT_THAT(events(), ElementsAre("panel 7"));
}

TEST_F(PanelTest, ACheckBoxTogglesOnItsLabelTooAndSoundsOnceItWasSet)
{
    // The box lies over the panel and takes its touches, which is why no "panel 7" turns up below.
    const auto box = scene.add(at(100, 100, make<CheckBox>("Music")));
    box->toggled.on(this, [this](bool on) { note(on ? "on" : "off"); });
    EXPECT_TRUE(box->isOn());
    tap(670, 150);
    // Setting the state turns the box on again without a toggled event. The tap before it made no
    // sound, while those after it do.
    box->setState(true);
    EXPECT_THAT(events(), ElementsAre("off"));

    leaveAndReturn();
    tap(On);
    tap(On);
    box->disable();
    tap(670, 150);
    EXPECT_THAT(events(), ElementsAre("Sound_75", "off", "Sound_74", "on"));
}

TEST_F(PanelTest, TabsSwitchContentsAndOnlyTheShownOneRuns)
{
    struct Content : MenuPageContent {
        void update(double milliseconds) override { time += milliseconds; }
        double time = 0;
    };
    // The listener has to be there before init(), which already selects the first tab and so
    // causes a report.
    AdbrixManager::getInstance().reported.on(this, [this](const AdbrixManager::Report& report) { note(report.name); });
    std::vector<Ref<MenuPageTab>> tabs;
    std::vector<Ref<MenuPageContent>> contents;
    for (int index = 0; index < 4; ++index) {
        tabs.push_back(scene.add(at(200 * index, 400, make<MenuTab>("Tab"))));
        contents.push_back(scene.add(make<Content>()));
    }
    MenuPageContentMgr manager;
    manager.init(tabs, contents);
    wait(1);
    EXPECT_NEAR(static_cast<Content&>(*contents[0]).time, 1000, 1);
    EXPECT_EQ(static_cast<Content&>(*contents[1]).time, 0);
    EXPECT_THAT(events(), ElementsAre("playbook_day_enter"));

    // The second tap on tab 1 sounds but reports nothing, as that tab is already shown; tab 3 has
    // no report at all.
    for (const int index : {1, 1, 2, 3}) tap(*tabs[index]);
    // With four contents the last index is 3, so this call changes nothing.
    manager.selectContent(4);
    EXPECT_THAT(events(), ElementsAre("Sound_06", "playbook_week_enter", "Sound_06", "Sound_06", "playbook_continue_enter", "Sound_06"));
    EXPECT_EQ(manager.currentContent(), contents[3]);
    for (const auto& content : contents) EXPECT_EQ(content->visible, content == contents[3]);

    manager.remove();
    tap(*tabs[0]);
    EXPECT_EQ(manager.currentContent(), nullptr);
}

// 50 / 4 is 12.5, and the half gets no dot.
TEST_F(PanelTest, ADottedLineHasADotForEveryFourUnits) { EXPECT_EQ(make<VDotUI>(50)->children().size(), 12u); }
