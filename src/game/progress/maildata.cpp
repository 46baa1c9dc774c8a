/*
 * Turns a server row into a mail with its reward, its text and the time it has left, and keeps a
 * list of mails by number. MailData::read takes the plain fields first, then the reward, and the
 * wording last, because the text quotes the item name and quantity that the reward has set. The
 * reward's meaning depends on the kind of mail, so that must be known before the reward is read.
 */
#include "game/progress/maildata.h"
#include "game/base/constants.h"
#include "game/base/gameinfo.h"
#include "game/guide/texts.h"
#include "game/player/charinfodata.h"
#include "game/player/itemdata.h"
#include <span>

using namespace ShopType;

namespace {

constexpr MenuText DrawWord{167};
constexpr PopupText PiecesUnit{11};

struct Currency {
    std::string_view word;
    int priceType;
    MenuText name;
};
constexpr Currency Currencies[] = {{"", PT_TICKET, MenuText{32}},
                                   {"gold", PT_GOLD, MenuText{33}},
                                   {"cash", PT_CUBIC, MenuText{31}},
                                   {"ticketSlot", PT_TICKET_SLOT, MenuText{169}},
                                   {"pvp", PT_SCRAMBLE, MenuText{219}}};

// In a gacha mail, the number after "item:" or "char:" is a kind of draw.
struct Draw {
    int number, priceType, nameId;
    bool eleven = false; // then the name is made from a popup text
};
constexpr Draw ItemDraws[] = {
    {1, PT_GACHA_ITEM1, 172}, {2, PT_GACHA_ITEM2, 173}, {3, PT_GACHA_ITEM3, 63, true}, {4, PT_GACHA_ITEM4, 201}, {5, PT_GACHA_ITEM5, 200},
    {6, PT_GACHA_ITEM6, 199}, {7, PT_GACHA_ITEM7, 207}, {8, PT_GACHA_ITEM8, 208},      {9, PT_GACHA_ITEM9, 209}, {10, PT_GACHA_ITEM10, 210},
};
// The numbers have gaps, with 16 followed by 25 and 27 by 36, so a draw is found by its number and
// not by its place. The five GHOST draws share their name ids with item draws 4, 5, 6, 1 and 2.
constexpr Draw CharDraws[] = {
    {1, PT_GACHA_CHAR_1, 170},      {2, PT_GACHA_CHAR_2, 171},   {3, PT_GACHA_CHAR_3, 188},   {4, PT_GACHA_CHAR_4, 189},
    {5, PT_GACHA_CHAR_5, 61, true}, {6, PT_GACHA_CHAR_6, 191},   {7, PT_GACHA_CHAR_7, 192},   {8, PT_GACHA_CHAR_8, 193},
    {9, PT_GACHA_CHAR_9, 194},      {10, PT_GACHA_CHAR_10, 190}, {11, PT_GACHA_CHAR_11, 202}, {12, PT_GACHA_CHAR_12, 203},
    {13, PT_GACHA_CHAR_13, 204},    {14, PT_GACHA_CHAR_14, 205}, {15, PT_GACHA_CHAR_15, 206}, {16, PT_GACHA_CHAR_16, 218},
    {25, GHOST_SSS, 201},           {26, GHOST_SS, 200},         {27, GHOST_S, 199},          {36, GHOST_NORMAL, 172},
    {37, GHOST_ADVANCED, 173},
};
bool isReservedCharDraw(int number) { return number == 17 || number == 18; }

std::string characterName(int code) { return CharInfoDataManager::getInstance()[code].charName; }

void brings(MailData& mail, int priceType, std::string name, int quantity = 1)
{
    mail.priceType = priceType;
    mail.itemName = std::move(name);
    mail.itemQuantity = quantity;
}

void bringsDraw(MailData& mail, std::span<const Draw> draws, int number)
{
    const auto draw = std::ranges::find(draws, number, &Draw::number);
    // An unknown number leaves the mail as it was, so what the caller has set before stays.
    if (draw == draws.end()) return;
    // nameId points into different texts: item draw 3 takes popup text 63 and adds the draw word,
    // while item draw 4 takes menu text 201 as it stands.
    brings(mail, draw->priceType, draw->eleven ? popupText(draw->nameId, " 10+1 ") + DrawWord() : menuText(draw->nameId));
}

// "gold:500", "item:12", or a plain number of tickets.
void readReward(MailData& mail, const std::string& valueData)
{
    const auto parts = engine::split(valueData, ":");
    // Anything that does not split into exactly two parts is read as tickets. "gold:500" gives the
    // word gold and the number 500; "5" has one part, so the whole string is the number.
    const bool tickets = parts.size() != 2, gacha = mail.mailKind == MailType::KIND_GACHA;
    const std::string word = tickets ? "" : parts[0];
    const int number = engine::toInt(tickets ? valueData : parts[1]);
    mail.priceValue = number;

    // The gacha cases must come first, because the same words mean something else there: "item:3"
    // is draw 3 in a gacha mail, but the item with code 3 in any other.
    if (gacha && word == "item") {
        bringsDraw(mail, ItemDraws, number);
    } else if (gacha && word == "char") {
        // Set before the lookup, which returns early for numbers that are not in the table: 17 and
        // 18 keep a quantity of 0, while 19 keeps 1.
        mail.itemQuantity = isReservedCharDraw(number) ? 0 : 1;
        bringsDraw(mail, CharDraws, number);
    } else if (word == "item") {
        mail.itemCode = number;
        brings(mail, PT_ITEM, ItemDataManager::getInstance().getItemName(number));
    } else if (word == "char") {
        mail.itemCode = number;
        brings(mail, PT_CHAR, characterName(number));
    } else if (const auto currency = std::ranges::find(Currencies, word, &Currency::word); currency != std::end(Currencies)) {
        // For a currency, the number is the quantity, where an item or a character comes once and
        // the number is its code. An unknown word matches no case, and only priceValue is set.
        brings(mail, currency->priceType, currency->name(), number);
    }
}

std::string wording(const MailData& mail)
{
    // Works on a copy, so the template keeps its placeholders for the next mail.
    std::string text = MailInfoManager::getInstance()[mail.mailInfoId].content;
    const auto fill = [&text](std::initializer_list<const char*> placeholders, const std::string& value) {
        for (const char* placeholder : placeholders) text = engine::replaceFirst(std::move(text), placeholder, value);
    };
    fill({"{item}", "{Item}"}, mail.itemName);
    fill({"{count}", "{Quantity}"}, concat(mail.itemQuantity, PiecesUnit()));
    fill({"{character}", "{Character}", "{캐릭터}"}, characterName(mail.charCode));
    fill({"{friend}", "{Friend}"}, mail.nickName); // last: it may hold anything
    return text;
}

} // namespace

