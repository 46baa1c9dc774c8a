#include "tests/drive/monkey.h"
#include "engine/display/keyboard.h"
#include "game/ui/popupmanager.h"
#include "tests/drive/screen.h"
#include <random>

constexpr double LongestWait = 90; // seconds without anything to touch
constexpr std::array Phrases{"a", "lamplighter", "등불지기", "灯台守", "me@morvane.test", "lantern42", "<b>&{0}|%", "  ", "../x"};

void monkey(Game& game, int taps, unsigned seed)
{
    std::mt19937 dice(seed);
    const auto anywhere = [&] { return Point{double(dice() % 1280), double(dice() % 720)}; };
    const auto oneOf = [&](const auto& list) { return list[dice() % list.size()]; };

    for (double lastTarget = engine::now(); taps > 0;) {
        if (game.exitCode()) {
            game.quit();
            game.start();
            lastTarget = engine::now();
        }
        const auto targets = screen::targets();
        if (!targets.empty()) lastTarget = engine::now();
        if (engine::now() - lastTarget > LongestWait * 1000) throw Failure("the player is stuck: nothing answers a touch");

        const unsigned chance = dice() % 200;
        if (chance < 30 && engine::Keyboard::getInstance().focused()) {
            engine::Keyboard::getInstance().type(oneOf(Phrases));
        } else if (chance < 165) {
            game.tap(chance < 120 && !targets.empty() ? oneOf(targets) : anywhere());
            --taps;
        } else if (chance < 180) {
            const Point from = anywhere();
            game.drag(from, anywhere(), 3);
        } else if (chance < (popups().isActivePopup() ? 190 : 182)) { // or it would spend its evening leaving and starting the game
            game.back();
        } else if (chance < 199) {
            game.step(int(dice() % 20));
        } else {
            game.background(true);
            game.step(int(dice() % 2));
            game.background(false);
        }
    }
}
