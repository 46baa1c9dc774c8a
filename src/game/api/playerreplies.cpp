/*
 * Turns the records in server replies into the player's profile, tickets, cards and items. The
 * order matters: the profile sets the inventory sizes, cards come next, and items last, because a
 * worn item is put on a card that must already be held. Cards and items are found by their
 * numbers, and one that is held is not built again, so changes to a held one go through
 * charInventoryUpdate or readUpgrade. The results live in shared records such as `player()`, the
 * ladder teams and the login news, not in this code.
 */
#include "game/api/playerreplies.h"
#include "game/api/loginnews.h"
#include "game/base/gameinfo.h"
#include "game/player/request.h"
#include "game/player/scramblematchingdata.h"
#include "game/progress/gamecollectmanager.h"

namespace {

// Values of `isSelected`. The third stands for both states at once, so a check for one state must
// accept it too.
enum Selection { MainCharacter = 1, OnRecall = 2, MainAndOnRecall = 3 };

// Splits a list in one string: "3|7|12" gives "3", "7" and "12".
std::vector<std::string> codes(const Json& info, std::string_view key) { return engine::split(json::text(info, key), "|"); }

// The same order of stats as in trainCard, which writes them by index.
StatData readStats(const Json& entry)
{
    return {json::integer(entry, "Action"), json::integer(entry, "Pointer"), json::integer(entry, "Sense"),
            json::integer(entry, "Conversation")};
}

// The fields up to `firstLoginDate` are read without asking whether they were sent, so `info` must
// be a whole profile. Those behind json::has keep their old value when they are missing.
void readProfile(UserData& user, const Json& info)
{
    user.nickName = json::text(info, "nickName");
    user.level(json::integer(info, "userLevel"));
    // Needs the level from the line above. At the top level `userExp` is ignored and the total is
    // used.
    user.exp(user.level() == UserData::USER_MAX_LEVEL ? user.totalExp() : json::integer(info, "userExp"));
    user.gold(json::number(info, "userGold"));
    user.cash(json::number(info, "userCash"));
    user.pvp(json::number(info, "userPVP"));
    user.nextChapter = json::integer(info, "nextChapter");
    user.firstLoginDate(json::number(info, "firstLoginDate"));
    if (json::has(info, "chapterKey")) user.key(json::integer(info, "chapterKey"));
    if (json::has(info, "chapterKey_count")) user.openMultiple(json::integer(info, "chapterKey_count"));
    if (json::has(info, "chapterKey_gold")) user.chapterOpenPrice = json::integer(info, "chapterKey_gold");
    if (json::has(info, "subChapterCount")) user.subChapterCount = json::integer(info, "subChapterCount");
    user.update();
}

// At the top level the bar is shown full.
void readGrowth(CharData& card, const Json& entry)
{
    card.charInfoDataId = json::integer(entry, "charCode");
    card.statData = readStats(entry);
    card.level(json::integer(entry, "charLevel"));
    // Comes after the level, so that isMaxLevel judges the new level and not the old one.
    card.experience(card.isMaxLevel() ? card.totalExp() : json::integer(entry, "charExp"));
}

// Only sets, never clears: an entry with another value leaves the main character and `bRecall` as
// they were. A value of 3 does both.
void readSelection(const Card& card, const Json& entry)
{
    const int selection = json::integer(entry, "isSelected");
    if (selection == MainCharacter || selection == MainAndOnRecall) player().equipCharData = card;
    if (selection == OnRecall || selection == MainAndOnRecall) card->bRecall = true;
}

Card heldCard(const Json& entry) { return player().charInventory.getCharDataSearchCharNo(json::text(entry, "charNo")); }

// Builds the card without adding it to the inventory, which is left to the caller. Team places are
// not read here either, but the card may already become the main character.
Card readCard(const Json& entry)
{
    const Card card = make<CharData>();
    card->charNo = json::text(entry, "charNo");
    card->sell = json::integer(entry, "Sell");
    readUpgrade(*card, entry);
    readSelection(card, entry);
    return card;
}

// The server counts places from one and the teams count from zero, so an `apvpOrder` of 1 is place
// 0 of the attack team. Works on new and held cards alike.
void readTeamPlaces(const Card& card, const Json& entry)
{
    card->apvpOrder = json::integer(entry, "apvpOrder");
    card->dpvpOrder = json::integer(entry, "dpvpOrder");
    ScrambleData& ladder = getScrambleMatchingData().getMyData(); // whose teams no failed or mangled load of the lobby may leave empty
    ladder.attack.setCharData(card->apvpOrder - 1, card);
    ladder.defence.setCharData(card->dpvpOrder - 1, card);
    // This team is touched only for a place above zero. The backup is renewed after each card, so
    // it includes the last one placed.
    if (const int place = json::integer(entry, "pvpOrder"); place > 0) {
        player().pvpMatchingData.getPvpData01().setCharData(place - 1, card);
        player().pvpMatchingData.backupServerCharData();
    }
}

Item readItem(const Json& entry)
{
    const Item item = make<ItemInvenData>();
    item->itemNo = json::text(entry, "itemNo");
    item->itemId = json::integer(entry, "itemCode");
    item->sell = json::integer(entry, "Sell");
    readUpgrade(*item, entry);
    return item;
}

// An item with a `charNo` other than zero is worn: it goes on that card and not into the
// inventory. If the card isn't held, the item is not stored at all, which is why cards must be
// read first.
void createItemInvenDataObject(const Json& entry)
{
    const Item item = readItem(entry);
    if (!json::integer64(entry, "charNo"))
        player().itemInventory.insertItem(item);
    else if (const Card wearer = heldCard(entry))
        wearer->itemEquipData.setItemData(std::max(json::integer(entry, "slotNo"), 0) - 1, item);
}

} // namespace

