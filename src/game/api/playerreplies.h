#pragma once
#include "game/player/charinventory.h"
#include "game/player/iteminventory.h"

// What many replies carry, written into the player's records. A card or an item that is held already is never added a second time,
// and a full inventory takes none: apply the profile first, which tells the sizes.

void setUserData(const Json& userInfo);        // nothing happens without one
void takeProfile(const Json& response);        // its `UserInfo`
void takeTickets(const Json& entry);           // of `TicketData`, or nothing else of `UserInfo`
Card createCharData(const Json& entry);        // of `UserCharInfo`
Card createEvolvedCharData(const Json& entry); // however full the inventory is

void createCharInvenData(const Json& list);
void createItemInvenData(const Json& list); // after the cards, which wear some of them
// Whichever of `UserInfo`, `UserCharInfo` and `UserItemInfo` the response has.
void takeGoods(const Json& response);

// What mails have brought: tickets, and cards and items, one or a list of each. They are given also if an inventory had no room.
struct MailGoods {
    std::vector<Card> cards;
    std::vector<Item> items;
};
MailGoods takeMailGoods(const Json& response);
// What a change of the main character says of the cards.
void charInventoryUpdate(const Json& list);
// What an upgrade says of its card or its item.
void readUpgrade(CharData&, const Json& entry);
void readUpgrade(ItemInvenData&, const Json& entry);

Item heldItem(const std::string& itemNo); // worn or in the inventory; or none
