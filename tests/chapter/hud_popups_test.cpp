/*
 * Shows the chapter's popups by code or by outcome, taps them at chosen moments and compares
 * events, words and prices. Taps count once a popup has faded in or its buttons have arrived, so
 * the waits before them matter. The fixture's sheet covers a picture, a dialog, the panels for a
 * won and a lost chapter, and a kind that cannot be shown; continuing costs 5 at first. Reports
 * made through AdbrixManager are noted among the other events.
 */
#include "game/base/adbrixmanager.h"
#include "game/chapter/hud/popups/popupcontroller.h"
#include "game/guide/chapterinfo.h"
#include "game/player/chapterrun.h"
#include "game/ui/gamepausepopup.h"
#include "game/ui/popupmanager.h"
#include "tests/chapter/hudtest.h"

using namespace ButtonType;
using testing::Contains;

namespace {

struct Shop : BaseGpuPopup {
    static constexpr auto type = PopupType::GAME_SHOP_POPUP;
};

class HudPopups : public HudTest {
protected:
    HudPopups()
    {
        installSheet("Popup", {"map,5:1,8:A01A0001", "note,5:2,560,520,unknown", "odd,5:9", "won,5:3", "lost,5:4"});
        run().nowChapterInfo = make<ChapterInfoModel>(ChapterInfoModel{.continuPrice = 5});
        AdbrixManager::getInstance().reported.on(this, [this](const AdbrixManager::Report& report) { note(report.name); });
    }

    const Ref<PopupController> popup = scene.add(make<PopupController>());
};

TEST_F(HudPopups, APictureClosesAtATapAndADialogAtItsButtonButNeitherWhileItFadesIn)
{
    bus.closePopup.on(this, [this] {
        // Taken off first, or the note's own closing would open it again.
        bus.closePopup.off(this);
        popup->show("note", 1);
    });
    popup->show("map", 2);
    // The fade lasts 2 seconds: at 1.9 the tap is lost, at 2.0 it closes the picture.
    wait(1.9);
    touch(Point{640, 360});
    EXPECT_THAT(events(), ElementsAre("Sound_40"));
    wait(0.1);
    touch(Point{640, 360});
    EXPECT_THAT(events(), ElementsAre("closePopup", "Sound_40"));

    const auto ok = buttonOf(popup, OK_BUTTON);
    EXPECT_EQ(ok->boundsIn(nullptr), (Rect{496, 534, 288, 66}));
    touch(*ok);
    wait(1);
    touch(Point{10, 10});
    EXPECT_TRUE(popup->isRunning());
    touch(*ok);
    EXPECT_THAT(popup->children(), IsEmpty());
}

TEST_F(HudPopups, OneThatCannotBeShownDoesNotHoldTheStoryUp)
{
    for (const char* code : {"odd", "unknown"}) {
        popup->show(code, 2);
        step();
        // Told after a single frame, without waiting for the 2 seconds that were asked for.
        EXPECT_THAT(events(), ElementsAre("closePopup")) << code;
        EXPECT_FALSE(popup->isRunning());
    }
}

TEST_F(HudPopups, ThePanelsTakeTapsOnceTheirButtonsHaveArrived)
{
    popup->show("won");
    step(8);
    // Eight frames in, the button is there but does not answer yet; two more and it does.
    touch(*buttonOf(popup, OK_BUTTON));
    EXPECT_THAT(events(), IsEmpty());
    step(2);
    touch(*buttonOf(popup, OK_BUTTON));
    EXPECT_THAT(events(), ElementsAre("clearChapter", "Sound_00"));

    player().userData.cash(1200);
    popup->show("lost");
    wait(0.4);
    EXPECT_THAT(wordsIn(popup), ElementsAre("Your gems", "1,200", testing::_));
    EXPECT_EQ(buttonOf(popup, CANCLE_BUTTON)->boundsIn(nullptr).centre().x, 640);
    touch(*buttonOf(popup, CANCLE_BUTTON));
    wait(3);
    EXPECT_THAT(events(), ElementsAre("chapter_fail_exit", "failChapter 1", "Sound_00"));
    EXPECT_FALSE(popup->isRunning());
}

TEST_F(HudPopups, TheContinueGrowsDearerAndEndsAfterTheThird)
{
    const struct {
        int count;
        bool selectPoint;
        const char* price;
        bool usable;
    } cases[] = {{1, true, "5", true}, {3, true, "15", true}, {4, true, "20", false}, {1, false, "5", false}};
    for (const auto& [count, selectPoint, price, usable] : cases) {
        popup->showFail(2, selectPoint, count);
        wait(1.2);
        const auto replay = buttonOf(popup, CHAPTER_REPLAY_BUTTON);
        EXPECT_THAT(wordsIn(replay), ElementsAre("Continue", price));
        EXPECT_EQ(replay->reachable(), usable) << count;
    }
}

TEST_F(HudPopups, TooLittleCubicLeadsToTheShopAndLeavesThePanel)
{
    popups().add<Shop>();
    player().userData.cash(9);
    // Two times 5 is 10, one more than the 9 in hand.
    popup->showFail(2, true, 2);
    wait(0.4);
    touch("Continue");
    EXPECT_THAT(events(), ElementsAre("chapter_fail_connect", "Sound_00"));
    ASSERT_TRUE(popups().isActivePopup());
    EXPECT_EQ(popups().currentPopup()->popupType, Shop::type);
    // The panel is still there while the shop is open and follows the new amount.
    player().userData.cash(109);
    EXPECT_THAT(wordsIn(popup), Contains("109"));
}

TEST_F(HudPopups, ThePauseMenuPassesEachClickOnWhileItIsStillOpen)
{
    ButtonBus::getInstance().button_click.on(
        this, [this](const ButtonClickData& click) { note(concat(click.buttonType, " ", popups().isActivePopup())); });
    for (const std::string type : {GAME_MENU_RESUME_BUTTON, GAME_EXIT_BUTTON, GAME_MAIN_EXIT_BUTTON, GAME_OPTION_BUTTON}) {
        // The menu is fetched again for each type, since the click before has closed it. The true
        // in the note says that it was still open when the click was passed on.
        touch(*buttonOf(popups().getPopup(PopupType::GAME_PAUSE_POPUP), type));
        EXPECT_THAT(events(), ElementsAre(type == GAME_MENU_RESUME_BUTTON ? "Sound_47" : "Sound_46", type + " true", "Sound_00"));
        EXPECT_FALSE(popups().isActivePopup());
    }
}

} // namespace
