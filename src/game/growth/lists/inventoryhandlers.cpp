/*
 * Carries out sales of characters and items and the purchase of more inventory slots. Each handler
 * checks the click and then opens a question, and the request goes out only when its button is
 * pressed. Sold things leave the local inventory only after the server reports success.
 */
#include "game/growth/lists/inventoryhandlers.h"
#include "game/api/userdataserver.h"
#include "game/base/gameinfo.h"
#include "game/growth/pricequestions.h"
#include "game/menu/menupagecontroller.h"
#include "game/menu/menuquestions.h"
#include "game/player/playerdatamanager.h"
#include "game/player/shopdata.h"
#include "game/resources/gamesound.h"
#include "game/ui/popupmanager.h"

namespace {

constexpr MenuText TooPoorForSlots{7}, BuyCubic{10}, AtMostSlots{82};
constexpr auto CardsSold = "Sound_19", ItemsSold = "Sound_29";

constexpr int SlotStep = 5, SlotPrice = 10; // cubic

struct Room {
    int capacity = 0, most = 0;
};

Room roomOf(int slotType)
{
    if (slotType == UserDataServer::CHAR_INVEN) return {player().charInventory.maxInvenAccount(), gameInfo().CHAR_MAX_SLOT_COUNT};
    if (slotType == UserDataServer::ITEM_INVEN) return {player().itemInventory.maxInvenAccount(), gameInfo().ITEM_MAX_SLOT_COUNT};
    // An unknown type has no room at all, so ExtendSlotHandler finds 0 + 5 above 0 and refuses it.
    return {};
}

} // namespace

void SellCharHandler::run()
{
    const auto cards = request_.click.charList;
    if (cards.empty()) return;
    // The cards and the way back are copied into the callback, which runs long after this method
    // has returned.
    const auto sold = [cards, leave = request_.backKeyPress](bool ok) {
        if (!ok) return;
        effectSound(CardsSold);
        player().charInventory.removeCharList(cards);
        // The list of all characters remains useful after a sale, so only other pages are left.
        if (menu().currentMenuPageId() != MenuPageInfo::USER_MANAGER) leave();
    };
    const auto question = popups().getPopup<SellPopup>();
    question->setDataChar(cards);
    question->button_click.on(this, [=, this] { api().sellChar(cards, {this, sold}); });
}

void SellItemHandler::run()
{
    const auto items = request_.click.itemInventData;
    if (items.empty()) return;
    const auto sold = [items](bool ok) {
        if (!ok) return;
        player().itemInventory.removeItemToInvenList(items);
        // The update follows the removal, so it works on the list without the sold items.
        player().itemInventory.update();
        effectSound(ItemsSold);
    };
    const auto question = popups().getPopup<SellPopup>();
    question->setDataItem(items);
    question->button_click.on(this, [=, this] { api().sellItem(items, {this, sold}); });
}

void ExtendSlotHandler::run()
{
    const int slotType = request_.click.nSlotType;
    const auto [capacity, most] = roomOf(slotType);
    // The price comes first, so a player with under 10 cubic hears of that even when the inventory
    // is at its limit.
    if (player().userData.cash() < SlotPrice) return cubicShortagePopup(concat(TooPoorForSlots(), "\n", BuyCubic()));
    // The whole step has to fit: with a limit of 100, a capacity of 95 may grow to 100, but 96 may
    // not.
    if (capacity + SlotStep > most) return notiPopup(AtMostSlots());

    const auto question = popups().getPopup<ExtendSlotPopup>();
    question->setData(capacity, capacity + SlotStep, PriceType::CUBIC, SlotPrice);
    question->button_click.on(this, [slotType] { api().extendSlot(slotType); });
}
