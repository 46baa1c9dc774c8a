// Uses: driver
#include "benchmarks/figure.h"
#include "engine/app/application.h"
#include "engine/graphics/renderer.h"
#include "game/ui/buttontype.h"
#include "tests/drive/scenario.h"
#include "tests/drive/screen.h"

using engine::Application, engine::Loop;

constexpr int Draws = 5, RevealFrames = 150; // until the buttons stand and the cards have sparkled a while

static double frame()
{
    return timed([] {
        Loop::getInstance().step();
        Application::getInstance().draw();
        Application::getInstance().renderer()->finish();
    });
}

// Every frame of a draw of eleven, from the one that takes the server's reply, in a game that has drawn only the way there.
static std::vector<double> revealOfEleven()
{
    Scenario scenario;
    for (const char* way : {"member\nserver cash 250\nhome", "press shop_button", "buy 0"}) {
        scenario.playLines(way);
        for (int looked = 0; looked < 20; ++looked) frame();
    }
    const Point ok = screen::reachButton(ButtonType::OK_BUTTON).value();
    engine::stage().touch(0, Touch::Began, ok);
    engine::stage().touch(0, Touch::Ended, ok);
    Loop::getInstance().settle(std::chrono::seconds(10));

    std::vector<double> times(RevealFrames);
    std::ranges::generate(times, frame);
    scenario.playLines("expect button one_more_buy_button");
    return times;
}

int main()
{
    // Each frame counts with the best of several draws, which takes out what the machine does besides.
    std::vector<double> best = revealOfEleven();
    for (int draw = 1; draw < Draws; ++draw) std::ranges::transform(best, revealOfEleven(), best.begin(), std::ranges::min);
    figure("reveal_eleven_frame", median(best), "ms");
    figure("reveal_eleven_frame_worst", std::ranges::max(best), "ms");
}