MailData MailData::read(const Json& row)
{
    MailData mail;
    mail.index = json::integer(row, "msgNo");
    mail.mailKind = json::integer(row, "msgType");
    mail.mailInfoId = json::integer(row, "msgCode");
    mail.nickName = json::text(row, "nickName");
    mail.senderId = json::text(row, "senderid");
    const auto note = engine::split(json::text(row, "msg"), ":");
    // "charCode:12" gives 12; a note of any other form gives 0.
    mail.charCode = note.size() == 2 && note[0] == "charCode" ? engine::toInt(note[1]) : 0;
    // sendDate is in seconds and expireTime in minutes: 1,700,000,000 and 1,440 give
    // 1,700,086,400, one day later.
    const uint32_t expires = engine::toInt(json::number(row, "sendDate") + json::number(row, "expireTime") * 60);
    // The factor is a double, because the product in milliseconds would not fit into 32 bits. The
    // result is the time left at the moment of reading, and negative if the mail has already
    // expired.
    mail.remainTime = expires * 1000. - gameInfo().getGameServerTime();
    readReward(mail, json::text(row, "valueData"));
    mail.message = wording(mail);
    return mail;
}

void MailDataList::insertMailData(Ref<MailData> mail)
{
    // A mail whose number is already listed is ignored and the old one stays. Unlike a removal,
    // this does not emit change.
    if (std::ranges::find(mails_, mail->index, &MailData::index) == mails_.end()) mails_.push_back(std::move(mail));
}

void MailDataList::removeMailData(const std::set<int>& numbers)
{
    std::erase_if(mails_, [&](auto& mail) { return numbers.contains(mail->index); });
    // Happens on each call, even if none of the numbers was listed, and change is emitted then
    // too.
    bNewMail = false;
    change.emit();
}

void MailDataList::sortRecent(bool newestFirst)
{
    // A higher number is taken as newer. insertMailData keeps the numbers unique, so there are no
    // ties to settle.
    std::ranges::sort(mails_, {}, &MailData::index);
    if (newestFirst) std::ranges::reverse(mails_);
}
