/*
 * Tells the player their news one dialog at a time. The notices come first, then a walk through a
 * table of functions that either open a dialog or return null. The closing of each dialog resumes
 * the walk, so no two stand open together through it. The server's messages are chained in the
 * same way, by starting over with what is left in their queue.
 */
#include "game/home/menustartpopuphandler.h"
#include "game/api/loginnews.h"
#include "game/menu/menupagecontroller.h"
#include "game/player/newmarkmanager.h"
#include "game/player/playerdatamanager.h"
#include "game/services/notimanager.h"
#include "game/ui/commonpopups.h"
#include "game/ui/popupmanager.h"

namespace {

// Each opens its dialog if there is such news, and counts it as told.

Ref<BaseGpuPopup> calendar()
{
    if (!player().attendanceList.isViewPopup()) return nullptr;
    player().attendanceList.setViewPopuup(false);
    return openPopup({PopupType::ATTENDANCE_REWARD_POPUP});
}

Ref<BaseGpuPopup> newLevel()
{
    if (!std::exchange(player().userData.bLevelUp, false)) return nullptr;
    newMarks().set(NewMark::bMailButton, true);
    return openPopup({PopupType::USER_LEVELUP_POPUP});
}

Ref<BaseGpuPopup> topLevel()
{
    const Card card = player().charInventory.getFullLevelChar();
    if (!card) return nullptr;
    card->bLevelUp = false;
    newMarks().set(NewMark::bMailButton, true);
    return openPopup({.popupType = PopupType::CHAR_FULL_LEVEL_POPUP, .charName = card->charInfo().charName});
}

// The order here is the order of the dialogs, and `goOn` takes its step as an index into this
// table.
constexpr Ref<BaseGpuPopup> (*News[])() = {calendar, newLevel, topLevel};

} // namespace

void MenuStartPopupHandler::run()
{
    if (!request_.view) return;
    notices().restartNoti();
    notices().show(*request_.view, {menu().visit(), [this] { goOn(0); }});
}

void MenuStartPopupHandler::goOn(size_t step)
{
    while (step < std::size(News))
        if (const auto popup = News[step++]()) return popup->closed.on(menu().visit(), [this, step] { goOn(step); });
    request_.done();
}

void SystemAlertPopupManager::startSystemAlertPopup(Callback<> done)
{
    for (auto& messages = loginNews().userMsg; !messages.empty();) {
        // A copy, because the erase below destroys the element in the queue.
        const Json message = messages.front();
        messages.erase(messages.begin());
        // A message without a body has already left the queue and is passed over, so it can't hold
        // up those behind it.
        if (json::text(message, "body").empty()) continue;

        const auto notice = popups().getPopup<NotiPopup>();
        if (const std::string title = json::text(message, "title"); !title.empty()) notice->setTitle(title);
        notice->setData(json::text(message, "body"));
        // Leaves after one dialog. `done` travels along in the lambda and is called when a later
        // round finds the queue empty.
        return notice->closed.on(menu().visit(), [done] { startSystemAlertPopup(done); });
    }
    done();
}
