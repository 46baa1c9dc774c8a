#pragma once
#include "game/player/chardata.h"
#include "game/ui/gpupopuptypea.h"
#include "game/ui/popuptype.h"

// One item: its picture, the stats that it raises, and three things to do with it. Each of them closes the dialog.
class ItemPopup : public GpuPopupTypeA {
protected:
    void showItem(const ItemInvenData&, const StatData& linesFor); // a line for each stat that is not 0 there
    void addAction(int place, const ButtonLook&, ButtonClickData = {});
};

// Of the inventory. Its equip button says `button_click`.
struct ItemInfoPopup : ItemPopup {
    static constexpr auto type = PopupType::ITEM_EQUIP_INFO_POPUP;
    void setItemData(const Item&);
};

// One that is worn.
struct ItemInfoEquipPopup : ItemPopup {
    static constexpr auto type = PopupType::ITEM_INFO_POPUP;
    void setData(const Card&, int slot);
};

// Warns that an item put over another destroys it, and shows the character's stats with either. Its OK only says `button_click`.
class ItemEquipPopup : public GpuPopupTypeA {
public:
    static constexpr auto type = PopupType::ITEM_EQUIP_CONFIRM_POPUP;
    void setData(const CharData&, int slot, const ItemInvenData& replacement);

private:
    void addPanel(double x, const std::string& label, const CharData&, int slot, const ItemInvenData&);
};
