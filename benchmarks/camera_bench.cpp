// Uses: driver
#include "benchmarks/figure.h"
#include "engine/app/application.h"
#include "engine/graphics/renderer.h"
#include "game/ui/popupmanager.h"
#include "tests/drive/scenario.h"
#include "tests/drive/screen.h"
#include <thread>

using engine::Application, engine::Loop;
using Clock = std::chrono::steady_clock;

constexpr int Photos = 5;
constexpr auto FrameTime = std::chrono::microseconds(33'333);

// In milliseconds: the game's own step, and that together with drawing it, which without a graphics card is by far the larger part.
struct Frame {
    double step, whole;
};

static Frame frame()
{
    const double step = timed([] { Loop::getInstance().step(); });
    return {step, step + timed([] {
                      Application::getInstance().draw();
                      Application::getInstance().renderer()->finish();
                  })};
}

// Frames at the pace of play, which do not wait for other threads as a scenario's do.
static std::vector<Frame> framesUntil(const std::function<bool()>& done)
{
    std::vector<Frame> times;
    for (auto next = Clock::now(); !done(); next += FrameTime) {
        if (times.size() > 600) throw Failure("the photo never comes");
        std::this_thread::sleep_until(next);
        times.push_back(frame());
    }
    return times;
}

struct Photo {
    double milliseconds, worstStep, worstFrame;
};

// The dearest photo: a real face, and a ghost that takes it. From the frame that takes the server's reply to the one with the result.
static Photo ghostOnAFace()
{
    Scenario scenario;
    for (const char* way : {"camera portrait\nserver camera ghost 61\nhome", "press camera_button\nuntil button capture_cubic_button"}) {
        scenario.playLines(way);
        for (int looked = 0; looked < 20; ++looked) frame();
    }
    const Point shutter = screen::reachButton("capture_cubic_button").value();
    engine::stage().touch(0, Touch::Began, shutter);
    engine::stage().touch(0, Touch::Ended, shutter);
    Loop::getInstance().settle(std::chrono::seconds(10));

    std::vector<Frame> times;
    const double milliseconds = timed([&] {
        times = framesUntil([] { return popups().currentPopup() && popups().currentPopup()->popupType == "ghost_catch_result_popup"; });
    });
    scenario.playLines("expect text Popup:94\nexpect no log \"FaceFinder\"\nexpect photos 1");
    return {milliseconds, std::ranges::max(times, {}, &Frame::step).step, std::ranges::max(times, {}, &Frame::whole).whole};
}

int main()
{
    // The best of several counts, which takes out what the machine does besides.
    std::vector<Photo> photos(Photos);
    std::ranges::generate(photos, ghostOnAFace);
    const auto best = [&](double Photo::*value) { return std::ranges::min(photos, {}, value).*value; };
    figure("camera_reply_to_photo", best(&Photo::milliseconds), "ms");
    figure("camera_photo_step_worst", best(&Photo::worstStep), "ms");
    figure("camera_photo_frame_worst", best(&Photo::worstFrame), "ms");
}
