/*
 * Gives an invitation reward its name and picture by kind, and finds the step for an exact number
 * of invitations.
 */
#include "game/progress/yappoinviteinfo.h"
#include "game/base/constants.h"
#include "game/guide/texts.h"

using namespace RewardInfo;

std::string YappoInviteInfo::reward_name() const
{
    // Indexed by the kind, so kind 4 takes text 31. A negative kind becomes huge as `size_t`,
    // fails the bound as well and gets the empty name.
    constexpr int names[] = {170, 171, 172, 173, 31, 169, 32, 33};
    return size_t(reward_list) < std::size(names) ? menuText(names[reward_list]) : "";
}

std::string YappoInviteInfo::resourceId() const
{
    if (reward_list >= NORMAL_CHAR && reward_list <= SPECIAL_ITEM) return "rewardimg04";
    if (reward_list == CUBIC) return reward_value >= 30 ? "rewardimg03" : "rewardimg02";
    if (reward_list == TICKET_MAX || reward_list == TICKET) return "icon_sendslate";
    return reward_list == GOLD ? "rewardimg01" : "";
}

const YappoInviteInfo* YappoInviteInfoManager::getInviteDataByInvitedNumber(int invited) const
{
    const auto found = std::ranges::find(list, invited, &YappoInviteInfo::inviteValue);
    return found == list.end() ? nullptr : &*found;
}
