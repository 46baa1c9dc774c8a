// The pictures hidden in the chapters, and the reward for finding them all.
#include "devserver/call.h"
#include "devserver/rewards.h"

namespace devserver {
namespace {

constexpr int Incomplete = -2;
constexpr auto RewardCard = "char:1"; // the one that the album shows

std::set<std::string> allKeycuts(const World& world)
{
    std::set<std::string> codes;
    for (const GuideRow row : world.sheet("Keycut_Collection").rows()) codes.insert(row.text(1));
    return codes;
}

void collect(Call& call)
{
    require(allKeycuts(call.world).contains(call.captures[0]), Unknown);
    call.player().keycuts.insert(call.captures[0]);
}

void reward(Call& call)
{
    Account& player = call.player();
    require(!std::exchange(player.keycutRewardTaken, true), AlreadyHad);
    require(std::ranges::includes(player.keycuts, allKeycuts(call.world)), Incomplete);
    call.world.sendMail(player, {.type = Mail::Gift, .code = KeycutMail, .value = RewardCard});
}

} // namespace

const std::vector<Route> KeycutRoutes{
    {"user/gameCollec/*/post", collect},
    {"event/Reward_gameCollec/post", reward},
};

} // namespace devserver
