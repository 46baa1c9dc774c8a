#pragma once
#include "game/chapter/rules/ruleengine.h"
#include <map>
#include <set>

// Plays a case in every way that a player could, with the real engine and without a thought for action points: every tap, move, answer,
// time-out, mix, tool and throw of the dice, the continue after a lost case, and an end that the server refuses.
class CaseWalk {
public:
    struct Thing {
        std::string code;
        bool isKeycut = false; // gone when the case is played again, so no solution may need it
    };
    using Things = std::map<std::string, std::vector<Thing>>; // what can be touched, by scene

    struct Report {
        std::vector<std::string> problems; // each with the shortest way there, in the words of a scenario
        std::string solution;              // the cheapest, in the same words
        std::string waste;                 // the shortest way to a touch that costs points each time and changes nothing
        int cost = 0, costOfGuessing = 0;  // half of those who guess spend more than that
        size_t states = 0;
    };

    CaseWalk(const ChapterInfoModel& chapter, const IvtRuleFile& rules, Things things);

    // One of each kind that the rules tell apart.
    std::vector<RuleEngine::Character> kindsOfCard() const;
    std::string describe(const RuleEngine::Character&) const;

    Report walk(const RuleEngine::Character&);
    // One walk for each kind of card, and after them a problem for each rule that fired in none.
    std::vector<Report> walkAll();

private:
    class Walker;

    // What the rules ever do with a variable, and so which of its values they cannot tell apart.
    struct Variable {
        std::set<int> comparedWith;
        bool rises = false, falls = false;
        // The thing whose small talk it counts, if that is all it does. Such counters would multiply the states for nothing, so they are
        // forgotten when the player turns to something else: that is the state of one who never touched the thing.
        std::string smallTalkOf;

        int64_t plain(int64_t value) const;
    };

    void findSmallTalk();
    bool isSmallTalk(const IvtFunction&, const std::string& object);
    const std::string& choiceAfter(const std::string& line);

    const ChapterInfoModel& chapter_;
    const IvtRuleFile& rules_;
    const Things things_;
    std::vector<Variable> variables_;
    std::set<std::string> tappedInRules_, usedInRules_;
    std::map<std::string, std::string> choiceAfter_;
    std::vector<bool> fired_;
};
