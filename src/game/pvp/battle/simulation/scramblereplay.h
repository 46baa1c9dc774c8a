#pragma once
#include "game/pvp/battle/simulation/scramblesimulator.h"

// Goes through a recorded battle frame by frame and tells the screen what to show. It stands still while an action is being shown.
class ScrambleReplay {
public:
    struct Action {
        enum Kind {
            Attack,
            Skill,
            Pass,     // the gauge is full, and there is nobody to hit
            Collapse, // the record is at its end with both sides standing: those who are to lose fall where they are
        };
        Kind kind;
        int actor = 0, target = 0; // by `Arena::number`
        ScrambleStep step{};       // the skill; of an attack, its hit or its miss
    };

    explicit ScrambleReplay(RecordedBattle);

    const Arena& arena() const { return arena_; }
    bool playerWins() const { return battle_.playerWins; }
    bool isOver() const { return over_; }

    // One frame: at most one tick of each side, the player's first. An action has changed nothing until it is finished.
    std::optional<Action> update();
    void finishAction();

private:
    const ScrambleStep* nextStep() const { return cursor_ < battle_.steps.size() ? &battle_.steps[cursor_] : nullptr; }
    const ScrambleStep& takeStep(const Fighter&);
    std::optional<Action> sideTick();

    const RecordedBattle battle_;
    Arena arena_;
    size_t cursor_ = 0;
    std::optional<Action> action_;
    bool over_ = false;
};
