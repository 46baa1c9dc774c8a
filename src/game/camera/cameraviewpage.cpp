/*
 * Runs one paid photo after another, each as a chain of callbacks. A roll button leads through
 * roll() to the server, whose answer rolled() keeps in outcome_; then come the capture,
 * captured(), the composing and composed(), and the player's tap on the result leads to showCard()
 * or showPrize(). These later steps read outcome_, so it must be set before the capture starts.
 * The button groups follow the same path: both hidden, live, photo, and hidden again on a retake.
 */
#include "game/camera/cameraviewpage.h"
#include "game/base/dialogs.h"
#include "game/base/gameinfo.h"
#include "game/camera/cameracontrols.h"
#include "game/camera/cameramanager.h"
#include "game/camera/camerapopups.h"
#include "game/camera/ghostslot_camera.h"
#include "game/camera/photo/composemanager.h"
#include "game/menu/menubackkey.h"
#include "game/menu/menupagecontroller.h"
#include "game/menu/menuquestions.h"
#include "game/menu/tutorial/tutorialmanager.h"
#include "game/progress/chapterinfomanager.h"
#include "game/resources/pictures.h"
#include "game/shop/purchasepopups.h"
#include "game/ui/buttontype.h"
#include "game/ui/globalmethod.h"
#include "game/ui/popupmanager.h"

namespace {

constexpr MenuText BuyMoreCubic{76}, SideStoryOpened{413};
constexpr PopupText Caught{94}, NothingCaught{95};

// These decide here whether a roll is sent at all; useCamera() is told the kind of payment and no
// amount.
constexpr int CubicPrice = 3, GoldPrice = 1000;
constexpr int CameraTutorial = 14;
constexpr double CardDelay = 0.5;

constexpr Point GoldPlace{1039, 29}, CashPlace{1039, 78}, CardPlace{84, 68}, RetakeCaptionPlace{10, 75};
constexpr double ButtonsX = 1138, UpperY = 188, MiddleY = 389, LowerY = 596;
constexpr auto GoldRollButton = CameraTypeButton("capture_gold_button", "camera_btn_gold");
constexpr auto CubicRollButton = CameraTypeButton("capture_cubic_button", "camera_btn_diamond");
constexpr auto RetakeButton = CameraTypeButton("retake_button", "camera_btn_retake");
constexpr auto LeaveButton = CameraTypeButton(ButtonType::CAMERA_CANCEL_BUTTON, "kr_txt_camera_back");

} // namespace

void CameraViewPage::init()
{
    camView_ = add(make<Container>());
    goldPanel_ = menu().getTopUi()->add(at(GoldPlace, make<CameraGoldPanel>()));
    cashPanel_ = menu().getTopUi()->add(at(CashPlace, make<CameraCashPanel>()));
    addButtons();
    // Set before launch(), so that a camera which is ready at once still brings up the live
    // buttons.
    cameraManager().launchCallBack = {this, [this] { showButtons(liveButtons_.get()); }};
    cameraManager().launch(*camView_, GameInfo::GAME_WIDTH, GameInfo::GAME_HEIGHT);
    tutorials().systemShow(CameraTutorial);
}

void CameraViewPage::addButtons()
{
    const auto button = [this](Container& group, const ButtonLook& look, double y, auto action) {
        const auto made = group.add(at(ButtonsX, y, make<BaseButton>(look)));
        made->button_click.on(this, action);
        return made;
    };
    liveButtons_ = add(make<Container>());
    button(*liveButtons_, GoldRollButton, UpperY, [this] { roll(PayType::Gold); });
    button(*liveButtons_, CubicRollButton, MiddleY, [this] { roll(PayType::Crystal); });
    button(*liveButtons_, LeaveButton, LowerY, menuBackKeyPress);
    photoButtons_ = add(make<Container>());
    button(*photoButtons_, RetakeButton, MiddleY, &CameraViewPage::retake)->add(at(RetakeCaptionPlace, image("txt_retake")));
    button(*photoButtons_, LeaveButton, LowerY, menuBackKeyPress);
    // No roll can be started until the camera has launched.
    showButtons(nullptr);
}

