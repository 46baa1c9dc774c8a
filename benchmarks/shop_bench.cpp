// Uses: driver
#include "benchmarks/figure.h"
#include "benchmarks/window.h"
#include "engine/system/memory.h"
#include "game/ui/buttontype.h"
#include "tests/drive/scenario.h"
#include "tests/drive/screen.h"

using engine::Loop;

constexpr int Draws = 5, RevealFrames = 150; // until the buttons stand and the cards have sparkled a while

// Every frame of a draw of eleven, from the one that takes the server's reply.
static std::vector<double> revealOfEleven()
{
    Scenario scenario;
    drawEveryFrame(scenario.game);
    scenario.playLines("member\nserver cash 250\nhome\npress shop_button\nbuy 0\nwait 0.7");
    const Point ok = screen::reachButton(ButtonType::OK_BUTTON).value();
    engine::stage().touch(0, Touch::Began, ok);
    engine::stage().touch(0, Touch::Ended, ok);
    Loop::getInstance().settle(std::chrono::seconds(10));

    std::vector<double> times(RevealFrames);
    std::ranges::generate(times, [&] { return timed(scenario.game.frame); });
    scenario.playLines("expect button one_more_buy_button");
    return times;
}

int main()
{
    engine::shareOneHeap();
    // Each frame counts with the best of several draws, which takes out what the machine does besides.
    std::vector<double> best = revealOfEleven();
    for (int draw = 1; draw < Draws; ++draw) std::ranges::transform(best, revealOfEleven(), best.begin(), std::ranges::min);
    figure("reveal_eleven_frame", median(best), "ms");
    figure("reveal_eleven_frame_worst", std::ranges::max(best), "ms");
}
