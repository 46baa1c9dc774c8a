// The lists of cards and items, and the way to the page of items, to which no button leads.
#include "game/cards/equipitemslot.h"
#include "game/growth/lists/possessiongrid.h"
#include "game/player/playerdatamanager.h"
#include "game/ui/buttonmanager.h"
#include "tests/drive/scenario.h"
#include "tests/drive/screen.h"

namespace {

void openItems(Scenario& scenario, Words& words)
{
    const auto& cards = player().charInventory.getCharList();
    const auto wearer = words.empty() ? std::ranges::find(cards, player().equipCharData)
                                      : std::ranges::find(cards, words.integer(), &CharData::charInfoDataId);
    if (wearer == cards.end()) throw Failure("the player has no such card");
    sendClick({.buttonType = ButtonType::CHAR_ITEMMGR_BUTTON, .charData = *wearer});
    scenario.game.until([] { return !screen::all<PossessionGrid>().empty(); }, Scenario::TapLimit);
}

void tapSlot(Scenario& scenario, Words& words)
{
    scenario.tapOnce([name = concat("itemSlot", words.integer())]() -> std::optional<Point> {
        for (EquipItemSlot* slot : screen::all<EquipItemSlot>())
            if (slot->panelName == name) return screen::reach(*slot);
        return {};
    });
}

// The grid begins with the cards or the items of these table ids; without any, it is empty.
Condition listed(Game& game, Words& words)
{
    std::string wanted;
    while (!words.empty()) wanted += concat(words.integer(), ' ');
    return [&game, wanted] {
        const auto grids = screen::all<PossessionGrid>();
        if (grids.empty()) return false;
        std::string ids;
        for (const Owned& owned : grids[0]->list)
            ids += concat(grids[0]->slotType ? as<ItemInvenData>(owned)->itemId : as<CharData>(owned)->charInfoDataId, ' ');
        game.remark = "the grid lists " + ids;
        return wanted.empty() ? ids.empty() : ids.starts_with(wanted);
    };
}

const Topic Growth{{{"open items", openItems}, {"tap slot", tapSlot}}, {{"listed", listed}}};

} // namespace
