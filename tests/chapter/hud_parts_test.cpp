/*
 * Tests the smaller parts of the investigation HUD on one InvestigationUi: the gauge with its
 * lamps, tool, buffs and skill effects, the hints, the mission list, the scene picker and the
 * skill bar. Calls go straight to the parts or through taps, and the results are read from
 * pictures, words and heard events. Reading events() also empties it, so a later comparison sees
 * what came after the last one. HudSkills builds the HUD a second time, since skills must be
 * turned on before it is made.
 */
#include "engine/text/layout.h"
#include "game/chapter/hud/skills/bufficon_skill.h"
#include "game/chapter/rules/investigator.h"
#include "tests/chapter/hudtest.h"

using testing::Contains, testing::Not;

namespace {

class HudParts : public HudTest {
protected:
    HudParts()
    {
        installSheet("Ment", {"cold,5:It is|cold", "tar,5:Tar"});
        installSheet("Mission", {"count,5:0,0", "hurry,5:1,1", "quiet,5:2,1"});
        installSheet("Mission_Script", {"0,Count the <font color='#FF0000'>lamps</font>", "1,Hurry"});
        // The HUD is already built at this point, so anything it emits on BloodMode while being
        // made goes unheard.
        bus.BloodMode.on(this, [this](bool on) { isLow = on; });
    }

    std::string gaugeLabel() const { return wordsIn(ui->charInfo->atProgress).at(0); }
    // The share of the gauge that is full to the eye.
    double filled() const
    {
        // The visible bar is the one that counts, and its last child is taken for the fill. -1
        // means that no bar is visible.
        for (const auto& bar : allOf<engine::ProgressBar>(ui->charInfo->atProgress))
            if (bar->visible) return bar->children().back()->width() / bar->width();
        return -1;
    }
    // The figures that can be seen in it, from the left.
    static std::string figuresIn(const Ref<DisplayObject>& view, const std::string& prefix)
    {
        // Keyed by x, the map puts the figures in reading order; they must share a parent for
        // their x to compare, and two at the same x would count as one.
        std::map<double, char> found;
        for (const auto& picture : allOf<Image>(view))
            for (const char figure : std::string_view("-0123456789"))
                if (picture->shown() && hasTexture(prefix + figure) && picture->texture == texture(prefix + figure))
                    found[picture->x] = figure;
        std::string text;
        for (const auto& [left, figure] : found) text += figure;
        return text;
    }

