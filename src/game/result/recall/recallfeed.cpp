/*
 * Scrolls a chapter's lines upwards through a clipped window, one focused line at a time. A slot
 * signals when it has been read, which moves the focus and shifts the whole column; a slot that
 * has left at the top is dropped, and when none remain the column is built anew.
 */
#include "game/result/recall/recallfeed.h"

namespace {

constexpr Rect Window{0, 0, 966, 371};
constexpr double EntryY = 370, FocusY = EntryY / 2, ExitGap = 10;

Ref<RecallSlot> slotFor(const RecallModel& line)
{
    if (line.Script_Type == 0) return make<RecallSlot1>(line);
    return line.Script_Type == 1 ? make<RecallSlot2>(line) : nullptr;
}

} // namespace

RecallFeed::RecallFeed(std::vector<RecallModel> lines) : lines_(std::move(lines))
{
    clip = Window;
    touchable = false;
    start();
}

void RecallFeed::start()
{
    double top = EntryY;
    int target = 0;
    for (const RecallModel& line : lines_) {
        const auto slot = slotFor(line);
        // Lines of a type other than 0 or 1 are left out and take no room.
        if (!slot) continue;
        slot->isFocus = slots_.empty();
        // Centres the first line: with a height of 100 it goes to 185 - 50 = 135, and the others
        // queue below it.
        if (slot->isFocus) target = int(FocusY - slot->height() / 2);
        slots_.push_back(add(at(0, top, slot)));
        slot->nextSlot.on(this, &RecallFeed::onNextSlot);
        slot->removeSlot.on(this, [this, gone = slot.get()] { onRemoveSlot(gone); });
        slot->goY(target);
        top += slot->height() + slot->yGep;
        target += int(slot->height() + slot->yGep);
    }
}

void RecallFeed::onNextSlot()
{
    const auto read = std::ranges::find(slots_, true, &RecallSlot::isFocus), next = read + 1;
    (*read)->isFocus = false;
    if (next != slots_.end()) (*next)->isFocus = true;
    // A next line at 240 with height 60 gives 240 + 30 - 185 = 85, which centres it. After the
    // last, the shift puts its bottom at -10, above the edge as goY requires for removal.
    const int shift = int(next != slots_.end() ? (*next)->y + (*next)->height() / 2 - FocusY : (*read)->y + (*read)->height() + ExitGap);
    for (const auto& slot : slots_) slot->goY(int(slot->y) - shift);
}

void RecallFeed::onRemoveSlot(const RecallSlot* gone)
{
    const auto slot = std::ranges::find_if(slots_, [gone](const auto& one) { return one.get() == gone; });
    (*slot)->remove();
    slots_.erase(slot);
    if (slots_.empty()) start();
}
