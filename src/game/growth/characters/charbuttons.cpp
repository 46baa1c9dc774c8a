/*
 * Gives card buttons the card that their click sends along, both alone and as a list of one. The
 * level-up button also listens to its card and renews its price after each level gained.
 */
#include "game/growth/characters/charbuttons.h"
#include "game/player/shopdata.h"
#include "game/ui/buttonmanager.h"
#include "game/ui/pricetag.h"

namespace {

constexpr MenuText LevelUpLabel{16};

constexpr double LabelY = 11, PriceY = 51, PriceScale = 0.85;

} // namespace

CharButton::CharButton(const ButtonLook& look, const Card& card) : BaseButton(look)
{
    data.charData = card;
    data.charList = {card};
    button_click.on(this, sendClick);
}

CharLevelupButton::CharLevelupButton(const Card& card)
    : CharButton(GrowthButton.as(ButtonType::CHAR_LEVELUP_BUTTON).labelled(LevelUpLabel, 26), card)
{
    label_->y = LabelY;
    card->char_levelup.on(this, &CharLevelupButton::showPrice);
    showPrice();
}

void CharLevelupButton::showPrice()
{
    // Runs again at every level, so the previous tag has to go first or the prices would pile up.
    discard(price_);
    const int price = levelUpPrice(*data.charData);
    const auto tag = make<PriceTag>(PriceType::CUBIC, price);
    tag->setText(concat(price)); // without a comma
    price_ = add(tag);
    price_->scale(PriceScale);
    at((contentBounds().width - price_->width()) / 2, PriceY, price_);
    if (data.charData->isMaxLevel()) disable();
}

// The table counts from 0 and levels from 1: a card at level 5 reads entry 4.
int levelUpPrice(const CharData& card) { return CharLevelDataManager::getInstance().getCharLevelData(card.level() - 1).levelCash; }
