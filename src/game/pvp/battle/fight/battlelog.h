#pragma once
#include "game/base/display.h"

// What a fighter has for the log.
struct ScrambleCue {
    enum Cmd { makeFightText, makeLine, scrollUp };

    Cmd cmd = makeFightText;
    std::optional<int> code{}; // a row of "Fighter_Script"; without one the line is empty
    std::string name{};        // stands before the row's words
};

// One line of the log, centred on its x: a name or a number in its colour, and the words that follow it.
class ScrambleTextSlot : public Container {
public:
    static constexpr double Height = 30;

    ScrambleTextSlot(const std::string& fromTxt, int colorIdx, const std::string& toTxt);
    void makeLine(); // a rule along its upper edge
};

// The log between the two teams. Lines come in from below, one every 0.3 seconds; the fight does not wait for it.
class BattleLog : public Container {
public:
    explicit BattleLog(Rect window); // on the stage

    void enqueue(const ScrambleCue&);

private:
    void showNextCue();
    void scrolled();

    const Ref<Container> lines_;
    std::deque<ScrambleCue> cues_; // the first is being shown
};
