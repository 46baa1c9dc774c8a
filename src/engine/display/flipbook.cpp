#include "engine/display/flipbook.h"
#include "engine/core/scheduler.h"

namespace engine {
namespace {

constexpr double Rounding = 1e-6; // thirty steps of 1/30 s are a second, whatever their sum in binary

} // namespace

Flipbook::Flipbook(std::vector<Texture> frames, double framesPerSecond) : frames_(std::move(frames)), framesPerSecond_(framesPerSecond)
{
    if (frames_.empty()) frames_.emplace_back(); // missing pictures draw nothing, but whoever waits for the end still goes on
    seek(0);
}

void Flipbook::play()
{
    if (position_ >= frames_.size()) seek(0);
    playing_ = true;
    Scheduler::getInstance().tick.on(this, &Flipbook::advance);
}

void Flipbook::pause()
{
    playing_ = false;
    Scheduler::getInstance().tick.off(this);
}

size_t Flipbook::currentFrame() const { return std::min(size_t(position_ + Rounding), frames_.size() - 1); }

void Flipbook::currentFrame(size_t frame) { seek(std::min(frame, frames_.size() - 1)); }

void Flipbook::seek(double position)
{
    position_ = position;
    texture = frames_[currentFrame()];
}

void Flipbook::advance(double seconds)
{
    const double length = frames_.size(), reached = position_ + seconds * framesPerSecond_;
    if (reached + Rounding < length) return seek(reached);

    seek(loop ? std::fmod(std::max(reached, length), length) : length);
    if (!loop) pause();
    passEnded.emit();
}

} // namespace engine
