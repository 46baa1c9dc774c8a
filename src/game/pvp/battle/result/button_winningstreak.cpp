/*
 * Offers to keep a winning streak for a price. setNum() sets the streak and its price and must
 * come before showKept(), which repeats that number.
 */
#include "game/pvp/battle/result/button_winningstreak.h"
#include "game/player/pvpformulas.h"
#include "game/player/shopdata.h"
#include "game/ui/pricetag.h"

namespace {

constexpr MenuText WinsKept{384}, KeepWins{385};

constexpr auto Look = ButtonLook{ButtonType::RESULT_MAINTAIN_WIN_STREAK, CancleButton.skin}.sized(279, 62);
constexpr Rect Caption{114.5, 5, 180, 50};
constexpr double KeptX = 109.5;
constexpr double TagMiddle = 50, TagY = 8, TagHeight = 48; // well clear of the caption, or price and streak read as one number

} // namespace

Button_WinningStreak::Button_WinningStreak() : BaseButton(Look)
{
    caption_ = add(at(Caption, make<Text>(TextStyle{.size = 22, .align = Align::Left})));
    // Made here to be measured and placed, but not added until setNum() knows the price.
    priceTag_ = make<PriceTag>(PriceType::CUBIC, price_);
    at(TagMiddle - priceTag_->width() / 2, TagY, priceTag_)->scale(TagHeight / priceTag_->height());
}

void Button_WinningStreak::setNum(int wins)
{
    wins_ = wins;
    price_ = streakPrice(wins);
    caption_->text(concat(wins, " ", KeepWins()));
    add(priceTag_)->setText(concat(price_));
}

void Button_WinningStreak::showKept()
{
    caption_->text(concat(wins_, WinsKept()));
    caption_->x = KeptX;
    // The offer is over, so the button must not be pressed again.
    disable();
}
