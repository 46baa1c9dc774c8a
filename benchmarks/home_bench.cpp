// Uses: driver
#include "benchmarks/figure.h"
#include "benchmarks/window.h"
#include "engine/app/application.h"
#include "engine/graphics/renderer.h"
#include "game/menu/menupagecontroller.h"
#include "game/ui/buttontype.h"
#include "tests/drive/scenario.h"
#include "tests/drive/screen.h"
#include <thread>

using engine::Application, engine::Loop;

// What all threads together spend on four seconds of the game.
static double coreShareAtRest(bool keepsCanvas)
{
    constexpr int Seconds = 4;
    Application::getInstance().renderer()->keepsCanvas = keepsCanvas;
    const std::clock_t start = std::clock();
    for (int frame = 0; frame < Seconds * 30; ++frame) {
        Loop::getInstance().step();
        drawToTheEnd();
    }
    return 100. * (std::clock() - start) / CLOCKS_PER_SEC / Seconds;
}

// From lifting the finger until the frame that follows has been stepped.
static double press(Game& game, const char* button, int expectedPage)
{
    const Point place = screen::reachButton(button).value();
    engine::stage().touch(0, Touch::Began, place);
    game.step();
    const double time = timed([place] {
        engine::stage().touch(0, Touch::Ended, place);
        Loop::getInstance().step();
    });
    if (menu().currentMenuPageId() != expectedPage) throw Failure("the page is not there one frame after the tap");
    return time;
}

// The real game, on its home page. The memory includes the stand-in server and, without a graphics card,
// the textures.
int main()
{
    Scenario scenario;
    Game& game = scenario.game;
    scenario.playLines("home");
    game.wait(1);
    drawToTheEnd();

    std::vector<double> steps, draws;
    for (int frame = 0; frame < 300; ++frame) {
        steps.push_back(timed([] { Loop::getInstance().step(); }));
        draws.push_back(timed(drawToTheEnd));
    }
    figure("home_frame", median(steps), "ms");
    figure("home_frame_worst", std::ranges::max(steps), "ms");
    figure("home_draw", median(draws), "ms");
    figure("home_memory", privateMegabytes(), "MB");

    // In turn, as the machine's load comes and goes.
    std::vector<double> patched, whole;
    for (int round = 0; round < 7; ++round) {
        patched.push_back(coreShareAtRest(true));
        whole.push_back(coreShareAtRest(false));
    }
    figure("home_at_rest", median(patched), "% of a core");
    figure("home_at_rest_drawn_whole", median(whole), "% of a core");
    Application::getInstance().renderer()->keepsCanvas = true;

    menu().factory.add<BaseMenuPage>(MenuPageInfo::SHOP_SCENE); // an empty page leaves only the frame's share
    std::vector<double> away, back;
    for (int visit = 1; visit <= 200; ++visit) {
        away.push_back(press(game, ButtonType::SHOP_BUTTON, MenuPageInfo::SHOP_SCENE));
        back.push_back(press(game, ButtonType::MENU_BACK_PAGE_BUTTON, MenuPageInfo::USER_INFO));
        game.wait(0.5);
        drawToTheEnd();
        // The clicks are heard in real time, and each holds its decoder until then: at full speed hundreds would pile up.
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
        if (visit == 50 || visit == 200) figure(concat("home_memory_after_", visit, "_visits"), privateMegabytes(), "MB");
    }
    figure("tap_to_page", median(away), "ms");
    figure("tap_to_home", median(back), "ms");
}
