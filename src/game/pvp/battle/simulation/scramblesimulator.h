#pragma once
#include "engine/core/random.h"
#include "game/guide/pvprecords.h"
#include "game/pvp/battle/simulation/arena.h"

// What the simulation needs to know of a card.
struct PvpSimulationCharModel {
    struct Skill {
        int id, pvpType;
    };

    StatTotals stats{}; // with what it wears
    int cardType = 0;   // each beats the next, and 3 beats 0
    int Critical = 0, Evasion = 0, Defense = 0;
    std::vector<Skill> speedSkills; // in the order of its slots

    static PvpSimulationCharModel of(const CharData&, bool withSkills);
};

// A battle as it is to be shown.
struct RecordedBattle {
    bool playerWins = false;
    Arena start;                     // with the gauges of the run that was taken
    std::vector<ScrambleStep> steps; // none if no run ended as it should
    int runs = 0;
};

// Makes up a battle that ends as the server has decided: it is fought with dice again and again, each time with more favour for
// the side that is to win, until that side does.
class ScrambleSimulator {
public:
    static constexpr int MAX_RUNS = 101;
    using Side = std::array<std::optional<PvpSimulationCharModel>, PvpTeam::SIZE>;
    static Side sideOf(const PvpTeam&, bool withSkills);

    // The dice give numbers from 0 up to, but not including, 1.
    ScrambleSimulator(Side our, Side opt, const FighterFormulaModel&, std::function<double()> dice = engine::randomUnit);

    RecordedBattle startSimulation(bool playerWins);

private:
    struct Aim {
        Fighter* target = nullptr;
        double factor = 1;
    };

    const PvpSimulationCharModel& cardOf(const Fighter& fighter) const { return *(fighter.myTeam ? our_ : opt_)[fighter.idx]; }
    bool isFavoured(const Fighter& fighter) const { return fighter.myTeam == battle_.playerWins; }
    void lineUp();
    void favourTheWinners();
    std::optional<bool> run();
    void attack(const Fighter&);
    Aim selectOpponent(const Fighter& attacker);
    void hit(const Fighter&, int damage);
    bool picksFirst(int firstWeight, int secondWeight);
    void record(const ScrambleStep&);

    const Side our_, opt_;
    const FighterFormulaModel formula_;
    const std::function<double()> dice_;
    RecordedBattle battle_;
    Arena arena_;
    int bias_ = 0; // of the side that is to win
};
