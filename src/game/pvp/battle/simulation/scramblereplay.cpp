/*
 * Repeats a recorded battle by ticking an arena of its own and taking each step when its fighter's
 * turn comes. `update` finds the next action and holds it in `action_`; `finishAction` carries out
 * its effect and clears it, and until then `update` returns nothing. The steps hold no times, so
 * ticks and gauges must run just as they did in the simulation.
 */
#include "game/pvp/battle/simulation/scramblereplay.h"

namespace {

bool isAbout(const ScrambleStep& step, const Fighter& fighter) { return step.myTeam == fighter.myTeam && step.idx == fighter.idx; }

} // namespace

ScrambleReplay::ScrambleReplay(RecordedBattle battle) : battle_(std::move(battle)), arena_(battle_.start) { }

std::optional<ScrambleReplay::Action> ScrambleReplay::update()
{
    if (action_ || over_) return std::nullopt;
    // A quiet frame ticks the player's side and then the other. If the player's side acts, the
    // loop stops, and the next frame begins with the opponents' tick that is still due.
    do action_ = sideTick();
    while (!action_ && !arena_.ourTurn());
    return action_;
}

std::optional<ScrambleReplay::Action> ScrambleReplay::sideTick()
{
    // No gauge fills where nobody fights, and an absurdly long one is not waited for.
    if (arena_.outOfTime() || std::ranges::none_of(arena_.fighters, &Fighter::isAlive)) return Action{Action::Collapse};
    const ScrambleStep* next = nextStep();
    const auto [actor, isSkill] =
        arena_.sideTick([next](const Fighter& fighter) { return next && next->cmd == ScrambleStep::UseSkill && isAbout(*next, fighter); });
    if (!actor) return std::nullopt;

    const int number = Arena::number(*actor);
    if (isSkill) return Action{Action::Skill, number, number, takeStep(*actor)};
    // An attack needs two steps, itself and its hit or miss, so with fewer left the record is at
    // its end.
    if (cursor_ + 2 > battle_.steps.size()) return Action{Action::Collapse};
    const std::span<Fighter> others = arena_.side(!actor->myTeam);
    // The simulation records nothing for an attack without a target, so no step may be taken for
    // it here.
    if (std::ranges::none_of(others, &Fighter::isTarget)) return Action{Action::Pass, number};
    // The first step names the target, and the second tells what became of it; the action carries
    // only the second.
    const Fighter& target = others[takeStep(*actor).targetIdx];
    return Action{Action::Attack, number, Arena::number(target), takeStep(target)};
}

const ScrambleStep& ScrambleReplay::takeStep(const Fighter& fighter)
{
    const ScrambleStep& step = battle_.steps[cursor_++];
    // `cursor_` has already moved on, so the first step is logged as 1. A mismatch is only logged,
    // and the step is used all the same.
    if (!isAbout(step, fighter)) logWarning("ScrambleReplay", "step ", cursor_, " has reached the wrong fighter");
    return step;
}

void ScrambleReplay::finishAction()
{
    const Action action = std::exchange(action_, {}).value();
    // A skill is left out because `apply` sets its user's gauge.
    if (action.kind == Action::Attack || action.kind == Action::Pass) arena_.fighters[action.actor].speed = 0;
    if (action.kind == Action::Attack || action.kind == Action::Skill) arena_.apply(action.step);
    // There is no step to apply; felling the losers is what makes `playerHasWon` answer below and
    // so ends the replay.
    if (action.kind == Action::Collapse)
        for (Fighter& loser : arena_.side(!battle_.playerWins)) loser.isAlive = false;
    over_ = arena_.playerHasWon().has_value();
}
