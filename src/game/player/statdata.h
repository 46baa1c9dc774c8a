#pragma once
#include "game/base/constants.h"
#include <algorithm>
#include <array>

// The four stats of a card or an item, numbered as in `StatInfo`. None rises above `MAX_STATUS`.
class StatData {
public:
    static constexpr int COUNT = 4;
    static constexpr bool isStat(int stat) { return stat >= 0 && stat < COUNT; }
    static constexpr int capped(int value) { return std::min(value, StatInfo::MAX_STATUS); }

    StatData() = default;
    StatData(int action, int pointer, int sense, int conversation)
        : values_{capped(action), capped(pointer), capped(sense), capped(conversation)}
    {
    }

    int operator[](int stat) const { return isStat(stat) ? values_[stat] : 0; }
    void set(int stat, int value)
    {
        if (isStat(stat)) values_[stat] = capped(value);
    }

    int action() const { return values_[StatInfo::ACTION]; }
    int pointer() const { return values_[StatInfo::POINTER]; }
    int sense() const { return values_[StatInfo::SENSE]; }
    int conversation() const { return values_[StatInfo::CONVERSATION]; }

    bool operator==(const StatData&) const = default;

private:
    std::array<int, COUNT> values_{};
};

// Stats added up, which have no upper limit.
using StatTotals = std::array<int, StatData::COUNT>;
