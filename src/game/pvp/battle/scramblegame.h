#pragma once
#include "game/pvp/battle/basebonusgame.h"
#include "game/pvp/battle/battleside.h"
#include "game/pvp/battle/simulation/scramblereplay.h"

class BattleLog;
class ScrambleCharSlot;

// A team battle on the screen: the two leaders are introduced, then three cards on either side take their turns around a log until
// the side that the server has named is down. Nothing pauses it.
class ScrambleGame : public BaseBonusGame {
public:
    explicit ScrambleGame(BattleSides sides) : sides_(std::move(sides)) { }

    void loadGameData(const Json& battleData) override; // makes up the whole battle
    void update(double) override;

private:
    void initGame() override;
    void buildBattle();
    void addName(const BattleSide&, bool myTeam);
    void show(const ScrambleReplay::Action&);
    void resumTurn();
    void showSpeeds();

    const BattleSides sides_;
    bool withSkills_ = false;
    std::optional<ScrambleReplay> replay_;
    std::vector<Ref<ScrambleCharSlot>> slots_; // numbered as in the arena
    Ref<BattleLog> log_;
    bool fighting_ = false;
};
