/*
 * Tests what guides the player over the main menu: the steps of the tutorial sheet, forced
 * tutorials with their temporary card, the news popups and the sentences about other players'
 * winnings. The tests use the fixture of the main scene, so the menu is already entered and its
 * first news are over. Tests of single steps install their own small sheet first and then show a
 * step by its name.
 */
#include "game/base/layers.h"
#include "game/home/mainnotimanager.h"
#include "game/menu/tutorial/menuchecktutorial.h"
#include "game/menu/tutorial/tutorialmanager.h"
#include "game/menu/tutorial/tutorialviews.h"
#include "game/player/chapterrun.h"
#include "game/progress/chapterinfomanager.h"
#include "game/resources/pictures.h"
#include "game/ui/gpupopuptypea.h"
#include "tests/home/mainscenetest.h"
#include "tests/support/guide.h"

using testing::Contains, testing::ElementsAre, testing::EndsWith, testing::IsEmpty;

namespace {

using Guidance = MainSceneTest;

TEST_F(Guidance, SkippedStepsCallBackAndARingOfThemEnds)
{
    // Steps "a" and "b" show nothing and name each other as the next, which would go round
    // forever. The callback must come all the same, with nothing left on show.
    installSheet("Tutorial", {"a,,0,0,0,0,0,0,0,0,b,", "b,,0,0,0,0,0,0,0,0,a,", "shown,,3,0,0,0,0,9,9,0,none,Hello"});
    bool done = false;
    tutorials().show("a", {this, [&] { done = true; }});
    EXPECT_TRUE(until([&] { return done; }));
    EXPECT_FALSE(tutorials().isShown());

    tutorials().show("shown");
    EXPECT_THAT(wordsIn(layers().tutorialSprite), ElementsAre("Hello"));
    EXPECT_FALSE(tutorials().isTutorial()) << "a caption holds nothing";

    // The same step was shown a moment ago. What differs is that a chapter is set and all
    // tutorials count as cleared.
    run().nowChapterInfo = catalogue().getChapterInfoModelByIdx(0);
    TutorialManager::allClear();
    tutorials().show("shown");
    EXPECT_FALSE(tutorials().isShown()) << "the player has been led through this chapter";
}

TEST_F(Guidance, ASpotlightClosesFromTenTimesItsPicture)
{
    // The four numbers after the kind are the place 640, 360 and the final size 100 by 50.
    installSheet("Tutorial", {"spot,,1,640,360,100,50,9,9,0,none,Hello"});
    tutorials().show("spot");
    std::vector<Ref<SpotLight>> lights;
    ASSERT_TRUE(until([&] { return !(lights = allOf<SpotLight>(layers().tutorialSprite)).empty(); }));
    const auto hole = allOf<Image>(lights[0]).back();
    // The width is only nearly ten times the picture's, as the hole may already have begun to
    // shrink when the light is found.
    EXPECT_NEAR(hole->width(), 10 * texture("tuto_hole")->width(), 9);
    wait(0.6);
    EXPECT_EQ(std::pair(hole->width(), hole->height()), std::pair(100., 50.));
}

TEST_F(Guidance, AStandByCardTakesTheMainRoleAndGivesItBack)
{
    // The player's own card is held here to check that the very same one returns to the main role.
    const Card own = player().equipCharData;
    MenuCheckTutorial::createTutorialChar();
    MenuCheckTutorial::equipTutorialChar();
    EXPECT_EQ(player().equipCharData->charNo, "-1");
    EXPECT_EQ(player().equipCharData->level(), 30);
    // Deleting undoes both earlier calls: the card with number "-1" leaves the inventory, which is
    // back to one card, and the forced tutorial counts as "allClear".
    MenuCheckTutorial::deleteTutorialChar();
    EXPECT_EQ(player().equipCharData, own);
    EXPECT_EQ(player().charInventory.invenCount(), 1);
    EXPECT_EQ(forcedTutorial().getTutorial(), "allClear");
}

TEST_F(Guidance, AForcedTutorialWithoutStepsEndsAtOnce)
{
    bool done = false;
    forcedTutorial().force("itemManager", {this, [&] { done = true; }});
    step();
    EXPECT_TRUE(done);
    EXPECT_FALSE(forcedTutorial().isTutorial());
    // A tutorial that had no steps must not be reported to the server as played.
    EXPECT_THAT(server.received("user/tutorial"), IsEmpty());
}

// One template serves several popups: its argument points to the constant with the type's name. It
// shows only the card's name, which is all that the test reads from it.
template <const char* const* name> struct News : GpuPopupTypeA {
    static inline const auto type = *name;
    void setPopupData(const PopupData& data) override { add(make<Text>(TextStyle{}, data.charName)); }
};

TEST_F(Guidance, TheNewsComeOneAtATimeAndOnce)
{
    using namespace PopupType;
    popups().add<News<&ATTENDANCE_REWARD_POPUP>, News<&USER_LEVELUP_POPUP>, News<&CHAR_FULL_LEVEL_POPUP>>();
    player().attendanceList.setViewPopuup(true);
    player().userData.bLevelUp = player().equipCharData->bLevelUp = true;
    // The entry titled "empty" has no body and must be passed over, so three messages make two
    // popups.
    loginNews().userMsg = {
        {{"title", "A"}, {"body", "plain"}}, {{"title", "empty"}}, {{"title", "B"}, {"body", "pictured"}, {"image", "x.png"}}};
    enter();

    std::vector<std::string> told;
    // Each round closes one popup and steps once, in which the next must open. None may wait in
    // the popups' own queue meanwhile.
    for (step(3); popups().isActivePopup(); step()) {
        EXPECT_FALSE(popups().isQueuePopup());
        const auto popup = popups().currentPopup();
        if (popup->popupType == CHAR_FULL_LEVEL_POPUP) EXPECT_THAT(wordsIn(popup), Contains(player().equipCharData->charInfo().charName));
        told.push_back(popup->popupType);
        back();
    }
    EXPECT_THAT(told, ElementsAre(ATTENDANCE_REWARD_POPUP, USER_LEVELUP_POPUP, CHAR_FULL_LEVEL_POPUP, NOTI_POPUP, NOTI_POPUP));
    EXPECT_TRUE(newMarks().has(NewMark::bMailButton));
    ASSERT_TRUE(untilAnswered());

    // The news were used up by the first showing, so entering again brings none, and no second
    // "maindisp" request either.
    enter();
    wait(1);
    EXPECT_FALSE(popups().isActivePopup());
    EXPECT_EQ(server.received("maindisp").size(), 1u);
}

TEST_F(Guidance, TheBubbleTellsANicknameAsItIsAndSkipsWhatTheTablesLack)
{
    // Turns the sentence's markup into plain text, so that a nickname taken for markup would show
    // as missing characters.
    const auto told = [](const Json& entry) {
        const auto sentence = MainNotiData::read(entry).sentence();
        return sentence ? Text({.html = true}, *sentence).plainText() : "skipped";
    };
    // The nickname holds both a tag and something like a placeholder, and both must come out
    // literally.
    EXPECT_EQ(told({{"nickName", "<b>{what}"}, {"itemCode", 27}, {"charCode", 0}, {"isGet", 2}, {"Grade", 5}}),
              "<b>{what} has won SSS Coral Crown (Captain’s Chest)");
    // An unknown card code drops the whole sentence, whereas an entry without any code keeps it
    // with blank names, even with an extreme isGet.
    EXPECT_EQ(told({{"nickName", "Odile"}, {"charCode", 999}}), "skipped");
    EXPECT_EQ(told({{"nickName", "Odile"}, {"isGet", INT_MIN}}), "Odile has won  ()");

    // The language is set before the guide is loaded again. The Korean object particle depends on
    // the last sound of the name: 을 after the consonant of 코린, 를 after the vowel of 반지.
    gameInfo().language = "ko";
    loadSampleGuide();
    EXPECT_THAT(told({{"charCode", 1}, {"Grade", 1}}), EndsWith("B점등원 코린을 획득하셨습니다."));
    EXPECT_THAT(told({{"itemCode", 13}, {"Grade", 2}}), EndsWith("A미망인의 반지를 획득하셨습니다."));
}

} // namespace
