// Uses: driver
#include "benchmarks/figure.h"
#include "benchmarks/window.h"
#include "engine/app/application.h"
#include "engine/graphics/renderer.h"
#include "engine/system/memory.h"
#include "game/chapter/investigationcontroller.h"
#include "game/chapter/scene/scenecontroller.h"
#include "game/guide/chapterinfo.h"
#include "tests/chapter/rulefile.h"
#include "tests/drive/scenario.h"
#include "tests/drive/screen.h"
#include <malloc.h>
#include <thread>

using engine::Application, engine::Loop;

// The last of a thousand rules is the one that holds, and after its cue all are asked once more.
static void decideATap()
{
    std::vector<std::string> written;
    for (int i = 1; i < 1000; ++i) written.push_back(concat("0!thing", i, " 1!step", i % 50, ";2;", i, " 8!lantern;2 > 14!ping"));
    written.push_back("0!door > 6!knocks;0;1");
    const ChapterInfoModel chapter;
    const IvtRuleFile rules = IvtRuleFile::read(ruleFile(written), chapter.code).value();
    RuleScreen nobody;
    RuleEngine engine(chapter, rules, {0, {30, 30, 30, 30}}, nobody);
    engine.start();
    figure("tap_against_1000_rules", timed(1001, [&] { engine.tap("door"); }), "ms");
    if (engine.state.variables.back() != 1001) throw Failure("the rule did not fire");
}

// From the pick until the new scene has been drawn, with the frames following each other at once. A step is the game thread's work
// and the handing over of new textures; filling the pixels is a graphics card's.
static void changeScenes(Scenario& scenario)
{
    std::vector<double> wholes, steps, draws;
    for (int move = 0; move < 20; ++move) {
        auto& controller = *screen::all<InvestigationController>().at(0);
        const auto& scene = *screen::all<SceneController>().at(0);
        controller.engine().state.investigator.action(30);
        drawToTheEnd();

        double worstStep = 0, firstDraw = 0;
        wholes.push_back(timed([&] {
            worstStep = timed([&] { controller.engine().changeScene({move % 2 ? "street" : "quay"}); });
            while (!scene.live()) {
                std::this_thread::sleep_for(std::chrono::milliseconds(1));
                worstStep = std::max(worstStep, timed([] { Loop::getInstance().step(); }));
            }
            firstDraw = timed([] { Application::getInstance().draw(); });
        }));
        steps.push_back(worstStep);
        draws.push_back(firstDraw);
        scenario.playLines("read");
    }
    figure("scene_change", median(wholes), "ms");
    figure("scene_change_worst", std::ranges::max(wholes), "ms");
    figure("scene_change_worst_step", std::ranges::max(steps), "ms");
    figure("scene_change_first_draw", median(draws), "ms");
}

// The real game. The memory includes the stand-in server and, without a graphics card, the textures.
int main()
{
    engine::shareOneHeap(); // as the game does
    Scenario scenario;
    scenario.playLines("member\nserver tickets 20\nhome");
    decideATap();

    for (int run = 1; run <= 10; ++run) {
        scenario.playLines("chapter A01A000");
        for (const auto lines : {"read", "tap object pip\nwait 1", "go quay\nread", "tap object brandt\nwait 1", "open bag"}) {
            scenario.playLines(lines);
            drawToTheEnd();
        }
        scenario.playLines("back\npress game_main_exit_button\nuntil scene 1\nwait 1");
        drawToTheEnd();
        std::this_thread::sleep_for(std::chrono::seconds(2)); // sounds are heard in real time, and hold their decoders until then
        scenario.game.wait(1);
        if (run == 2 || run == 10) {
            figure(concat("chapter_memory_after_", run, "_runs"), privateMegabytes(), "MB");
            figure(concat("chapter_heap_after_", run, "_runs"), double(mallinfo2().uordblks + mallinfo2().hblkhd) / (1 << 20), "MB");
        }
    }

    scenario.playLines("chapter A01A000\nread");
    changeScenes(scenario);
}
