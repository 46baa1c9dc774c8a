/*
 * Checks the simulator that decides a battle beforehand and the replay that plays its record. The
 * first tests feed the simulator chosen throws and compare the recorded steps, written out as
 * words. The Replay tests then make battles at random, from sample cards and from absurd numbers,
 * and run each record through ScrambleReplay, whose actions must meet the recorded steps one by
 * one until the losers are down. The order in which the simulator asks for its throws is part of
 * what is tested: one throw more or less shifts all those after it.
 */
#include "game/player/scramblemanager.h"
#include "game/pvp/battle/simulation/scramblereplay.h"
#include "tests/support/gametest.h"
#include "tests/support/guide.h"
#include <random>

namespace {

using Model = PvpSimulationCharModel;
using Side = ScrambleSimulator::Side;
using Action = ScrambleReplay::Action;

// Marks an empty place in a side; the fighters after it keep their index.
constexpr std::nullopt_t Nobody = std::nullopt;
const FighterFormulaModel Formula{"0", 1, 60, 20, 25, 1, 1.3, 0.7, 1, 1.2, 0.9, 40, 60};

// Its gauge is 60 long, less one for each 25 of pointer.
Model fighter(int hp, int pointer, int sense, int type = 0, int conversation = 0) { return {{hp, pointer, sense, conversation}, type}; }

// These throws, and then 0 for ever: the least damage, and a miss wherever there is any chance of one.
std::function<double()> dice(std::deque<double> throws = {})
{
    // The lambda keeps its own copy of the throws and uses it up, so each simulator needs dice of
    // its own.
    return [throws]() mutable {
        if (throws.empty()) return 0.;
        const double next = throws.front();
        throws.pop_front();
        return next;
    };
}

// The throws run on through the whole simulation, retries included; once they are used up, each
// further one is 0.
RecordedBattle simulate(const Side& our, const Side& opt, bool playerWins, std::deque<double> throws = {})
{
    return ScrambleSimulator(our, opt, Formula, dice(std::move(throws))).startSimulation(playerWins);
}

// "our0>2:120 hit", for each attack; "our0*7" for a skill.
std::string told(const RecordedBattle& battle, size_t steps = 100)
{
    // The step's command is the index into the four forms, so they must stand in the order of the
    // ScrambleStep commands: skill, attack, hit, miss.
    std::vector<std::string> words;
    for (const ScrambleStep& step : battle.steps | std::views::take(steps)) {
        const std::string who = concat(step.myTeam ? "our" : "opt", step.idx);
        const std::string forms[] = {concat(who, "*", step.pvpType), concat(who, ">", step.targetIdx, ":", step.value), "hit", "miss"};
        words.push_back(forms[step.cmd]);
    }
    return engine::joined(words, " ");
}

TEST(Simulation, AimsAtThePreyThenAtItsOwnKindThenAtTheWeakest)
{
    const struct {
        int type;
        Side others;
        const char* first;
    } cases[] = {
        {0, {fighter(5, 0, 0, 2), fighter(5, 0, 0, 0), fighter(9, 0, 0, 1)}, "our0>2:120000"},
        {3, {fighter(5, 0, 0, 3), fighter(9, 0, 0, 0), fighter(9, 0, 0, 0)}, "our0>1:120000"},
        {0, {fighter(5, 0, 0, 2), fighter(9, 0, 0, 0), Nobody}, "our0>1:100000"},
        {0, {fighter(9, 0, 0, 2), fighter(5, 0, 0, 3), fighter(5, 0, 0, 3)}, "our0>1:90000"},
        {4, {fighter(9, 0, 0, 1), fighter(5, 0, 0, 3), Nobody}, "our0>1:90000"},
        {0, {fighter(1'000'000, 0, 0, 2), fighter(1'000'001, 0, 0, 2), Nobody}, "our0>1:90000"},
    };
    // A pointer of 1000 shortens the gauge to 60 - 40 = 20, so our fighter acts first, and only
    // that step is told. A strength of 100,000 makes the factor readable: 1.2 against prey, 1
    // against its own kind, 0.9 against others. In the second row the prey with 9 points is chosen
    // over the fighter of its own kind with 5, and of two equal ones the first.
    for (const auto& [type, others, first] : cases) EXPECT_EQ(told(simulate({fighter(100, 1000, 100'000, type)}, others, true), 1), first);
}

TEST(Simulation, ThrowsForTheDamageTheCriticalTheMissAndItsKindInThatOrder)
{
    // With a throw of 0 our fighter deals 50 x 1 and the other 45 x 0.7. Halves are rounded up,
    // 51.5 to 52 and 64.5 to 65, while 31.499 becomes 31. The first two hits take 52 + 65 = 117 of
    // the 120 points, so it needs the last blow of 50.
    Model ours = fighter(1000, 0, 50, 0, 1000), theirs = fighter(120, 0, 45, 0, 659);
    ours.Critical = 30;
    ours.Evasion = 1;
    ours.Defense = 3;
    const RecordedBattle battle =
        simulate({ours}, {theirs}, true, {0.11,  0.29, 0.10,        // 50 x 1.03 = 51.5, critical; 11 is above the chance of 10
                                          0.999, 0,    0.24,  0.25, // 45 x 0.99; 25 is within the chance of 25; blocked
                                          0.999, 0.30, 0.099,       // 50 x 1.29 = 64.5, plain; 10 misses, with no kind to throw for
                                          0,     0,    0.25,        // 45 x 0.7 = 31.499...
                                          0.999, 0,    0.5,   0,    0, 0.9, 0, 0, 0.9});
    EXPECT_EQ(told(battle), "our0>0:52 hit opt0>0:45 miss our0>0:65 miss opt0>0:31 hit our0>0:65 hit opt0>0:31 hit our0>0:50 hit");
    // Each attack leaves two steps, the attacker's at an even index and the target's outcome after
    // it. Type 2 is a critical, 1 a plain blow; the other fighter has no critical chance, so even
    // a throw of 0 stays plain.
    const auto& steps = battle.steps;
    EXPECT_EQ(std::tuple(steps[0].attackType, steps[2].attackType, steps[4].attackType), std::tuple(2, 1, 1));
    // The target's step keeps the chance of a miss, 25 and then 10. With Evasion 1 and Defense 3 a
    // throw of 0.25 is already a block, missType 2; a hit has 0 there.
    EXPECT_EQ(std::tuple(steps[3].value, steps[3].missType, steps[5].value, steps[5].missType), std::tuple(25, 2, 10, 0));
}

TEST(Simulation, WhoeverActsHoldsUpThoseBelowAndSkillsComeFirst)
{
    const Model plain = fighter(9, 0, 1);
    // All three gauges are 60 long and fill together. The turn goes by place, with our side before
    // the other, so our second fighter comes after the other side's first.
    EXPECT_EQ(told(simulate({plain, plain}, {fighter(2, 0, 1)}, true)), "our0>0:1 hit opt0>0:1 hit our1>0:1 hit");

    Model hastener = plain;
    hastener.speedSkills = {{40, Arena::HASTEN_TEAM}, {41, Arena::HASTEN_SELF}};
    // The other fighter's gauge is only 60 - 975 / 25 = 21 long, yet the skills let our side land
    // three blows before it can act.
    EXPECT_EQ(told(simulate({hastener, plain}, {fighter(3, 975, 1)}, true)), "our0*6 our0>0:1 hit our0*7 our1>0:1 hit our0>0:1 hit")
        << "the second skill waits for an empty gauge";
}

TEST(Simulation, EachRetryFavoursTheWinnersMore)
{
    // It takes one blow to fell either. The other strikes at 40; one's own gauge goes 60, 55, 45, 30.
    const Model slow = fighter(1, 0, 1), quick = fighter(1, 500, 10);
    // Our fighter's gauge is 60 - 500 / 25 = 40 long, so the other side, which is to win, strikes
    // first only in the fourth run, at 30. fighters[3] is its first place, as each side has three.
    const RecordedBattle battle = ScrambleSimulator({quick}, {slow}, Formula, [] { return 0.5; }).startSimulation(false);
    EXPECT_EQ(std::tuple(battle.runs, battle.start.fighters[0].speedMax, battle.start.fighters[3].speedMax), std::tuple(4, 40, 30));
    EXPECT_EQ(told(battle), "opt0>0:31 hit");

    // With nobody to win, it gives up after the first run and 100 retries and records no steps.
    const RecordedBattle hopeless = simulate({}, {slow}, true);
    EXPECT_EQ(std::tuple(hopeless.runs, hopeless.steps.size()), std::tuple(101, 0u));
    // Here our blows all miss. The favour shortens the gauge run after run, but not below 20.
    const RecordedBattle endless = simulate({slow}, {fighter(1, 0, 0, 0, 6000)}, true);
    EXPECT_EQ(std::tuple(endless.runs, endless.steps.size(), endless.start.fighters[0].speedMax), std::tuple(101, 0u, 20))
        << "a run that nobody wins never counts";
}

class Replay : public GameTest {
protected:
    // The sample guide supplies the characters and the formula that the random battles are built
    // from.
    Replay() { loadSampleGuide(); }

    // Plays it to its end, and gives whether the losers had to fall by themselves.
    bool collapses(const RecordedBattle& battle)
    {
        ScrambleReplay replay(battle);
        auto step = battle.steps.begin();
        bool collapsed = false;
        for (int frame = 0; !replay.isOver(); ++frame) {
            // An exception rather than an expectation, because a replay that never ends would
            // otherwise keep the loop going.
            if (frame > 2 * Arena::MAX_SIDE_TICKS) throw std::runtime_error("it never ends: " + told(battle));
            const auto action = replay.update();
            if (!action) continue;
            collapsed |= action->kind == Action::Collapse;
            // A skill uses up one recorded step and an attack two, the actor's and then the
            // target's. A collapse has none, since it is not in the record.
            if (action->kind == Action::Attack || action->kind == Action::Skill) expectAbout(*step++, action->actor);
            if (action->kind == Action::Attack) expectAbout(*step++, action->target);
            // Reports the action as shown, which a scene would do once its animation is over.
            replay.finishAction();
        }
        // Steps left over would mean that the replay ended before the battle it was given.
        EXPECT_TRUE(step == battle.steps.end());
        EXPECT_TRUE(std::ranges::none_of(replay.arena().side(!battle.playerWins), &Fighter::isAlive));
        return collapsed;
    }
    static void expectAbout(const ScrambleStep& step, int fighter) { EXPECT_EQ(Arena::number(step.myTeam, step.idx), fighter); }

    int below(int limit) { return int(random() % limit); }
    std::function<double()> fairDice()
    {
        // The generator yields 32 bits, so dividing by 2^32 gives at least 0 and always less than
        // 1.
        return [this] { return random() / 0x1p32; };
    }

    // The seed is fixed, so a round that fails can be met again under the number in its trace.
    std::mt19937 random{16};
};

TEST_F(Replay, OfRealCardsReachesTheFightersThatRecordedItAndFellsTheLosers)
{
    const int characters = int(CharInfoDataManager::getInstance().records().size());
    int skills = 0, collapsed = 0;
    for (int round = 0; round < 3000 && !HasFailure(); ++round) {
        SCOPED_TRACE(round);
        // Odd rounds let the cards use their skills, even ones must show none.
        const bool withSkills = round % 2;
        const auto side = [&] {
            PvpTeam team;
            // Five places in six are filled on average, so gaps and now and then an empty side
            // turn up as well.
            for (Card& card : team)
                if (below(6)) card = remoteCard(below(characters), 1 + below(30), below(6));
            return ScrambleSimulator::sideOf(team, withSkills);
        };
        const RecordedBattle battle =
            ScrambleSimulator(side(), side(), FighterFormulaWorker::getFormula(), fairDice()).startSimulation(below(2));
        const bool usesSkills = std::ranges::count(battle.steps, ScrambleStep::UseSkill, &ScrambleStep::cmd);
        EXPECT_TRUE(withSkills || !usesSkills);
        skills += usesSkills;
        collapsed += collapses(battle);
    }
    // Makes sure the rounds really covered skills. The next line allows a collapse in fewer than
    // 150 of 3000 rounds, 5 in 100.
    EXPECT_GT(skills, 100);
    EXPECT_LT(collapsed, 150) << "nearly all are fought out";
}

TEST_F(Replay, OfAbsurdTeamsAndTablesEndsAllTheSame)
{
    // Listing a value twice makes it twice as likely, so ordinary numbers are mixed in with the
    // extremes.
    constexpr int Stats[] = {INT_MIN, -50, 0, 0, 1, 30, 30, 200, 200, 25'000, INT_MAX};
    const double Values[] = {-1, 0, 0.5, 1e300, NAN};
    for (int round = 0; round < 300 && !HasFailure(); ++round) {
        SCOPED_TRACE(round);
        const auto stat = [&] { return Stats[below(std::size(Stats))]; };
        const auto side = [&] {
            Side team;
            for (auto& card : team) {
                if (below(2)) continue;
                // Types run from -1 to 5, one past the complex type at the top.
                card = Model{{stat(), stat(), stat(), stat()}, below(7) - 1, stat(), stat(), stat()};
                card->speedSkills.resize(below(3), {0, Arena::HASTEN_TEAM + below(2)});
            }
            return team;
        };
        FighterFormulaModel formula = Formula;
        // Each of the five values is replaced in one round of twelve, so roughly a third of the
        // rounds have a distorted formula.
        for (double* value : {&formula.Base_Speed, &formula.Max_Speed, &formula.Att_Speed, &formula.Att_Max_Win, &formula.Evade_Lose})
            if (!below(12)) *value = Values[below(std::size(Values))];
        // How it ends does not matter here, only that the replay finishes and agrees with the
        // record.
        collapses(ScrambleSimulator(side(), side(), formula, fairDice()).startSimulation(below(2)));
    }
}

} // namespace
