// The players' luck in battle, and what happens to them on the ladder while they are away.
#include "devserver/battles.h"
#include "devserver/commands.h"

namespace devserver {
namespace {

void verdict(Order& order)
{
    const std::string luck = order.rest();
    order.check(luck == "win" || luck == "lose" || luck == "fair");
    order.world.playersWin = luck == "fair" ? std::nullopt : std::optional(luck == "win");
}

void joined(Order& order)
{
    order.forPlayers([since = order.world.now - order.integer() * Day](Account& account) { account.firstLogin = since; });
}

void plays(Order& order)
{
    order.forPlayers([left = order.integer(), now = order.world.now](Account& account) {
        account.battles.playsLeft = left;
        account.battles.playsCounted = now;
        account.battles.cooldownEnd = 0;
    });
}

// The resident who is next below attacks; at the foot of the ladder, the lowest.
void challenge(Order& order)
{
    std::multimap<int, Account*> residents;
    for (auto& [idx, account] : order.world.accounts)
        if (account.login.kind == Login::Resident) residents.emplace(scoreOf(account), &account);
    order.check(!residents.empty());
    order.forPlayers([&](Account& player) {
        const auto above = residents.lower_bound(scoreOf(player));
        fightOnLadder(order.world, *(above == residents.begin() ? above : std::prev(above))->second, player);
    });
}

} // namespace

const std::vector<Command> BattleCommands{
    {"verdict win|lose|fair", "how the players' battles end from now on", verdict},
    {"joined DAYS", "the present players first came so long ago", joined},
    {"plays N", "so many fights are left to them today, without a wait", plays},
    {"challenge", "a resident attacks each of them", challenge},
};

} // namespace devserver
