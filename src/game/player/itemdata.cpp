/*
 * Turns rows of the guide's item sheet into records and answers questions about them. The base
 * class fills the table first; the constructor then adds each item's kind from the collection
 * sheet. Lookups afterwards work on those finished records.
 */
#include "game/player/itemdata.h"
#include "game/guide/stattexts.h"
#include "game/guide/textids.h"
#include "game/guide/texts.h"

std::optional<ItemData> ItemData::read(GuideRow row)
{
    if (!row) return {};
    return ItemData{
        .itemId = row.integer(1),
        .resourceid = row.text(2),
        .itemName = row.text(3),
        .grade = row.integer(4),
        .statData = {row.integer(5), row.integer(6), row.integer(7), row.integer(8)},
        .gold = row.integer(9),
        .unequipType = row.integer(10),
        .unequipPrice = realAt(row, 11),
        .enchantGains = {row.integer(12), row.integer(13), row.integer(14), row.integer(15)},
    };
}

std::string ItemData::getType() const
{
    // The four stats name themselves, the number just past them stands for a mix, and any other
    // number gives an empty name.
    if (StatData::isStat(type)) return StatInfo::getstatName(type);
    return type == StatData::COUNT ? menuText(MenuScript::STAT_COMPLEX) : "";
}

StatData ItemData::statsAt(int enchant) const
{
    StatData stats;
    // Each step adds the same gain: base 10 with a gain of 3 is 22 at step 4. The sum is made in
    // double, so a large product cannot overflow an int.
    for (int stat = 0; stat < StatData::COUNT; ++stat)
        stats.set(stat, engine::toInt(statData[stat] + double(enchant) * enchantGains[stat]));
    return stats;
}

// The sheet of items does not tell their kinds; that of their album does.
ItemDataManager::ItemDataManager()
{
    // Rows without an item number or with an unknown one are skipped. An item listed twice keeps
    // the later row's kind, and an unlisted one keeps 0.
    for (const GuideRow row : guideSheet("Item_Collection").rows())
        if (const auto item = row.has(2) ? find(row.integer(2)) : nullptr) item->type = row.integer(4);
}

std::string ItemDataManager::getItemImage(int id) const
{
    if (id == NO_ITEM) return "";
    const auto item = find(id);
    return item ? item->resourceid : "0";
}
