/*
 * Searches for a battle that ends as it was told to. `startSimulation` lines both teams up once
 * and lets `run` fight with dice until the wanted side wins, at most `MAX_RUNS` times. After a run
 * that fails, its steps are dropped and `bias_` grows, which helps that side with gauges, damage
 * and evasion. Within a run `record` writes a step down and applies it to `arena_` at once, so
 * later choices see its effect. The replay needs only the start and the steps, and no dice.
 */
#include "game/pvp/battle/simulation/scramblesimulator.h"
#include "game/player/scramblemanager.h"

using engine::toInt;

namespace {

constexpr int BiasStep = 5, DamagePerBias = 2;
constexpr int TypeCount = 4;
constexpr int Unhurt = 1'000'000; // nobody with so many hit points counts as the weakest

std::string describe(const std::vector<ScrambleStep>& steps)
{
    // In the order of `Cmd`, whose values are the indexes here.
    constexpr const char* Names[] = {"useSkill", "attack", "hit", "miss"};
    std::string text;
    for (const ScrambleStep& step : steps) text.append(step.myTeam ? " our:" : " opt:").append(Names[step.cmd]);
    return text;
}

} // namespace

PvpSimulationCharModel PvpSimulationCharModel::of(const CharData& card, bool withSkills)
{
    const CharInfoData& info = ScrambleManager::characterOf(card);
    PvpSimulationCharModel model{card.totals(), info.charType, info.Critical, info.Evasion, info.Defense};
    // Without skills the loop does not start, and the list stays empty.
    for (size_t slot = 0; withSkills && slot < info.skillDataList.size(); ++slot) {
        const auto skill = info.getSkillData(int(slot));
        // `Arena::apply` takes every type except HASTEN_TEAM as hastening the user alone, so
        // skills of other types have to be dropped here.
        if (skill && (skill->pvpType == Arena::HASTEN_TEAM || skill->pvpType == Arena::HASTEN_SELF))
            model.speedSkills.push_back({skill->id, skill->pvpType});
    }
    return model;
}

ScrambleSimulator::Side ScrambleSimulator::sideOf(const PvpTeam& team, bool withSkills)
{
    Side side;
    for (int place = 0; place < PvpTeam::SIZE; ++place)
        if (team[place]) side[place] = PvpSimulationCharModel::of(*team[place], withSkills);
    return side;
}

ScrambleSimulator::ScrambleSimulator(Side our, Side opt, const FighterFormulaModel& formula, std::function<double()> dice)
    : our_(std::move(our)), opt_(std::move(opt)), formula_(formula), dice_(std::move(dice))
{
}

RecordedBattle ScrambleSimulator::startSimulation(bool playerWins)
{
    battle_ = {.playerWins = playerWins};
    bias_ = 0;
    lineUp();
    while (battle_.runs < MAX_RUNS) {
        ++battle_.runs;
        const std::optional<bool> won = run();
        logDebug("ScrambleSimulator", "run ", battle_.runs, !won ? " is undecided" : *won ? " is won" : " is lost");
        // An undecided run equals neither result and so counts as a failure.
        if (won == playerWins) break;
        // When the last run fails too, the record goes out without steps, and the replay lets the
        // losers collapse as soon as a gauge is full.
        battle_.steps.clear();
        favourTheWinners();
    }
    logDebug("ScrambleSimulator", playerWins ? "the player wins:" : "the player loses:", describe(battle_.steps));
    return battle_;
}

void ScrambleSimulator::lineUp()
{
    for (const bool myTeam : {true, false})
        for (int idx = 0; idx < PvpTeam::SIZE; ++idx) {
            Fighter& fighter = battle_.start.side(myTeam)[idx] = {myTeam, idx};
            const auto& card = (myTeam ? our_ : opt_)[idx];
            if (!card) continue;
            fighter.isAlive = true;
            fighter.hp = fighter.hpMax = card->stats[StatInfo::ACTION];
            // More POINTER makes a shorter gauge and so more frequent attacks: a Base_Speed of
            // 100, an Att_Speed of 10 and a POINTER of 300 give 100 - 30 = 70. Max_Speed is the
            // least length a gauge can have.
            const int length = toInt(formula_.Base_Speed - card->stats[StatInfo::POINTER] / formula_.Att_Speed);
            fighter.speedMax = std::max(length, toInt(formula_.Max_Speed));
        }
}

// Their gauges shorten from what they have become, so by 5, then by 10 more, then by 15 more.
void ScrambleSimulator::favourTheWinners()
{
    bias_ += BiasStep;
    // A gauge of 70 becomes 65, then 55, then 40, unless Max_Speed stops it sooner. The change is
    // made in `battle_.start`, so the replay begins with the same gauges as the run that
    // succeeded.
    for (Fighter& fighter : battle_.start.side(battle_.playerWins))
        if (fighter.isAlive) fighter.speedMax = std::max(fighter.speedMax - bias_, toInt(formula_.Max_Speed));
}

