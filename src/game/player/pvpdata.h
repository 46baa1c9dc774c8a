#pragma once
#include "game/player/chardata.h"

// One member of a team as it is sent to the server. Its place is "1", "2" or "3".
struct PvpOrderEntry {
    std::string charNo, pvpOrder;
};

// A line-up of the fight-king mode: places 0 to 2, each empty or holding a card.
class PvpData {
public:
    using Team = std::array<Card, 3>;

    const Team& team() const { return team_; }
    Card getCharData(int place) const { return isPlace(place) ? team_[place] : nullptr; }
    void setCharData(int place, Card card)
    {
        if (isPlace(place)) team_[place] = std::move(card);
    }

    int getCharDataSlotIndex(const CharData& card) const // -1 unless this very card is in it
    {
        const auto found = std::ranges::find(team_, &card, &Card::get);
        return found == team_.end() ? -1 : int(found - team_.begin());
    }
    bool isSelectCharData(const CharData& card) const { return getCharDataSlotIndex(card) >= 0; }

private:
    bool isPlace(int place) const { return size_t(place) < team_.size(); }

    Team team_;
};

// The player's own line-up, and what the server last knew of it.
class PvpMatchingData {
public:
    PvpData& getPvpData01() { return own_; }

    const PvpData::Team& serverCharData() const { return saved_; }
    void backupServerCharData() { saved_ = own_.team(); }

private:
    PvpData own_;
    PvpData::Team saved_;
};
