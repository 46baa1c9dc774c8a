#pragma once
#include "game/player/guidetable.h"

// What it takes the player to reach a level, and what it brings.
struct UserLevelData {
    static constexpr auto SHEET = "User_Level";
    static std::optional<UserLevelData> read(GuideRow);

    int id = 0, level = 0;
    double exp = 0;                              // to be gathered on the level below
    int rewardItemInfo = 0, rewardItemValue = 0; // a `RewardInfo` kind and its amount
    int rewardContentInfo = 0;                   // what the level opens, a `RewardInfo::CONTENT_` code
};

class UserLevelDataManager : public GuideTable<UserLevelDataManager, UserLevelData, &UserLevelData::level> {
public:
    Ref<const UserLevelData> getUserLevelData(int level) const { return find(level); }
    const auto& getItemLevelDataList() const { return records(); }
};
