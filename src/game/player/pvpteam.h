#pragma once
#include "engine/core/json.h"
#include "game/player/chardata.h"

// One member of a team as it is sent to the server. Its place is "1", "2" or "3".
struct PvpOrderEntry {
    std::string charNo, pvpOrder;
};

// Places 0 to 2 of a battle team, each empty or holding a card. Cards are told apart as objects, not by their numbers.
struct PvpTeam : std::array<Card, 3> {
    static constexpr int SIZE = 3;

    // Any other place holds none, and takes none.
    Card getCharData(int place) const { return size_t(place) < size() ? at(place) : nullptr; }
    void setCharData(int place, Card card)
    {
        if (size_t(place) < size()) at(place) = std::move(card);
    }

    int getCharDataSlotIndex(const CharData&) const; // -1 unless this very card is in it
    bool isSelectCharData(const CharData& card) const { return getCharDataSlotIndex(card) >= 0; }
    Card getMainCharData() const; // the lead card: that of the first place that is filled, or none
    int getSelectCount() const { return SIZE - int(std::count(begin(), end(), nullptr)); }
    std::vector<PvpOrderEntry> orderEntries() const; // an empty place keeps its number unused
};

// Which of the server's lists some card rows come from, and so by which of their fields they find their places.
enum class TeamRows { Attack, Defence, OpponentDefence, Duel };

// New cards, which are in no inventory, wearing the items whose rows name them. A row that finds no place is dropped.
PvpTeam readTeam(TeamRows, const Json::array_t& cardRows, const Json::array_t& itemRows = {});
// Somebody else's card, of which the server tells no more than this.
Card remoteCard(int charCode, int level, int enchant);
