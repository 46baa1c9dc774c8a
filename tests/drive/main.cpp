/*
 * Plays one scenario from a file, or line by line from standard input if the file is "-".
 * Language, seed and picture folder are set before the first line is played, as the game starts
 * only then. The exit code is 0 for passed, 1 for a failed scenario and 2 for wrong arguments.
 */
#include "tests/drive/report.h"
#include <iostream>

// Each line as it comes. One that fails ends nothing.
static void playByHand(Scenario& scenario)
{
    // "ready" follows each line, failed or not, and endl flushes it, so a program at the other end
    // can wait for it.
    for (std::string line; std::getline(std::cin, line); std::cout << "ready" << std::endl) try {
            scenario.playLines(line);
        } catch (const Failure& failure) {
            std::cout << failure.what() << '\n';
        }
}

int main(int argc, char** argv)
{
    if (argc < 2 || argc > 4) {
        std::cerr << "usage: drive FILE|- [ko|en|ja [SEED]]\n";
        return 2;
    }
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    // The last 0 keeps a driver that the environment already names.
    setenv("SDL_AUDIODRIVER", "dummy", 0);

    const engine::Path file = argv[1];
    Scenario scenario;
    if (argc > 2) scenario.game.language = argv[2];
    if (argc > 3) scenario.seed = engine::toInt(argv[3]);
    if (const char* languages = std::getenv("MORVANE_PICTURES"))
        scenario.takesPictures = std::string_view(languages).find(scenario.game.language) != std::string_view::npos;
    scenario.shots =
        shotsFolder(concat(file == "-" ? "by-hand" : file.stem().string(), '-', scenario.game.language, argc > 3 ? argv[3] : ""));
    try {
        file == "-" ? playByHand(scenario) : scenario.play(file);
        scenario.checkContent();
    } catch (const Failure& failure) {
        std::cerr << report(scenario, failure);
        return 1;
    }
    std::cout << "passed " << file.string() << '\n';
    if (std::filesystem::exists(scenario.shots)) std::cout << "pictures: " << scenario.shots.string() << '\n';
}
