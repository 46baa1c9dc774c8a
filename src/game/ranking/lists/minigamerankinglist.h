#pragma once
#include "game/ui/menupagecontentmgr.h"

// Asks for a tab's ranking whenever that tab is entered, and tells analytics nothing.
class RankingContentMgr : public MenuPageContentMgr {
public:
    void selectContent(int index) override;

private:
    void loaded(int index, bool fetched);

    std::array<bool, 2> firstLoad_{}; // that tab has been filled
};

// The ranking of the current bonus game under two tabs: among all players, and among friends. For a game without one both stay empty.
class MiniGameRankingList : public Container {
public:
    enum Tab { Total, Friends };

    MiniGameRankingList();
    int getCurrentIndex() const { return contentMgr_.currentSelectIndex; }
    void remove() override;

private:
    RankingContentMgr contentMgr_;
};
