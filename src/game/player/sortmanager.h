#pragma once
#include "game/base/prelude.h"

// The ways in which the menu's lists of cards, items and collection entries can be ordered.
namespace SortManager {

constexpr int SK_TYPE = 0, SK_ORDER = 1; // the two drop-downs
constexpr int S_RECENT = 0, S_GRADE = 1, S_LEVEL = 2, S_ACTION = 3, S_POINTER = 4, S_SENSE = 5, S_CONVERSATION = 6;
constexpr int T_ASCENDING = 0;  // the largest first, in spite of its name
constexpr int T_DESCENDING = 1; // the smallest first

// What a drop-down calls its criteria or its orders, by their numbers.
std::vector<std::string> nameList(int dropDown);

// A stat counts without what is worn. What has no level has level 0.
template <class Record> int keyOf(const Record& record, int criterion)
{
    if (criterion == S_RECENT) return record.index;
    if (criterion == S_GRADE) return record.grade();
    if constexpr (requires { record.level(); })
        if (criterion == S_LEVEL) return record.level();
    return record.statData[criterion - S_ACTION];
}

// Of two equals the more recent goes first, in either order.
template <class Record> void sort(std::vector<Ref<Record>>& list, int criterion, int order)
{
    struct Ranked {
        std::pair<int64_t, int> rank;
        Ref<Record> record;
    };
    const int64_t sign = order == T_DESCENDING ? -1 : 1;
    std::vector<Ranked> ranked;
    ranked.reserve(list.size());
    for (Ref<Record>& record : list) ranked.push_back({{sign * keyOf(*record, criterion), record->index}, std::move(record)});
    std::ranges::sort(ranked, std::greater(), &Ranked::rank);
    for (size_t i = 0; i < list.size(); ++i) list[i] = std::move(ranked[i].record);
}

} // namespace SortManager
