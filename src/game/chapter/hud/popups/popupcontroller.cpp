/*
 * Holds one popup at a time in sheet_ and reports by a signal how it ended. show looks up the row
 * and picks the kind; the picture and the dialog are built here, while the end panels are classes
 * of their own that showPanel puts in. Each way out of an open popup closes the sheet first and
 * emits afterwards, so a listener can open the next popup without having it closed again.
 */
#include "game/chapter/hud/popups/popupcontroller.h"
#include "engine/core/loop.h"
#include "game/api/userdataserver.h"
#include "game/base/adbrixmanager.h"
#include "game/chapter/hud/popups/endpanels.h"
#include "game/chapter/rules/ivtrulefile.h"
#include "game/guide/chapterinfo.h"
#include "game/guide/chapterrecords.h"
#include "game/player/chapterrun.h"
#include "game/player/playerdatamanager.h"
#include "game/resources/gamesound.h"
#include "game/resources/pictures.h"
#include "game/ui/popupmanager.h"
#include "game/ui/popuptype.h"

namespace {

constexpr auto Shown = "Sound_40";
constexpr Skin Box{"bg_popup01", {20, 20, 60, 60}};
constexpr double Gap = 20; // beneath the button, and above it
constexpr auto DialogOk = OKButton.sized(288, 66);

// A missing texture gives an empty image, so the popup still opens and can be closed.
Ref<Image> pictureOf(const IvtPopupModel& row, double centreY)
{
    return at(WholeStage.centre().x, centreY, untouchable(centred(hasTexture(row.Image) ? image(row.Image) : make<Image>())));
}

} // namespace

void PopupController::show(const std::string& code, double fadeSeconds, int continueCount)
{
    const IvtPopupModel row = IvtPopupWorker::getPopup(code);
    using enum IvtResultCue::Popup;
    switch (row.Type) {
    case BS_NONE: showPicture(row); break;
    case BS_DIALOG: showDialog(row); break;
    case BS_CLEAR: showClear(); break;
    // Type 1 is not WITH_CONTINUE, so this panel offers the exit alone.
    case BS_FAIL: showFail(1, true, continueCount); break;
    default:
        logWarning("PopupController", "there is no popup \"", code, "\"");
        // Deferred, so that show has returned before listeners hear of it. Leaving here also skips
        // the fade, as no sheet was opened for this code.
        return engine::later({this, [] { InvestigationEvent::getInstance().closePopup.emit(); }});
    }
    if (fadeSeconds <= 0) return;
    sheet_->alpha = 0;
    tween(*sheet_, fadeSeconds, {{sheet_->alpha, 1}});
}

void PopupController::showPicture(const IvtPopupModel& row)
{
    open("curtain", 1, {this, &PopupController::closePopup});
    sheet_->add(pictureOf(row, WholeStage.centre().y));
    effectSound(Shown);
}

void PopupController::showDialog(const IvtPopupModel& row)
{
    open("curtain");
    const Point centre = WholeStage.centre();
    // In a box 400 high the button starts 86 above the bottom (66 + 20) and the divider 106 above
    // it, which is 294 from the top; the picture is centred halfway, at 147.
    const Rect box{centre.x - row.Width / 2., centre.y - row.Height / 2., double(row.Width), double(row.Height)};
    const double buttonY = box.bottom() - Gap - DialogOk.height, dividerY = buttonY - Gap;

    sheet_->add(at(box, scale9(Box)));
    sheet_->add(at(box.x, box.y, image("bg_popup01_l")));
    sheet_->add(at(box.right(), box.bottom(), image("bg_popup01_r")))->alignPivot(1, 1);
    sheet_->add(at(box.x, dividerY, image("list_divider_h")))->width(box.width);
    sheet_->add(pictureOf(row, (box.y + dividerY) / 2));
    sheet_->add(at(centre.x - DialogOk.width / 2, buttonY, make<BaseButton>(DialogOk)))
        ->button_click.on(this, &PopupController::closePopup);
    effectSound(Shown);
}

void PopupController::closePopup()
{
    if (sheet_->alpha < 1) return; // it is still fading in
    close();
    InvestigationEvent::getInstance().closePopup.emit();
}

void PopupController::showPanel(Ref<Container> panel)
{
    // Whatever is open goes first, since sheet_ holds a single popup.
    close();
    sheet_ = add(std::move(panel));
}

void PopupController::showClear()
{
    const auto clearChapter = [this] {
        close();
        InvestigationEvent::getInstance().clearChapter.emit();
    };
    showPanel(make<InvestigationChapterClear>(Callback<>{this, clearChapter}));
}

void PopupController::showFail(int failType, bool selectPoint, int continueCount)
{
    // The price grows with the count: at a base of 10 the second fail costs 20. Without chapter
    // info it is 0.
    const int price = continueCount * (run().nowChapterInfo ? run().nowChapterInfo->continuPrice : 0);
    // The third fail can still be continued, the fourth cannot.
    const bool mayContinue = selectPoint && continueCount <= InvestigationChapterFail::MAX_CONTINUES;
    const Callback<> replay{this, [this, price] { failReplay(price); }}, exit{this, [this, failType] { failExit(failType); }};
    showPanel(make<InvestigationChapterFail>(failType, price, mayContinue, replay, exit));
}

// Unless it is paid, the panel stays and the player may try again.
void PopupController::failReplay(int price)
{
    retention("chapter_fail_connect");
    // A player short of cubics is sent to the shop and no request goes out.
    if (player().userData.cash() < price) {
        popups().getPopup(PopupType::GAME_SHOP_POPUP);
        return;
    }
    const auto answered = [this](bool isPaid) {
        if (!isPaid) return;
        close();
        InvestigationEvent::getInstance().continueChapter.emit();
    };
    // The answer is bound to the panel that asked, not to the controller.
    api().continueChapter({sheet_.get(), answered});
}

void PopupController::failExit(int failType)
{
    close();
    retention("chapter_fail_exit");
    InvestigationEvent::getInstance().failChapter.emit(failType);
}
