/*
 * Holds decoded samples in a queue until the sound card reads them, and keeps the film's clock by
 * counting what leaves the queue. One mutex guards both, since read() runs on the sound card's
 * thread.
 */
#include "engine/media/soundtrack.h"

namespace engine {

void Soundtrack::append(std::span<const float> samples)
{
    const std::lock_guard lock(mutex_);
    waiting_.insert(waiting_.end(), samples.begin(), samples.end());
}

void Soundtrack::restart(double time)
{
    const std::lock_guard lock(mutex_);
    waiting_.clear();
    time_ = nextHearing_ = time;
}

double Soundtrack::time() const
{
    const std::lock_guard lock(mutex_);
    return time_;
}

void Soundtrack::follow(double time)
{
    const std::lock_guard lock(mutex_);
    // Whole pairs are counted before doubling, so left and right stay in step: half a second is
    // 22050 pairs, or 44100 samples.
    if (time > time_) pass(std::min(waiting_.size(), size_t((time - time_) * Mixer::Rate) * Mixer::Speakers));
    if (time < nextHearing_) return;
    nextHearing_ = time + 1;
    hearing_.emplace();
}

size_t Soundtrack::read(std::span<float> samples)
{
    const std::lock_guard lock(mutex_);
    const size_t count = running ? std::min(samples.size(), waiting_.size()) : 0;
    std::fill(std::copy_n(waiting_.begin(), count, samples.begin()), samples.end(), 0.f);
    pass(count);
    hearing_.reset();
    // Reports a full read even when dry, because the mixer stops a channel that gives less.
    return samples.size();
}

void Soundtrack::pass(size_t samples)
{
    waiting_.erase(waiting_.begin(), waiting_.begin() + samples);
    time_ += double(samples) / Mixer::Speakers / Mixer::Rate;
}

} // namespace engine
