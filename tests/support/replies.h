#pragma once
#include "devserver/devserver.h"
#include "engine/core/loop.h"

// Waits until no other thread works for the game; false if that takes longer than `patience`, in real time.
// A reply that the server holds back waits for the clock, so the clock does not wait for it.
inline bool awaitReplies(const DevServer& server, std::chrono::milliseconds patience)
{
    using namespace std::chrono;
    const auto limit = steady_clock::now() + patience;
    while (!engine::Loop::getInstance().settle(1ms) && !server.holding())
        if (steady_clock::now() > limit) return false;
    return true;
}
