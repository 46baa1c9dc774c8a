#pragma once

namespace engine {

// How a list moves along one axis: it follows the finger, drags like rubber beyond its ends, coasts on after a flick and springs back.
// It coasts with the finger's last move. A finger moves once a frame; the part of a move that is left as it lifts does not count.
class ScrollAxis {
public:
    double position = 0; // how far the content has moved up or to the left; at rest between 0 and `maximum`
    double maximum = 0;  // 0 where all of it fits: it then does not follow the finger

    // The finger's place along the axis. More than 5 units from the press, the touch becomes a drag.
    void press(double finger);
    void move(double finger);
    void release();

    void step(); // once a frame
    void stop(); // at rest at once, within its ends; a finger that is still down is forgotten

    bool dragging() const { return state_ == State::Dragging; }
    bool scrolling() const { return dragging() || state_ == State::Coasting; }
    double speed() const { return speed_; } // units a frame, of the list that coasts

private:
    enum class State { Resting, Pressed, Dragging, Coasting };
    double withinEnds() const;

    State state_ = State::Resting;
    double finger_ = 0, speed_ = 0, lastMove_ = 0;
};

} // namespace engine
