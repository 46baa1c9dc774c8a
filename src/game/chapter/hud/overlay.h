#pragma once
#include "game/base/display.h"
#include "game/base/gameinfo.h"

constexpr Rect WholeStage{0, 0, GameInfo::GAME_WIDTH, GameInfo::GAME_HEIGHT};

// A picture stretched over the stage, which takes every touch even if its texture is missing.
Ref<Container> curtain(const std::string& picture, double alpha = 1);
// Calls back whenever a finger that was put on it is lifted, wherever that is.
void onTap(DisplayObject&, Callback<>);
// Makes the letters of one-line texts smaller, all alike, until the longest fits that width.
void fitLines(const std::vector<Ref<Text>>&, double width);

// Something that opens over the scene and keeps all touches from it. While it is closed it is empty.
class Overlay : public Container {
public:
    bool isRunning() const { return sheet_ != nullptr; }
    void close() { discard(sheet_); } // at once, and without a word

protected:
    // A new sheet with a curtain, in place of the one that is open. What is untouchable on it passes its taps to the curtain.
    void open(const std::string& picture, double alpha = 1, Callback<> tapped = {});

    Ref<Container> sheet_; // holds what is shown, and owns what that waits for
};
