#pragma once
#include "engine/display/progressbar.h"
#include "game/chapter/hud/listbuttons.h"
#include "game/chapter/hud/overlay.h"

struct SelectScriptText;

// The time that is left for an answer: an hourglass and a bar that runs empty.
class ScriptTimeProgress : public Container {
public:
    explicit ScriptTimeProgress(int maxValue); // full
    void value(int framesLeft) { bar_->value(framesLeft); }

private:
    Ref<engine::ProgressBar> bar_;
};

// A question and its answers over the darkened scene. It closes and says `selectScript`, or `SelectTimeOver` if it was timed.
// In a pause the clock stands still, and a timed question cannot be read.
class SelectScript : public Overlay {
public:
    SelectScript();

    void show(const SelectScriptText&); // ignored while one is open

private:
    void addQuestion(const std::string& question, double centre, bool isTimed);
    void startClock(const SelectScriptText&, double centre);
    void countDown();
    void pause(bool);
    void answer(const std::string& code);

    bool isPause_ = false;
    int framesLeft_ = 0;
    std::string timeOverCode_;
    Ref<Container> question_;
    Ref<ListButtons> answers_;
    Ref<ScriptTimeProgress> clock_; // of a timed one
};
