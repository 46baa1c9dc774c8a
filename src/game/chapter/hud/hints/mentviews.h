#pragma once
#include "game/chapter/hud/overlay.h"

// A hint's words on a band across the screen. A tap anywhere closes it and says `closeMentScript` with that `idx`.
class MentScript : public Overlay {
public:
    void show(int idx, const std::string& mentCode);
};

// One line that slides across the screen and rests in its middle. After 2.3 seconds it has gone and says `closeMent`.
class MentTitle : public Overlay {
public:
    void start(const std::string& mentCode); // ignored while one is running
    bool isMent() const { return isRunning(); }

private:
    void leave();

    Ref<Image> band_;
    Ref<Container> line_;
};
