// Mails, missions and scores of the present players.
#include "devserver/rewards.h"
#include "devserver/commands.h"

namespace devserver {
namespace {

// The caller has to name Value, because it cannot be deduced from a braced list. The word is used
// up even if it is not among the names, but then check ends the whole line.
template <class Value> Value oneOf(Order& order, const std::map<std::string, Value>& names)
{
    const auto found = names.find(order.word());
    order.check(found != names.end());
    return found->second;
}

void mail(Order& order)
{
    const auto type = oneOf<Mail::Type>(order, {{"ticket", Mail::Ticket}, {"draw", Mail::Gacha}, {"gift", Mail::Gift}});
    const std::string value = order.word();
    // The capture reads times before forPlayers checks the end of the line. "mail gift gold:500
    // times 2" sends each player two mails, and "times 0" sends none.
    order.forPlayers([&, times = order.option("times", 1)](Account& account) {
        for (int i = 0; i < times; ++i) order.world.sendMail(account, {.type = type, .code = PlainMail, .value = value});
    });
}

void deed(Order& order)
{
    const auto done =
        oneOf<Deed>(order, {{"case", Deed::Case}, {"bonus", Deed::BonusGame}, {"upgrade", Deed::Upgrade}, {"purchase", Deed::Purchase}});
    order.forPlayers([&](Account& account) { countDeed(order.world, account, done); });
}

void score(Order& order)
{
    const int game = order.integer(), points = order.integer();
    // Replaces the old score even if that was higher. The game is just a key here and is not
    // looked up anywhere.
    order.forPlayers([=](Account& account) { account.scores[game] = points; });
}

} // namespace

const std::vector<Command> RewardCommands{
    {"mail ticket|draw|gift VALUE [times N]", "a value is \"3\" tickets, \"char:5\", \"gold:500\"", mail},
    {"deed case|bonus|upgrade|purchase", "counts toward the missions", deed},
    {"score GAME N", "their best in a bonus game", score},
};

} // namespace devserver
