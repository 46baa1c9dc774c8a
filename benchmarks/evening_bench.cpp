// Uses: driver
#include "benchmarks/figure.h"
#include "benchmarks/window.h"
#include "engine/system/memory.h"
#include "tests/drive/report.h"
#include "tests/drive/screen.h"
#include "tests/support/places.h"
#include <thread>

// Plays the same scripted evening several times and reports how long its frames take, split into
// the game's step and the drawing. Each play returns its frames in order, and main merges the
// plays by position, which works only as far as they run alike. The merged frames are then grouped
// by screen name to find the dearest screen and the dearest single frame. The first play also
// measures memory, at its peak and across a repeated round of screens.
constexpr int Evenings = 3;
const engine::Path Scenarios = sourceFolder() / "tests/scenarios";

struct Frame {
    std::string screen;
    double game, drawing;
    double total() const { return game + drawing; }
};

// Every frame is drawn, as in a window.
static Frame nextFrame()
{
    engine::Application::getInstance(); // opening the window is no frame
    const double game = timed([] { engine::Loop::getInstance().step(); }), drawing = timed(drawToTheEnd);
    const auto names = screen::names();
    return {names.empty() ? "Splash" : names.back(), game, drawing};
}

static double memoryAtRest(Scenario& scenario)
{
    std::this_thread::sleep_for(std::chrono::seconds(3)); // sounds end on the real clock
    scenario.game.wait(1);
    // Heap that is free but still held would otherwise count as used in the reading below.
    engine::giveBackFreeMemory();
    return privateMegabytes();
}

// The whole evening; and after the first, two rounds through all screens.
static std::vector<Frame> playEvening(bool isFirst)
{
    Scenario scenario;
    std::vector<Frame> frames;
    double peak = 0;
    scenario.shots = shotsFolder("evening_bench");
    scenario.takesPictures = false;
    scenario.game.frame = [&] {
        frames.push_back(nextFrame());
        peak = std::max(peak, privateMegabytes());
    };
    scenario.play(Scenarios / "evening.play");
    if (!isFirst) return frames;

    figure("evening_memory_peak", peak, "MB");
    drawEveryFrame(scenario.game);
    scenario.play(Scenarios / "parts/round.play");
    // Taken after one round, so that what a first visit loads and keeps is already in it and only
    // the growth from the repeat shows.
    const double before = memoryAtRest(scenario);
    scenario.play(Scenarios / "parts/round.play");
    figure("evening_second_round_adds", memoryAtRest(scenario) - before, "MB");
    return frames;
}

// The evening always plays the same, so each frame counts with its best time, as the machine's load comes and goes.
int main()
{
    engine::shareOneHeap();
    std::vector<Frame> frames = playEvening(true);
    for (int evening = 1; evening < Evenings; ++evening) {
        const std::vector<Frame> again = playEvening(false);
        // Frames pair up by index, and a Frame is taken over whole, so that both its times come
        // from one run. Where the screens differ or the later run is shorter, the earlier entry
        // stays.
        for (size_t i = 0; i < std::min(frames.size(), again.size()); ++i)
            if (again[i].screen == frames[i].screen && again[i].total() < frames[i].total()) frames[i] = again[i];
    }

    std::map<std::string, std::vector<Frame>> byScreen;
    for (const Frame& frame : frames) byScreen[frame.screen].push_back(frame);
    // Sorts a copy, as the caller's frames must keep their order. Of four frames it returns the
    // third; an empty list is not allowed.
    const auto usual = [](std::vector<Frame> some) {
        std::ranges::sort(some, {}, &Frame::total);
        return some[some.size() / 2];
    };
    const auto print = [](const std::string& name, const Frame& frame) {
        figure(concat(name, "_game:", frame.screen), frame.game, "ms");
        figure(concat(name, "_drawing:", frame.screen), frame.drawing, "ms");
    };
    std::vector<Frame> usualFrames;
    for (const auto& [name, some] : byScreen) usualFrames.push_back(usual(some));

    figure("evening_frames", double(frames.size()), "frames");
    figure("evening_usual_frame", usual(frames).total(), "ms");
    figure("evening_frames_over_33_ms", double(std::ranges::count_if(frames, [](auto& frame) { return frame.total() > 33; })), "frames");
    print("evening_worst_screen", std::ranges::max(usualFrames, {}, &Frame::total));
    print("evening_worst_frame", std::ranges::max(frames, {}, &Frame::total));
}
