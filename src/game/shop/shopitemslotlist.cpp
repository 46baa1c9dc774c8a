/*
 * Fills a sideways row with cards, 280 apart, and passes their buy clicks on through one signal,
 * so the owner needs a single listener.
 */
#include "game/shop/shopitemslotlist.h"

ShopItemSlotList::ShopItemSlotList(int shopType, double width, double height) : ScrollContainer(width, height)
{
    vertical = false;
    for (const auto& product : ShopDataManager::getInstance().getShopListType(shopType)) {
        const auto card = content->add(at(cards_.size() * ShopItemSlot::Width, 0, make<ShopItemSlot>(*product)));
        card->buyButton->button_click.on(this, [this](const ButtonClickData& click) { button_click.emit(click); });
        cards_.push_back(card);
    }
}

void ShopItemSlotList::freeAD_Init()
{
    // Shifts the row to free the first place. It must run once: a second call would shift again
    // and lay another card over the first.
    for (const auto& card : cards_) card->x += ShopItemSlot::Width;
    content->add(make<ShopMonetizeItemSlot>());
}

void ShopItemSlotList::sparkle(bool moving)
{
    for (const auto& card : cards_) card->sparkle(moving);
}
