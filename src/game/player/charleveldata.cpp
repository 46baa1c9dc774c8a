/*
 * Reads one row per level and drops those with an id of 30 or more, so the top level's row is 29.
 */
#include "game/player/charleveldata.h"

std::optional<CharLevelData> CharLevelData::read(GuideRow row)
{
    if (!row || row.integer(0) >= CharLevelDataManager::MAX_LEVEL) return {};
    CharLevelData level{.id = row.integer(0), .level = row.integer(2), .exp = realAt(row, 3), .levelCash = row.integer(4)};
    // One percentage per grade from column 5 on: 50 becomes 0.5.
    for (int column = 5; double& rate : level.statRates) rate = realAt(row, column++) / 100;
    return level;
}
