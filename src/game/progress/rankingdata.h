#pragma once
#include "game/progress/recordcalls.h"

// One player's standing in a bonus game.
struct RankingData {
    int charId = 0; // the `charInfoId` of their main character; in the total ranking only
    std::string playerId;
    int rank = 0;     // from 1; 0 for none
    std::string name; // on the social platform; in the friend ranking only
    std::string nick;
    double score = 0; // their best
    int win = 0, lose = 0;
    double rate = 0; // they are among the top so many percent
};

// A ranking as it was last fetched. A finished game writes into the player's own entry, which may be one of the rows; that it no
// longer fits its place is how the list knows to fetch again. The lists belong to `RankingDataManager`.
class RankingDataList {
public:
    static constexpr double RESET_TIME = 60 * 3'600'000.;

    explicit RankingDataList(int bonusType) : bonusType(bonusType) { }
    virtual ~RankingDataList() = default;

    int bonusType;

    const std::vector<Ref<RankingData>>& getRankingList() const { return rows_; }
    bool isLoaded() const; // so long ago that it is out of date, or never

protected:
    using Done = Callback<bool /* fetched */>;
    using Call = void (*)(int bonusType, RecordCalls::Fetched);

    void fetch(Call, Done);
    virtual void read(const Json& rankInfo) = 0;
    int ownPlace() const; // among the rows, from 1; 0 if it is none of them
    bool isOwnRankOff() const;

    std::vector<Ref<RankingData>> rows_;
    Ref<RankingData> own_;

private:
    double loadTime_ = -INFINITY;
    Done loaded_;
};

// The best of all players, in the server's order.
class TotalRankingDataList : public RankingDataList {
public:
    using RankingDataList::RankingDataList;

    // Fetches it unless the one at hand still serves. `done` hears nothing of a refusal.
    void load(Done done = {});
    Ref<RankingData> getMyRank() const { return own_; } // none before the first load
    bool checkChangeMyRank() const { return isOwnRankOff(); }

private:
    void read(const Json& rankInfo) override;
};

// The player and their friends, by score.
class FriendRankingDataList : public RankingDataList {
public:
    using RankingDataList::RankingDataList;

    // Fetches it unless the one at hand still serves. `done` hears nothing of a refusal.
    void load(Done done = {});
    Ref<RankingData> getMyRank(); // an empty one if there was none
    Ref<RankingData> getMyRankingData() const { return own_; }
    int getRank() const { return own_ ? own_->rank : 0; }
    double getRate() const { return rate_; } // the player is among the top so many percent of these

    void sortRank();
    bool checkChangeMyRank(); // a player who is not listed and trails all who are is added at the end

private:
    void read(const Json& rankInfo) override;

    double rate_ = 0;
};
