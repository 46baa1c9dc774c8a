#pragma once
#include "game/base/gameinfo.h"
#include "game/player/account.h"
#include "game/progress/rankingdata.h"
#include <array>

// Bonus games 0 to 2 are ranked here. The team battle has a ranking of its own.
constexpr size_t RANKED_GAMES = 3;

// The total and the friend ranking of each bonus game.
class RankingDataManager : public AccountRecord<RankingDataManager> {
public:
    Signal<> change; // a ranking has been fetched
    void update() const { change.emit(); }

    // None for a game that is not ranked here.
    TotalRankingDataList* getTotalRankList(int bonusType) { return size_t(bonusType) < RANKED_GAMES ? &total_[bonusType] : nullptr; }
    FriendRankingDataList* getFriendRankList(int bonusType) { return size_t(bonusType) < RANKED_GAMES ? &friends_[bonusType] : nullptr; }

    // The player's entry in the total ranking last asked for; none before the first.
    Ref<RankingData> getMyRank() const { return own_; }
    void setMyRank(Ref<RankingData> entry) { own_ = std::move(entry); }

private:
    TotalRankingDataList total_[RANKED_GAMES]{TotalRankingDataList(0), TotalRankingDataList(1), TotalRankingDataList(2)};
    FriendRankingDataList friends_[RANKED_GAMES]{FriendRankingDataList(0), FriendRankingDataList(1), FriendRankingDataList(2)};
    Ref<RankingData> own_;
};

inline RankingDataManager& rankings() { return RankingDataManager::getInstance(); }

// One line of the table of rank rewards.
struct RankRewardData {
    int gameType = 0;
    int rewardType = 0;                     // 0 for a rank, 1 for a number of games played
    int rankType = 0;                       // the bounds of a rank are 0 places, else percent
    int rankValueMin = 0, rankValueMax = 0; // 1,000,000 games is no upper bound
    int rewardList = 0, rewardValue = 0;    // a `RewardInfo` kind and its amount
};

// When the rankings start over, and which games' rewards the player has asked for since they last did.
class RankRewardDataManager : public AccountRecord<RankRewardDataManager> {
public:
    std::vector<RankRewardData> getRankRewardList(int /* bonusType */) const { return {}; } // no table names any at present

    const std::array<bool, RANKED_GAMES>& getRankRewardItemList() const { return claimed_; }
    bool getRankRewardItem(int bonusType) const { return size_t(bonusType) < RANKED_GAMES && claimed_[bonusType]; }
    void setRankRewardItem(int bonusType, bool claimed)
    {
        if (size_t(bonusType) < RANKED_GAMES) claimed_[bonusType] = claimed;
    }
    void resetRankRewardItemList() { claimed_ = {}; }

    double resetTime = 0;                                                              // milliseconds on the server's clock
    double getResetTime() const { return resetTime - gameInfo().getGameServerTime(); } // what is left until then

private:
    std::array<bool, RANKED_GAMES> claimed_{};
};