// Whether the player has won; none if the time ran out first.
std::optional<bool> ScrambleSimulator::run()
{
    // A fresh copy brings back hit points and empty gauges and sets the count of ticks to zero.
    arena_ = battle_.start;
    std::array<size_t, 2 * PvpTeam::SIZE> skillsUsed{};
    const auto hasSkillLeft = [&](const Fighter& f) { return skillsUsed[Arena::number(f)] < cardOf(f).speedSkills.size(); };

    while (!arena_.outOfTime()) {
        const auto [actor, isSkill] = arena_.sideTick(hasSkillLeft);
        if (isSkill) {
            // The count goes up as the skill is taken, so each is used once in a run, in the order
            // of the list.
            const auto [id, pvpType] = cardOf(*actor).speedSkills[skillsUsed[Arena::number(*actor)]++];
            record({.cmd = ScrambleStep::UseSkill, .myTeam = actor->myTeam, .idx = actor->idx, .skillCode = id, .pvpType = pvpType});
        } else if (actor) {
            // `sideTick` leaves the gauge full; if it stayed so, the fighter would be ready again
            // at its very next tick.
            actor->speed = 0;
            attack(*actor);
        }
        // Asked before the time is checked again, so a battle decided in the last tick still
        // counts.
        if (const auto won = arena_.playerHasWon()) return won;
    }
    return std::nullopt;
}

void ScrambleSimulator::attack(const Fighter& attacker)
{
    const auto [target, factor] = selectOpponent(attacker);
    // Nothing is recorded, and the replay makes a pass of the same situation.
    if (!target) return;
    const PvpSimulationCharModel& card = cardOf(attacker);
    const bool favoured = isFavoured(attacker);
    const double least = favoured ? formula_.Att_Min_Win : formula_.Att_Min_Lose;
    const double most = favoured ? formula_.Att_Max_Win : formula_.Att_Max_Lose;

    // Goes up in hundredths: between 1 and 2 a throw of 0.375 gives 37.5, cut down to 37, and so
    // 1.37.
    const double multiplier = least + std::floor(dice_() * (most - least) * 100) / 100;
    const int criticalChance = std::clamp(card.Critical, 0, 100);
    // The chance is held within 0 and 100 so that neither weight is negative. A critical hit is
    // only noted in the step and does not raise the damage.
    const int attackType = picksFirst(criticalChance, 100 - criticalChance) ? ScrambleStep::Critical : ScrambleStep::Normal;
    // Rounded to the nearest whole number before the bias is added. A SENSE of 100 at 1.37 and a
    // factor of 1 does 137; after two failed runs the bias is 10, and the favoured side does 157.
    const int damage = toInt(std::floor(card.stats[StatInfo::SENSE] * multiplier * factor + 0.5) + (favoured ? DamagePerBias * bias_ : 0));
    record({ScrambleStep::Attack, attacker.myTeam, attacker.idx, target->idx, damage, 0, 0, attackType});
    hit(*target, damage);
}

// The first of the type that the attacker's beats, else the first of its own type, else the weakest.
ScrambleSimulator::Aim ScrambleSimulator::selectOpponent(const Fighter& attacker)
{
    const int own = cardOf(attacker).cardType;
    const std::span<Fighter> others = arena_.side(!attacker.myTeam);
    const auto firstOf = [&](int type) -> Fighter* {
        const auto found = std::ranges::find_if(others, [&](const Fighter& f) { return f.isTarget() && cardOf(f).cardType == type; });
        return found == others.end() ? nullptr : &*found;
    };
    // The types form a ring in which 0 beats 1, 1 beats 2, 2 beats 3 and 3 beats 0. A type outside
    // it has no prey and goes on to its peers.
    if (Fighter* prey = own >= 0 && own < TypeCount ? firstOf((own + 1) % TypeCount) : nullptr) return {prey, formula_.Att_Bonus};
    if (Fighter* peer = firstOf(own)) return {peer};

    Fighter* weakest = nullptr;
    // Someone with a million hit points or more gives way to whoever comes next. Among the others
    // a tie leaves the earlier one in place.
    for (Fighter& other : others)
        if (other.isTarget() && (!weakest || other.hp < weakest->hp || weakest->hp >= Unhurt)) weakest = &other;
    return {weakest, formula_.Att_Penalty};
}

void ScrambleSimulator::hit(const Fighter& target, int damage)
{
    const PvpSimulationCharModel& card = cardOf(target);
    const double conversation = card.stats[StatInfo::CONVERSATION];
    // In percent, and only the favoured side gets the bias: a CONVERSATION of 200 over an
    // Evade_Win of 20 is 10, and a bias of 10 makes it 20.
    const int chance = toInt(isFavoured(target) ? conversation / formula_.Evade_Win + bias_ : conversation / formula_.Evade_Lose);
    ScrambleStep step{ScrambleStep::Hit, target.myTeam, target.idx, target.idx, damage};
    // The throw becomes a whole number from 1 up, so a chance of 20 is met by throws below 0.2 and
    // a chance of 0 by none.
    if (int(dice_() * 100) + 1 <= chance) {
        step.cmd = ScrambleStep::Miss;
        step.value = chance;
        const int evades = std::max(card.Evasion, 0), blocks = std::max(card.Defense, 0);
        // The two serve as weights, so an Evasion of 30 and a Defense of 10 make three misses in
        // four an evasion. With both at zero the type stays unset.
        if (evades || blocks) step.missType = picksFirst(evades, blocks) ? ScrambleStep::Evade : ScrambleStep::Block;
    }
    record(step);
}

bool ScrambleSimulator::picksFirst(int firstWeight, int secondWeight)
{
    // Weights of 30 and 10 pick the first for throws below 0.75. They are added as doubles, so
    // large ones cannot overflow an int.
    return dice_() * (double(firstWeight) + secondWeight) < firstWeight;
}

void ScrambleSimulator::record(const ScrambleStep& step)
{
    battle_.steps.push_back(step);
    arena_.apply(step);
}
