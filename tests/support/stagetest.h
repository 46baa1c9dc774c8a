#pragma once
#include "engine/app/application.h"
#include "engine/display/stage.h"
#include "engine/system/files.h"
#include "tests/support/looptest.h"

// A fresh game with a stage to touch and to look at. No window is opened before a picture is asked for.
class StageTest : public LoopTest {
protected:
    engine::Stage& stage = engine::stage();
    engine::Container& root = *stage.root;

    // Points are the screen's, which are those of the display list unless the test has resized the stage.
    void press(engine::Point at, int finger = 0) { stage.touch(finger, engine::Touch::Began, at); }
    void moveTo(engine::Point at, int finger = 0) { stage.touch(finger, engine::Touch::Moved, at); }
    void release(engine::Point at, int finger = 0) { stage.touch(finger, engine::Touch::Ended, at); }

    // Down, a step, up, a step.
    void tap(engine::Point at) { drag(at, at, 0); }
    void tap(double x, double y) { tap({x, y}); }
    void tap(const engine::DisplayObject& object) { tap(object.boundsIn(nullptr).centre()); }
    void drag(engine::Point from, engine::Point to, int moves = 10)
    {
        press(from);
        step();
        for (int i = 1; i <= moves; ++i) {
            moveTo({std::lerp(from.x, to.x, double(i) / moves), std::lerp(from.y, to.y, double(i) / moves)});
            step();
        }
        release(to);
        step();
    }

    // The first picture fixes the size of the screen.
    engine::Bitmap picture()
    {
        using namespace engine;
        const Point size = stage.screenSize();
        if (!Services::find<Application>()) Services::start<Application>(WindowOptions{"Test", int(size.x), int(size.y)});
        return Application::getInstance().picture();
    }
    // With MORVANE_SHOTS naming a folder, saves the picture there for somebody to look at.
    void offerPicture(const std::string& name)
    {
        if (const char* folder = std::getenv("MORVANE_SHOTS")) engine::writeFile(engine::Path(folder) / name, engine::encodePng(picture()));
    }
};

// `EXPECT_THAT(picture().pixel(10, 10), IsColour(0xFF8000))`: each channel within rounding, whatever the alpha.
MATCHER_P(IsColour, rgb, (testing::Message() << "is about 0x" << std::hex << rgb).GetString())
{
    *result_listener << "which is 0x" << std::hex << (arg & 0xFFFFFF);
    return std::ranges::all_of(std::array{0, 8, 16},
                               [&](int shift) { return std::abs(int(arg >> shift & 0xFF) - int(rgb >> shift & 0xFF)) <= 2; });
}
