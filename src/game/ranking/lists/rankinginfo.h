#pragma once
#include "game/base/display.h"
#include "game/guide/texts.h"
#include "game/progress/rankingdata.h"

// The player's own standing, row by row: best score, rank and games played. It belongs at the page's origin, and its values are
// empty until it is given a record.
class RankingInfo : public Container {
public:
    // On the friends' tab, rank and top percent are those among friends. Without a record nothing changes.
    void updateData(const Ref<RankingData>& record, int tabIndex);

protected:
    RankingInfo(MenuText scoreLabel, std::string scoreUnit, std::string rankUnit);
    Ref<Text> addRow(int row, MenuText name);
    virtual std::string topPercent(const std::string& rate) const = 0;
    virtual void showFights(const RankingData&) { }

private:
    const std::string scoreUnit_, rankUnit_;
    Ref<Text> score_, rank_, played_, rate_;
};

// Of a game that is played for points.
class MiniGameRankingInfo : public RankingInfo {
public:
    MiniGameRankingInfo();

private:
    std::string topPercent(const std::string& rate) const override;
};

// Of the duel, with a fourth row for wins and losses.
class CombatRankingInfo : public RankingInfo {
public:
    CombatRankingInfo();

private:
    std::string topPercent(const std::string& rate) const override;
    void showFights(const RankingData&) override;

    Ref<Text> fights_;
};