void CameraViewPage::showButtons(const Container* shown)
{
    // With nullptr neither group matches, and both are hidden.
    for (const auto& group : {liveButtons_, photoButtons_}) group->visible = group.get() == shown;
}

void CameraViewPage::roll(PayType payType)
{
    // Money first, then a free slot for the ghost. The server may still refuse for either reason,
    // which rolled() handles.
    if (!(payType == PayType::Gold ? checkCoin(GoldPrice) : checkCash(CubicPrice))) return;
    if (!isCharSlot()) return shortageCharInventory();
    api().useCamera(payType, {this, [this, payType](const Reply& reply) { rolled(payType, reply); }});
}

void CameraViewPage::rolled(PayType payType, const Reply& reply)
{
    const bool forGold = payType == PayType::Gold;
    if (reply.code() == UserDataServer::CameraTooPoor) return forGold ? goldShortagePopup() : cubicShortagePopup(BuyMoreCubic());
    if (reply.code() == UserDataServer::CameraNoRoom) return shortageCharInventory();
    if (!reply.ok() || !reply.response.is_object()) return;

    outcome_ = RollOutcome::read(reply.response, forGold);
    cameraManager().capture({this, &CameraViewPage::captured});
    popups().getPopup<CameraComposeLoadingPopup>();
}

void CameraViewPage::captured()
{
    showButtons(photoButtons_.get());
    if (const auto& picture = cameraManager().capturedPicture())
        capturedImage_ = camView_->add(cameraManager().filling(picture->texture()));
    // NoGhost asks for the filter alone, with no ghost's picture over it.
    const int ghostCode = outcome_.ghost ? outcome_.ghost->charInfoId : ComposeManager::NoGhost;
    ComposeManager::getInstance().composeImage(bool(outcome_.ghost), ghostCode, {this, &CameraViewPage::composed});
}

void CameraViewPage::composed()
{
    const auto photo = ComposeManager::getInstance().getComposeBitmapData();
    // The page has shown this picture's texture since captured(), so writing into it turns the
    // plain photo into the composed one in place.
    if (auto shown = cameraManager().capturedPicture(); shown && photo) shown->write(*photo);
    cameraManager().removeLastCapturedBitmapData();
    popups().removePopup(CameraComposeLoadingPopup::type);

    const auto result = popups().getPopup<StringSimpleNoFramePopup>();
    result->setText(outcome_.ghost ? Caught(outcome_.ghost->charName) : NothingCaught());
    // A prize and a ghost don't come together, since RollOutcome::read() returns as soon as it has
    // a prize. With neither, showPrize() does nothing and the tap merely ends the popup.
    result->setTouchHandler({this, outcome_.ghost ? &CameraViewPage::showCard : &CameraViewPage::showPrize});
}

// The card itself waits for its moment, so a retake before then drops both.
void CameraViewPage::showCard()
{
    slot_ = at(CardPlace, make<GhostSlot_Camera>(*outcome_.ghost));
    const auto show = [this] {
        add(slot_);
        if (!outcome_.subChapter) return;
        const auto chapter = catalogue().getChapterInfoModelByIdx(*outcome_.subChapter);
        // The story is announced only if the row found bears the number that was asked for.
        if (chapter->idx == outcome_.subChapter) dialogs().message(SideStoryOpened(chapter->title), {});
    };
    // The delay belongs to the card and not to the page, so discarding slot_ calls it off.
    engine::after(CardDelay, {slot_.get(), show});
}

void CameraViewPage::showPrize()
{
    if (outcome_.prize) popups().getExceptionPopup<AcquireShopItemPopup>()->setData(*outcome_.prize);
}

void CameraViewPage::retake()
{
    // The live group comes back through launchCallBack, the one place that shows it.
    showButtons(nullptr);
    discard(capturedImage_);
    discard(slot_);
    cameraManager().retry(*camView_);
}

void CameraViewPage::remove()
{
    // A second call must not take down the camera and the composer again.
    if (ended()) return;
    cameraManager().removeLastCapturedBitmapData();
    cameraManager().remove();
    ComposeManager::getInstance().remove();
    // The two panels were added to the menu's top UI and not to this page, so they have to be
    // discarded by hand.
    discard(goldPanel_);
    discard(cashPanel_);
    discard(slot_);
    BaseMenuPage::remove();
}
