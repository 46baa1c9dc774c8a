#pragma once
#include "game/menu/basemenupage.h"
#include "game/storymap/map/chapter_nodes.h"
#include "game/storymap/map/mapcamera.h"
#include "game/storymap/map/partbar.h"

// The map of the town with the chapters of one part of the story, each where it happens, and lines from one to the next. It is built
// when the player's progress has come, and opens on the chapter that is new or was last chosen.
class StoryMapPage : public BaseMenuPage {
public:
    void init() override;
    const MapCamera& camera() const { return camera_; }

private:
    void build();
    void makeNodes(int part);
    void drawMainChain(Container& lines);
    void drawBranches(Container& lines) const;
    void announceNewChapter();
    Point chooseFocus(int part);
    void followCamera();
    void onTouch(const Touch&);
    void tapAt(Point onMap);
    void recallCheck();

    Ref<Container> map_;
    std::vector<Ref<Chapter_nodes>> nodes_;
    Ref<Chapter_nodes> newNode_;
    Ref<StoryMapTitleContainer> partBar_;
    MapCamera camera_;
};
