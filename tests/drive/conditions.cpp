/*
 * Turns the words of a scenario line into a test that can be called again and again while the game
 * runs. readCondition() takes the first word as the name, and the table's entry for it takes the
 * words that follow. These are read once, when the condition is made; the returned function keeps
 * them and looks at the game afresh at each call. Some of them hold a reference to the Game, which
 * must outlive them.
 */
#include "tests/drive/conditions.h"
#include "engine/system/device.h"
#include "game/menu/menupagecontroller.h"
#include "game/shell/scenemanager.h"
#include "game/ui/basegpupopup.h"
#include "tests/drive/movies.h"
#include "tests/drive/screen.h"

namespace {

bool contains(const std::string& text, const std::string& part) { return text.find(part) != text.npos; }

// Each reads its own words and gives the test to run.
const std::map<std::string, Condition (*)(Game&, Words&)> conditions{
    {"no", [](Game& game, Words& words) -> Condition { return std::not_fn(readCondition(game, words)); }},
    {"scene",
     [](Game&, Words& words) -> Condition {
         // There may be no current scene, which counts as not holding.
         return [id = words.integer()] {
             const auto& scene = SceneManager::getInstance().getCurrentScene();
             return scene && scene->currentSceneId() == id && scene->onStage();
         };
     }},
    {"page", [](Game&, Words& words) -> Condition { return [id = words.integer()] { return menu().currentMenuPageId() == id; }; }},
    {"popup",
     [](Game&, Words& words) -> Condition {
         // The type is optional: at the end of the line, or before a number, nothing is read and
         // any popup will do. The number is left for whoever reads on.
         return [type = words.empty() || words.atNumber() ? "" : words.word()] {
             return std::ranges::any_of(screen::all<BaseGpuPopup>(), [&](auto* popup) { return type.empty() || popup->popupType == type; });
         };
     }},
    {"popups",
     [](Game&, Words& words) -> Condition {
         return [count = size_t(words.integer())] { return screen::all<BaseGpuPopup>().size() == count; };
     }},
    {"text", [](Game&, Words& words) -> Condition { return [text = words.word()] { return screen::showsText(Words::text(text)); }; }},
    {"button", [](Game&, Words& words) -> Condition { return [type = words.word()] { return screen::reachButton(type).has_value(); }; }},
    {"movie", [](Game&, Words&) -> Condition { return movies::playing; }},
    {"moving", [](Game& game, Words&) -> Condition { return [&game] { return movies::moving(game); }; }},
    {"sound", [](Game& game, Words&) -> Condition { return [&game] { return movies::sounding(game); }; }},
    {"exit", [](Game& game, Words&) -> Condition { return [&game] { return game.exitCode() == 0; }; }},
    {"call",
     [](Game& game, Words& words) -> Condition { return [&game, path = words.word()] { return !game.server().received(path).empty(); }; }},
    {"calls",
     [](Game& game, Words& words) -> Condition {
         // Read in a statement of its own because the count stands before the path in the line.
         const auto count = size_t(words.integer());
         return [&game, count, path = words.word()] { return game.server().received(path).size() == count; };
     }},
    {"log",
     [](Game& game, Words& words) -> Condition { return [&game, text = Words::text(words.word())] { return game.log.count(text) > 0; }; }},
    {"browser",
     [](Game&, Words& words) -> Condition {
         return [part = Words::text(words.word())] {
             // Only the page opened last counts, and back() may not be called on an empty list.
             const auto& pages = engine::Device::getInstance().openedPages;
             return !pages.empty() && contains(pages.back(), part);
         };
     }},
};

} // namespace

// An unknown name has to become a Failure here, since at() would throw std::out_of_range instead.
// `no` comes back to this function for the condition it turns round, so it can stand before every
// other one.
Condition readCondition(Game& game, Words& words)
{
    const std::string name = words.word();
    if (!conditions.contains(name)) throw Failure("there is no condition \"", name, '"');
    return conditions.at(name)(game, words);
}