void setUserData(const Json& info)
{
    if (!isRecord(info)) return;
    PlayerDataManager& records = player();
    // The list is replaced as a whole, not merged, and stays as it is if the profile doesn't name
    // it.
    if (json::has(info, "tutorial")) loginNews().completedTutorials = codes(info, "tutorial");
    if (json::has(info, "gameCollec")) GameCollectManager::getInstance().setCompleteMap(codes(info, "gameCollec"));
    gameInfo().isPushMessage = json::text(info, "pushEnabled") == "t";
    readProfile(records.userData, info);
    takeTickets(info);
    // Default plus bought places: 5 and 2 give 7. The default comes from readLimits, which must
    // have run before the first profile.
    records.ticketData.maxTicket(engine::toInt(gameInfo().TICKET_DEFAULT_COUNT + json::number(info, "userAddTicketSlot")));
    // takeTickets has already checked the time, but against the old maximum, so it is checked
    // again with the new one.
    records.ticketData.checkFlowTicketTime();
    records.charInventory.maxInvenAccount(json::integer(info, "userCharSlot"));
    records.itemInventory.maxInvenAccount(json::integer(info, "userItemSlot"));
}

void takeProfile(const Json& response) { setUserData(json::field(response, "UserInfo")); }

// The clock is set before the count is announced: a listener that asked for the time left would be handed a ticket by the old one.
void takeTickets(const Json& entry)
{
    // The time may come under either key and is turned from seconds into milliseconds. Fields that
    // are missing keep their value, so this also works on a partial record.
    TicketData& tickets = player().ticketData;
    for (const char* start : {"ticket_update", "ticketUpdate"})
        if (json::has(entry, start)) tickets.useTicketRecentTime = json::number(entry, start) * 1000;
    if (json::has(entry, "ticket")) tickets.currentTicket(json::integer(entry, "ticket"));
    tickets.checkFlowTicketTime();
}

// A held card is returned as it is, and the entry's other fields are not read. A new one is
// returned even if the inventory didn't take it.
Card createCharData(const Json& entry)
{
    if (const Card held = heldCard(entry)) return held;
    const Card card = readCard(entry);
    player().charInventory.insertCharData(card);
    return card;
}

Card createEvolvedCharData(const Json& entry)
{
    const Card card = readCard(entry);
    player().charInventory.insertEvolvedCharData(card);
    readTeamPlaces(card, entry); // or a member of a team would pass for one that may be sold
    return card;
}

void createCharInvenData(const Json& list)
{
    // Team places are read for held cards as well, though createCharData leaves the rest of such a
    // card alone.
    for (const Json& entry : json::list(list))
        if (isRecord(entry)) readTeamPlaces(createCharData(entry), entry);
}

void createItemInvenData(const Json& list)
{
    for (const Json& entry : json::list(list))
        if (isRecord(entry) && !heldItem(json::text(entry, "itemNo"))) createItemInvenDataObject(entry);
}

void takeGoods(const Json& response)
{
    takeProfile(response);
    createCharInvenData(json::field(response, "UserCharInfo"));
    createItemInvenData(json::field(response, "UserItemInfo"));
}

MailGoods takeMailGoods(const Json& response)
{
    const auto entries = [&](const char* key) {
        const Json& sent = json::field(response, key);
        // A single object is wrapped into a list of one, so both forms run through the same loops.
        Json::array_t all = sent.is_object() ? Json::array_t{sent} : json::list(sent);
        std::erase_if(all, std::not_fn(isRecord));
        return all;
    };
    takeTickets(json::field(response, "TicketData"));
    takeProfile(response);

    MailGoods goods;
    for (Json& entry : entries("UserCharInfo")) {
        // Changes the copy made by `entries`, not the response. The level matters only for a new
        // card, since a held one is returned without reading it.
        entry["charLevel"] = 1;
        goods.cards.push_back(createCharData(entry));
    }
    for (const Json& entry : entries("UserItemInfo")) {
        const Item held = heldItem(json::text(entry, "itemNo"));
        // The caller gets the held item if there is one, so the list never shows a second object
        // for the same number. New items go straight to the inventory, whatever `charNo` says.
        goods.items.push_back(held ? held : readItem(entry));
        if (!held) player().itemInventory.insertItem(goods.items.back());
    }
    return goods;
}

// Unlike createCharInvenData this rewrites price, growth and selection of cards already held.
// Points and enchantment of a held card stay as they were, because readUpgrade isn't used here.
void charInventoryUpdate(const Json& list)
{
    for (const Json& entry : json::list(list)) {
        if (!isRecord(entry)) continue;
        const Card card = createCharData(entry);
        card->sell = json::integer(entry, "Sell");
        readGrowth(*card, entry);
        readSelection(card, entry);
    }
}

void readUpgrade(CharData& card, const Json& entry)
{
    readGrowth(card, entry);
    card.point(json::integer(entry, "charPoint"));
    card.enchant(json::integer(entry, "charUp"));
}

void readUpgrade(ItemInvenData& item, const Json& entry)
{
    item.statData = readStats(entry);
    item.enchant(json::integer(entry, "itemUp"));
    item.point(json::integer(entry, "itemPoint"));
}

// Searches the slots of each card before the inventory, as a worn item is kept on its card.
// Without the first search createItemInvenData would add worn items again.
Item heldItem(const std::string& itemNo)
{
    for (const Card& card : player().charInventory.getCharList())
        for (int slot = 0; slot < ItemEquipData::SLOTS; ++slot)
            if (const Item worn = card->itemEquipData.getItemInvenData(slot); worn && worn->itemNo == itemNo) return worn;
    return player().itemInventory.getItemInvenDataItemNo(itemNo);
}
