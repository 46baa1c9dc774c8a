#pragma once
#include "game/player/grade.h"
#include "game/player/guidetable.h"
#include "game/player/statdata.h"

// A kind of item that a card can wear to raise its stats.
struct ItemData {
    static constexpr auto SHEET = "Item";
    static std::optional<ItemData> read(GuideRow);

    int itemId = 0;         // the server's `itemCode`
    std::string resourceid; // how the names of its pictures begin
    std::string itemName;
    int grade = 0;
    StatData statData;
    int gold = 0;
    int unequipType = 0; // taking it off costs `unequipPrice` in this `PriceType`
    double unequipPrice = 0;
    std::array<int, StatData::COUNT> enchantGains{}; // by stat, with each upgrade step
    mutable int type = 0;                            // the stat that it stands for, or 4 for a mix; its manager fills it in

    std::string getType() const; // that stat's name
    StatData statsAt(int enchant) const;
};

class ItemDataManager : public GuideTable<ItemDataManager, ItemData, &ItemData::itemId> {
public:
    static constexpr int NO_ITEM = -1;

    ItemDataManager();

    const auto& getItemDataList() const { return records(); }
    Ref<const ItemData> getItemInfoData(int id) const { return find(id); }
    std::string getItemImage(int id) const; // empty for `NO_ITEM`, "0" for an unknown one
    std::string getItemName(int id) const { return (*this)[id].itemName; }
    std::string getItemGrade(int id) const { return gradeLetter((*this)[id].grade); }
};
