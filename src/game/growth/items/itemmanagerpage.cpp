/*
 * Shows one character's item slots next to the grid of unworn items, and joins the two when an
 * item is put on. Equipping takes several steps: a tap opens the item's dialog, its equip button
 * makes the item the grid's selection and lights the slots, and a tap on a slot then sends both
 * out as an event. The grid's selection is the only record of the waiting item, so it and the slot
 * effect must change together. The contents are built only after the character's picture has
 * arrived.
 */
#include "game/growth/items/itemmanagerpage.h"
#include "game/cards/equipcharinfoslot.h"
#include "game/growth/items/itempopups.h"
#include "game/player/playerdatamanager.h"
#include "game/player/sortmanager.h"
#include "game/ui/buttonmanager.h"
#include "game/ui/popupmanager.h"

namespace {

constexpr Point PlatePlace{8, 436}, SlotsPlace{9, 560}; // any lower, and the screen's edge would cut off the items' names
constexpr double DimWhileSorting = 0.5;

} // namespace

void ItemManagerPage::setData(Ref<MenuPageData> data)
{
    BaseMenuPage::setData(std::move(data));
    removeChildren();
    // Until build has run again there are no slots, and cancleItem and resetItemList use this null
    // to do nothing.
    slots_ = nullptr;
    card_ = data_ && data_->charData ? data_->charData : player().selectCharData;
    // A card marked gone is replaced by the main character, even if the page data named it.
    if (!card_ || card_->gone) card_ = player().equipCharData;
    if (card_) addPicture(*card_, {this, &ItemManagerPage::build});
}

void ItemManagerPage::build()
{
    add(at(PlatePlace, make<EquipCharInfoSlot>(card_, EquipCharInfoSlot::ShortWithoutLevel)));
    slots_ = add(at(SlotsPlace, make<EquipItemSlotList02>()));
    slots_->setCharData(card_);
    slots_->slotSelected.on(this, &ItemManagerPage::slotTapped);

    // The items stay in the order in which they came until the first pick, whatever the drop-downs say.
    addInventory(make<ItemManagerList>(player().itemInventory.getItemInvenDataList()), SortManager::S_RECENT, SortManager::T_ASCENDING);
    // No real pick equals -1, so the first one in either drop-down sorts, even if it names what is
    // already shown.
    lastPicks_ = {-1, -1};
    grid_->layOut();
    // addList puts the catcher behind the grid; trading places brings it in front, where its half
    // alpha dims the items.
    swap(sorts_->catcher.get(), grid_.get());
    sorts_->catcher->alpha = DimWhileSorting;
}

void ItemManagerPage::open(const Owned& owned)
{
    // A second tap on the waiting item takes the choice back.
    if (owned == grid_->selected()) return cancleItem();
    const Item item = as<ItemInvenData>(owned);
    const auto dialog = popups().getPopup<ItemInfoPopup>();
    dialog->setItemData(item);
    dialog->button_click.on(this, [this, item] { choose(item); });
}

void ItemManagerPage::choose(const Item& item)
{
    grid_->select(item);
    slots_->effectOn();
}

void ItemManagerPage::cancleItem()
{
    if (!slots_) return;
    grid_->select(nullptr);
    slots_->effectOff();
}

void ItemManagerPage::slotTapped(int index)
{
    // With an item waiting, the tap says where it goes; otherwise it shows what the slot holds,
    // and an empty slot does nothing.
    if (grid_->selected())
        MenuUIEvent::getInstance().equip_item.emit(card_, as<ItemInvenData>(grid_->selected()), index);
    else if (card_->itemEquipData.getItemInvenData(index))
        popups().getPopup<ItemInfoEquipPopup>()->setData(card_, index);
}

void ItemManagerPage::resetItemList()
{
    if (!slots_) return;
    auto& list = grid_->list;
    const size_t known = list.size();
    // Each newcomer goes to the very front, so the last one found ends up first: a grid of A B and
    // an inventory of A B C D give D C A B.
    for (const Owned item : player().itemInventory.getItemInvenDataList())
        if (!std::ranges::count(list, item)) list.insert(list.begin(), item);
    if (list.size() > known) grid_->layOut();
    showCount();
}

void ItemManagerPage::enterSellMode()
{
    // Taps now mean picks for a sale, so an item waiting for a slot is let go first.
    cancleItem();
    InventoryPage::enterSellMode();
}

void ItemManagerPage::sell(const std::vector<Owned>& picks)
{
    sendClick({.buttonType = ButtonType::ITEM_SELL_BUTTON, .itemInventData = as<ItemInvenData>(picks)});
}

void ItemManagerPage::sortPicked(int sortKind)
{
    const int pick = sortKind == SortManager::SK_TYPE ? sorts_->criterion() : sorts_->order();
    // Choosing the same entry again changes nothing, so the list is not sorted anew.
    if (std::exchange(lastPicks_[sortKind], pick) == pick) return;
    sortList();
    grid_->layOut();
}

void ItemManagerPage::inventoryChanged(bool)
{
    resetSellMode();
    if (!grid_->selected()) cancleItem(); // or the slots would go on waiting for one that has left
}
