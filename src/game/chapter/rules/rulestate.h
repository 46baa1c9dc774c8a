#pragma once
#include "game/chapter/rules/investigator.h"
#include "game/chapter/rules/ivtrulefile.h"
#include "game/chapter/rules/toolbag.h"
#include <deque>

// What the player has found out and carries, and where they stand: all that a continue brings back.
struct Findings {
    std::vector<int64_t> variables; // numbered as in the rule file
    ToolBag bag;
    std::string sceneCode, missionCode;
    std::deque<IvtResultCue> cues; // still to be played

    bool operator==(const Findings&) const = default;
};

// Where a continue goes on: at the case's first cue, or at a choice with the cues that stood behind it.
struct IvtCheckpoint {
    Findings findings;
    std::string selection; // the line of that choice; empty for the start

    bool operator==(const IvtCheckpoint&) const = default;
};

// The one thing that the cue list is waiting for.
enum class Wait {
    Nothing,
    Dialogue,
    Selection,
    Movie,
    Scene,
    Monologue,
    Popup,
    Penalty,
    MissionTitle,
    MentTitle,
    Bubble,
    IdleBubble, // a hint read between two turns, after which nothing is played
    Effect,
    Revival,
    FailPanel,
    ClearPanel,
};

// All there is to a case under way. A copy is a saved game.
struct RuleState : Findings {
    enum Trigger { Click, DryList, Start };
    struct HeldSkill {
        int id = 0, chance = 0;
        bool operator==(const HeldSkill&) const = default;
    };

    Wait wait = Wait::Nothing;
    Investigator investigator;
    std::array<bool, IvtRuleFile::LAMP_COUNT> lamps{};

    // What the conditions look at.
    Trigger trigger = Click;
    std::string clickObject;        // a tap that played nothing is remembered, so a tool used afterwards still meets it
    std::string selectScript;       // the answer, and
    std::string selectTimeOverCode; // the time-out, each until a condition has matched it
    std::string usedTool;           // outlasts its removal and a continue
    std::optional<HeldSkill> heldSkill;
    bool isSecondEye = false;

    std::optional<IvtCheckpoint> checkpoint; // from the first cue on
    bool needToSave = true;                  // the next choice becomes the checkpoint: of a chain of choices, only the first does
    bool clickSelectScript = false;          // the points that run out now were lost by an answer, so a continue is offered
    int continueCount = 0;                   // the fail panels so far

    bool isStartScene = false;         // the first scene is free
    bool clickTry = false;             // something was tapped in this scene
    bool sceneBlockMode = false;       // the second after a penalty
    bool needToUpdateCoolTime = false; // a turn has been taken, and is still to be counted

    bool operator==(const RuleState&) const = default;
};
