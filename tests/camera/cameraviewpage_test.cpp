/*
 * Plays the camera page through scripted sessions and checks what a roll leads to: prize, ghost,
 * side story, saved photo or nothing. The fixture's constructor has already walked from home to
 * the camera page when a test body begins, so each test starts with the capture buttons in reach.
 * Scripts set the server's next answer before they press a button, because the press sends the
 * request. Two tests leave the scripts aside and call the reply reader or the waiting popup
 * directly.
 */
#include "game/base/scenes.h"
#include "game/camera/camerapopups.h"
#include "game/camera/rolloutcome.h"
#include "game/progress/chapterobjectivemanager.h"
#include "game/resources/assetcache.h"
#include "game/ui/popupmanager.h"
#include "tests/support/places.h"
#include "tests/support/playtest.h"

namespace {

class CameraPage : public PlayTest {
protected:
    CameraPage() { play("home\npress camera_button\nuntil button capture_gold_button"); }
};

// The rows fix an order of precedence. In a roll for gold, "Fail": "Fail" ends everything, then
// Gold, Crystal and ticket are tried in turn, and a prize hides both ghost and side story.
// Otherwise the first UserCharInfo entry gives the ghost. A roll that is not for gold skips the
// first two stages, so the same kind of reply yields "ghost 59 story 18". Numbers may come as
// strings, and an unknown code or an entry that is no object gives nothing.
TEST_F(CameraPage, TheFirstThingThatAReplyNamesDecides)
{
    const struct {
        const char* response;
        bool forGold;
        const char* outcome;
    } cases[] = {
        {R"({"Fail": "Fail", "Gold": 5, "UserCharInfo": [{"charCode": 59}], "openSubChapter": 17})", true, ""},
        {R"({"Gold": "500", "Crystal": 2, "UserCharInfo": [{"charCode": 59}]})", true, "Gold 500 Image_19"},
        {R"({"Crystal": 2, "ticket": 1})", true, "Gems 2 Image_6"},
        {R"({"ticket": 3, "openSubChapter": 17})", true, "Tickets 3 Image_14"},
        {R"({"Fail": "no", "UserCharInfo": [{"charCode": "73"}, {"charCode": 59}], "openSubChapter": 17})", true, "ghost 73 story 17"},
        {R"({"Fail": "Fail", "Gold": 5, "UserCharInfo": [{"charCode": 59}], "openSubChapter": 18})", false, "ghost 59 story 18"},
        {R"({"UserCharInfo": []})", false, ""},
        {R"({"UserCharInfo": [7]})", false, ""},
        {R"({"UserCharInfo": [{"charCode": 9999}]})", false, ""},
    };
    for (const auto& c : cases) {
        const auto [ghost, prize, subChapter] = RollOutcome::read(json::parse(c.response), c.forGold);
        EXPECT_EQ(concat(prize ? concat(prize->name, ' ', prize->resourceId) : "", ghost ? concat("ghost ", ghost->charInfoId) : "",
                         subChapter ? concat(" story ", *subChapter) : ""),
                  c.outcome)
            << c.response;
    }
}

TEST_F(CameraPage, ACardWithoutAPictureAndAPhotoWithoutAFilterStillComeToTheirResult)
{
    // The game is already running here, so the filters vanish under it and the photo has to be
    // composed without one.
    for (int n = 1; n <= 4; ++n) engine::removeFile(AssetCache::pathOf(concat("ghost/filter_", n, ".png")));
    play(R"(server camera ghost 13
            press capture_cubic_button
            until text "Odile the Medium is caught"
            tap 640 360
            until ghost card
            expect photos 0
            press retake_button
            server camera ghost 76
            play )"
         + sourceFolder().string() + R"(/tests/scenarios/parts/photograph.play
            expect photos 1
            expect in step)");
}

TEST_F(CameraPage, APhotoThatFindsNoRoomIsSavedOnceThereIsSome)
{
    const engine::Path user = engine::Files::getInstance().user;
    // Plain files under the folders' names make both places impossible to save in, so the first OK
    // brings the same message back.
    for (const char* folder : {"Pictures", "DCIM"}) engine::writeFile(user / folder, "no folder");
    play(R"(server camera ghost 59
            press capture_cubic_button
            until text Popup:94
            expect no text Embed:23
            tap 640 360
            until text Embed:23
            press ok_button
            until text Embed:23)");
    // Freeing one of the two places is enough. The photo then lands there once, although saving
    // was tried several times.
    engine::removeFile(user / "DCIM");
    play("press ok_button\nexpect photos 1 in DCIM\nwait 1\nexpect no popup");
}

TEST_F(CameraPage, TheSideStoryOfARollIsOpenAtTheNextLookAtTheMap)
{
    chapterProgress().load();
    play("wait 0.2\nserver camera ghost 59 18\npress capture_cubic_button\nuntil text Popup:94");
    // The roll's answer named side story 18, but the test asks for it after a fresh load, as a
    // player would meet it on the map.
    chapterProgress().load();
    game.wait(0.2);
    EXPECT_TRUE(chapterProgress().isOpenSubChapter(18));
}

TEST_F(CameraPage, TwoFingersPayForOneRoll)
{
    const Point fingers[] = {screen::reachButton("capture_gold_button").value(), screen::reachButton("capture_cubic_button").value()};
    // Both fingers go down before either is lifted, so both buttons are held when the first
    // release starts a roll. The second release must not send another call.
    for (const auto phase : {Touch::Began, Touch::Ended})
        for (const int finger : {0, 1}) engine::stage().touch(finger, phase, fingers[finger]);
    play("wait 1\nexpect calls 1 camera/");
}

TEST_F(CameraPage, AMenuThatEndsDuringTheWaitLeavesNoPopupAndFreesTheBackKey)
{
    play("press capture_cubic_button\nuntil popup ghost_detecting_popup");
    // The screen changes while the roll is still waiting. Its late answer must open nothing on the
    // new page, and the back key must reach the menu again.
    changeScreen({.id = SceneInfo::SCENE_MAIN, .bRefresh = true});
    play("wait 1\nexpect page 0\nexpect no popup\nback\nexpect text Menu:47");
}

TEST_F(CameraPage, TheWaitFillsFromBelowAndBeginsAgain)
{
    const auto popup = popups().getPopup<CameraComposeLoadingPopup>();
    const auto filled = [&] {
        for (const auto& child : popup->children())
            if (const auto* box = dynamic_cast<Container*>(child.get()); box && box->clip) {
                // The clip's lower edge stays on the picture's lower edge while its height grows,
                // which is what filling from below means.
                EXPECT_DOUBLE_EQ(box->clip->bottom(), box->children()[0]->height());
                return std::lround(100 * box->clip->height / box->clip->bottom());
            }
        // Long like the result of lround, since a lambda's returns must agree on one type.
        return -1L;
    };
    // One step adds one percent: 5 + 95 = 100, and the step after that starts over at 1.
    EXPECT_EQ(filled(), 5);
    game.step(95);
    EXPECT_EQ(filled(), 100);
    game.step();
    EXPECT_EQ(filled(), 1);
}

} // namespace
