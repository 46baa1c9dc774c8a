// What the stand-in server is told, what it has received and what it holds.
#include "devserver/world.h"
#include "game/player/playerdatamanager.h"
#include "tests/drive/holdings.h"
#include "tests/drive/scenario.h"

namespace {

using devserver::Account;

const std::map<std::string, int (*)(const Account&)> Amounts{
    {"gold", [](const Account& account) { return account.gold; }},
    {"cash", [](const Account& account) { return account.cash; }},
    {"tickets", [](const Account& account) { return account.tickets; }},
    {"level", [](const Account& account) { return account.level; }},
    {"cards", [](const Account& account) { return int(account.cards.size()); }},
    {"items", [](const Account& account) { return int(account.items.size()); }},
    {"mails", [](const Account& account) { return int(account.mails.size()); }},
    {"friends", [](const Account& account) { return int(account.friends.size()); }},
    {"battles", [](const Account& account) { return account.battles.playsLeft; }},
};

void command(Scenario& scenario, Words& words)
{
    // Hands over the rest of the line unread; if the server does not accept it, the failure lists
    // the commands it has.
    if (!scenario.game.server().command(words.rest())) throw Failure("the server knows:\n", DevServer::commandHelp());
}

Condition call(Game& game, Words& words)
{
    return [&game, path = words.word()] { return !game.server().received(path).empty(); };
}

Condition calls(Game& game, Words& words)
{
    const auto count = size_t(words.integer());
    // The number must match exactly, so one more request makes this false again, whereas "call" is
    // content with one or more.
    return [&game, count, path = words.word()] { return game.server().received(path).size() == count; };
}

Condition account(Game& game, Words& words)
{
    const std::string name = words.word();
    // Checked while the condition is being built, so a wrong name fails at once and the later at()
    // always finds its entry.
    if (!Amounts.contains(name)) throw Failure("an account has no \"", name, '"');
    return [&game, name, wanted = words.integer()] {
        const int held = Amounts.at(name)(game.account());
        // The remark is written only when the amounts differ, and tells what the server holds
        // instead.
        if (held != wanted) game.remark = concat("the server holds ", name, ' ', held);
        return held == wanted;
    };
}

const Topic Server{
    {{"server", command, Topic::Command::Nothing}},
    {
        {"call", call},
        {"calls", calls},
        {"account", account},
        {"in step", [](Game& game, Words&) -> Condition { return [&game] { return inStep(game); }; }},
    },
};

} // namespace
