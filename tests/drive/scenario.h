#pragma once
#include "tests/drive/game.h"
#include "tests/drive/words.h"

// Plays the lines of a file against a game. The commands are listed in tests/scenarios/README.md.
class Scenario {
public:
    Game game;
    engine::Path shots; // the folder for its pictures

    // Throws a `Failure` that names the file and the line.
    void play(const engine::Path&);

private:
    void run(Words&, const engine::Path& file);
    void tap(Words&);
    void tapOnce(const std::function<std::optional<Point>()>& reach);
    void shot(Words&);
};
