#pragma once
#include "game/guide/texts.h"
#include "game/player/chardata.h"
#include "game/ui/menuuipanel.h"

// The four places in which a character wears items. They come in two looks.
struct EquipLook;

// One place: empty, filled or locked. While an item waits to be put on, an open one is marked by an arrow.
class EquipItemSlot : public MenuUIPanel {
public:
    explicit EquipItemSlot(const EquipLook&);

    void init(const Item&);  // none leaves it empty; either opens it
    void lock(MenuText why); // it shows no item and takes no taps
    void focusOn();
    void focusOff();
    int itemDataId() const { return itemId_; }

private:
    const EquipLook& look_;
    int itemId_ = ItemDataManager::NO_ITEM;
};

// All four in a row. It follows what its character wears; the third place opens at SS and the fourth at SSS.
class EquipItemRow : public MenuUIPanel {
public:
    Signal<int /* index */> slotSelected;

    void setCharData(Card);
    void effectOn();
    void effectOff();

protected:
    explicit EquipItemRow(const EquipLook&);

private:
    void show(int index);

    Card card_;
    std::array<Ref<EquipItemSlot>, ItemEquipData::SLOTS> slots_;
};

// The wide row, where a tap leads to the page of items.
class EquipItemSlotList : public EquipItemRow {
public:
    EquipItemSlotList();

private:
    void complete() override;
};

// The row on that page.
struct EquipItemSlotList02 : EquipItemRow {
    EquipItemSlotList02();
};

// An unseen area whose tap opens the main character's items.
class EquipItemMover : public MenuUIPanel {
public:
    EquipItemMover(double width, double height) { createPanel(width, height); }

private:
    void complete() override;
};
