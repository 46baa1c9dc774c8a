/*
 * Adds to a list page the character's picture, the button for more slots and the sell mode. In
 * that mode taps no longer open things but collect them in picks_, and the sell bar shows their
 * number and total price. Derived pages decide what may be sold and carry out the sale.
 * addInventory must run before the other sell mode methods, since it creates the grid, buttons and
 * bar they use.
 */
#include "game/growth/lists/inventorypage.h"
#include "game/base/dialogs.h"
#include "game/cards/charbigimage.h"
#include "game/menu/extendslotbutton.h"
#include "game/player/chardata.h"
#include "game/resources/gamesound.h"
#include "game/resources/pictures.h"
#include "game/ui/buttonmanager.h"

namespace {

constexpr MenuText TooManyPicks{108};
constexpr auto Picked = "Sound_06";

constexpr Point PicturePlace{48, 74};
constexpr double PictureScale = 646. / 720;
constexpr Rect Dusk{0, 500, 1280, 220}; // the figure sinks into it
constexpr double CountRight = 985;
constexpr Point ExtendPlace{990, 112}, SellModePlace{1080, 112}, SellBarPlace{530.5, 624};

} // namespace

void InventoryPage::addPicture(const CharData& card, Callback<> arrived)
{
    add(at(PicturePlace, make<CharBigImage>(card.charInfo(), std::move(arrived))))->scale(PictureScale);
    add(at(Dusk, image("menu_bg_bottom")));
}

void InventoryPage::addInventory(Ref<PossessionGrid> grid, int criterion, int order)
{
    // This comes first because it sets grid_, which the next line reads.
    addList(std::move(grid), criterion, order, CountRight);
    add(at(ExtendPlace, onBus(make<BaseButton>(ExtendSlotButton))))->data.nSlotType = grid_->slotType;
    selectButton_ = add(at(SellModePlace, make<SellModeButton>(SellModeButton::Select)));
    // Both buttons share one place, and showSellMode keeps just one of them visible.
    cancelButton_ = add(at(SellModePlace, make<SellModeButton>(SellModeButton::Cancel)));
    sellBar_ = add(at(SellBarPlace, make<MenuSellDisplay>()));
    picks_.clear();
    showSellMode(false);

    selectButton_->button_click.on(this, &InventoryPage::enterSellMode);
    cancelButton_->button_click.on(this, &InventoryPage::resetSellMode);
    sellBar_->sellButton->button_click.on(this, [this] {
        // An empty sale is never passed on, so derived pages can count on at least one pick.
        if (!picks_.empty()) sell(picks_);
    });
}

void InventoryPage::enterSellMode() { showSellMode(true); }

void InventoryPage::resetSellMode()
{
    picks_.clear();
    // The marks are taken off everything in the grid, not just the picks.
    for (const Owned& owned : grid_->list) grid_->slotOf(owned).focusSellModeOff();
    showSellMode(false);
}

void InventoryPage::showSellMode(bool on)
{
    on ? sellBar_->open() : sellBar_->close();
    selectButton_->visible = !on;
    cancelButton_->visible = on;
}

void InventoryPage::tapped(const Owned& owned)
{
    // The bar's visibility is the sell mode itself; there is no separate flag to keep in step.
    if (!sellBar_->visible) return open(owned);
    if (maySell(owned)) pick(owned);
}

void InventoryPage::pick(const Owned& owned)
{
    // Erasing first makes a second tap drop the pick, which therefore still works when the limit
    // is reached; only a new pick can be turned away.
    if (!std::erase(picks_, owned)) {
        if (picks_.size() == MenuSellDisplay::MostPicks) return dialogs().message(TooManyPicks(), {});
        picks_.push_back(owned);
    }
    effectSound(Picked);
    grid_->slotOf(owned).focusSellMode();
    double total = 0;
    // The sum is taken afresh after each change: picks worth 100 and 250 show 2 and 350, and
    // dropping the first shows 1 and 250.
    for (const Owned& picked : picks_) total += picked->sell;
    sellBar_->setData(picks_.size(), total);
}
