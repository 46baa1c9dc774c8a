#include "tests/drive/scenario.h"
#include "engine/display/textinput.h"
#include "engine/system/device.h"
#include "engine/system/files.h"
#include "game/api/userdataserver.h"
#include "game/services/advertisementmanager.h"
#include "tests/drive/conditions.h"
#include "tests/drive/monkey.h"
#include "tests/drive/movies.h"
#include "tests/drive/screen.h"
#include "tests/support/fixedsocialservice.h"
#include <iostream>

// Seconds of the game's time.
constexpr double DefaultLimit = 30, TapLimit = 10, SettlingTime = 0.6;

static Point point(Words& words) { return {words.number(), words.number()}; }

// The text fields that can be touched, counted from 1 from the top of the screen.
static std::optional<Point> reachField(size_t number)
{
    std::vector<Point> places;
    for (auto* field : screen::all<engine::TextInput>())
        if (const auto place = screen::reach(*field)) places.push_back(*place);
    std::ranges::sort(places, {}, &Point::y);
    return number - 1 < places.size() ? std::optional(places[number - 1]) : std::nullopt;
}

void Scenario::play(const engine::Path& file)
{
    const auto content = engine::readFile(file);
    if (!content) throw Failure(file.string(), " cannot be read");
    for (int number = 1; const auto& line : engine::split(*content, "\n")) {
        try {
            Words words(line);
            if (!words.empty()) run(words, file);
            if (!words.empty()) throw Failure("not understood: ", words.rest());
        } catch (const Failure& failure) {
            throw Failure(file.string(), ':', number, ": ", engine::trim(line), "\n", failure.what());
        }
        ++number;
    }
}

void Scenario::run(Words& words, const engine::Path& file)
{
    // These arrange things, and leave a game that has not begun alone.
    if (words.take("play")) return play(file.parent_path() / words.word());
    if (words.take("quit")) return game.quit();
    if (words.take("fresh")) return game.wipe();
    if (words.take("installed")) return game.install();
    if (words.take("lang")) {
        game.language = words.word();
        return game.quit();
    }
    if (words.take("server")) {
        if (!game.server().command(words.rest())) throw Failure("the server knows:\n", DevServer::commandHelp());
        return;
    }

    game.start();
    if (words.take("expect")) {
        if (!readCondition(game, words)()) throw Failure("it is not so");
        return;
    }
    if (words.take("until")) {
        const auto holds = readCondition(game, words);
        if (!game.until(holds, words.empty() ? DefaultLimit : words.number())) throw Failure("it did not happen");
        return;
    }
    if (words.take("monkey")) {
        const int taps = words.integer();
        return monkey(game, taps, words.take("seed") ? words.integer() : 1);
    }

    if (game.exitCode()) throw Failure("the game has ended");
    if (words.take("tap")) return tap(words);
    if (words.take("press")) return tapOnce([type = words.word()] { return screen::reachButton(type); });
    if (words.take("back")) return game.back();
    if (words.take("wait")) return game.wait(words.number());
    if (words.take("pause")) return game.background(true);
    if (words.take("resume")) return game.background(false);
    if (words.take("offline")) return engine::Device::getInstance().simulateOffline(true);
    if (words.take("online")) return engine::Device::getInstance().simulateOffline(false);
    if (words.take("social")) return socialLogin().use(make<FixedSocialService>(words.empty() ? "" : words.word()));
    if (words.take("shot")) return shot(words);
    if (words.take("listen")) return movies::listen(game);
    if (words.take("movie")) return movies::play(game, words.word());
    if (words.take("invite")) return api().induceJoin();
    if (words.take("look")) return void(std::cout << screen::describe() << '\n');
    if (words.take("drag")) {
        const Point from = point(words);
        return game.drag(from, point(words));
    }
    if (words.take("type")) {
        auto& keyboard = engine::Keyboard::getInstance();
        if (!keyboard.focused()) throw Failure("no field has the focus");
        keyboard.press(engine::EditKey::SelectAll);
        keyboard.press(engine::EditKey::Delete);
        keyboard.type(Words::text(words.word()));
        return game.step();
    }
    if (words.take("banner")) {
        loadingBanner().show();
        game.step();
        loadingBanner().value(words.integer());
        return loadingBanner().text(Words::text(words.word()));
    }
}

void Scenario::tap(Words& words)
{
    if (words.atNumber()) return game.tap(point(words));
    if (words.take("field")) return tapOnce([number = words.integer()] { return reachField(number); });
    tapOnce([text = words.word()] { return screen::reachText(Words::text(text)); });
}

// Like a player, it waits a little for the thing to appear or to be uncovered.
void Scenario::tapOnce(const std::function<std::optional<Point>()>& reach)
{
    if (!game.until([&] { return reach().has_value(); }, TapLimit)) throw Failure("nothing like that can be touched");
    game.tap(*reach());
}

void Scenario::shot(Words& words)
{
    const std::string name = words.word();
    if (!words.take("now")) game.wait(SettlingTime);
    screen::savePicture(shots / name);
    if (const auto cut = screen::cutTexts(); !cut.empty()) throw Failure("this does not fit its box: ", cut.front());
}
