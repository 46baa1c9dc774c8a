#pragma once
#include "game/base/prelude.h"

// A reward for having invited so many people from the social platform.
struct YappoInviteInfo {
    int index = 0;
    int inviteValue = 0;                   // the invitations needed
    int reward_list = 0, reward_value = 0; // a `RewardInfo` kind and its amount
    std::string content{};

    // Both are empty for a kind that is never given for this.
    std::string reward_name() const;
    std::string resourceId() const;
};

// The steps in their order. No table names any at present.
struct YappoInviteInfoManager : Service<YappoInviteInfoManager> {
    std::vector<YappoInviteInfo> list;

    const YappoInviteInfo* getInviteDataByInvitedNumber(int invited) const; // the step that needs just so many, or none
};
