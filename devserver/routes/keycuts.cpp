// The pictures hidden in the chapters, and the reward for finding them all.
#include "devserver/call.h"
#include "devserver/rewards.h"
#include "game/base/constants.h"

namespace devserver {
namespace {

constexpr int Incomplete = -2;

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
    mailReward(call.world, player, PlainMail, RewardInfo::SPECIAL_CHAR);
}

} // namespace

const std::vector<Route> KeycutRoutes{
    {"user/gameCollec/*/post", collect},
    {"event/Reward_gameCollec/post", reward},
};

} // namespace devserver
