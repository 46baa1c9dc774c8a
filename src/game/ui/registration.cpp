/*
 * Connects the popup classes to the `Dialogs` hooks, so that rooms can raise a dialog without
 * knowing its class. `registerUi` adds the popup types and button looks, then fills each hook with
 * a callback owned by the popup manager. The helpers fetch a popup, fill it with data and attach
 * what is to follow.
 */
#include "game/ui/registration.h"
#include "game/base/dialogs.h"
#include "game/ui/askpopupwrapper.h"
#include "game/ui/buttonmanager.h"
#include "game/ui/gamepausepopup.h"
#include "game/ui/popupmanager.h"

namespace {

// An empty text leaves the dialog's own.
template <class P> Ref<P> tell(const std::string& text, Callback<> closed)
{
    const auto popup = popups().getPopup<P>();
    if (!text.empty()) popup->setData(text);
    popup->closed.on(std::move(closed));
    return popup;
}

void warn(const std::string& text, Callback<> closed) { tell<StringSimplePopup>(text, std::move(closed))->insist(); }

// The invitation itself belongs to the title's room.
void induceJoin(const std::string& text, Callback<> ok)
{
    const auto invitation = std::dynamic_pointer_cast<AskNextStepPopup>(popups().getPopup(PopupType::INDUCE_JOIN_POPUP));
    // The cast gives null if there is no such popup or it is of another class; then nothing is
    // shown and `ok` is never called.
    if (!invitation) return;
    invitation->setData(text);
    invitation->setFunction(std::move(ok));
}

void showGift(const Dialogs::Gift& gift)
{
    popups().getPopup<NotiSystemGiftPopup>()->setData(gift.title, gift.text, gift.rewardKind, gift.amount);
}

} // namespace

void registerUi()
{
    popups()
        .add<NotiPopup, StringSimplePopup, NotiSystemGiftPopup, AskNextStepPopup, AskNextStepTitlePopup, SystemShutDownPopup,
             AlertNoticePopup, GamePausePopup>();
    for (const ButtonLook& look : {OKButton, CancleButton, CloseButton, FlatStyleButton}) buttons().add(look);

    dialogs().notice = {&popups(), tell<NotiPopup>};
    dialogs().message = {&popups(), tell<StringSimplePopup>};
    dialogs().warning = {&popups(), warn};
    // This hook takes no follow-up, so an empty callback is passed to `tell`.
    dialogs().shutDown = {&popups(), [](const std::string& text) { tell<SystemShutDownPopup>(text, {}); }};
    dialogs().induceJoin = {&popups(), induceJoin};
    dialogs().ask = {&popups(), askPopup};
    dialogs().gift = {&popups(), showGift};
}
