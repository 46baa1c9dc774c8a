#pragma once
#include "engine/core/scheduler.h"
#include <gmock/gmock.h>

// A fresh set of services on the stepped clock, without a screen. The test itself is the owner of its callbacks.
class LoopTest : public testing::Test, public engine::Owner {
protected:
    LoopTest() { loop.useSteppedClock(); }

    // Before each step, other threads may take this long to finish. Shorten it where a reply is held back on purpose.
    std::chrono::milliseconds patience{20'000};
    virtual void settle() { loop.settle(patience); }

    void step(int frames = 1)
    {
        for (int i = 0; i < frames; ++i) {
            settle();
            loop.step();
        }
    }
    void wait(double seconds) { step(int(std::ceil(seconds * loop.frameRate - 1e-6))); }

    // Steps until the condition holds; false if it does not within so many seconds of the game's time.
    [[nodiscard]] bool until(const std::function<bool()>& holds, double seconds = 30)
    {
        for (const double limit = loop.now() + seconds * 1000; !holds(); step())
            if (loop.now() >= limit) return false;
        return true;
    }

    engine::Services services;
    engine::Loop& loop = engine::Loop::getInstance();
};
