/*
 * Works out the whole battle in advance and then plays it back. `loadGameData` has to come first,
 * since it fills the `replay_` that `buildBattle` and `update` read. The introduction leads to
 * `buildBattle`, and the fight panel then sets `fighting_`, which lets `update` move the replay on
 * by a frame. Each action clears `fighting_` until `resumTurn` has finished it, so the replay
 * stands still while a card is being animated.
 */
#include "game/pvp/battle/scramblegame.h"
#include "engine/core/scheduler.h"
#include "game/guide/phrases.h"
#include "game/player/scramblemanager.h"
#include "game/pvp/battle/backdrop.h"
#include "game/pvp/battle/fight/battlelog.h"
#include "game/pvp/battle/fight/scramblecharslot.h"
#include "game/pvp/battle/intro/pvp_fightpanel.h"
#include "game/pvp/battle/intro/scramble_vs.h"
#include "game/resources/gamesound.h"
#include "game/ui/look.h"

namespace {

constexpr auto BattleMusic = "Sound_132";
constexpr double AfterTheLastFall = 2; // seconds

constexpr double OurColumn = 22, OptColumn = 848, FirstRow = 104, RowPitch = 192;
constexpr Rect LogPanel{440, 104, 400, 570};
constexpr Point VsMark{640, 84};
constexpr double VsScale = 0.6, LogTop = 166; // lines vanish below the mark

// Over each column.
constexpr Point LevelCaption{18, 58}, LevelValue{56, 48}, Name{112, 50};
constexpr Rect Underline{0, 92, ScrambleCharSlot::Width, 2};
const TextStyle CaptionStyle{.width = 34, .height = 26, .size = 20, .colour = Palette::Brass, .align = Align::Right};
const TextStyle LevelStyle{.width = 50, .height = 40, .size = 32, .colour = Palette::Cream, .align = Align::Left};
const TextStyle NameStyle{.width = 280, .height = 38, .size = 28, .align = Align::Left};

} // namespace

void ScrambleGame::loadGameData(const Json& battleData)
{
    // A result of 1 is a victory and anything else a defeat. The simulation takes it as its goal
    // and does not decide it.
    scramble().wbw = json::integer(battleData, "result") == 1;
    score(json::integer(battleData, "score"));
    // Kept in a field because the slots are later built with the same setting as the simulation.
    withSkills_ = gameInfo().BUILD_OPTION_USESKILL;
    ScrambleSimulator simulator(ScrambleSimulator::sideOf(sides_.our.team, withSkills_),
                                ScrambleSimulator::sideOf(sides_.opt.team, withSkills_), FighterFormulaWorker::getFormula());
    replay_.emplace(simulator.startSimulation(scramble().wbw));
}

void ScrambleGame::initGame()
{
    playGameBgm(BattleMusic);
    add(make<Scramble_VS>(sides_, Callback<>(this, &ScrambleGame::buildBattle)));
}

void ScrambleGame::buildBattle()
{
    add(backdrop(texture("bg_black_inner")));
    addName(sides_.our, true);
    addName(sides_.opt, false);
    add(at(LogPanel, image("img_pvp_bg_fight3")));
    log_ = add(make<BattleLog>(Rect::between(LogPanel.x, LogTop, LogPanel.right(), LogPanel.bottom())));

    // Slots are made in the order of the arena's fighters, so that `Arena::number` finds them in
    // `slots_`. An empty place gets one too, or the numbers after it would shift and the wrong
    // card would move.
    for (const Fighter& fighter : replay_->arena().fighters) {
        const Card card = (fighter.myTeam ? sides_.our : sides_.opt).team[fighter.idx];
        const auto slot = add(make<ScrambleCharSlot>(card, fighter, withSkills_));
        // The row follows the place in the team: 104, 296 and 488 for places 0, 1 and 2.
        at(fighter.myTeam ? OurColumn : OptColumn, FirstRow + fighter.idx * RowPitch, slot)->cue.on(log_.get(), &BattleLog::enqueue);
        slots_.push_back(slot);
    }

    add(at(VsMark, centred(image("vs"))))->scale(VsScale);
    add(backdrop(texture("bg_black_inner"), 0.5));
    add(make<FrameLines>());
    add(make<PVP_FightPanel>(PVP_FightPanel::Scramble, Callback<>(this, [this] { fighting_ = true; })));
}

void ScrambleGame::addName(const BattleSide& side, bool myTeam)
{
    const auto plate = add(at(myTeam ? OurColumn : OptColumn, 0, make<Container>()));
    plate->add(at(Underline, image("img_ling_deco1")));
    plate->add(at(Name, make<Text>(NameStyle, side.name)))->style.colour = ScrambleCharSlot::colourOf(myTeam);
    // Without a level the plate shows the name alone, with no caption before a missing number.
    if (!side.level) return;
    plate->add(at(LevelCaption, make<Text>(CaptionStyle, phrase(Phrases::Level))));
    plate->add(at(LevelValue, make<Text>(LevelStyle, concat(*side.level))));
}

void ScrambleGame::update(double)
{
    if (!fighting_) return;
    const auto action = replay_->update();
    // Shown before the action starts, so that an attacker's gauge is seen full; `finishAction`
    // empties it later.
    showSpeeds();
    if (action) show(*action);
}

void ScrambleGame::show(const ScrambleReplay::Action& action)
{
    using Action = ScrambleReplay::Action;
    // Has to be cleared first: a pass or a collapse reaches `resumTurn` within this same call, and
    // clearing it afterwards would stop the battle for good.
    fighting_ = false;
    ScrambleCharSlot& actor = *slots_[action.actor];
    const Callback<> done{this, &ScrambleGame::resumTurn};
    if (action.kind == Action::Attack) return actor.attack(*slots_[action.target], action.step, done);
    if (action.kind == Action::Skill) return actor.useSkill(action.step.skillCode, *this, done);
    // The arena still counts the losers as alive here, because `finishAction` fells them
    // afterwards. Those who fell earlier are passed over, and the turn goes on without waiting for
    // the animation.
    if (action.kind == Action::Collapse)
        for (const Fighter& loser : replay_->arena().side(!replay_->playerWins()))
            if (loser.isAlive) slots_[Arena::number(loser)]->collapse();
    resumTurn();
}

void ScrambleGame::resumTurn()
{
    // The effect of the action comes only now, so the speeds and the end of the battle have to be
    // read after it.
    replay_->finishAction();
    showSpeeds();
    fighting_ = !replay_->isOver();
    if (fighting_) return;
    engine::after(AfterTheLastFall, {this, [this] {
                                         stopGameBgm();
                                         gameEnd();
                                     }});
}

void ScrambleGame::showSpeeds()
{
    // A fallen fighter's gauge is left as it last stood.
    for (const Fighter& fighter : replay_->arena().fighters)
        if (fighter.isAlive) slots_[Arena::number(fighter)]->speed(fighter.speed);
}
