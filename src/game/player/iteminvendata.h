#pragma once
#include "game/player/enchantdata.h"
#include "game/player/itemdata.h"
#include "game/player/possession.h"

// One owned item. It lies in the item inventory or in one slot of one card's equipment.
struct ItemInvenData : Possession {
    static constexpr int MAX_ENCHANT = 10;
    static constexpr auto ENCHANT_KIND = EnchantData::ITEM;

    std::string itemNo; // the server's number of this very item
    int itemId = 0;

    // The upgrade step, and the failure points gathered since the last success. Setting either announces `change`.
    int enchant() const { return enchant_; }
    int point() const { return point_; }
    void enchant(int step) { set(enchant_, step); }
    void point(int points) { set(point_, points); }
    bool isAbleEnchant() const { return enchant_ < MAX_ENCHANT; }

    const ItemData& getItemData() const { return ItemDataManager::getInstance()[itemId]; } // an empty record for an unknown id
    int grade() const { return getItemData().grade; }
    int getItemStat(int stat) const { return statData[stat]; }

private:
    void set(int& field, int value)
    {
        field = value;
        update();
    }

    int enchant_ = 0, point_ = 0;
};

using Item = Ref<ItemInvenData>;
