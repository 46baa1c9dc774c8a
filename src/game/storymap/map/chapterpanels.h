#pragma once
#include "game/storymap/chapterrules.h"
#include "game/ui/basebutton.h"

// The plate of a chapter on the map: its number under a lock, or its title and how much of it the player has found. It starts locked.
class NodePlate : public Container {
public:
    static constexpr double Width = 338, Height = 99;
    explicit NodePlate(Chapter);

    void lockState();
    void openState(double rate);
    void setActiveChapter(); // a light pulses beneath it

protected:
    Ref<Container> showTitle(Point); // with its number
    void removeLock();

    const Chapter chapter_;

private:
    Ref<Container> makeGround() const;
    void showCompletion(double rate);
    std::string look() const;
};

// A main chapter's plate darkens under the finger, and is unlocked in a white flash.
class MainChapterPanel : public BaseButton {
public:
    explicit MainChapterPanel(Chapter);
    const Ref<NodePlate> plate;
    void lockToOpen(Callback<> onComplete = {}); // once

private:
    void flash();
    void reveal();
    void finish();

    Callback<> onComplete_;
    Ref<Image> flash_;
    bool unlocked_ = false;
};

// A side story announces itself in a dialog; then its lock goes and its title drops into place.
class SubChapterPanel : public NodePlate {
public:
    using NodePlate::NodePlate;
    void lockToOpen();

private:
    void unlock();
    void dropTitleIn();
};
