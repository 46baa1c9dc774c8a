// Uses: driver
#include "benchmarks/figure.h"
#include "engine/app/application.h"
#include "engine/graphics/renderer.h"
#include "game/menu/menupagecontroller.h"
#include "game/ui/buttontype.h"
#include "tests/drive/scenario.h"
#include "tests/drive/screen.h"

using engine::Application, engine::Loop;

static void draw()
{
    Application::getInstance().draw();
    Application::getInstance().renderer()->finish();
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

// The real game, played from a new device to the home page. The memory includes the stand-in server and, without a graphics card,
// the textures.
int main()
{
    Scenario scenario;
    Game& game = scenario.game;
    scenario.play(MORVANE_SOURCE_DIR "/tests/scenarios/parts/guest.play");
    game.wait(1);
    draw();

    std::vector<double> steps, draws;
    for (int frame = 0; frame < 300; ++frame) {
        steps.push_back(timed([] { Loop::getInstance().step(); }));
        draws.push_back(timed(draw));
    }
    figure("home_frame", median(steps), "ms");
    figure("home_frame_worst", std::ranges::max(steps), "ms");
    figure("home_draw", median(draws), "ms");
    figure("home_memory", privateMegabytes(), "MB");

    menu().factory.add<BaseMenuPage>(MenuPageInfo::SHOP_SCENE); // an empty page leaves only the frame's share
    std::vector<double> away, back;
    for (int visit = 0; visit < 50; ++visit) {
        away.push_back(press(game, ButtonType::SHOP_BUTTON, MenuPageInfo::SHOP_SCENE));
        back.push_back(press(game, ButtonType::MENU_BACK_PAGE_BUTTON, MenuPageInfo::USER_INFO));
        game.wait(0.5);
        draw();
    }
    figure("tap_to_page", median(away), "ms");
    figure("tap_to_home", median(back), "ms");
    figure("home_memory_after_50_visits", privateMegabytes(), "MB");
}
