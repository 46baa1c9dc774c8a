// Uses: driver
#include "benchmarks/figure.h"
#include "engine/app/application.h"
#include "game/ui/buttonmanager.h"
#include "tests/drive/scenario.h"
#include "tests/drive/screen.h"
#include <thread>

using namespace std::chrono_literals;

// The longest step, with the collecting of its quads, from a click until its reply has been shown.
static double longestStep(const char* button)
{
    const Point place = screen::reachButton(button).value();
    for (const auto phase : {Touch::Began, Touch::Ended}) engine::stage().touch(0, phase, place);
    double longest = 0;
    for (int frame = 0; frame < 10; ++frame) {
        std::this_thread::sleep_for(30ms); // the server's time is not the game's
        longest = std::max(longest, timed([] {
                               engine::Loop::getInstance().step();
                               engine::stage().paint(*engine::Application::getInstance().renderer());
                           }));
    }
    return longest;
}

int main()
{
    Scenario scenario;
    scenario.playLines("home\npress mail_button\nwait 1");
    engine::Application::getInstance().draw(); // its pictures are on the graphics card
    scenario.playLines("back\nserver mail ticket 1 times 1000");
    figure("mailbox_1000_opens", longestStep(ButtonType::MAIL_BUTTON), "ms");
    figure("mailbox_1000_emptied", longestStep(ButtonType::GET_ALLMAIL_BUTTON), "ms");
    scenario.playLines("expect account mails 2");
}
