/*
 * Shows the places for worn items, and a row of four that keeps them in step with one character.
 * The row decides by the card's grade whether a place is locked or filled, and decides again for
 * the index that a change signal names. effectOn() marks the places that take taps. The two rows
 * differ in the EquipLook they pass down and in what a tap leads to.
 */
#include "game/cards/equipitemslot.h"
#include "game/cards/itemdisplays.h"
#include "game/cards/pointingmotions.h"
#include "game/player/playerdatamanager.h"
#include "game/resources/pictures.h"
#include "game/ui/buttonmanager.h"

// Each place keeps a reference to its look, not a copy, so the look has to outlive it, as the two
// constants below do.
struct EquipLook {
    double scale;
    std::array<double, ItemEquipData::SLOTS> xs;
    bool twoLineNames;
    const char* mark;
    Point markPlace;
    double markScale, arrowX;
};

namespace {

constexpr EquipLook Wide{1, {0, 150, 300, 450}, false, "menu_item_list_effect", {0, -16}, 0.93, 32};
constexpr EquipLook Narrow{0.9, {0, 128, 256, 386}, true, "item_check", {-8, -8}, 1.05, 27};
constexpr MenuText OpensAtSS{181}, OpensAtSSS{182};
const TextStyle LockStyle{.width = 110, .height = 20, .size = 15, .colour = 0x999999};

enum Layer { Frame, Content, Words, Mark, Arrow };

} // namespace

EquipItemSlot::EquipItemSlot(const EquipLook& look) : look_(look)
{
    put(Frame, image("menu_img_item_slot"));
    init(nullptr);
}

void EquipItemSlot::init(const Item& item)
{
    // Undoes a former lock(), which leaves the place disabled.
    able();
    drop(Words);
    itemId_ = item ? item->itemId : ItemDataManager::NO_ITEM;
    if (!item) return void(put(Content, at(10, 10, image("menu_img_item_non"))));
    put(Content, make<ItemFace>(item->itemId, item->enchant()));
    put(Words, at(0, 140, make<ItemInfoNameType>(item->getItemData().itemName, look_.twoLineNames)));
}

void EquipItemSlot::lock(MenuText why)
{
    // This has to come before disable(), because init() enables the place again. It also clears
    // the item id, and its empty picture is then replaced in the same layer.
    init(nullptr);
    focusOff();
    disable();
    put(Content, at(10, 10, image("menu_img_item_lock")));
    put(Words, at(10, 60, make<Text>(LockStyle, why())));
}

void EquipItemSlot::focusOn()
{
    if (!isClickAble()) return;
    put(Mark, at(look_.markPlace, untouchable(image(look_.mark))))->scale(look_.markScale);
    put(Arrow, at(look_.arrowX, -50, make<ItemArrowMotion>()));
}

void EquipItemSlot::focusOff()
{
    drop(Mark);
    drop(Arrow);
}

EquipItemRow::EquipItemRow(const EquipLook& look)
{
    for (int index = 0; auto& slot : slots_) {
        slot = add(at(look.xs[index], 0, make<EquipItemSlot>(look)));
        slot->scale(look.scale);
        slot->panelName = concat("itemSlot", index + 1);
        // The index is captured by value because the loop goes on counting; the third place
        // reports 2.
        slot->select_ui_panel.on(this, [this, index] { slotSelected.emit(index); });
        ++index;
    }
}

void EquipItemRow::setCharData(Card card)
{
    if (card_) card_->itemEquipData.change.off(this);
    card_ = std::move(card);
    for (int index = 0; index < ItemEquipData::SLOTS; ++index) show(index);
    card_->itemEquipData.change.on(this, [this](int index) {
        show(index);
        // A change to one place takes the marks off all four.
        effectOff();
    });
}

void EquipItemRow::show(int index)
{
    // Indices count from 0: an SS card passes here, but index 3 is locked for it on the next line.
    if (index == 2 && card_->grade() < CharInfo::SS_GRADE) return slots_[index]->lock(OpensAtSS);
    if (index == 3 && card_->grade() < CharInfo::SSS_GRADE) return slots_[index]->lock(OpensAtSSS);
    slots_[index]->init(card_->itemEquipData.getItemInvenData(index));
}

void EquipItemRow::effectOn()
{
    for (const auto& slot : slots_) slot->focusOn();
}

void EquipItemRow::effectOff()
{
    for (const auto& slot : slots_) slot->focusOff();
}

EquipItemSlotList::EquipItemSlotList() : EquipItemRow(Wide)
{
    // Measured now that the base constructor has added the places, and put before them among the
    // children.
    addAt(0, touchArea(width(), height())); // a locked place, too, leads on
}

void EquipItemSlotList::complete() { MenuUIEvent::getInstance().select_ui_panel.emit("equipItemSlotList"); }

EquipItemSlotList02::EquipItemSlotList02() : EquipItemRow(Narrow) { }

void EquipItemMover::complete() { sendClick({.buttonType = "char_itembgr_button", .charData = player().equipCharData}); }
