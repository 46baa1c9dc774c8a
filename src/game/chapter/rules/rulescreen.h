#pragma once
#include "game/chapter/rules/ivtrulefile.h"

// What the rules ask of whoever shows them. The state has changed already, and its `wait` tells whether an end is to be reported;
// that may be done at once. This base shows nothing.
class RuleScreen {
public:
    virtual ~RuleScreen() = default;

    struct Failure {
        enum Type { Exhausted = 1, Mistaken }; // only the second offers a continue
        Type failType;
        bool selectPoint = true; // whether that continue can be taken
        bool silencesMusic = true;
    };

    virtual void fired(const IvtFunction&) { }
    virtual void stalled() { } // a rule kept holding, and the list was stopped

    virtual void caseBegun() { } // the first cue is about to be played
    virtual void play(const IvtResultCue&) { }
    virtual void dropHint(IvtResultCue::Ment) { }
    virtual void showAction() { }
    virtual void showFail(const Failure&) { }
    virtual void showCheckpoint(bool /* isOtherScene */) { } // after a continue; with its choice, if it has one

    virtual void showBuffs() { }
    virtual void showRefill() { }
    virtual void showSkillEffect(int /* skillCode */) { }
    virtual void announceSkill(int /* skillCode */) { } // as if it had been clicked
    virtual void coolHeldSkill() { }
    virtual void updateCoolTime() { }
    virtual void resetCoolTime() { }
};
