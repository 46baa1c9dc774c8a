// The device that the game runs on.
#include "engine/system/device.h"
#include "tests/drive/scenario.h"
#include "tests/support/fixedsocialservice.h"

namespace {

using enum Topic::Command::Needs;

// Controls what surrounds the game: starting and quitting it, its language, the background, the
// network and the social login. The commands pass straight on to the scenario's game or to the
// shared engine::Device, and the conditions read the game's log, its exit code and the pages the
// device has opened.
void lang(Scenario& scenario, Words& words)
{
    scenario.game.language = words.word();
    scenario.game.quit();
}

Condition logged(Game& game, Words& words)
{
    // The text is worked out once, but the log is searched on each call; one occurrence anywhere
    // in it is enough.
    return [&game, text = Words::text(words.word())] { return game.log.count(text) > 0; };
}

Condition browser(Game&, Words& words)
{
    return [part = Words::text(words.word())] {
        const auto& pages = engine::Device::getInstance().openedPages;
        // Only the page opened last counts, and part may stand anywhere in its address. The test
        // for empty comes first because back() needs an element.
        return !pages.empty() && pages.back().find(part) != std::string::npos;
    };
}

const Topic Devices{
    {
        {"play", [](Scenario& s, Words& words) { s.play(words.word()); }, Nothing},
        {"quit", [](Scenario& s, Words&) { s.game.quit(); }, Nothing},
        {"fresh", [](Scenario& s, Words&) { s.game.wipe(); }, Nothing},
        {"device", [](Scenario& s, Words& words) { s.game.device(words.word()); }, Nothing},
        {"installed", [](Scenario& s, Words&) { s.game.install(); }, Nothing},
        {"lang", lang, Nothing},
        {"pause", [](Scenario& s, Words&) { s.game.background(true); }},
        {"resume", [](Scenario& s, Words&) { s.game.background(false); }},
        {"sleep", [](Scenario& s, Words& words) { s.game.sleep(words.number()); }},
        {"offline", [](Scenario&, Words&) { engine::Device::getInstance().simulateOffline(true); }},
        {"online", [](Scenario&, Words&) { engine::Device::getInstance().simulateOffline(false); }},
        {"social", [](Scenario&, Words& words) { socialLogin().use(make<FixedSocialService>(words.empty() ? "" : words.word())); }},
    },
    {
        {"exit", [](Game& game, Words&) -> Condition { return [&game] { return game.exitCode() == 0; }; }},
        {"log", logged},
        {"browser", browser},
    },
};

} // namespace
