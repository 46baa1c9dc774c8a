/*
 * Finds an account's records by number, brings its keys and tickets up to date with the clock, and
 * turns the records into the JSON of replies. The refills run no timer: each works from the time
 * kept at its last call and moves that time on, so they must be called before the counts are read.
 */
#include "devserver/account.h"
#include "game/base/formatting.h"

namespace devserver {
namespace {

// The pointer leads into the vector itself, so changes through it stick, but adding or removing
// records may invalidate it. Null if no record has the number.
template <class Record> Record* numbered(std::vector<Record>& records, Serial no)
{
    const auto found = std::ranges::find(records, no, &Record::no);
    return found == records.end() ? nullptr : &*found;
}

Json withStats(const Stats& stats, Json record)
{
    record.update({{"Action", stats[0]}, {"Pointer", stats[1]}, {"Sense", stats[2]}, {"Conversation", stats[3]}});
    return record;
}

} // namespace

Card* Account::card(Serial no) { return numbered(cards, no); }

Item* Account::item(Serial no) { return numbered(items, no); }

int Account::mainCharacter() const
{
    const auto found = std::ranges::find(cards, mainCard, &Card::no);
    return found == cards.end() ? 0 : found->code;
}

// Chapters opened without a key keep keyUsed at 0 and do not count, nor do the subchapters, which
// have a map of their own.
int Account::chaptersBought() const
{
    return std::ranges::count_if(chapters, [](auto& entry) { return entry.second.keyUsed != 0; });
}

// By the local clock, like the game, which shows the keys before it has heard of them.
void Account::refillKeys(Time now)
{
    constexpr int Noon = 12, NoonKeys = 2;
    std::tm date = localDate(now * 1000.0);
    // Must come before the hour is overwritten. At 11:30 on the 5th the last noon is that of the
    // 4th; from 12:00 on it is that of the 5th.
    date.tm_mday -= date.tm_hour < Noon;
    date.tm_hour = Noon;
    date.tm_min = date.tm_sec = 0;
    const auto lastNoon = Time(localTime(date) / 1000);
    // Tops up to two keys and takes none away: 0 becomes 2, 5 stays 5, and several missed noons
    // give no more than one. The first call, with keyUpdate still 0, only notes the noon.
    if (const Time given = std::exchange(keyUpdate, lastNoon); given && given < lastNoon) chapterKeys = std::max(chapterKeys, NoonKeys);
}

// Moves ticketUpdate on by whole periods, not to now, so that a begun wait is not lost. With 2 of
// 5 tickets, an update at 1000 and now at 2500, two are added and ticketUpdate becomes 2200, which
// makes the next due at 2800.
void Account::refillTickets(Time now)
{
    constexpr Time Period = TicketMinutes * Minute;
    for (; tickets < maxTickets() && now - ticketUpdate >= Period; ticketUpdate += Period) ++tickets;
    if (tickets >= maxTickets()) ticketUpdate = now; // the wait for the next begins when one is spent
}

Json userInfo(const Account& a)
{
    return {
        {"nickName", a.nickname},
        {"userLevel", a.level},
        {"userExp", a.exp},
        {"userGold", a.gold},
        {"userCash", a.cash},
        {"userPVP", a.pvpPoints},
        {"nextChapter", a.nextChapter},
        {"subChapterCount", a.subChapters.size()},
        {"chapterKey", a.chapterKeys},
        {"chapterKey_count", a.chaptersBought()},
        {"chapterKey_gold", ChapterPrice},
        {"firstLoginDate", a.firstLogin},
        {"lastLoginDate", a.lastLogin},
        {"pushEnabled", a.push ? "t" : "f"},
        {"ticket", a.tickets},
        {"ticket_update", a.ticketUpdate},
        {"userAddTicketSlot", a.ticketSlots},
        {"userCharSlot", a.cardSlots},
        {"userItemSlot", a.itemSlots},
        {"tutorial", engine::joined(a.tutorials, "|")},
        {"gameCollec", engine::joined(a.keycuts, "|")},
    };
}

// In isSelected, 1 marks the main card, 2 the one on recall and 3 a card that is both. The owner
// is passed for this alone.
Json charInfo(const Account& owner, const Card& card)
{
    return withStats(card.stats,
                     {
                         {"charNo", card.no},
                         {"charCode", card.code},
                         {"charLevel", card.level},
                         {"charExp", card.exp},
                         {"charUp", card.up},
                         {"charPoint", card.point},
                         {"Sell", card.sell},
                         {"apvpOrder", card.attackOrder},
                         {"dpvpOrder", card.defenceOrder},
                         {"pvpOrder", card.pvpOrder},
                         {"isSelected", (card.no == owner.mainCard ? 1 : 0) + (card.no == owner.recall.card ? 2 : 0)},
                     });
}

Json itemInfo(const Item& item)
{
    return withStats(item.stats,
                     {
                         {"itemNo", item.no},
                         {"itemCode", item.code},
                         {"itemUp", item.up},
                         {"itemPoint", item.point},
                         {"Sell", item.sell},
                         {"charNo", item.wearer},
                         {"slotNo", item.slot},
                     });
}

Json charList(const Account& account)
{
    // Begins as an array so that an account without cards gives [] and not null.
    Json list = Json::array();
    for (auto& card : account.cards) list.push_back(charInfo(account, card));
    return list;
}

Json itemList(const Account& account)
{
    Json list = Json::array();
    for (auto& item : account.items) list.push_back(itemInfo(item));
    return list;
}

} // namespace devserver
