#pragma once
#include "engine/core/services.h"
#include <atomic>
#include <cstdint>
#include <mutex>
#include <span>

namespace engine {

// One thing that is being heard: the handle to stop it or to change its volume. It plays on when the handle is let go.
class SoundChannel {
public:
    virtual ~SoundChannel() = default;

    double volume() const { return volume_; } // 0 is silent but keeps running, 1 is as recorded
    void volume(double level) { volume_ = level > 0 ? level : 0; }
    bool playing() const { return playing_; }
    void stop() { playing_ = false; }

private:
    friend class Mixer;
    // Writes the next samples and says how many there were. Called on the sound card's thread.
    virtual size_t read(std::span<float> samples) = 0;

    std::atomic<double> volume_ = 1;
    std::atomic<bool> playing_ = true;
};

// The one way to the sound card, opened when the first thing is played. A machine without one plays into nothing, in real time.
class Mixer : public Service<Mixer> {
public:
    static constexpr int Rate = 44100, Speakers = 2; // samples alternate between left and right

    Mixer();
    ~Mixer() override;

    void play(Ref<SoundChannel>);

private:
    bool open();
    void mix(std::span<float> out);

    uint32_t device_ = 0;
    std::mutex mutex_;
    std::vector<Ref<SoundChannel>> arriving_;
    std::vector<Ref<SoundChannel>> channels_; // this and the scratch belong to the sound card's thread
    std::vector<float> scratch_;
};

} // namespace engine
