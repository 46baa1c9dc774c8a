/*
 * Reads the rows of the level table, and leaves out empty ones and those with an id of 30 or more.
 */
#include "game/player/userleveldata.h"

namespace {
constexpr int ListedLevels = 30; // the levels above bring nothing
}

std::optional<UserLevelData> UserLevelData::read(GuideRow row)
{
    // The limit applies to the id in column 0, not to the level in column 2 by which the table is
    // searched.
    if (!row || row.integer(0) >= ListedLevels) return {};
    return UserLevelData{
        .id = row.integer(0),
        .level = row.integer(2),
        .exp = realAt(row, 3),
        .rewardItemInfo = row.integer(4),
        .rewardItemValue = row.integer(5),
        .rewardContentInfo = row.integer(6),
    };
}
