/*
 * Applies the guide tables to prices, draws and growth for the routes and the world. A draw first
 * throws for a grade, then picks evenly among the records of that grade, and the code it gives is
 * turned into a card or an item by World and listed in the reply. What a player cannot have or pay
 * is refused through require(), while a missing guide record is replaced by an empty one. Stats
 * are stored on the card or item, so they must be worked out again whenever its level or upgrades
 * change.
 */
#include "devserver/rules.h"
#include "game/player/buffdata.h"

namespace devserver {
namespace {

constexpr int FullLevelCash = 5;

// Turns a search that may have found nothing into a reference, so that callers need no test of
// their own.
template <class Record> Record& owned(Record* record)
{
    require(record, Unknown);
    return *record;
}

int drawGrade(World& world, bool special)
{
    const int percent = world.roll(100);
    // Throws 0 to 69 give the lowest grade, 70 to 94 the next and 95 to 99 the one after: 70, 25
    // and 5 percent. A throw of 97 passes both tests and adds 2, which needs the grades to be
    // consecutive numbers.
    return (special ? CharInfo::A_GRADE : CharInfo::C_GRADE) + (percent >= 70) + (percent >= 95);
}

} // namespace

CharInfoData characterOf(const World& world, const Card& card)
{
    return CharInfoData::read(world.character(card.code)).value_or(CharInfoData{});
}

ItemData kindOf(const World& world, const Item& item)
{
    return ItemData::read(world.sheet(ItemData::SHEET).row(item.code)).value_or(ItemData{});
}

CharLevelData levelRow(const World& world, int index)
{
    return CharLevelData::read(world.sheet(CharLevelData::SHEET).row(index)).value_or(CharLevelData{});
}

std::optional<int> runningBuff(const World& world, int code)
{
    const auto buff = BuffData::read(world.sheet(BuffData::SHEET).row(code));
    // The buff's times are compared in thousandths of the world's unit of time.
    return buff && buff->activeAt(world.now * 1000.0) ? std::optional(buff->value) : std::nullopt;
}

Card& ownCard(Account& player, Serial no) { return owned(player.card(no)); }

Item& ownItem(Account& player, Serial no) { return owned(player.item(no)); }

void pay(Account& player, int priceType, double price)
{
    // A price type that is not named here is taken from the gold.
    int& purse = priceType == PriceType::CUBIC ? player.cash
        : priceType == PriceType::TICKET       ? player.tickets
        : priceType == PriceType::PVP          ? player.pvpPoints
                                               : player.gold;
    require(purse >= price, TooPoor);
    // The purse must cover the full price, but only whole units are taken: 9.5 asks for 10 in the
    // purse and takes 9.
    purse -= int(price);
}

int drawCard(World& world, bool special)
{
    // Thrown once, outside the filter, so that all records are held against the same grade. A draw
    // costs two throws, and another one here would shift every later result of a repeated
    // scenario.
    const int grade = drawGrade(world, special);
    return drawRecord<CharInfoData>(world, [=](auto& info) { return info.grade == grade && !info.isDemon(); }).charInfoId;
}

int drawItem(World& world, bool special)
{
    const int grade = drawGrade(world, special);
    return drawRecord<ItemData>(world, [=](auto& item) { return item.grade == grade; }).itemId;
}

int drawDemon(World& world)
{
    // Ninety percent are grade S, nine percent one grade higher, and one percent two higher.
    const int percent = world.roll(100), grade = CharInfo::S_GRADE + (percent >= 90) + (percent >= 99);
    return drawRecord<CharInfoData>(world, [=](auto& info) { return info.grade == grade && info.isDemon(); }).charInfoId;
}

void sendNewCard(Call& call, int code)
{
    const Card& card = call.world.giveCard(call.player(), code);
    call.response["UserCharInfo"].push_back(charInfo(call.player(), card));
}

void sendNewItem(Call& call, int code) { call.response["UserItemInfo"].push_back(itemInfo(call.world.giveItem(call.player(), code))); }

void sendNewThings(Call& call, bool cards, int count, const std::function<int()>& next)
{
    for (int i = 0; i < count; ++i) {
        // Asked again for each one, as each one given takes up a place.
        require(cards ? call.player().hasRoomForCard() : call.player().hasRoomForItem(), NoRoom);
        cards ? sendNewCard(call, next()) : sendNewItem(call, next());
    }
}

void workOutStats(const World& world, Card& card)
{
    // Levels count from 1 and rows from 0, so level 1 reads row 0.
    const StatData stats = characterOf(world, card).statsAt(levelRow(world, card.level - 1), card.up);
    card.stats = {stats.action(), stats.pointer(), stats.sense(), stats.conversation()};
}

void workOutStats(const World& world, Item& item)
{
    const StatData stats = kindOf(world, item).statsAt(item.up);
    item.stats = {stats.action(), stats.pointer(), stats.sense(), stats.conversation()};
}

// The collection remembers the best level per character, not per card, so a second card of the
// same character that reaches the top brings no further gift.
bool raiseCard(World& world, Account& player, Card& card, int level)
{
    card.level = level;
    workOutStats(world, card);
    int& best = player.collection[card.code];
    // Must be worked out before the next line raises the best level, or it would never be true.
    const bool firstAtTop = level >= CharLevelDataManager::MAX_LEVEL && best < level;
    best = std::max(best, level);
    if (firstAtTop)
        world.sendMail(player, {.code = CollectionMail, .value = concat("cash:", FullLevelCash), .note = concat("charCode:", card.code)});
    return firstAtTop;
}

} // namespace devserver
