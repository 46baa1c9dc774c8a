#include "tests/drive/scenario.h"
#include "tests/drive/screen.h"
#include <iostream>

constexpr size_t LogLinesShown = 15;

static void report(Scenario& scenario, const Failure& failure)
{
    auto log = scenario.game.log.lines();
    std::erase_if(log, [](const std::string& line) { return line.starts_with("debug"); });
    for (size_t i = log.size() - std::min(log.size(), LogLinesShown); i < log.size(); ++i) std::cerr << "    " << log[i] << '\n';
    std::cerr << "FAILED " << failure.what() << '\n';
    if (!scenario.game.running()) return;

    const auto picture = scenario.shots / "failure.png";
    screen::savePicture(picture);
    std::cerr << screen::describe() << "\npicture: " << picture.string() << '\n';
}

int main(int argc, char** argv)
{
    if (argc < 2 || argc > 3) {
        std::cerr << "usage: drive FILE [ko|en|ja]\n";
        return 2;
    }
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    setenv("SDL_AUDIODRIVER", "dummy", 0);

    const engine::Path file = argv[1];
    Scenario scenario;
    if (argc == 3) scenario.game.language = argv[2];
    scenario.shots = engine::Path(MORVANE_CONTENT_DIR).parent_path() / "shots" / concat(file.stem().string(), '-', scenario.game.language);
    try {
        scenario.play(file);
        if (scenario.game.log.count("Pictures: no loaded group")) throw Failure("a picture was missing");
    } catch (const Failure& failure) {
        report(scenario, failure);
        return 1;
    }
    std::cout << "passed " << file.string() << '\n';
    if (std::filesystem::exists(scenario.shots)) std::cout << "pictures: " << scenario.shots.string() << '\n';
}
