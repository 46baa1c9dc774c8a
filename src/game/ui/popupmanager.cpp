/*
 * Opens dialogs by type and keeps their order. `open_` is the queue, with the current dialog in
 * front, and `apart_` holds those outside it. `open` puts a dialog on view, initialises it and
 * only then files it; `letGo` takes it out of both lists and tells the next in line that its turn
 * has come.
 */
#include "game/ui/popupmanager.h"
#include "game/base/layers.h"
#include "game/ui/commonpopups.h"

PopupManager::PopupManager() : view(layers().popupSprite) { }

Ref<BaseGpuPopup> PopupManager::getPopup(const std::string& type) { return open(type, Queued); }

Ref<BaseGpuPopup> PopupManager::getExceptionPopup(const std::string& type) { return open(type, Apart); }

Ref<BaseGpuPopup> PopupManager::open(const std::string& type, Standing standing)
{
    if (const auto maker = makers_.find(type); maker != makers_.end()) return open(maker->second(), type, standing);
    logWarning("PopupManager", "there is no popup \"", type, "\"");
    return nullptr;
}

// In `open` this comes before `init`, so a dialog is already in the view and knows its type while
// it initialises.
void PopupManager::place(const Ref<BaseGpuPopup>& popup, const std::string& type)
{
    logDebug("PopupManager", "opens \"", type, "\"");
    popup->popupType = type;
    view->add(popup);
}

void PopupManager::showMessagePopup(const std::string& message, const std::string& title)
{
    const auto popup = getPopup<StringSimplePopup>();
    popup->setData(message);
    if (!title.empty()) popup->setPopupTitle(title);
}

// One that has closed itself already, perhaps in its `init`, would stand in the way for ever.
void PopupManager::setQueue(Ref<BaseGpuPopup> popup)
{
    // The count keeps a dialog that is queued already from getting a second place, which
    // `statackQueue` relies on.
    if (!popup->ended() && std::ranges::count(open_, popup) == 0) open_.push_back(std::move(popup));
}

void PopupManager::statackQueue(Ref<BaseGpuPopup> popup)
{
    setQueue(popup);
    // The current dialog keeps its place: with A, B and C open, D makes it A, D, B, C. The others
    // keep their order.
    if (isQueuePopup()) std::stable_partition(open_.begin() + 1, open_.end(), [&](auto& other) { return other == popup; });
}

void PopupManager::letGo(const BaseGpuPopup& popup)
{
    // Has to be asked before the erasing, which changes who is in front.
    const bool wasCurrent = currentPopup().get() == &popup;
    const auto isIt = [&](auto& other) { return other.get() == &popup; };
    std::erase_if(open_, isIt);
    std::erase_if(apart_, isIt);
    if (wasCurrent && isActivePopup()) currentPopup()->showOn();
}

std::vector<Ref<BaseGpuPopup>> PopupManager::all() const
{
    std::vector list(open_.begin(), open_.end());
    list.insert(list.end(), apart_.begin(), apart_.end());
    return list;
}

void PopupManager::removeCurrentPopup()
{
    if (const auto popup = currentPopup()) popup->close();
}

void PopupManager::getPopup(const std::string& type, Callback<> next)
{
    // Copied before the new dialog joins, so that only this one and later ones are waited for.
    const auto beneath = open_;
    getPopup(type);
    afterAllBut(beneath, std::move(next));
}

void PopupManager::afterAllBut(const std::deque<Ref<BaseGpuPopup>>& staying, Callback<> next)
{
    // Looks only later, so that a dialog opened as another closes is still found. It waits for one
    // at a time and then checks the whole queue again. If A was open before and B asks C, `next`
    // runs after B and C are gone, even with A still there.
    engine::later({this, [=, this] {
                       for (const auto& popup : open_)
                           if (!std::ranges::count(staying, popup))
                               return popup->closed.on(this, [=, this] { afterAllBut(staying, next); });
                       next();
                   }});
}

void PopupManager::leaveScene()
{
    constexpr std::string_view Messages[] = {PopupType::NOTI_POPUP, PopupType::STRING_POPUP, PopupType::SYSTEM_SHUTDOWN_POPUP};
    // `all` returns a copy, so the loop holds even if a removal changes the lists.
    for (const auto& popup : all())
        if (!std::ranges::count(Messages, popup->popupType)) popup->remove();
}

void PopupManager::removePopup(const std::string& type)
{
    // The queue runs from oldest to newest, so the first match is the oldest. Those in `apart_`
    // are not searched.
    const auto found = std::ranges::find(open_, type, &BaseGpuPopup::popupType);
    if (!type.empty() && found != open_.end()) (*found)->remove();
}
