#pragma once
#include "engine/core/geometry.h"

namespace engine {

class DisplayObject;

// One finger doing one thing. It belongs to the object it began on until it ends, wherever it moves; that object hears of it first,
// then each of the parents it had then, up to the stage. Those that have been removed meanwhile are passed over.
struct Touch {
    enum Phase { Began, Moved, Ended };

    Phase phase = Began;
    int id = 0;            // tells fingers apart
    Point stage, previous; // where it is and where it last was, in the units of the plane it began on
    DisplayObject* target = nullptr;
    bool cancelled = false; // it ends because it was taken away (the game went to the background), not because the finger was lifted

    bool lifted() const { return phase == Ended && !cancelled; }
    Point in(const DisplayObject&) const;  // in that object's own units
    bool over(const DisplayObject&) const; // within that object's bounds now; never if cancelled or the object has left the stage
    void stopPropagation() const { stopped = true; }

    mutable bool stopped = false;
};

} // namespace engine
