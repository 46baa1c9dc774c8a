/*
 * Shows an icon for each event buff that is running and keeps the row up to date. Every 30 frames
 * it holds the buff records against the server's time, adds and removes slots, and closes the
 * gaps.
 */
#include "game/home/systembuffslotlist.h"
#include "game/base/gameinfo.h"
#include "game/player/buffdata.h"
#include "game/resources/pictures.h"
#include "game/ui/menuuipanel.h"

constexpr double SlotStep = 48, TooltipX = 10;
constexpr int FramesBetweenChecks = 30;

class SystemBuffSlotList::SystemBuffSlot : public MenuUIPanel {
public:
    explicit SystemBuffSlot(Ref<const BuffData> shown) : buff(std::move(shown)) { add(image(buff->resourceId)); }

    const Ref<const BuffData> buff;

private:
    void complete() override { describe(buff->desc, {TooltipX, height()}, "bottom"); }
};

SystemBuffSlotList::SystemBuffSlotList()
{
    onFrame({this, &SystemBuffSlotList::countFrame});
    // Fills the row at once, not after the first 30 frames.
    check();
}

void SystemBuffSlotList::countFrame()
{
    if (++frames_ % FramesBetweenChecks == 0) check();
}

void SystemBuffSlotList::check()
{
    const double now = gameInfo().getGameServerTime();
    for (const auto& buff : BuffDataManager::getInstance().records()) {
        const auto slot = std::ranges::find(slots_, buff->index, [](const auto& shown) { return shown->buff->index; });
        // Both answers are taken before the vector changes. `push_back` may invalidate `slot`, but
        // it runs only when `hasSlot` is false, and then the erase below is out of reach.
        const bool running = buff->activeAt(now), hasSlot = slot != slots_.end();
        if (running && !hasSlot) slots_.push_back(add(make<SystemBuffSlot>(buff)));
        if (!running && hasSlot) {
            (*slot)->remove();
            slots_.erase(slot);
        }
    }
    for (size_t i = 0; i < slots_.size(); ++i) slots_[i]->x = i * SlotStep;
}
