// Uses: driver
#include "benchmarks/figure.h"
#include "benchmarks/window.h"
#include "engine/system/memory.h"
#include "game/pvp/battle/simulation/scramblesimulator.h"
#include "tests/drive/scenario.h"

static ScrambleSimulator::Side side(std::array<int, 3> codes, int level, int enchant = 0)
{
    PvpTeam team;
    std::ranges::transform(codes, team.begin(), [=](int code) { return remoteCard(code, level, enchant); });
    return ScrambleSimulator::sideOf(team, true);
}

static double decide(const ScrambleSimulator::Side& our, const ScrambleSimulator::Side& opt)
{
    return timed(101, [&] { ScrambleSimulator(our, opt, FighterFormulaWorker::getFormula()).startSimulation(true); });
}

// The player loses, so that the opponent stays the same.
static std::vector<double> watch(Scenario& scenario)
{
    engine::seedRandom(1);
    scenario.playLines("server plays 1\nfight 1\nuntil standing 3 3");
    Words line("standing 0 -1");
    std::vector<double> frames;
    for (const Condition over = readCondition(scenario.game, line); !over();) frames.push_back(timed(scenario.game.frame));
    scenario.playLines("until scene 8\ntap Button:8\nuntil scene 1");
    return frames;
}

// Making up a battle; and every frame of one, stepped and drawn, from the banner to the last fall.
int main()
{
    engine::shareOneHeap();
    Scenario scenario;
    drawEveryFrame(scenario.game);
    scenario.playLines("team attack 8 10 15\nserver tickets 20\nserver verdict lose\nhome");
    figure("battle_decided", decide(side({7, 17, 23}, 1), side({0, 4, 7}, 2)), "ms");
    figure("battle_decided_fully_grown", decide(side({57, 63, 70}, 30, 5), side({75, 76, 77}, 30, 5)), "ms");
    auto untouchable = side({75, 75, 75}, 30, 5); // and harmless, so that all 101 runs last their whole time
    for (auto& card : untouchable) card->stats = {5000, 5000, 0, 20'000};
    figure("battle_decided_worst", decide(untouchable, untouchable), "ms");

    std::vector<double> frames = watch(scenario);
    figure("first_battle_frame_worst", std::ranges::max(frames), "ms"); // when letters, pictures and shaders are new
    // The same battle again, and of each frame its best time, as the machine's load comes and goes.
    for (int round = 0; round < 6; ++round) {
        const std::vector<double> again = watch(scenario);
        frames.resize(std::min(frames.size(), again.size()));
        for (size_t i = 0; i < frames.size(); ++i) frames[i] = std::min(frames[i], again[i]);
    }
    figure("battle_frame", median(frames), "ms");
    figure("battle_frame_worst", std::ranges::max(frames), "ms");
}
