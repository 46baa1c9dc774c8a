// What the players own and have seen. The game learns of it at its next login.
#include "devserver/commands.h"

namespace devserver {
namespace {

template <int Account::*counter> void set(Order& order)
{
    order.forPlayersToCome([value = order.integer()](Account& account) { account.*counter = value; });
}

void tutorial(Order& order)
{
    order.forPlayersToCome([code = order.word()](Account& account) { account.tutorials.insert(code); });
}

void card(Order& order)
{
    const int code = order.integer();
    order.check(bool(order.world.character(code)));
    order.forPlayers([&](Account& account) { order.world.giveCard(account, code); });
}

void item(Order& order)
{
    const int code = order.integer();
    order.check(bool(order.world.sheet("Item").row(code)));
    order.forPlayers([&](Account& account) { order.world.giveItem(account, code); });
}

void expire(Order& order)
{
    order.forPlayers([](Account& account) { account.login.token.clear(); });
}

} // namespace

const std::vector<Command> PlayerCommands{
    {"gold N", "of present and future players, like the next six", set<&Account::gold>},
    {"cash N", "cubic", set<&Account::cash>},
    {"tickets N", "", set<&Account::tickets>},
    {"level N", "", set<&Account::level>},
    {"keys N", "chapter keys", set<&Account::chapterKeys>},
    {"pvp N", "battle points", set<&Account::pvpPoints>},
    {"tutorial CODE", "counts as seen", tutorial},
    {"card CODE", "a gift to the present players", card},
    {"item CODE", "likewise", item},
    {"expire", "every login runs out", expire},
};

} // namespace devserver
