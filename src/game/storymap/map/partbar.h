#pragma once
#include "game/base/display.h"

// One part of the story in the bar. It is dim until the player has come that far. A touch that began on it chooses it, at the normal
// level, wherever the finger lifts.
class StoryMapPartPanel : public Container {
public:
    explicit StoryMapPartPanel(int part);
    Signal<> selected;
    void deselect(); // it stays lit only if it is the chosen part

private:
    void selectPartLevel(int level);

    const int part_;
    Ref<Image> highlight_;
};

// The bar along the foot of the map, in which the player picks the part to look at. It makes way while the map is moved.
class StoryMapTitleContainer : public Container {
public:
    StoryMapTitleContainer();
    void showPanel(bool show);

private:
    std::vector<Ref<StoryMapPartPanel>> panels_;
    bool hiding_ = false;
};
