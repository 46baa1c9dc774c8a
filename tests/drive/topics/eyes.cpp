// What is on the screen, and pictures of it.
#include "engine/app/application.h"
#include "engine/system/files.h"
#include "game/menu/menupagecontroller.h"
#include "game/shell/scenemanager.h"
#include "game/ui/basegpupopup.h"
#include "tests/drive/scenario.h"
#include "tests/drive/screen.h"
#include <iostream>

namespace {

// Checks what is on the screen and saves pictures of it. Both expect and until build their
// condition with readCondition; the first asks it once, the second lets the game run until it
// holds or the limit is over. The condition "no" reads the condition that follows it and reverses
// the answer. Of the pictures, shot takes a single one and strip puts several moments on one
// sheet.
constexpr double SettlingTime = 0.6;
constexpr int StripColumns = 4, StripWidth = 480, StripHeight = 270;

void expect(Scenario& scenario, Words& words)
{
    if (!readCondition(scenario.game, words)()) throw Failure("it is not so");
}

void until(Scenario& scenario, Words& words)
{
    // Must be built before the limit is read, since the condition takes its own words first and
    // only what is left can be the limit. One that reads to the end, such as "album", leaves none,
    // so the default applies.
    const auto holds = readCondition(scenario.game, words);
    if (!scenario.game.until(holds, words.empty() ? Scenario::DefaultLimit : words.number())) throw Failure("it did not happen");
}

void shot(Scenario& scenario, Words& words)
{
    const std::string name = words.word();
    if (!words.take("now")) scenario.game.wait(SettlingTime);
    if (scenario.takesPictures) screen::savePicture(scenario.shots / name);
    // Checked even when no pictures are taken, and after saving, so that the picture of a failing
    // screen is kept.
    if (const auto cut = screen::cutTexts(); !cut.empty()) throw Failure("this does not fit its box: ", cut.front());
}

void strip(Scenario& scenario, Words& words)
{
    const std::string name = words.word();
    const int count = words.integer(), frames = words.take("every") ? words.integer() : 1;
    // Rounds the rows up: 5 pictures need (5 + 3) / 4 = 2 rows, hence a sheet of 1920 by 540.
    engine::Bitmap sheet(StripColumns * StripWidth, (count + StripColumns - 1) / StripColumns * StripHeight, 0xFF808080);
    for (int i = 0; i < count; ++i) {
        const int column = i % StripColumns, row = i / StripColumns;
        // Drawn before the game steps, so the first picture is the present moment. Each is inset
        // by 1 on every side, which leaves grey lines between them; picture 5 of a count from 0
        // lands at 481, 271.
        sheet.draw(engine::Application::getInstance().picture(),
                   {column * StripWidth + 1.0, row * StripHeight + 1.0, StripWidth - 2, StripHeight - 2});
        scenario.game.step(frames);
    }
    if (scenario.takesPictures) engine::writeFile(scenario.shots / name, engine::encodePng(sheet));
}

Condition scene(Game&, Words& words)
{
    return [id = words.integer()] {
        const auto& scene = SceneManager::getInstance().getCurrentScene();
        return scene && Navigation::getInstance().currentSceneId == id && scene->onStage();
    };
}

Condition popup(Game&, Words& words)
{
    // A number is left unread, so that "until popup 5" means a popup of whatever type within a
    // limit of 5.
    return [type = words.empty() || words.atNumber() ? "" : words.word()] {
        return std::ranges::any_of(screen::all<BaseGpuPopup>(), [&](auto* popup) { return type.empty() || popup->popupType == type; });
    };
}

Condition popupCount(Game&, Words& words)
{
    return [count = size_t(words.integer())] { return screen::all<BaseGpuPopup>().size() == count; };
}

const Topic Eyes{
    {
        {"expect", expect, Topic::Command::Started},
        {"until", until, Topic::Command::Started},
        {"shot", shot},
        {"strip", strip},
        {"look", [](Scenario&, Words&) { std::cout << screen::describe() << '\n'; }},
    },
    {
        {"no", [](Game& game, Words& words) -> Condition { return std::not_fn(readCondition(game, words)); }},
        {"scene", scene},
        {"page", [](Game&, Words& words) -> Condition { return [id = words.integer()] { return menu().currentMenuPageId() == id; }; }},
        {"popup", popup},
        {"popups", popupCount},
        {"text", [](Game&, Words& words) -> Condition { return [text = words.word()] { return screen::showsText(Words::text(text)); }; }},
        {"button", [](Game&, Words& words) -> Condition { return [type = words.word()] { return bool(screen::reachButton(type)); }; }},
    },
};

} // namespace
