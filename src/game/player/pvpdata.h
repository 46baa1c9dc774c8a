#pragma once
#include "game/player/pvpteam.h"

// Who somebody is in either battle mode, and how they have fared in it.
struct PvpProfile {
    std::string id, name;
    int level = 0;
    int win = 0, lose = 0, totalScore = 0;
    int straightWin = 0; // the wins in a row

    void readUser(const Json& userRow);
    void takeOwnName(); // and level, from the player's profile
};

// One side of a duel.
class PvpData : public PvpProfile {
public:
    std::array<int, PvpTeam::SIZE> pvpFightValue{}; // by place; filling or emptying a place sets it, and the start page may adjust it

    const PvpTeam& team() const { return team_; }
    void setCharData(int place, Card);
    Card getCharData(int place) const { return team_.getCharData(place); }
    int getCharDataSlotIndex(const CharData& card) const { return team_.getCharDataSlotIndex(card); }
    bool isSelectCharData(const CharData& card) const { return team_.isSelectCharData(card); }
    int getFightPower() const { return pvpFightValue[0] + pvpFightValue[1] + pvpFightValue[2]; }

    void setPvpEnemyData(const Json& userRow, const Json::array_t& cardRows, const Json::array_t& itemRows);

private:
    PvpTeam team_;
};

// What a battle on the ladder has won.
struct PvpWinReward {
    std::string rewardType; // "gold", "crystal" or "gameCollec"
    std::string value;      // the amount, or the keycut's code
};

// The two sides of the duel, and the outcome of the battle last begun in either mode.
class PvpMatchingData {
public:
    bool bWin = false;
    std::optional<PvpWinReward> pvpWinRewardData; // until the result page takes it
    bool bViewMatching = false;                   // the player has paid to see the enemy

    PvpData& getPvpData01() { return own_; }
    PvpData& getPvpData02() { return enemy_; }
    void setMyData() { own_.takeOwnName(); }

    // The player's line-up as it was last loaded or sent.
    const PvpTeam& serverCharData() const { return saved_; }
    void backupServerCharData() { saved_ = own_.team(); }

private:
    PvpData own_, enemy_;
    PvpTeam saved_;
};
