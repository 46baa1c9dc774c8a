// What a player's fingers do.
#include "engine/display/textinput.h"
#include "tests/drive/monkey.h"
#include "tests/drive/scenario.h"
#include "tests/drive/screen.h"
#include <iostream>

namespace {

// Turns words into touches, typing and waiting. A target is either two numbers, read x first
// because braces evaluate from left to right, or a text looked up on the screen. Most commands go
// through the scenario and its game, but hold touches the stage directly and type uses the shared
// keyboard.
Point point(Words& words) { return {words.number(), words.number()}; }

// The text fields that can be touched, counted from 1 from the top of the screen.
std::optional<Point> reachField(size_t number)
{
    std::vector<Point> places;
    for (auto* field : screen::all<engine::TextInput>())
        if (const auto place = screen::reach(*field)) places.push_back(*place);
    std::ranges::sort(places, {}, &Point::y);
    // The number is unsigned, so 0 wraps round to a huge index and gives no place, just like a
    // number beyond the last reachable field.
    return number - 1 < places.size() ? std::optional(places[number - 1]) : std::nullopt;
}

Point target(Scenario& scenario, Words& words)
{
    if (words.atNumber()) return point(words);
    return scenario.find([text = words.word()] { return screen::reachText(Words::text(text)); });
}

void drag(Scenario& scenario, Words& words)
{
    // Read in a statement of its own, because the order in which function arguments are evaluated
    // is not fixed and the two ends could change places.
    const Point from = point(words);
    scenario.game.drag(from, point(words));
}

void hold(Scenario& scenario, Words& words)
{
    const Point place = point(words);
    engine::stage().touch(0, Touch::Began, place);
    scenario.game.wait(words.number());
    engine::stage().touch(0, Touch::Ended, place);
    scenario.game.step();
}

void type(Scenario& scenario, Words& words)
{
    auto& keyboard = engine::Keyboard::getInstance();
    // The keys go to whichever field has the focus, so a script has to focus one before it types.
    if (!keyboard.focused()) throw Failure("no field has the focus");
    // Selecting and deleting everything first makes the new text replace the old instead of adding
    // to it.
    keyboard.press(engine::EditKey::SelectAll);
    keyboard.press(engine::EditKey::Delete);
    keyboard.type(Words::text(words.word()));
    scenario.game.step();
}

void letLoose(Scenario& scenario, Words& words)
{
    const int taps = words.integer();
    // The words are read in a fixed order: the number of taps, then "seed" with its number, then
    // "rough". Without a seed the scenario's own is used.
    Monkey monkey(scenario.game, words.take("seed") ? words.integer() : scenario.seed);
    if (words.take("rough")) monkey.beRough();
    monkey.play(taps);
    std::cout << "the monkey saw: " << engine::joined(std::vector(monkey.seen().begin(), monkey.seen().end()), " ") << std::endl;
}

const Topic Hands{{
    {"tap", [](Scenario& s, Words& words) { s.game.tap(target(s, words)); }},
    {"rest", [](Scenario& s, Words& words) { s.game.rest(target(s, words)); }},
    {"rest button", [](Scenario& s, Words& words) { s.game.rest(s.find([type = words.word()] { return screen::reachButton(type); })); }},
    {"lift", [](Scenario& s, Words&) { s.game.lift(); }},
    {"tap field", [](Scenario& s, Words& words) { s.tapOnce([number = words.integer()] { return reachField(number); }); }},
    {"press", [](Scenario& s, Words& words) { s.tapOnce([type = words.word()] { return screen::reachButton(type); }); }},
    {"drag", drag},
    {"hold", hold},
    {"type", type},
    {"back", [](Scenario& s, Words&) { s.game.back(); }},
    {"wait", [](Scenario& s, Words& words) { s.game.wait(words.number()); }},
    {"monkey", letLoose, Topic::Command::Started},
}};

} // namespace
