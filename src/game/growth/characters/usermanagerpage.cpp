/*
 * Shows the player's characters as a sortable grid beside the main one's picture. Loading runs in
 * a chain: init asks for the collection data, loadPicture adds the picture, and build adds the
 * rest once that has arrived. Each sort goes through order, which puts the special cards back in
 * front. A tap opens a character's profile, after a question if it stands in the PvP line-up, and
 * sell mode hands the picks on as one click.
 */
#include "game/growth/characters/usermanagerpage.h"
#include "game/api/userdataserver.h"
#include "game/cards/equipcharinfoslot.h"
#include "game/cards/participationpanel.h"
#include "game/menu/menuquestions.h"
#include "game/menu/tutorial/tutorialmanager.h"
#include "game/player/playerdatamanager.h"
#include "game/ui/askpopupwrapper.h"
#include "game/ui/buttonmanager.h"

namespace {

constexpr MenuText LeaveTheLineUp{392};
constexpr ErrorText InBattleTeam{47};
constexpr int Tutorial = 4;

constexpr Point LabelPlace{146, 540}, PlatePlace{8, 594};

PvpData& lineUp() { return player().pvpMatchingData.getPvpData01(); }

void showProfile(const Card& card) { MenuUIEvent::getInstance().select_char.emit(card); }

template <class Wanted> void moveToFront(std::vector<Owned>& list, Wanted wanted)
{
    // The rotation moves one element to the front and keeps the others in order: with C wanted, A
    // B C D becomes C A B D. If nothing matches, the list is left as it is.
    if (const auto found = std::ranges::find_if(list, wanted); found != list.end()) std::rotate(list.begin(), found, found + 1);
}

} // namespace

void UserManagerPage::init()
{
    player().materialCharData = nullptr;
    alpha = 0;
    api().loadCollectionData({this, &UserManagerPage::loadPicture});
    tutorials().systemShow(Tutorial);
}

void UserManagerPage::loadPicture()
{
    // With no main character there is no picture to wait for, so build runs at once.
    if (!player().equipCharData) return build();
    addPicture(*player().equipCharData, {this, &UserManagerPage::build});
}

void UserManagerPage::build()
{
    const CharInventory& inventory = player().charInventory;
    add(at(LabelPlace, make<ParticipationPanel>()));
    add(at(PlatePlace, make<EquipCharInfoSlot>(player().equipCharData, EquipCharInfoSlot::Short)));
    addInventory(make<CharManagerList>(inventory.getCharList()), inventory.sortType, inventory.sortKind);
    order();
    attachObject();
}

void UserManagerPage::order()
{
    const Card& main = player().equipCharData;
    sortList();
    // The recalled card goes first because the main one is then moved ahead of it: A B M R becomes
    // R A B M, then M R A B. If the main one is itself on recall, the second move is enough.
    if (!main || !main->bRecall) moveToFront(grid_->list, [](const Owned& card) { return as<CharData>(card)->bRecall; });
    moveToFront(grid_->list, [&](const Owned& card) { return card == main; });
    grid_->layOut();
}

void UserManagerPage::sortPicked(int)
{
    // Stored with the inventory, from where build reads them the next time the page opens.
    player().charInventory.sortType = sorts_->criterion();
    player().charInventory.sortKind = sorts_->order();
    order();
}

void UserManagerPage::inventoryChanged(bool dropped)
{
    if (!dropped) return;
    order();
    resetSellMode();
}

void UserManagerPage::open(const Owned& owned)
{
    const Card card = as<CharData>(owned);
    grid_->select(card);
    if (!lineUp().isSelectCharData(*card)) return showProfile(card);
    askPopup(LeaveTheLineUp(), {this, [this, card] { leaveLineUp(card); }});
}

void UserManagerPage::leaveLineUp(const Card& card)
{
    // The place must be read before the slot is emptied, since a refused save puts the card back
    // there.
    const int place = lineUp().getCharDataSlotIndex(*card);
    const Callback<> goOn{this, [card] { showProfile(card); }};
    const auto answered = [=](bool saved) {
        if (saved) return goOn();
        lineUp().setCharData(place, card);
        player().pvpMatchingData.backupServerCharData();
    };
    lineUp().setCharData(place, nullptr);
    // The reply is bound to the player, whose line-up it may have to restore, while goOn is bound
    // to this page.
    api().saveServerCharData({&player(), answered});
}

bool UserManagerPage::maySell(const Owned& owned)
{
    const Card card = as<CharData>(owned);
    // These two are refused without a word; a member of the battle team is refused with a notice.
    if (card == player().equipCharData || card->bRecall) return false;
    if (card->isPvp()) notiPopup(InBattleTeam());
    return !card->isPvp();
}

void UserManagerPage::sell(const std::vector<Owned>& picks)
{
    sendClick({.buttonType = ButtonType::CHAR_SELL_BUTTON, .charList = as<CharData>(picks)});
}
