#pragma once
#include "engine/core/geometry.h"
#include "engine/core/owner.h"
#include "engine/display/touch.h"
#include <map>
#include <optional>

union SDL_Event;
struct SDL_KeyboardEvent;

namespace engine {

class Window;

// Turns the window's events into touches, keys and typed text. The mouse is one finger; with Ctrl held a second one mirrors it about
// the middle of the screen, and the wheel pinches with two about the pointer.
class Input : public Owner {
public:
    explicit Input(const Window&);

    void handle(const SDL_Event&);
    void beforeStep(); // a finger moves once a step, however often the system reports it
    void afterStep();  // the system's text input follows the field that has the focus

private:
    struct Pinch {
        Point centre;
        double reach;
        int idleSteps = 0;
    };

    void touch(int id, Touch::Phase, Point);
    void sendMoves();
    void mouse(Touch::Phase, int x, int y);
    void wheel(double notches);
    void endPinch();
    void key(const SDL_KeyboardEvent&);
    double density() const; // pixels to one unit of the mouse

    const Window& window_;
    std::map<int, Point> moves_;
    Point pointer_;
    std::optional<Pinch> pinch_;
    std::optional<Rect> typingAt_;
};

} // namespace engine