    Ref<InvestigationUi> ui = scene.add(make<InvestigationUi>());
    bool isLow = false;
};

TEST_F(HudParts, ALossRunsDownWhileItsAmountFloatsAwayAndAGainJumps)
{
    CharacterInfo& panel = *ui->charInfo;
    panel.action(8);
    // 8 of 37 is 21.6 percent, not yet low; 7 of 37, 18.9 percent, is.
    EXPECT_FALSE(isLow);
    EXPECT_EQ(gaugeLabel(), "37/37");
    EXPECT_EQ(figuresIn(ui, "num_type3_"), "-29");
    step();
    EXPECT_EQ(gaugeLabel(), "34/37");

    // The loss is measured from what the gauge shows at that moment: 7 - 34 = -27, not 7 - 8.
    panel.action(7);
    EXPECT_TRUE(isLow) << "at once, before the bar is there";
    EXPECT_EQ(figuresIn(ui, "num_type3_"), "-27");
    EXPECT_EQ(framesUntil([this] { return figuresIn(ui, "num_type3_").empty(); }), 32);
    EXPECT_EQ(gaugeLabel(), "7/37");

    panel.action(-4);
    wait(2);
    EXPECT_EQ(gaugeLabel(), "0/37");
    // The label stops at 0 while value() keeps the number it was given.
    EXPECT_EQ(panel.atProgress->value(), -4);

    panel.action(99);
    EXPECT_EQ(gaugeLabel(), "37/37");
    EXPECT_FALSE(isLow);

    // The -1 is 36 - 37, so the 99 before was cut to the maximum.
    panel.action(36);
    EXPECT_EQ(figuresIn(ui, "num_type3_"), "-1");
    step();
    EXPECT_EQ(figuresIn(ui, "num_type3_"), "") << "the bar is there at once";
}

TEST_F(HudParts, TheGaugeFollowsItsBonusesAndBearsAnEmptyMaximum)
{
    AtProgress& gauge = *ui->charInfo->atProgress;
    gauge.maxValuePlus(13);
    EXPECT_EQ(gaugeLabel(), "37/50");
    gauge.initValue(10);
    EXPECT_EQ(gaugeLabel(), "10/50");
    EXPECT_NEAR(filled(), 0.2, 0.01);
    EXPECT_TRUE(isLow);
    gauge.valuePlus(35);
    EXPECT_EQ(gaugeLabel(), "45/50");
    EXPECT_NEAR(filled(), 0.9, 0.01);
    EXPECT_FALSE(isLow);
    // The bonus replaces the former one instead of adding to it: the maximum goes back from 50 to
    // 37, and the 45 in the gauge is cut with it.
    gauge.maxValuePlus(0);
    EXPECT_EQ(gaugeLabel(), "37/37");
    gauge.maxValue(40);
    EXPECT_EQ(gaugeLabel(), "37/40");

    // A HUD made without a character has a maximum of 0, and 0 of 0 counts as low.
    player().equipCharData = nullptr;
    ui = scene.add(make<InvestigationUi>());
    EXPECT_EQ(gaugeLabel(), "0/0");
    EXPECT_TRUE(isLow);
}

TEST_F(HudParts, ThePanelKeepsItsLampsAndShowsOneTool)
{
    CharacterInfo& panel = *ui->charInfo;
    for (const char* code : {"1", "2", "3", "01", ""}) panel.lampOn(code);
    panel.lampOff("2");
    // 1 stays lit and 2 has been put out; 3 and the empty code match no lamp, though lampOn was
    // called with them.
    for (const std::string code : {"0", "1", "2", "3", ""}) EXPECT_EQ(panel.lamps->getLamp(code), code == "1") << code;

    panel.tool("skill_01");
    panel.tool("skill_02");
    EXPECT_EQ(pictureIn(ui, "skill_01"), nullptr);
    EXPECT_NEAR(pictureIn(ui, "skill_02")->width(), pictureIn(ui, "use_item_bg")->width() - 16, 1e-6);
    panel.tool("unknown");
    EXPECT_EQ(pictureIn(ui, "skill_02"), nullptr);
}

TEST_F(HudParts, BuffsStandFiveInARowBesideThePanelWithTheirTurns)
{
    std::vector<BuffModel> buffs;
    for (const int count : {7, 42, 0, 105, 1, 3}) buffs.push_back({.skillCode = count, .count = count}); // not all have a record
    ui->charInfo->showBuffs(buffs);
    const auto icons = allOf<BuffIcon_skill>(ui);
    std::vector<std::string> counts;
    for (const auto& icon : icons) counts.push_back(figuresIn(icon, "num_type2_"));
    EXPECT_THAT(counts, ElementsAre("7", "42", "", "105", "1", "3"));
    EXPECT_GT(icons[0]->boundsIn(nullptr).x, pictureIn(ui, "bg_character_info")->boundsIn(nullptr).right());
    EXPECT_EQ(icons[5]->x, icons[0]->x);
    EXPECT_EQ(icons[5]->y, icons[0]->y + icons[0]->height());
}

TEST_F(HudParts, SkillEffectsPlayInTheMiddleOfTheStageUntilTheLastHasEnded)
{
    ui->charInfo->addSkillEffect(0, noting("first"));
    step(10);
    EXPECT_EQ(pictureIn(ui, "skill_01")->boundsIn(nullptr).rounded(), (Rect{496, 216, 288, 288}));
    // The second effect does not cut off the first or swallow its callback.
    ui->charInfo->addSkillEffect(999, noting("second"));
    EXPECT_NEAR(framesUntil([this] { return !ui->charInfo->isBuffIconEffectPlay(); }), 24, 1);
    EXPECT_THAT(events(), ElementsAre("first", "second"));
}

TEST_F(HudParts, HintsStackUpAndCloseTheirGaps)
{
    MentInfo& hints = *ui->mentInfo;
    for (const auto& [kind, code] : {std::pair(1, "cold"), {7, "cold"}, {3, "cold"}, {1, "tar"}}) hints.addMent(kind, code);
    const auto buttons = allOf<Btn_ment>(ui);
    ASSERT_EQ(buttons.size(), 3);
    const double first = buttons[0]->y, second = buttons[1]->y;

    // Some of these match nothing; together they take out the middle button, and the one after it
    // moves up to its place.
    hints.removeBtn(2);
    hints.removeMent(3);
    hints.removeMent(1);
    wait(1);
    EXPECT_EQ(buttons[0]->y, first);
    EXPECT_EQ(buttons[2]->y, second);
    touch(*buttons[2]);
    bus.ClickMentBtn.emit(2, 0);
    EXPECT_THAT(events(), ElementsAre("Sound_00", concat("ShowMentScript 1 tar ", second)));

    hints.removeBtn(1);
    EXPECT_THAT(allOf<Btn_ment>(ui), ElementsAre(buttons[2]));
    hints.removeBtns();
    hints.removeMent(0);
    EXPECT_THAT(allOf<Btn_ment>(ui), IsEmpty());
}

TEST_F(HudParts, AHintWaitsForATapAndABannerPassesByItself)
{
    ui->mentScript->show(2, "cold");
    const auto words = allOf<Text>(ui->mentScript).at(0);
    const auto& letters = words->layout().glyphs;
    EXPECT_GE(letters.back().pen.y - letters.front().pen.y, words->style.size) << "lines of tall letters, such as Hangul, touch";
    touch("It is\ncold");
    EXPECT_THAT(events(), ElementsAre("closeMentScript 2"));

    ui->mentTitle->start("cold");
    step(20);
    // Ignored while the first banner runs; neither its words nor its 69 frames start over.
    ui->mentTitle->start("tar");
    touch("Mission"); // which lies beneath it
    EXPECT_FALSE(ui->missionList->isOpen());
    EXPECT_THAT(wordsIn(ui->mentTitle), ElementsAre("It is|cold"));
    EXPECT_NEAR(allOf<Text>(ui->mentTitle).at(0)->boundsIn(nullptr).centre().x, 640, 1e-6);
    EXPECT_NEAR(framesUntil([this] { return !ui->mentTitle->isMent(); }), 69 - 20, 1);
    EXPECT_THAT(events(), ElementsAre("closeMent"));
}

TEST_F(HudParts, WhatIsRemovedMidwaySaysNothing)
{
    ui->mentTitle->start("unknown");
    ui->missionTitle->start(0, noting("mission"));
    ui->missionList->addMission("hurry", 3);
    ui->charInfo->addSkillEffect(0, noting("skill"));
    ui->charInfo->action(1);
    // Stops short of the end of the title and the skill effect, whose callbacks are still due when
    // the HUD goes.
    step(14);
    discard(ui);
    wait(4);
    EXPECT_THAT(events(), IsEmpty());
}

TEST_F(HudParts, ANewMissionOpensForThreeSecondsAndIsMarkedUntilItIsTapped)
{
    MissionList& missions = *ui->missionList;
    const auto marker = [this] { return pictureIn(ui, "menu_icon_new") ? "new" : pictureIn(ui, "mission_point") ? "pointer" : ""; };
    ui->missionTitle->start(MissionTitle::NewMission, {this, [&] { missions.addMission("count", 3); }});
    EXPECT_NEAR(framesUntil([&] { return missions.isOpen(); }), 36, 1);
    EXPECT_FALSE(ui->missionTitle->isRunning());
    EXPECT_THAT(wordsIn(ui->missionList), Contains("Count the lamps"));
    EXPECT_STREQ(marker(), "new");

    step(50);
    // Takes the place of count and starts its three seconds anew, 50 frames into the first.
    missions.addMission("hurry", 3);
    EXPECT_STREQ(marker(), "pointer");
    step(40);
    touch("Mission");
    EXPECT_FALSE(missions.isOpen());
    EXPECT_STREQ(marker(), "");
    touch("Mission");
    // Three seconds are 90 frames and one more; 40 have gone by, and closing and opening by hand
    // did not restart the count, which leaves 51.
    EXPECT_EQ(framesUntil([&] { return !missions.isOpen(); }), 91 - 40);

    missions.addMission("quiet");
    EXPECT_STREQ(marker(), "");
    missions.addMission("unknown", 3);
    EXPECT_THAT(wordsIn(ui->missionList), ElementsAre("Mission"));

    missions.delMission();
    // Loading brings the text back without opening the list or marking it as new.
    missions.loadMisstion("hurry");
    EXPECT_THAT(wordsIn(ui->missionList), Contains("Hurry"));
    EXPECT_FALSE(missions.isOpen());
    EXPECT_STREQ(marker(), "");
}

TEST_F(HudParts, ThePickerListsTheKnownScenesAndClosesBesideThem)
{
    installSheet("Scene", {"hall,T,7:Hall,,1", "yard,T,7:Yard,,1"});
    SelectScene& picker = *ui->selectScene;
    picker.picked.on(this, [this](const Entrance& place) { note(concat("picked ", place.code, " ", place.fadeIn)); });
    picker.visible = false;
    // show() has to undo the hiding above. The cellar has no row in the sheet and is left out, and
    // the others keep the order asked for.
    picker.show({{"yard"}, {"cellar"}, {"hall"}}, "T");
    EXPECT_THAT(wordsIn(ui->selectScene), ElementsAre("Yard", "Hall"));
    EXPECT_EQ(allOf<BaseButton>(ui->selectScene).at(0)->boundsIn(nullptr).y, 250.5);
    touch(Point{640, 100});
    EXPECT_FALSE(picker.isRunning());

    picker.show({{"yard"}, {"hall", 1}}, "T");
    touch("Hall");
    EXPECT_FALSE(picker.isRunning());
    EXPECT_THAT(events(), ElementsAre("Sound_42_1", "Sound_42_1", "picked hall 1"));
}

class HudSkills : public HudParts {
protected:
    HudSkills()
    {
        // HudParts built its HUD with skills turned off, so that one has no bar and is replaced
        // below.
        EXPECT_EQ(ui->selectSkill, nullptr);
        installSheet("Skill", {"0,skill_01,Rush,1,1,0,2", "1,skill_02,Calm,3,1", "2,unknown,Pry,0,0,0,1", "3,skill_04,Coax,0,0"});
        auto& info = const_cast<CharInfoData&>(player().equipCharData->charInfo());
        info.skillDataList = {0, 1, 2, 3};
        bus.clickSkillBtn.on(this, [this](Ref<const SkillData> skill, bool isInit) { note(concat("click ", skill->name, " ", isInit)); });
        bus.pressSkillBtn.on(this, [this](DisplayObject&, Ref<const SkillData> skill) { note("press " + skill->name); });
        bus.releaseSkillBtn.on(this, [this] { note("release"); });

        gameInfo().BUILD_OPTION_USESKILL = true;
        ui->remove();
        // Added before the HUD and so lying beneath it; a tap that falls through the skill bar
        // would be noted here.
        scene.add(touchArea(1280, 720))->touched.on(this, [this] { note("the scene is touched"); });
        ui = scene.add(make<InvestigationUi>());
        ui->init();
        // Calm gets no button: it is clicked once by init(), with isInit true. The listeners above
        // must be in place before that.
        EXPECT_THAT(events(), ElementsAre("click Calm true"));
        touch("Skills");
        wait(0.5);
        skills = allOf<Btn_skill>(ui);
    }

