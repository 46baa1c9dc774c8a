#pragma once
#include "engine/core/random.h"
#include "game/chapter/rules/rulescreen.h"
#include "game/chapter/rules/rulestate.h"
#include <functional>

struct ChapterInfoModel;
struct SkillData;

// Plays a case by its rules, without a display: what the player does comes in, and cues go out to a `RuleScreen`.
// The first rule that holds puts its cues on a list. They are played until one has to be waited for, and when the list has run dry the
// rules are asked again. What comes at the wrong moment is dropped.
class RuleEngine {
public:
    // The card that is played.
    struct Character {
        int investigationId = 0;
        StatTotals chapterStats{}; // with its items and the chapter's bonus
        StatData tableStats{};     // as it was drawn; a held skill's chance comes from these
    };

    // Chapter, rules and screen must outlive it. The rules may stay empty until `start`.
    RuleEngine(const ChapterInfoModel&, const IvtRuleFile&, const Character&, RuleScreen&);

    RuleState state;
    std::function<int(int)> dice = engine::randomBelow;

    // Whether it is the player's turn: taps count, and the bag and the scene picker may open.
    bool isIdle() const { return state.wait == Wait::Nothing && !state.sceneBlockMode; }

    // What the player does.
    void start();
    void tap(const std::string& object);
    void closeTools(const std::string& usedTool); // empty if none was
    void changeScene(const Entrance&);
    void answer(const std::string& code);
    void timeOver(const std::string& code);
    void pressHint(int idx, const std::string& mentCode);
    void continueRun();

    // What the screen reports.
    void ended(Wait);                            // nothing happens unless that is what the list waits for
    void linkSelection(const std::string& line); // the dialogue that has just closed leads to a choice
    void endRefused();                           // the server would not have the case cleared, so it goes on

    // Skills.
    void holdSkill(const SkillData&); // for the next thing touched
    void releaseSkill() { state.heldSkill.reset(); }
    void clickSkill(const SkillData&, bool isInit);

private:
    struct Match {
        const IvtFunction* function = nullptr;
        bool triesSkill = false; // it is a held skill that meets the tapped thing
        bool sawSkill = false;   // some rule on the way asked for a skill
    };

    bool holds(const IvtCondition&);
    Match search();
    bool changesLamp(const IvtResultCue&) const;
    void checkCondition();
    void evaluateAndRun();
    void refreshLamps();

    void runResultCueList();
    void play(const IvtResultCue&);
    void switchLamp(const IvtResultCue&);
    void setVariable(const IvtResultCue&);
    void punish(const IvtResultCue&);
    void sound(const char* name);
    void endTurn();

    void setAction(int points);
    void minusAction(int points);
    bool payForTap();
    bool checkRevival();
    RuleScreen::Failure::Type failType() const;
    void fail(const RuleScreen::Failure&);
    void buffsChanged();

    const ChapterInfoModel& chapter_;
    const IvtRuleFile& rules_;
    const Character character_;
    RuleScreen& screen_;
    bool running_ = false;
};
