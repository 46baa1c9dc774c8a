#pragma once
#include "devserver/call.h"
#include "devserver/rewards.h"
#include "game/player/charinfodata.h"
#include "game/player/itemdata.h"
#include "game/player/shopdata.h"

// What several topics have in common: prices, draws and growth, by the game's own tables and formulas.
namespace devserver {

// The first record of a guide table that fits.
template <class Record, class Fits> std::optional<Record> lookUp(const World& world, Fits fits)
{
    for (const GuideRow row : world.sheet(Record::SHEET).rows())
        if (auto record = Record::read(row); record && fits(*record)) return record;
    return {};
}
// Any of those that fit, by one throw of the dice.
template <class Record, class Fits> Record drawRecord(World& world, Fits fits)
{
    auto records = readTable<Record>(world.tables());
    std::erase_if(records, std::not_fn(fits));
    require(!records.empty(), Unknown);
    return records[world.roll(records.size())];
}
CharInfoData characterOf(const World&, const Card&);
ItemData kindOf(const World&, const Item&);
CharLevelData levelRow(const World&, int index);
std::optional<int> runningBuff(const World&, int code); // its value

// These refuse what the player does not have.
Card& ownCard(Account&, Serial);
Item& ownItem(Account&, Serial);
void pay(Account&, int priceType, double price);

// The code of a card or an item of grade C to A, or A to SS from a special draw. Demons are only ever caught by the camera, and
// hardly ever above grade S: a draw is the better way to a good card.
int drawCard(World&, bool special);
int drawItem(World&, bool special);
int drawDemon(World&);

// Gives the player one of that code and lists it in the reply.
void sendNewCard(Call&, int code);
void sendNewItem(Call&, int code);
// So many cards, or else items, each of the code that `next` gives. Refuses if one finds no room.
void sendNewThings(Call&, bool cards, int count, const std::function<int()>& next);

// From its level and its upgrades.
void workOutStats(const World&, Card&);
void workOutStats(const World&, Item&);
// Takes a card to a higher level. True if it is the player's first of that character at the top, which brings a gift.
bool raiseCard(World&, Account&, Card&, int level);

} // namespace devserver
