/*
 * Runs the page of controls and then a series of dialogs through the same inspection, once per
 * language. The dialogs are opened one at a time, and each is inspected and removed before the
 * next is asked for.
 */
#include "game/ui/askpopupwrapper.h"
#include "game/ui/globalmethod.h"
#include "game/ui/popupmanager.h"
#include "tests/ui/gallery.h"
#include "tests/ui/inspectingtest.h"

class GalleryTest : public InspectingTest {
protected:
    void inspectPopup(const std::string& name)
    {
        // The current popup is the oldest one open, so a dialog left behind would be inspected
        // again in place of the next.
        inspect(name, popups().currentPopup());
        popups().removeCurrentPopup();
    }
};

TEST_P(GalleryTest, EveryTextFitsAndEveryPictureIsThere)
{
    inspect("gallery", scene.add(make<Gallery>()));

    popups().getPopup<NotiPopup>();
    inspectPopup("notice");
    popups().showMessagePopup(menuText(80));
    inspectPopup("message");
    // The player has no cash here, so the check fails and opens the question that is inspected
    // next.
    EXPECT_FALSE(checkCash(1));
    inspectPopup("question");
    askPopupNormal(errorText(62), {}, false);
    inspectPopup("demand");
    popups().getPopup<AskNextStepTitlePopup>()->setData(menuText(171), menuText(76));
    inspectPopup("titled");
    popups().getPopup<NotiSystemGiftPopup>()->setData(menuText(33), popupText(66, "5,000"), 7, 5000);
    inspectPopup("gift");
    popups().getPopup<NotiSystemGiftPopup>()->setData(menuText(171), popupText(61, 2), 1, 2);
    inspectPopup("card");
    popups().getPopup<SystemShutDownPopup>();
    inspectPopup("shutdown");
    popups().getPopup<AlertNoticePopup>()->text(concat("<font color='#E8B05E'>", embedText(18), "</font><br>", errorText(24)));
    inspectPopup("alert");
}

// The language also becomes the end of the test's name, where googletest takes letters and digits
// only.
INSTANTIATE_TEST_SUITE_P(, GalleryTest, testing::Values("ko", "en", "ja"), [](const auto& test) { return test.param; });
