/*
 * Adds up the samples of the playing channels into one stereo stream, which the sound card fetches
 * through a callback on its own thread. A new channel waits in arriving_ until mix() takes it
 * over. The mutex is therefore held only for that short move, and decoding in read() never blocks
 * play().
 */
#include "engine/media/mixer.h"
#include "engine/core/log.h"
#include <SDL.h>
#include <algorithm>
#include <cmath>

namespace engine {

Mixer::Mixer()
{
    if (open()) return;
    logInfo("Mixer", "no sound card: ", SDL_GetError());
    SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "dummy", SDL_HINT_OVERRIDE);
    if (!open()) logWarning("Mixer", "nothing can be played: ", SDL_GetError());
    SDL_ResetHint(SDL_HINT_AUDIODRIVER);
}

Mixer::~Mixer()
{
    if (!device_) return;
    SDL_CloseAudioDevice(device_);
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    // Closing the device has ended the callback, so both lists can now be touched without the
    // lock.
    for (const auto& channel : channels_) channel->stop();
    for (const auto& channel : arriving_) channel->stop();
}

bool Mixer::open()
{
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return false;
    const auto feed = [](void* mixer, Uint8* bytes, int size) {
        static_cast<Mixer*>(mixer)->mix({reinterpret_cast<float*>(bytes), size / sizeof(float)});
    };
    const SDL_AudioSpec wanted{
        .freq = Rate, .format = AUDIO_F32SYS, .channels = Speakers, .samples = 1024, .callback = feed, .userdata = this};
    device_ = SDL_OpenAudioDevice(nullptr, false, &wanted, nullptr, 0);
    if (device_)
        SDL_PauseAudioDevice(device_, false);
    else
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    return device_;
}

void Mixer::play(Ref<SoundChannel> channel)
{
    // Without a device nobody would ever read the channel, so it is stopped at once and its owner
    // sees that it is not playing.
    if (!device_) return channel->stop();
    const std::lock_guard lock(mutex_);
    arriving_.push_back(std::move(channel));
}

void Mixer::mix(std::span<float> out)
{
    {
        const std::lock_guard lock(mutex_);
        channels_.insert(channels_.end(), arriving_.begin(), arriving_.end());
        arriving_.clear();
    }
    std::erase_if(channels_, [](auto& channel) { return !channel->playing(); });

    std::ranges::fill(out, 0.f);
    scratch_.resize(out.size());
    for (const auto& channel : channels_) {
        const size_t count = channel->read(scratch_);
        const float volume = float(channel->volume());
        for (size_t i = 0; i < count; ++i) out[i] += scratch_[i] * volume;
        // A short read means the channel has come to its end. The next mix() drops it from the
        // list.
        if (count < out.size()) channel->stop();
    }
    // Two channels at 0.8 add up to 1.6 and are cut to 1. NaN needs its own test, because clamp
    // would let it through.
    for (float& sample : out) sample = std::isnan(sample) ? 0 : std::clamp(sample, -1.f, 1.f);
}

} // namespace engine
