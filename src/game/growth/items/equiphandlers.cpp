/*
 * Puts items on characters and takes them off again. Both handlers read the card and slot from the
 * click, check what can be checked locally, and ask the player where something is lost or paid
 * for. The player's data changes only after the server has agreed. The item page, if it is the
 * current one, is then told to drop its choice or to take in the returned item.
 */
#include "game/growth/items/equiphandlers.h"
#include "game/api/playerreplies.h"
#include "game/api/userdataserver.h"
#include "game/growth/items/itemmanagerpage.h"
#include "game/growth/items/itempopups.h"
#include "game/growth/pricequestions.h"
#include "game/menu/menupagecontroller.h"
#include "game/menu/menuquestions.h"
#include "game/player/request.h"
#include "game/player/shopdata.h"
#include "game/resources/gamesound.h"
#include "game/ui/popupmanager.h"

namespace {

constexpr MenuText NotEnoughCubic{76}, InventoryFull{88};
constexpr ErrorText NoSuchItem{15}, NotWorn{16}, CannotAffordFee{17};
constexpr auto PutOn = "Sound_30";

// Null when another page is current, so callers have to test it.
Ref<ItemManagerPage> itemPage() { return std::dynamic_pointer_cast<ItemManagerPage>(menu().currentMenuPage()); }

void cancelChoice()
{
    if (const auto page = itemPage()) page->cancleItem();
}

void putOn(const Card& card, const Item& item, int slot, Callback<> done)
{
    // The item moves from the inventory to the slot only on success, but done runs either way, so
    // a refusal also ends the choice or closes the question.
    const auto answered = [=](bool ok) {
        if (ok) {
            card->itemEquipData.setItemData(slot, item);
            player().itemInventory.removeItemToInvenData(item);
            player().itemInventory.update();
            effectSound(PutOn);
        }
        done();
    };
    // Slot 0 goes out as 1, while setItemData above takes the index unshifted.
    api().changeCharItem(card->charNo, item->itemNo, slot + 1, {&player(), answered});
}

void takeOff(const Card& card, const Item& item, int slot)
{
    const auto answered = [=](const Reply& reply) {
        if (!delivered(reply))
            return notiRefusal(reply, {{-2, NoSuchItem()}, {-5, NotWorn()}, {-6, InventoryFull()}, {-7, CannotAffordFee()}});
        takeProfile(reply.response);
        player().itemInventory.insertItem(item);
        card->itemEquipData.removeItemDataToIndex(slot);
        // The page compares its grid with the inventory, so the item has to be inserted before
        // this call.
        if (const auto page = itemPage()) page->resetItemList();
    };
    api().equipItemClear(card->charNo, item->itemNo, slot, {&player(), answered});
}

} // namespace

void EquipItemHandler::run()
{
    const Card card = request_.click.charData;
    const Item item = request_.click.itemInvenData;
    const int slot = request_.click.itemIndex;
    if (!card || !item) return;
    // An empty slot destroys nothing, so the item goes on without a question.
    if (!card->itemEquipData.getItemInvenData(slot)) return putOn(card, item, slot, {menu().visit(), cancelChoice});

    // A plain pointer, because the popup stores the click handler that captures it; a Ref in there
    // would keep the popup alive through itself.
    ItemEquipPopup* const question = popups().getPopup<ItemEquipPopup>().get();
    question->setData(*card, slot, *item);
    question->button_click.on(question, [=] { putOn(card, item, slot, {question, &ItemEquipPopup::close}); });
    // Runs however the question ends, so a cancelled one also leaves no item waiting for a slot.
    question->closed.on(menu().visit(), cancelChoice);
}

void EquipItemClearHandler::run()
{
    const Card card = request_.click.charData;
    const int slot = request_.click.itemIndex;
    const Item item = card ? card->itemEquipData.getItemInvenData(slot) : nullptr;
    if (!item) return;
    // Room is checked before the fee, as the item needs a place to return to.
    if (!isItemSlot()) return notiPopup(InventoryFull());

    const ItemData& kind = item->getItemData();
    const UserData& purse = player().userData;
    // A fee equal to the balance passes: with 10 cubic a fee of 10 goes on to the question, and
    // one of 11 stops here.
    if (kind.unequipType == PriceType::CUBIC && purse.cash() < kind.unequipPrice) return cubicShortagePopup(NotEnoughCubic());
    if (kind.unequipType == PriceType::GOLD && purse.gold() < kind.unequipPrice) return goldShortagePopup();

    const auto question = popups().getPopup<UnEquipConfirmPopup>();
    question->setItemData(kind);
    question->button_click.on(this, [=] { takeOff(card, item, slot); });
}
