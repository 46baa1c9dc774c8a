#pragma once
#include "game/storymap/map/chapterpanels.h"

// One chapter at its place on the map. It shows the state that the chapter had when the map was built; the map hands it its taps.
class Chapter_nodes : public Container {
public:
    static constexpr double BG_WIDTH = NodePlate::Width, BG_HEIGHT = NodePlate::Height;
    explicit Chapter_nodes(Chapter); // a side story that is new announces itself, and is new no longer

    const ChapterInfoModel& getChapterModel() const { return *chapter_; }
    bool isOpened() const { return open_; }
    Rect getBound() const { return {x, y, BG_WIDTH, BG_HEIGHT}; }

    void setActiveChapter() { plate_->setActiveChapter(); }
    void lockToOpen(Callback<> onComplete = {});
    bool doClick(Callback<> onPurchase = {}); // whether it has led to the start page

private:
    void showSideStory();
    void openStartPage();

    const Chapter chapter_;
    bool open_;
    Ref<MainChapterPanel> mainPanel_;
    Ref<NodePlate> plate_;
};
