#pragma once
#include "game/base/display.h"
#include <map>

// Where the map lies beneath the screen. One finger drags it and two zoom it; it stops where they lift, and always covers the screen.
class MapCamera {
public:
    static constexpr double MaxScale = 2;
    static constexpr int TOUCH_MOVE_DISTANCE = 10; // a gesture that has moved less is a tap

    explicit MapCamera(Point mapSize = {3255, 2928}) : size_(mapSize) { }

    Point position, pivot; // that point of the map lies at this point of the screen
    double scale = 1;
    double minScale() const; // the map's height fills the screen
    Point toMap(Point screen) const;

    void focusOn(Point nodePlace);

    void press(int finger, Point);
    bool move(int finger, Point); // whether that is part of a drag or a pinch
    bool release(int finger);     // whether the gesture was a tap
    void follow();                // once a frame, as the moves of two fingers are one step of their pinch

private:
    struct Finger {
        Point from, to; // since the map last followed it
    };
    void drag(const Finger&);
    void pinch(const Finger&, const Finger&);
    void checkPos();
    void checkSize();

    Point size_;
    std::map<int, Finger> fingers_;
    bool touching_ = false; // until any finger lifts
    double moved_ = 0;
};
