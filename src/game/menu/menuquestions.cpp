/*
 * Asks the player what to do when something is short, and on a yes goes to the page that helps.
 * Two helpers serve most cases, one leading to a shop tab and one to the character page; the full
 * item inventory has an answer of its own, and missing battle points lead nowhere. The slot and
 * ticket checks only test and do not ask by themselves.
 */
#include "game/menu/menuquestions.h"
#include "game/guide/texts.h"
#include "game/menu/menupagecontroller.h"
#include "game/player/buffdata.h"
#include "game/player/playerdatamanager.h"
#include "game/ui/askpopupwrapper.h"
#include "game/ui/globalmethod.h"
#include "game/ui/popupmanager.h"

namespace {

constexpr MenuText MainCharacterAway{55}, NotEnoughTickets{56}, InventoryTooFull{58}, NotEnoughBattlePoints{278};

void offerShop(const std::string& text, int tab)
{
    // The answer comes after this function has returned, hence the copy of `tab`. It is tied to
    // the visit, as it makes sense only while that menu stands.
    askPopupNormal(text, {menu().visit(), [tab] { menu().openShop(tab); }});
}

void offerCharacters(const std::string& text)
{
    askPopupNormal(text, {menu().visit(), [] { menu().changeMenuPage(MenuPageInfo::USER_MANAGER); }});
}

} // namespace

void notiPopup(const std::string& text) { popups().getPopup<NotiPopup>()->setData(text); }

void askTitlePopup(const std::string& title, const std::string& text, Callback<> complete)
{
    // A plain pointer, because the lambda below is kept in the question's own signal, where a
    // `Ref` would make the question hold itself.
    AskNextStepTitlePopup* const question = popups().getPopup<AskNextStepTitlePopup>().get();
    question->setData(title, text);
    question->button_click.on(question, [question, complete] {
        complete();
        question->close();
    });
}

void cubicShortagePopup(const std::string& text) { offerShop(text, ShopType::CUBIC_SHOP); }

void goldShortagePopup() { offerShop(goldShortageText(), ShopType::COIN_SHOP); }

void pvpShortagePopup() { askPopupNormal(NotEnoughBattlePoints(), {}); }

void ticketPopup() { offerShop(NotEnoughTickets(), ShopType::TICKET_SHOP); }

void shortageCharInventory() { offerCharacters(InventoryTooFull()); }

void shortageItemInventory()
{
    // The character is looked up when the player says yes, not when the question opens. With none
    // equipped, nothing happens.
    askPopupNormal(InventoryTooFull(), {menu().visit(), [] { openItemMgrPage(player().equipCharData); }});
}

void mainCharRecallPopup() { offerCharacters(MainCharacterAway()); }

bool isCharSlot(int quantity) { return player().charInventory.hasRoomFor(quantity); }

bool isItemSlot(int quantity) { return player().itemInventory.hasRoomFor(quantity); }

bool checkTicket(int cost)
{
    // A cost equal to the tickets held is enough: with 5 tickets 5 passes and 6 does not. While
    // the buff runs, the cost is not looked at.
    return BuffDataManager::getInstance().isBuffData(BuffData::FREE_TICKETS) || cost <= player().ticketData.currentTicket();
}

void openItemMgrPage(const Card& card)
{
    if (card) menu().openMenuPage(MenuPageInfo::ITEM_INFO, {.charData = card});
}
