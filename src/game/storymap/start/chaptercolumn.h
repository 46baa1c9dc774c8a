#pragma once
#include "game/cards/statusbar.h"
#include "game/guide/chapterinfo.h"

// The left column of the start page.

// The chapter's number and its title between rules, 460 wide.
struct ChapterTitle : Container {
    explicit ChapterTitle(const ChapterInfoModel&);
};

// The card that goes in, with its name beneath.
struct ChapterEquipChar : Container {
    explicit ChapterEquipChar(const Card&);
};

// Its four stats, two by two, raised by what the chapter gives its type. It follows its card.
class ChapterCharStatusView : public Container {
public:
    ChapterCharStatusView(Card, int bonusPercent);
    void setCharData(Card);

private:
    void show();

    const int bonusPercent_;
    Card card_;
    std::array<Ref<StartChapterStatusBar>, StatData::COUNT> figures_;
};
