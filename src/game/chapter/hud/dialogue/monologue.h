#pragma once
#include "game/chapter/hud/overlay.h"

// A thought that fills the screen: written out letter by letter, left standing for a second, and blurred away. Taps hurry it.
// At its end it removes itself and says `closeMonologue`.
class Monologue : public Overlay {
public:
    void show(const std::string& code);

private:
    void step();
    void write();
    void tapped();
    void fadeAway(double seconds);

    std::vector<std::u32string> lines_;
    std::vector<Ref<Text>> fields_;
    size_t line_ = 0, written_ = 0; // the line that is being written, and how much of it stands
    int writingFrames_ = 0, waitingFrames_ = 0, letters_ = 0;
    bool wasTapped_ = false, isEnding_ = false;
};
