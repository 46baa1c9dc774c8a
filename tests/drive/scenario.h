#pragma once
#include "tests/drive/game.h"
#include "tests/drive/words.h"

// Plays lines against a game. What a line can say stands in topics/, and is listed in tests/scenarios/README.md.
class Scenario {
public:
    // Seconds of the game's time: for what `until` waits, and for the target of a tap.
    static constexpr double DefaultLimit = 30, TapLimit = 10;

    Game game;
    engine::Path shots; // the folder for its pictures
    bool takesPictures = true;
    unsigned seed = 1; // of a monkey that names none

    // These throw a `Failure` that names the line. A file is looked for beside the one that is being played.
    void play(const engine::Path&);
    void playLines(std::string_view lines, std::string_view source = "line");
    // Fails if the game has asked for a picture, a text or a sound that the content lacks.
    void checkContent() const;

    // Like a player, these wait a little for the thing to appear or to be uncovered.
    Point find(const std::function<std::optional<Point>()>& reach);
    void tapOnce(const std::function<std::optional<Point>()>& reach) { game.tap(find(reach)); }

private:
    engine::Path folder_;
};

// What `expect` and `until` ask about: `text "Story"`, `no popup`, `scene 1`.
using Condition = std::function<bool()>;
Condition readCondition(Game&, Words&);

// The words of one file in topics/: `const Topic Shop{{commands...}, {conditions...}};`. A name is one word, or two: "tap card".
struct Topic {
    struct Command {
        enum Needs {
            Playing, // a game that has not ended itself
            Started,
            Nothing, // it arranges things, and leaves a game that has not begun alone
        };
        const char* name;
        void (*run)(Scenario&, Words&);
        Needs needs = Playing;
    };
    struct Question {
        const char* name;
        Condition (*read)(Game&, Words&); // reads its own words and gives the test to run
    };

    Topic(std::initializer_list<Command>, std::initializer_list<Question> = {});
};
