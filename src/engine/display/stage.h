#pragma once
#include "engine/core/latch.h"
#include "engine/core/services.h"
#include "engine/display/container.h"
#include <map>

namespace engine {

class Renderer;

// The two planes that the player sees and touches. Needs no window: logic and touches work without one.
class Stage : public Service<Stage> {
public:
    static constexpr double Width = 1280, Height = 720;

    Stage();

    // The display list: 1280 x 720 units fitted into the screen between black bars. Its frame events stand still with the scheduler.
    // Its `touched` hears every touch on this plane that nobody stopped, also those on nothing.
    const Ref<Container> root;
    // Above it, in the screen's own pixels: the splash, movies and their controls. It runs on while the scheduler is stopped.
    const Ref<Container> overlay;
    Latch hideRoot; // while held, the display list is neither drawn nor touched

    Point screenSize() const { return screenSize_; } // in pixels; 1280 x 720 until a window says otherwise
    Rect viewport() const;                           // where the display list lies on the screen
    void resize(Point screenSize);
    Signal<> resized;

    // A finger, in the screen's pixels.
    void touch(int id, Touch::Phase, Point);
    void cancel(int id);
    void cancelTouches();                     // as when the game goes to the background
    void cancelBeneath(const DisplayObject&); // those on what is drawn before it

    // Hands the renderer a whole frame.
    void paint(Renderer&) const;

private:
    struct Finger {
        std::vector<Ref<DisplayObject>> chain; // what it began on and the parents it had then, up to the plane
        Point place;
    };

    void press(int id, Point);
    void dispatch(Touch);
    Transform fitting() const; // from the display list to the screen
    static void sendFrame(DisplayObject& plane, double seconds);

    Point screenSize_{Width, Height};
    std::map<int, Ref<Finger>> fingers_;
};

inline Stage& stage() { return Stage::getInstance(); }

// For a thing that fills the screen: it keeps touches from all that lies beneath it. Those under way end as it comes onto the stage.
template <class T> Ref<T> covering(Ref<T> sheet)
{
    sheet->addedToStage.on(sheet.get(), [&thing = *sheet] { stage().cancelBeneath(thing); });
    return sheet;
}

} // namespace engine
