/*
 * Compares what the player owns in the game with what the server holds. Each side is written as a
 * set of text lines, one for each card, each item and each part of the profile, so that different
 * types can be compared and order does not matter. inStep() takes both sets and leaves the lines
 * found on one side only in the game's remark. The labels and the order of values must be the same
 * in ofTheGame() and ofTheServer(), or equal holdings would seem to differ.
 */
#include "tests/drive/holdings.h"
#include "devserver/account.h"
#include "game/player/playerdatamanager.h"

namespace {

using Lines = std::set<std::string>;

// Both sides are put into the same words.
template <class... A> std::string line(const A&... values) { return (concat(values, ' ') + ...); }

// A template because game and server keep the four stats in types of their own; all it needs is an
// index from 0 to 3.
template <class Stats> std::string growth(int step, int points, const Stats& stats)
{
    return line("step", step, "points", points, "stats", stats[0], stats[1], stats[2], stats[3]);
}

// At the top level the game shows a full bar, whatever the server has counted.
std::string progress(int level, double exp) { return line("level", level, "exp", level < CharData::MAX_LEVEL ? exp : 0); }

Lines ofTheGame()
{
    PlayerDataManager& own = player();
    const UserData& user = own.userData;
    Lines lines{
        line("level", user.level(), "exp", user.exp()),
        line("gold", int64_t(user.gold()), "cash", int64_t(user.cash()), "battle points", int64_t(user.pvp())),
        line("tickets", own.ticketData.currentTicket(), "of", own.ticketData.maxTicket()),
        line("slots", own.charInventory.maxInvenAccount(), own.itemInventory.maxInvenAccount()),
        line("main card", own.equipCharData ? own.equipCharData->charNo : "0"),
    };
    // Serves worn and loose items alike, which the game keeps in different places and the server
    // in one list.
    const auto addItem = [&](const Item& item, const std::string& wearer, int slot) {
        lines.insert(
            line("item", item->itemNo, "kind", item->itemId, "on", wearer, slot, growth(item->enchant(), item->point(), item->statData)));
    };
    for (const Card& card : own.charInventory.getCharList()) {
        // The game's team index is one less than the server's order, hence the + 1.
        lines.insert(line("card", card->charNo, "kind", card->charInfoDataId, progress(card->level(), card->experience()),
                          growth(card->enchant(), card->point(), card->statData), "teams", card->apvpOrder, card->dpvpOrder,
                          own.pvpMatchingData.getPvpData01().getCharDataSlotIndex(*card) + 1));
        // Slots are written from 1, because 0 is the slot of an item that nobody wears. An item in
        // the game's slot 0 on card 7 reads "on 7 1".
        for (int slot = 0; slot < ItemEquipData::SLOTS; ++slot)
            if (const Item worn = card->itemEquipData.getItemInvenData(slot)) addItem(worn, card->charNo, slot + 1);
    }
    // Wearer "0" and slot 0 match how the server marks a loose item.
    for (const Item& item : own.itemInventory.getItemInvenDataList()) addItem(item, "0", 0);
    return lines;
}

Lines ofTheServer(const devserver::Account& account)
{
    Lines lines{
        line("level", account.level, "exp", account.exp),
        line("gold", account.gold, "cash", account.cash, "battle points", account.pvpPoints),
        line("tickets", account.tickets, "of", account.maxTickets()),
        line("slots", account.cardSlots, account.itemSlots),
        line("main card", account.mainCard),
    };
    // Goes through progress() like the game's cards: at the top level both sides write exp 0, and
    // the server's further counting makes no difference.
    for (const auto& card : account.cards)
        lines.insert(line("card", card.no, "kind", card.code, progress(card.level, card.exp), growth(card.up, card.point, card.stats),
                          "teams", card.attackOrder, card.defenceOrder, card.pvpOrder));
    for (const auto& item : account.items)
        lines.insert(line("item", item.no, "kind", item.code, "on", item.wearer, item.slot, growth(item.up, item.point, item.stats)));
    return lines;
}

// A value that differs shows up twice: gold 500 here and 400 there gives one line under "game:"
// and one under "server:".
std::string onlyIn(const char* side, const Lines& lines, const Lines& others)
{
    std::string text;
    for (const std::string& one : lines)
        if (!others.contains(one)) text += concat(side, one, '\n');
    return text;
}

} // namespace

bool inStep(Game& game)
{
    // account() throws a Failure if nobody is signed in, so this can only be asked after the
    // sign-in.
    const Lines here = ofTheGame(), there = ofTheServer(game.account());
    // Written at every call, so a later success also clears the remark of an earlier failure.
    game.remark = onlyIn("game:   ", here, there) + onlyIn("server: ", there, here);
    return here == there;
}
