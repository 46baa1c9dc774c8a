/*
 * Prices a repeat of a draw: the constructor fixes the label, and `setItemIndex` puts the product
 * id into the button's data and shows the price.
 */
#include "game/shop/reveal/onemorechancebutton.h"
#include "game/player/shopdata.h"
#include "game/ui/pricetag.h"

namespace {

constexpr ButtonText OneMore{64};
constexpr Point IconPlace{12, 24};
constexpr Rect Amount{50, 29, 90, 28}, Label{108, -2, 200, 90};

} // namespace

OneMoreChanceButton::OneMoreChanceButton()
    : BaseButton(ButtonTypeB.as(ButtonType::ONE_MORE_BUY_BUTTON).sized(302, 86).labelled(OneMore, 28))
{
    at(Label, label_);
}

void OneMoreChanceButton::setItemIndex(int priceType, double price, int productId)
{
    data.itemIndex = productId;
    // The old tag goes first, so that a second call replaces the price rather than laying one over
    // the other.
    discard(price_);
    price_ = add(untouchable(make<PriceTag>(priceType, price)));
    price_->setImagePos(IconPlace.x, IconPlace.y);
    price_->setTextPos(Amount.x, Amount.y);
    price_->setTextFieldSize(Amount.width, Amount.height);
}
