// Uses: driver
#include "benchmarks/figure.h"
#include "engine/app/application.h"
#include "engine/display/stage.h"
#include "engine/graphics/renderer.h"
#include "game/base/events.h"
#include "game/menu/menupagecontroller.h"
#include "game/player/sortmanager.h"
#include "tests/drive/scenario.h"

// The game's share of a frame: stepping, and collecting its quads.
static void frame()
{
    engine::Loop::getInstance().step();
    engine::stage().paint(*engine::Application::getInstance().renderer());
}

int main()
{
    Scenario scenario;
    scenario.playLines("member\nserver slots 1000 20");
    // 37 codes times 27 copies make 999 cards, so the 1000/1000 awaited below counts one more than
    // this loop gives. Levels run from 1 to 30 and then start again: code 49 gets level 30, code
    // 50 level 1.
    for (int code = 0; code < 37; ++code) scenario.playLines(concat("server card ", code + 20, " level ", code % 30 + 1, " times 27"));
    scenario.playLines("home\npress manager_button\nuntil text \"1000/1000\"\nwait 1");

    // All frames together, from the tap to the first that shows the list.
    std::vector<double> openings;
    for (int run = 0; run < 15; ++run) {
        // Leaves the list first, so that every run opens it anew; this is not timed.
        scenario.playLines("back\nwait 1");
        openings.push_back(timed([] {
            menu().changeMenuPage(MenuPageInfo::USER_MANAGER);
            while (menu().currentMenuPage()->alpha == 0) frame();
        }));
    }
    figure("list_1000_opens", median(openings), "ms");

    int criterion = 0;
    const auto sortAnew = [&] {
        // The criterion goes 1, 2 and so on to 6, then 0, so no run repeats the one before it, and
        // 21 runs use each of the seven three times.
        MenuUIEvent::getInstance().select_sort_item.emit(++criterion % 7, SortManager::SK_TYPE);
        frame();
    };
    figure("list_1000_sorts", timed(21, sortAnew), "ms");
}
