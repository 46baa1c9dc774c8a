#pragma once
#include "game/progress/rankingdatamanager.h"
#include "game/ui/gpupopuptypea.h"
#include "game/ui/menupagecontentmgr.h"
#include "game/ui/popuptype.h"

// One rule: who is rewarded, and with what.
struct RankingRewardSlot : Container {
    explicit RankingRewardSlot(const RankRewardData&);
};

// Those of the rules that are of one type, in two columns.
struct RankingRewardInfoContent : MenuPageContent {
    enum RewardType { ForRank, ForGamesPlayed };
    RankingRewardInfoContent(const std::vector<RankRewardData>& rules, RewardType);
};

// What the current bonus game's ranking pays, under two tabs: for a rank, and for a number of games played.
class RankingRewardInfoPopup : public GpuPopupTypeA {
public:
    static constexpr auto type = PopupType::RANKING_REWARD_POPUP;

    RankingRewardInfoPopup();
    explicit RankingRewardInfoPopup(std::vector<RankRewardData> rules) : rules_(std::move(rules)) { }
    void init() override;

private:
    const std::vector<RankRewardData> rules_;
    MenuPageContentMgr contentMgr_;
};
