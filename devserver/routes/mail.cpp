// The mailbox, through which most rewards come.
#include "devserver/call.h"
#include "devserver/rewards.h"
#include "devserver/rules.h"
#include "game/base/constants.h"
#include "game/player/charinfodata.h"
#include "game/player/itemdata.h"

namespace devserver {
namespace {

using namespace RewardInfo;

// Turns rewards into mails and mails into possessions. mailReward translates a reward kind through
// Draws or Goods into a mail whose value is a word and a number, such as "gold:2000". Accepting
// the mail leads to grant, which splits that value and adds to the purse, or passes cards and
// items on to grantThings. For a Gacha mail the number is a key of CardDraws or ItemDraws, so a
// draw named here needs an entry there. Both handlers reach the mailbox through keptMails, which
// first drops what has expired.
const std::map<int, std::string> Draws{{NORMAL_CHAR, "char:1"},
                                       {SPECIAL_CHAR, "char:2"},
                                       {NORMAL_ITEM, "item:1"},
                                       {SPECIAL_ITEM, "item:2"},
                                       {S_OVER_CHAR, "char:10"},
                                       {S_GOLD_CHAR, "char:14"},
                                       {S_CHAR_10, "char:5"},
                                       {S_ITEM_10, "item:3"},
                                       {S_CHAR_ACTION, "char:6"},
                                       {S_CHAR_POINTER, "char:7"},
                                       {S_CHAR_SENSE, "char:8"},
                                       {S_CHAR_CON, "char:9"},
                                       {SS_OVER_CHAR, "char:11"},
                                       {SSS_CHAR, "char:12"},
                                       {SS_CHAR, "char:13"},
                                       {S_CHAR, "char:14"},
                                       {SSS_CHAR_UP_TYPE1, "char:10"},
                                       {SSS_CHAR_UP_TYPE2, "char:16"},
                                       {SSS_CHAR_UP_TYPE3, "char:26"},
                                       {SSS_CHAR_UP_TYPE4, "char:25"},
                                       {ShopType::GHOST_NORMAL, "char:36"},
                                       {ShopType::GHOST_ADVANCED, "char:37"}};
// The amount is appended to the prefix: 2000 gold becomes "gold:2000", while 3 tickets become a
// plain "3".
const std::map<int, std::string> Goods{{CUBIC, "cash:"}, {TICKET_MAX, "ticketSlot:"}, {TICKET, ""}, {GOLD, "gold:"}};

// What a draw mail's number stands for. Without grades it has the odds of the shop's normal or special draw.
struct Draw {
    // -1 means that no grade is set. highest follows lowest unless given, so {SSS_GRADE} alone
    // asks for exactly that grade.
    int lowest = -1, highest = lowest;
    // -1 accepts any. For an item it is an index into statData.
    int type = -1; // of the character, or the item's best stat
    // demon is compared for equality, so a graded card draw without it leaves the demons out.
    // special is read only when no grade is set.
    bool demon = false, special = true;
    int count = 1;
};
using namespace CharInfo;
constexpr int Eleven = 11;
// The keys are the numbers in the mail's value: "char:11" draws one card from SS to SSS, "char:7"
// an S card of type 1.
const std::map<int, Draw> CardDraws{{1, {.special = false}},
                                    {2, {}},
                                    {3, {.special = false, .count = Eleven}},
                                    {4, {.count = Eleven}},
                                    {5, {.count = Eleven}},
                                    {6, {S_GRADE, S_GRADE, 0}},
                                    {7, {S_GRADE, S_GRADE, 1}},
                                    {8, {S_GRADE, S_GRADE, 2}},
                                    {9, {S_GRADE, S_GRADE, 3}},
                                    {10, {S_GRADE, SSS_GRADE}},
                                    {11, {SS_GRADE, SSS_GRADE}},
                                    {12, {SSS_GRADE}},
                                    {13, {SS_GRADE}},
                                    {14, {S_GRADE}},
                                    {15, {A_GRADE}},
                                    {16, {SS_GRADE, SSS_GRADE}},
                                    {25, {.lowest = SSS_GRADE, .demon = true}},
                                    {26, {.lowest = SS_GRADE, .demon = true}},
                                    {27, {.lowest = S_GRADE, .demon = true}},
                                    {36, {C_GRADE, A_GRADE, -1, true}},
                                    {37, {A_GRADE, SS_GRADE, -1, true}}};
// The same scheme for items, where the third value picks a stat: "item:8" asks for A to SSS with
// something in stat 1.
const std::map<int, Draw> ItemDraws{{1, {.special = false}},
                                    {2, {}},
                                    {3, {.count = Eleven}},
                                    {4, {SSS_GRADE}},
                                    {5, {SS_GRADE}},
                                    {6, {S_GRADE}},
                                    {7, {A_GRADE, SSS_GRADE, 0}},
                                    {8, {A_GRADE, SSS_GRADE, 1}},
                                    {9, {A_GRADE, SSS_GRADE, 2}},
                                    {10, {A_GRADE, SSS_GRADE, 3}}};

// One of those that fit; where the tables have none, one of any grade.
template <class Record, class Fits> Record pick(World& world, const Draw& draw, Fits fits)
{
    // The grade range is added to the caller's own condition. If nothing passes both, only the
    // grade is given up: the type and demon conditions in fits still hold.
    const auto fitsWell = [&](const Record& record) { return fits(record) && record.grade >= draw.lowest && record.grade <= draw.highest; };
    return lookUp<Record>(world, fitsWell) ? drawRecord<Record>(world, fitsWell) : drawRecord<Record>(world, fits);
}

int cardOf(World& world, const Draw& draw)
{
    // No grade means the shop's draw, where special chooses between its two sets of odds.
    if (draw.lowest < 0) return drawCard(world, draw.special);
    return pick<CharInfoData>(world, draw,
                              [&](auto& info) { return info.isDemon() == draw.demon && (draw.type < 0 || info.charType == draw.type); })
        .charInfoId;
}

int itemOf(World& world, const Draw& draw)
{
    if (draw.lowest < 0) return drawItem(world, draw.special);
    // An item fits a type as soon as that stat is above zero; other stats do not matter.
    return pick<ItemData>(world, draw, [&](auto& item) { return draw.type < 0 || item.statData[draw.type] > 0; }).itemId;
}

void grantThings(Call& call, bool cards, bool drawn, int number)
{
    const auto& draws = cards ? CardDraws : ItemDraws;
    // The same number means different things: "char:12" in a Gacha mail is a draw for an SSS card,
    // but in another mail it names row 12 of the Char sheet. Checking here also ensures that
    // draws.at finds its entry.
    require(drawn ? draws.contains(number) : bool(call.world.sheet(cards ? "Char" : "Item").row(number)), Unknown);
    if (!drawn) return sendNewThings(call, cards, 1, [number] { return number; });
    const Draw& draw = draws.at(number);
    // A function is passed instead of a finished code, so that the cards or items of an elevenfold
    // draw can be picked one by one.
    sendNewThings(call, cards, draw.count, [&] { return cards ? cardOf(call.world, draw) : itemOf(call.world, draw); });
}

void grant(Call& call, const Mail& mail)
{
    Account& player = call.player();
    const auto parts = engine::split(mail.value, ":");
    // Without a colon the word stays empty, which stands for tickets. "cash:20" gives the word
    // cash and the number 20.
    const std::string word = parts.size() == 2 ? parts[0] : "";
    const int number = engine::toInt(parts.back());
    if (word == "char" || word == "item") grantThings(call, word == "char", mail.type == Mail::Gacha, number);
    if (word == "gold") player.gold += number;
    if (word == "cash") player.cash += number;
    if (word == "pvp") player.pvpPoints += number;
    // ticketSlots holds only what is added to BaseTickets, so the cap is the difference between
    // the two limits.
    if (word == "ticketSlot") player.ticketSlots = std::min(player.ticketSlots + number, MostTickets - BaseTickets);
    if (word.empty()) player.tickets += number;
}

std::vector<Mail>& keptMails(Call& call)
{
    auto& mails = call.player().mails;
    // A mail is gone at the very moment its time is up: one kept for 60 minutes is removed when
    // now equals sent plus 60 minutes.
    std::erase_if(mails, [&call](const Mail& mail) { return call.world.now >= mail.sent + mail.keptMinutes * Minute; });
    return mails;
}

// A number that is no longer held is skipped: one expired mail must not block all the others.
void accept(Call& call)
{
    Account& player = call.player();
    std::set<Serial> numbers;
    // A set, so that a number sent twice is granted once.
    for (const Json& number : call.list("msgNo")) numbers.insert(json::integer64(number));
    // The refill is settled up to now before any mail adds to the tickets.
    player.refillTickets(call.world.now);
    // The loop runs over a copy, so it is not disturbed if granting a mail changes the mailbox.
    for (const Mail& mail : std::vector(keptMails(call)))
        if (numbers.contains(mail.no)) grant(call, mail);
    // The granted mails are removed here. A request for a single mail that is no longer there is
    // refused, but one with two or more numbers passes even if none was found.
    require(std::erase_if(player.mails, [&](const Mail& mail) { return numbers.contains(mail.no); }) || numbers.size() > 1, Unknown);

    // A single card or item is sent as a plain object instead of a list of one. The explicit copy
    // is needed because the element lies inside the very list that the assignment replaces.
    for (const char* things : {"UserCharInfo", "UserItemInfo"})
        if (json::list(call.response, things).size() == 1) call.response[things] = Json(call.response[things][0]);
    call.response["TicketData"] = {{"ticket", player.tickets}, {"ticketUpdate", player.ticketUpdate}};
    call.sendUserInfo();
}

void listMails(Call& call)
{
    const auto& mails = keptMails(call);
    // The list goes into beside, not into response as in the other handlers.
    Json& rows = call.beside["Message"] = Json::array();
    const auto& accounts = call.world.accounts;
    for (const Mail& mail : mails) {
        const auto sender = accounts.find(mail.sender); // whose account may have been deleted since
        rows.push_back({
            {"msgNo", mail.no},
            {"msgType", mail.type},
            {"msgCode", mail.code},
            {"msg", mail.note},
            {"nickName", sender == accounts.end() ? "" : sender->second.nickname},
            {"senderid", concat(mail.sender)},
            {"valueData", mail.value},
            {"sendDate", mail.sent},
            {"expireTime", mail.keptMinutes},
        });
    }
}

} // namespace

void mailReward(World& world, Account& account, MailText text, int kind, int amount)
{
    // Goods fit into one mail with the whole amount, but draws need one mail each, so 3 draws
    // become 3 mails. A kind found in neither table sends nothing.
    if (Goods.contains(kind))
        world.sendMail(account,
                       {.type = kind == TICKET ? Mail::Ticket : Mail::Gift, .code = text, .value = concat(Goods.at(kind), amount)});
    else if (Draws.contains(kind))
        for (int i = 0; i < amount; ++i) world.sendMail(account, {.type = Mail::Gacha, .code = text, .value = Draws.at(kind)});
}

void welcome(World& world, Account& account)
{
    mailReward(world, account, WelcomeMail, TICKET, 3);
    mailReward(world, account, WelcomeMail, SPECIAL_CHAR);
    mailReward(world, account, WelcomeMail, GOLD, 2000);
    // The first resident found invites the newcomer, who then sees the request among those asking.
    // There is no check for room here; it comes when the player accepts.
    if (Account* host = world.find([](auto& other) { return other.login.kind == Login::Resident; })) host->invited.insert(account.idx);
}

const std::vector<Route> MailRoutes{
    {"message/get", listMails},
    {"message/accept/post", accept},
};

} // namespace devserver
