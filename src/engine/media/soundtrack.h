#pragma once
#include "engine/core/loop.h"
#include "engine/media/mixer.h"

namespace engine {

// The sound of a film on its way from the decoder to the mixer. When it runs dry it waits in silence.
class Soundtrack : public SoundChannel {
public:
    std::atomic<bool> running = false;

    void append(std::span<const float> samples);
    void restart(double time); // drops what is waiting; what is appended next belongs at that time of the film
    double time() const;       // how far it has been heard, in seconds

    // For a film on the stepped clock, which outruns any sound card: passes over what lies before that time, and once in each of the
    // film's seconds keeps the loop waiting until a piece has really been played.
    void follow(double time);

private:
    size_t read(std::span<float> samples) override;
    void pass(size_t samples);

    mutable std::mutex mutex_;
    std::deque<float> waiting_;
    double time_ = 0, nextHearing_ = 0;
    std::optional<Errand> hearing_;
};

} // namespace engine
