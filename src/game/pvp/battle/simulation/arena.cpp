/*
 * Tells when a side is beaten and carries out what a step does to hit points and gauges. Both the
 * simulator and the replay go through `apply`, so a change here reaches both alike.
 */
#include "game/pvp/battle/simulation/arena.h"

namespace {

constexpr int HastenedTicks = 2; // until the next attack

} // namespace

std::optional<bool> Arena::playerHasWon() const
{
    for (const bool myTeam : {true, false})
        if (std::ranges::none_of(side(myTeam), &Fighter::isAlive)) return !myTeam;
    return std::nullopt;
}

void Arena::apply(const ScrambleStep& step)
{
    Fighter& subject = fighters[number(step.myTeam, step.idx)];
    if (step.cmd == ScrambleStep::Hit) {
        subject.hp = engine::toInt(double(subject.hp) - step.value);
        subject.isAlive = subject.hp > 0;
    }
    if (step.cmd != ScrambleStep::UseSkill) return;
    // The gauge is set to two short of full, whatever it held: with a `speedMax` of 60 it goes to
    // 58, and the fighter attacks on its second tick from there.
    for (Fighter& mate : side(step.myTeam))
        if (mate.isAlive && (step.pvpType == HASTEN_TEAM || &mate == &subject)) mate.speed = mate.speedMax - HastenedTicks;
}
