#pragma once
#include "game/player/chardata.h"

void notiPopup(const std::string& text);
// A longer question with a title. OK runs `complete` and closes it.
void askTitlePopup(const std::string& title, const std::string& text, Callback<> complete);

// What the menu asks when something is short. A yes leads to where it can be mended; a no leaves the player where they are.
void cubicShortagePopup(const std::string& text);
void goldShortagePopup();
void pvpShortagePopup(); // these points cannot be bought
void ticketPopup();
void shortageCharInventory();
void shortageItemInventory();
void mainCharRecallPopup(); // the main character is away, and another must be chosen

// Whether so many more fit into the inventory.
bool isCharSlot(int quantity = 1);
bool isItemSlot(int quantity = 1);
bool checkTicket(int cost); // whether the player has so many, or play is free just now

void openItemMgrPage(const Card&);
