// The mailbox, through which most rewards come.
#include "devserver/call.h"
#include "devserver/rewards.h"
#include "game/base/constants.h"

namespace devserver {
namespace {

using namespace RewardInfo;

const std::map<int, std::string> Draws{
    {NORMAL_CHAR, "char:1"}, {SPECIAL_CHAR, "char:2"}, {NORMAL_ITEM, "item:1"}, {SPECIAL_ITEM, "item:2"}};
const std::map<int, std::string> Goods{{CUBIC, "cash:"}, {TICKET_MAX, "ticketSlot:"}, {TICKET, ""}, {GOLD, "gold:"}};

void listMails(Call& call)
{
    auto& mails = call.player().mails;
    std::erase_if(mails, [&call](const Mail& mail) { return call.world.now >= mail.sent + mail.keptMinutes * Minute; });
    Json& rows = call.beside["Message"] = Json::array();
    for (const Mail& mail : mails) {
        rows.push_back({
            {"msgNo", mail.no},
            {"msgType", mail.type},
            {"msgCode", mail.code},
            {"msg", mail.note},
            {"nickName", mail.sender ? call.world.accounts.at(mail.sender).nickname : ""},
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
    if (Account* host = world.find([](auto& other) { return other.login.kind == Login::Resident; })) host->invited.insert(account.idx);
}

const std::vector<Route> MailRoutes{
    {"message/get", listMails},
};

} // namespace devserver
