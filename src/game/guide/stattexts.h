#pragma once
#include "game/base/constants.h"
#include <array>
#include <cstdint>
#include <string>
#include <vector>

// Anything that is no stat counts as conversation.
namespace StatInfo {
std::string getstatName(int stat);
std::string getstatDesc(int stat);
uint32_t getstatNameColor(int stat);
} // namespace StatInfo

namespace BonusGameInfo {

struct BonusStat {
    int kind = ST_HEALTH;
    std::string label;
    int value = 0;
    bool operator==(const BonusStat&) const = default;
};

// What a character's four totals, in the order of `StatInfo`, come to in a bonus game: the start page's slots from left to right.
std::vector<BonusStat> bonusStats(int bonusGame, const std::array<int, 4>& totals);

} // namespace BonusGameInfo
