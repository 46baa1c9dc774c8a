#pragma once
#include "game/guide/phrases.h"
#include "game/progress/rankingdata.h"
#include "game/ui/scrollitem.h"

constexpr Phrase PointsUnit{"점", "pts", "点"};

// One ranked player: a medal or their rank, their face, their name and their score. The player's own row is lit.
class RankingSlot : public ScrollItem {
public:
    static constexpr double Width = 620, Height = 110;

    const Ref<const RankingData> rankingData;

protected:
    RankingSlot(Ref<const RankingData> entry, bool divided) : rankingData(std::move(entry)), divided_(divided) { }
    bool isPlayer() const;

private:
    void build() override;
    virtual void showPerson() = 0;

    const bool divided_; // from the row below it
};

// Shows their main character.
class MiniGameTotalRankingSlot : public RankingSlot {
public:
    MiniGameTotalRankingSlot(Ref<const RankingData> entry, bool divided) : RankingSlot(std::move(entry), divided) { }

private:
    void showPerson() override;
};

// Shows the picture and the name that they have on the social platform, if any, above their nickname.
class MiniGameFriendRankingSlot : public RankingSlot {
public:
    MiniGameFriendRankingSlot(Ref<const RankingData> entry, bool divided) : RankingSlot(std::move(entry), divided) { }

private:
    void showPerson() override;
};
