// Cards and items on the screen, by their table ids.
#include "game/cards/charinfoslot.h"
#include "game/cards/itemslot.h"
#include "game/ui/scroller.h"
#include "tests/drive/scenario.h"
#include "tests/drive/screen.h"

namespace {

int idOf(const CharInfoSlot& slot) { return slot.charData() ? slot.charData()->charInfoDataId : -1; }
int idOf(const ItemSlot& slot) { return slot.itemInvenData() ? slot.itemInvenData()->itemId : -1; }

// A card takes no touches itself: the finger must land on whatever holds it, and not on a dialog above.
template <class Slot> std::optional<Point> reach(int id)
{
    const auto slots = screen::all<Slot>();
    for (const Slot* slot : slots | std::views::reverse) {
        const Point place = slot->toStage({Slot::Width / 2, Slot::Height / 2});
        const Container* holder = slot->parent();
        for (const Container* above = holder; above; above = above->parent())
            if (dynamic_cast<const Scroller*>(above)) holder = above;
        if (idOf(*slot) == id && holder->contains(engine::stage().root->hitTest(place))) return place;
    }
    return {};
}

template <class Slot> void tap(Scenario& scenario, Words& words)
{
    scenario.tapOnce([id = words.integer()] { return reach<Slot>(id); });
}

template <class Slot> Condition shown(Game&, Words& words)
{
    return
        [id = words.integer()] { return std::ranges::any_of(screen::all<Slot>(), [id](const Slot* slot) { return idOf(*slot) == id; }); };
}

const Topic Cards{
    {{"tap card", tap<CharInfoSlot>}, {"tap item", tap<ItemSlot>}},
    {{"card", shown<CharInfoSlot>}, {"item", shown<ItemSlot>}},
};

} // namespace
