/*
 * Turns a line of the operator into a call of one command, and prints the help from the same
 * tables. obey looks for the command named by the line's first word and hands it an Order, which
 * gives out the other words one by one. A missing or wrong word makes Order::check throw
 * NotUnderstood, which obey turns into false. Commands that change accounts go on through
 * forPlayers or forPlayersToCome, which first make sure that the line is used up.
 */
#include "devserver/commands.h"
#include <cmath>

namespace devserver {
namespace {

const struct {
    const char* heading;
    const std::vector<Command>& commands;
} Topics[] = {
    {R"(Misbehaviours, for the next call or download. Add "next N" for the next N, "on WORD" for paths with that word only.)",
     TroubleCommands},
    {"Players", PlayerCommands},
    {"Battles", BattleCommands},
    {"Rewards", RewardCommands},
    {"Albums", AlbumCommands},
    {"The ghost camera", CameraCommands},
    {"The service", ServiceCommands},
};

constexpr size_t HelpColumn = 44;

struct NotUnderstood { };

} // namespace

void Order::check(bool understood)
{
    if (!understood) throw NotUnderstood();
}

bool Order::atNumber() const { return !done() && std::isfinite(engine::toNumber(peek())); }

// word() is called to step past the match; without a match the line stays as it was for the next
// try.
bool Order::take(std::string_view next) { return !done() && peek() == next && !word().empty(); }

std::string Order::word()
{
    check(!done());
    const std::string next(peek());
    rest_ = engine::trim(rest_.substr(next.size()));
    return next;
}

std::string Order::rest()
{
    check(!done());
    return std::string(std::exchange(rest_, {}));
}

double Order::number()
{
    check(atNumber());
    return engine::toNumber(word());
}

bool Order::onOrOff()
{
    const std::string state = rest();
    check(state == "on" || state == "off");
    return state == "on";
}

void Order::forPlayers(const std::function<void(Account&)>& change) const
{
    // Comes before the loop, so that a leftover word is refused before any account has changed.
    end();
    for (auto& [idx, account] : world.accounts)
        if (account.login.kind != Login::Resident) change(account);
}

void Order::forPlayersToCome(const std::function<void(Account&)>& change) const
{
    forPlayers(change);
    change(world.newcomer);
}

bool obey(std::string_view line, World& world, Troubles& troubles)
{
    Order order(line, world, troubles);
    try {
        for (const auto& topic : Topics)
            for (const Command& command : topic.commands) {
                // A usage without a blank, like "heal", is all name: find gives npos and substr
                // takes the whole.
                if (!order.take(command.usage.substr(0, command.usage.find(' ')))) continue;
                command.carryOut(order);
                // The change is already made here, so a command must use up the line before it
                // changes anything.
                return order.done();
            }
    } catch (const NotUnderstood&) {
    }
    return false;
}

std::string commandHelp()
{
    std::string help;
    for (const auto& topic : Topics) {
        help += concat(topic.heading, '\n');
        for (const Command& command : topic.commands) {
            std::string usage = concat("  ", command.usage, "  ");
            // "  heal  " is 8 long and is filled up to 44; a usage beyond the column keeps its
            // full length.
            usage.resize(std::max(usage.size(), HelpColumn), ' ');
            help += concat(usage, command.help, '\n');
        }
    }
    return help;
}

} // namespace devserver