    std::vector<Ref<Btn_skill>> skills;
};

TEST_F(HudSkills, TheBarSlidesOutBesideTheOtherButtons)
{
    ASSERT_EQ(skills.size(), 3);
    // Buttons lie 114 apart leftward from 1132, so the third is at 790.
    EXPECT_EQ(skills[2]->x, 1132 - 3 * 114);
    ui->btn_changeScene->button_click.on(this, [this] { note("move"); });
    touch("Move");
    EXPECT_THAT(events(), ElementsAre("move"));
    touch("Skills");
    wait(0.5);
    for (const auto& skill : skills) EXPECT_GE(skill->x, 1132);

    EXPECT_TRUE(ui->btn_secondEye->click());
    EXPECT_THAT(wordsIn(ui->btn_secondEye), ElementsAre("Back"));
    EXPECT_FALSE(ui->btn_secondEye->click());
}

TEST_F(HudSkills, AClickedSkillCoolsForItsTurns)
{
    touch(*skills[0]);
    EXPECT_THAT(events(), ElementsAre("Sound_00", "click Rush false"));
    EXPECT_EQ(figuresIn(skills[0], "num_type2_"), "2");
    // Rush cools for 2 turns: one is left after this, so the tap does nothing, not even to the
    // scene beneath.
    ui->selectSkill->updateCoolTime();
    touch(*skills[0]);
    EXPECT_THAT(events(), IsEmpty());
    ui->selectSkill->updateCoolTime();
    touch(*skills[0]);
    ui->selectSkill->resetCoolTime();
    touch(*skills[0]);
    EXPECT_THAT(events(), ElementsAre("Sound_00", "click Rush false", "Sound_00", "click Rush false"));
}

TEST_F(HudSkills, OnlyOneSkillIsHeld)
{
    touch(*skills[1]);
    // The hold passes from Pry to Coax without a release in between.
    touch(*skills[2]);
    EXPECT_FALSE(skills[1]->isPressed());
    EXPECT_NE(pictureIn(skills[2], "img_skill_gold_on"), nullptr);
    touch(*skills[2]);
    EXPECT_THAT(events(), ElementsAre("Sound_00", "press Pry", "Sound_00", "press Coax", "Sound_00", "release"));

    for (const auto& skill : {skills[1], skills[2]}) {
        touch(*skill);
        // Cooling lets go of the skill without a release; Pry then has its 1 turn, Coax none.
        skill->cooling();
        EXPECT_FALSE(skill->isPressed());
    }
    EXPECT_EQ(skills[1]->coolTime(), 1);
    EXPECT_EQ(skills[2]->coolTime(), 0);
    EXPECT_THAT(events(), Not(Contains("release")));
}

} // namespace
