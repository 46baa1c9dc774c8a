// Uses: progress content
#include "benchmarks/figure.h"
#include "engine/core/random.h"
#include "game/guide/guidetablefile.h"
#include "game/player/playerdatamanager.h"
#include "game/player/sortmanager.h"
#include "game/player/tables.h"
#include "game/progress/tables.h"

namespace {

using engine::randomBelow;

StatData anyStats() { return {randomBelow(900), randomBelow(900), randomBelow(900), randomBelow(900)}; }

Card anyCard()
{
    const auto& kinds = CharInfoDataManager::getInstance().records();
    const Card card = make<CharData>();
    // Needs at least one record, so the tables must be built before the first card is made.
    card->charInfoDataId = kinds[randomBelow(int(kinds.size()))]->charInfoId;
    card->statData = anyStats();
    card->level(CharData::MAX_LEVEL);
    card->enchant(CharData::MAX_ENCHANT);
    // Every slot gets an item of its own, so that adding up a card's totals has full equipment to
    // go through.
    for (int slot = 0; slot < ItemEquipData::SLOTS; ++slot) {
        const Item item = make<ItemInvenData>();
        item->statData = anyStats();
        card->itemEquipData.setItemData(slot, item);
    }
    return card;
}

} // namespace

// Building the tables should take under 20 ms; sorting, filtering and adding up a thousand cards, all together, under 1 ms.
int main(int, char** arguments)
{
    Services services;
    GuideManager& guide = GuideManager::getInstance();
    guide.install(readGuideTables(std::filesystem::path(arguments[0]).parent_path() / "content/storage/assets/data", "ja").sheets.value());
    const auto rebuild = [&] {
        guide.reloaded.emit();
        loadPlayerTables();
        loadProgressTables();
    };
    // Besides being timed, this leaves the tables built for the cards that follow.
    figure("player_tables", timed(21, rebuild), "ms");

    CharInventory& inventory = player().charInventory;
    inventory.maxInvenAccount(1000);
    // Ends when the inventory refuses a card, so the limit set above decides how many there are.
    while (inventory.insertCharData(anyCard())) {
    }

    // Writes to a volatile must be carried out, so the compiler cannot drop the work whose result
    // goes here.
    volatile int sink = 0;
    const auto sort = [&] {
        // A fresh clone for each run: a list sorted by the run before would make the later runs
        // measure something else. The cloning is part of the time.
        auto cards = inventory.cloneCharList();
        SortManager::sort(cards, SortManager::S_GRADE, SortManager::T_ASCENDING);
    };
    const auto filter = [&] { sink = int(inventory.getAbleEvolveCharListForGrade(nullptr, CharInfo::B_GRADE).size()); };
    const auto sum = [&] {
        for (const Card& card : inventory.getCharList())
            for (const int total : card->totals()) sink = total;
    };
    figure("cards_1000_sort", timed(101, sort), "ms");
    figure("cards_1000_filter", timed(101, filter), "ms");
    figure("cards_1000_totals", timed(101, sum), "ms");
}
