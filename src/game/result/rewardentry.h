#pragma once
#include "game/base/prelude.h"

struct ChapterInfoModel;

// One reward, in a box or on the result page. Without a type, the server has not said what it is.
struct RewardEntry {
    std::string itemType{};      // "item", "char" or "gold"
    int code = 0;                // a table id, or the amount
    int grade = 0, maxGrade = 0; // of a character

    bool operator==(const RewardEntry&) const = default;
};

// What the three boxes show: the first pick, the one more that can be bought, and a reward that nobody gets.
using BoxRewards = std::array<RewardEntry, 3>;

// Both read the `response` of a chapter's end.
BoxRewards boxRewards(const Json& response, const ChapterInfoModel&);
std::vector<RewardEntry> receivedRewards(const Json& response, int picks); // the run's gold, then what was picked
