#pragma once
#include "game/player/pvpteam.h"
#include <span>

// One thing that has happened in a battle. An attack is followed by its hit or its miss.
struct ScrambleStep {
    enum Cmd { UseSkill, Attack, Hit, Miss };
    enum { Normal = 1, Critical };
    enum { Evade = 1, Block };

    Cmd cmd = Attack;
    bool myTeam = false; // whom it is about: the user, the attacker, or else the defender
    int idx = 0;
    int targetIdx = 0;
    int value = 0; // the damage; of a miss, its chance in percent
    int skillCode = 0, pvpType = 0;
    int attackType = 0, missType = 0; // neither changes what happens
};

// How one of the six places stands.
struct Fighter {
    bool myTeam = false; // on the player's side
    int idx = 0;
    bool isAlive = false; // never without a card
    int hp = 0, hpMax = 0;
    int speed = 0, speedMax = 0; // it attacks when this gauge is full

    bool isTarget() const { return isAlive && hp > 0; }
};

// The six fighters, whose turn it is, and what a step does to them. The simulation and its replay agree only by counting the same
// ticks, so both count them here.
class Arena {
public:
    static constexpr int HASTEN_TEAM = 6, HASTEN_SELF = 7; // the only PVP types of skill that do anything
    static constexpr int MAX_SIDE_TICKS = 1001;

    std::array<Fighter, 2 * PvpTeam::SIZE> fighters; // the player's first

    static int number(bool myTeam, int idx) { return myTeam ? idx : PvpTeam::SIZE + idx; }
    static int number(const Fighter& fighter) { return number(fighter.myTeam, fighter.idx); }
    std::span<Fighter> side(bool myTeam) { return std::span(fighters).subspan(number(myTeam, 0), PvpTeam::SIZE); }
    std::span<const Fighter> side(bool myTeam) const { return std::span(fighters).subspan(number(myTeam, 0), PvpTeam::SIZE); }

    bool ourTurn() const { return sideTicks_ % 2 == 0; }
    bool outOfTime() const { return sideTicks_ >= MAX_SIDE_TICKS; }
    std::optional<bool> playerHasWon() const; // none while both sides stand; if neither does, the player has lost

    // Raises the gauges of the side whose turn it is, from the top down, until somebody acts, and passes the turn. Whoever has an
    // empty gauge is asked first whether they use a skill instead. The gauge of an attacker stays full until the caller empties it.
    struct Move {
        Fighter* actor = nullptr;
        bool isSkill = false;
    };
    template <class Ask> Move sideTick(Ask usesSkill)
    {
        const bool myTeam = ourTurn();
        ++sideTicks_;
        for (Fighter& fighter : side(myTeam)) {
            if (!fighter.isAlive) continue;
            if (fighter.speed == 0 && usesSkill(fighter)) return {&fighter, true};
            if (++fighter.speed >= fighter.speedMax) return {&fighter};
        }
        return {};
    }

    void apply(const ScrambleStep&);

private:
    int sideTicks_ = 0;
};
