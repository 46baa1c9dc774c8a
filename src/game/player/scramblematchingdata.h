#pragma once
#include "game/player/account.h"
#include "game/player/pvpdata.h"
#include "game/player/pvpformulas.h"

// One player on the ladder. The attack team fights when they challenge somebody; the defence team is what challengers meet.
struct ScrambleData : PvpProfile {
    static constexpr int PLAYS = 3, RESET_PRICE = 10; // for a day; in cubics, to have them all again

    int rank = 0;                             // 1 is the top, 0 is none
    int retryGameTime = 0, leftPlayCount = 0; // the player's own: the seconds until the next fight, and how many are left
    PvpTeam attack, defence;                  // an opponent's attack team is never known

    PvpTeam& team(int position) { return position == TeamPosition::ATTACK ? attack : defence; }

    void setPvpData(const Json& userRow, const Json::array_t& cardRows, const Json::array_t& itemRows); // of an opponent
    // The player's own teams, which hold the very cards of the inventory wherever that has them.
    void setPvpAtData(const Json::array_t& cardRows);
    void setPvpDfData(const Json::array_t& cardRows);
};

// The battle lobby as the server last described it. An opponent whom a reply leaves out stays as they were.
class ScrambleMatchingData : public AccountRecord<ScrambleMatchingData> {
public:
    std::array<ScrambleData, 3> opponents;

    ScrambleData& getMyData() { return own_; }
    void setMyData() { own_.takeOwnName(); }

private:
    ScrambleData own_;
};

inline ScrambleMatchingData& getScrambleMatchingData() { return ScrambleMatchingData::getInstance(); }
