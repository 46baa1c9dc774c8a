// The shop's row of cards, and the reveals that no product leads to.
#include "game/menu/menupagecontroller.h"
#include "game/player/playerdatamanager.h"
#include "game/shop/reveal/revealpopup.h"
#include "game/shop/shopitemslotlist.h"
#include "game/ui/popupmanager.h"
#include "tests/drive/monkey.h"
#include "tests/drive/scenario.h"
#include "tests/drive/screen.h"

namespace {

// The drag in buy runs between these two points, 700 apart at the height of the cards.
constexpr double RowY = 400, LeftEdge = 300, RightEdge = 1000;

// Gives null when no card on the screen carries that product. The wait in buy uses this as its
// test, and the tap asks anew each time instead of keeping a pointer.
ShopItemSlotButton* buttonOf(int product)
{
    for (auto* button : screen::all<ShopItemSlotButton>())
        if (button->data.itemIndex == product) return button;
    return nullptr;
}

void buy(Scenario& scenario, Words& words)
{
    const int product = words.integer();
    Game& game = scenario.game;
    if (!game.until([=] { return buttonOf(product); }, Scenario::TapLimit)) throw Failure("that product is not on offer here");
    // A card that is only partly off the stage counts as off it. One hidden at the left is pulled
    // right, one at the right is pulled left, by a single drag.
    if (const Rect place = buttonOf(product)->boundsIn(nullptr); place.x < 0 || place.right() > engine::Stage::Width) {
        const Point left{LeftEdge, RowY}, right{RightEdge, RowY};
        place.x < 0 ? game.drag(left, right) : game.drag(right, left);
        // While the row still scrolls, a point taken from the card would be out of date by the
        // time of the tap.
        game.until([] { return !screen::all<ShopItemSlotList>().at(0)->isScroll(); }, Scenario::TapLimit);
    }
    scenario.tapOnce([=] { return buttonOf(product) ? screen::reach(*buttonOf(product)) : std::nullopt; });
}

void reveal(Scenario& scenario, Words& words)
{
    const std::string type = words.word();
    const auto popup = std::dynamic_pointer_cast<RevealPopup>(popups().getPopup(type));
    if (!popup) throw Failure("that is no reveal");
    const auto newestFirst = [](const auto& list) { return std::vector(list.rbegin(), list.rend()); };
    // The ending of the name alone decides: such popups get the items, and every other reveal gets
    // the characters.
    if (type.ends_with("item_popup"))
        popup->setItem(newestFirst(player().itemInventory.getItemInvenDataList()));
    else
        popup->setChar(newestFirst(player().charInventory.getCharList()));
    // A further word is optional and names the product to offer again.
    if (!words.empty()) popup->offerOneMore(ShopDataManager::getInstance()[words.integer()], "");
    scenario.game.step();
}

void freeCharge(Scenario&, Words&)
{
    const auto rows = screen::all<ShopItemSlotList>();
    if (rows.empty()) throw Failure("no row of products is shown");
    rows.front()->freeAD_Init();
}

// A plain monkey is out of the shop within a few taps. This one is led back.
void shopMonkey(Scenario& scenario, Words& words)
{
    Monkey monkey(scenario.game, scenario.seed);
    for (int taps = words.integer(); taps > 0; --taps) {
        menu().changeMenuPage(MenuPageInfo::SHOP_SCENE);
        monkey.play(1);
    }
}

Condition shopTab(Game&, Words& words)
{
    // The number is read once, while the line is parsed, but the page is looked up at each check.
    // No page means false.
    return [tab = words.integer()] {
        const auto page = menu().getMenuPage(MenuPageInfo::SHOP_SCENE);
        return page && page->selectedTab() == tab;
    };
}

const Topic Shop{{{"buy", buy}, {"reveal", reveal}, {"free charge", freeCharge}, {"shop monkey", shopMonkey}}, {{"shop tab", shopTab}}};

} // namespace
