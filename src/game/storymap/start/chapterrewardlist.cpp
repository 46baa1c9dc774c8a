/*
 * Shows the flagged character and item rewards in a strip that scrolls sideways, with one shared
 * bubble that describes the entry selected. The constructor makes the entries and gives them their
 * places, but they enter the strip only when the delayed layOut() runs. Until then entries_ holds
 * them.
 */
#include "game/storymap/start/chapterrewardlist.h"
#include "engine/core/scheduler.h"
#include "engine/display/stage.h"
#include "game/cards/charinfoslot.h"
#include "game/cards/itemdisplays.h"
#include "game/resources/pictures.h"

namespace {

constexpr Point StripSize{644, 147};
constexpr Rect CardBox{0, 0, 98, 147}, ItemBox{0, 15, 130, 130};
constexpr double Gap = 26, BubbleTip = 8, LayOutDelay = 0.1;

std::vector<int> shownOf(const std::vector<std::string>& ids, const std::vector<std::string>& flags)
{
    // Ids and flags are paired by position, and the longer list is cut to the shorter. Ids "5",
    // "9", "4" with flags "1", "0" give just 5: 9 is switched off and 4 has no flag.
    std::vector<int> shown;
    for (size_t i = 0; i < std::min(ids.size(), flags.size()); ++i)
        if (engine::toNumber(flags[i]) != 0) shown.push_back(engine::toInt(ids[i]));
    return shown;
}

} // namespace

ChapterRewardList::ChapterRewardList(const ChapterInfoModel& chapter)
{
    strip_ = add(make<engine::ScrollContainer>(StripSize.x, StripSize.y));
    strip_->vertical = false;
    // Added after the strip so that it is drawn above the entries.
    bubble_ = add(make<RewardInfoPanel>());

    // An id without data is passed over before addEntry(), so it leaves no gap in the row.
    for (const int id : shownOf(chapter.charRewardList, chapter.charImpList))
        if (const auto info = CharInfoDataManager::getInstance().getCharInfoData(id)) addCard(info);
    for (const int id : shownOf(chapter.itemRewardList, chapter.itemImpList))
        if (const auto item = ItemDataManager::getInstance().getItemInfoData(id)) addItem(item);
    engine::after(LayOutDelay, {this, &ChapterRewardList::layOut});

    // Listens at the root, not at the list, so that a press elsewhere on the stage also puts the
    // bubble away.
    engine::stage().root->touched.on(this, [this](const Touch& touch) {
        if (touch.phase == Touch::Began) bubble_->endMotion();
    });
}

void ChapterRewardList::addCard(Ref<const CharInfoData> info)
{
    const auto face = addEntry(CardBox, [this, info] { bubble_->initChar(*info); })->add(make<CharInfoSlot>(*info));
    face->scaleX = CardBox.width / CharInfoSlot::Width;
    face->scaleY = CardBox.height / CharInfoSlot::Height;
}

void ChapterRewardList::addItem(Ref<const ItemData> item)
{
    const auto entry = addEntry(ItemBox, [this, item] { bubble_->initItem(*item); });
    entry->add(image("menu_img_item_slot"));
    entry->add(make<ItemFace>(item->itemId));
}

Ref<MenuUIPanel> ChapterRewardList::addEntry(Rect box, std::function<void()> describe)
{
    // Takes the current place and moves nextX_ on to the next. Two cards stand at 0 and 124, and
    // an item after them at 248.
    box.x = std::exchange(nextX_, nextX_ + box.width + Gap);
    const auto entry = entries_.emplace_back(at(box.x, box.y, make<MenuUIPanel>()));
    entry->createPanel(box.width, box.height);
    entry->select_ui_panel.on(this, [this, box, describe] {
        // Turns the place in the strip into one in the visible list: with the strip scrolled to
        // 200, an entry at 248 lies at 48.
        const double left = box.x - strip_->position().x;
        if (left > LIST_WIDTH) return;
        // The bubble must be filled before its width is read below. The limit keeps its right half
        // inside the list: a bubble 200 wide is centred no further right than LIST_WIDTH - 100.
        describe();
        at(std::min(left + box.width / 2, LIST_WIDTH - bubble_->fullWidth() / 2), BubbleTip, bubble_);
    });
    return entry;
}

void ChapterRewardList::layOut()
{
    // The exchange empties entries_ as the strip takes them over, so a second call would add
    // nothing twice.
    for (const auto& entry : std::exchange(entries_, {})) strip_->content->add(entry);
}
