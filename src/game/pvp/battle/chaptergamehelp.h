#pragma once
#include "engine/assets/assetmanager.h"
#include "game/base/display.h"

// Shows how a small game is played: its clips one after the other, round and round. After the first round it can be closed.
class ChapterGameHelp : public Container {
public:
    // `closed` comes once, and is to remove it. The type is one of `ChapterGameHelpManager`.
    ChapterGameHelp(int helpType, Callback<> closed);

private:
    void playStep(size_t);
    void offerToClose();

    const std::vector<std::string> clips_, backgrounds_;
    Callback<> closed_;
    engine::AssetManager pictures_;
};
