/*
 * Builds a price from an icon and a text laid out once, in the constructor. The setters change the
 * colour, place or field of those same two children and do not lay them out again.
 */
#include "game/ui/pricetag.h"
#include "game/base/formatting.h"
#include "game/player/shopdata.h"
#include "game/resources/pictures.h"
#include "game/ui/look.h"

namespace {

constexpr double Gap = 10, Lift = 3;

Ref<Image> iconOf(int priceType)
{
    // An unknown type gets an empty image instead of null, so the constructor can still measure
    // and place the icon.
    switch (priceType) {
    case PriceType::GOLD: return image("menu_icon_gold");
    case PriceType::CUBIC: return at(0, -Lift, image("menu_icon_diamond"));
    case PriceType::TICKET: return image("menu_icon_ticket");
    case PriceType::PVP: return image("menu_icon_rank");
    default: return make<Image>();
    }
}

} // namespace

PriceTag::PriceTag(int priceType, double price)
{
    icon_ = add(iconOf(priceType));
    amount_ =
        add(make<Text>(TextStyle{.size = 26, .colour = priceType == PriceType::GOLD ? Palette::Gold : Palette::White}, insertComma(price)));
    // Centres the amount on the icon's height, then raises it by `Lift`: an icon 40 high and a
    // text 30 high give y = 5 - 3 = 2.
    setTextPos(icon_->width() + Gap, (icon_->height() - amount_->height()) / 2 - Lift);
}

void PriceTag::setTextFieldSize(double width, double height, Align align, double size)
{
    sized(width, height, amount_)->style.align = align;
    if (size > 0) amount_->style.size = size;
}
