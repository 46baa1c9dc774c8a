/*
 * Builds the text for a failed scenario and, if the game still runs, saves a picture of its
 * screen.
 */
#include "tests/drive/report.h"
#include "tests/drive/screen.h"
#include "tests/support/places.h"

constexpr size_t LogLinesShown = 15;

std::string report(Scenario& scenario, const Failure& failure)
{
    std::string text;
    auto log = scenario.game.log.lines();
    std::erase_if(log, [](const std::string& line) { return line.starts_with("debug"); });
    // With 40 lines this starts at 25. With 4 it starts at 0 and shows them all, where a plain 4 -
    // 15 would wrap round to a huge index.
    for (size_t i = log.size() - std::min(log.size(), LogLinesShown); i < log.size(); ++i) text += concat("    ", log[i], '\n');
    text += concat("FAILED ", failure.what(), '\n');
    if (!scenario.game.remark.empty()) text += scenario.game.remark + '\n';
    if (!scenario.game.running()) return text;

    const auto picture = scenario.shots / "failure.png";
    screen::savePicture(picture);
    return concat(text, screen::describe(), "\npicture: ", picture.string(), '\n');
}

engine::Path shotsFolder(const std::string& name) { return buildFolder() / "shots" / name; }
