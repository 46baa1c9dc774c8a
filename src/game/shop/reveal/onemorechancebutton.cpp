#include "game/shop/reveal/onemorechancebutton.h"
#include "game/player/shopdata.h"
#include "game/ui/label.h"
#include "game/ui/pricetag.h"

namespace {

constexpr ButtonText OneMore{64};
constexpr MenuText Discount{431};
constexpr Point IconPlace{16, 24};
constexpr Rect Amount{58, 28, 90, 30}, Label{150, 12, 138, 40}, DiscountLabel{150, 50, 138, 24};

} // namespace

OneMoreChanceButton::OneMoreChanceButton()
    : BaseButton(ButtonTypeB.as(ButtonType::ONE_MORE_BUY_BUTTON).sized(302, 86).labelled(OneMore, 28))
{
    at(Label, label_);
    add(label(DiscountLabel, 18, Palette::Amber, Discount(RepeatDiscount)));
}

void OneMoreChanceButton::setItemIndex(int priceType, double price, int productId)
{
    data.itemIndex = productId;
    discard(price_);
    price_ = add(untouchable(make<PriceTag>(priceType, price)));
    price_->setImagePos(IconPlace.x, IconPlace.y);
    price_->setTextPos(Amount.x, Amount.y);
    price_->setTextFieldSize(Amount.width, Amount.height);
}
