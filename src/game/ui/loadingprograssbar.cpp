/*
 * Draws a gauge whose bar goes a fifth of the remaining way to its target in each frame.
 * `setValue` and `setForceValue` derive the target from the maximum, while `setRate` sets it
 * directly. The bar's own width is the state of the glide, and `showWidth` alone writes it.
 */
#include "game/ui/loadingprograssbar.h"
#include "game/resources/pictures.h"

namespace {

constexpr double HeadPivotX = 28;
constexpr double Glide = 0.2, Snap = 1; // of the way in a frame, and the rest that is done at once

// The head's alpha, frame by frame.
constexpr double Pulse[] = {0.96, 0.93, 0.9,  0.87, 0.83, 0.8,  0.77, 0.74, 0.71, 0.68, 0.65, 0.61, 0.58, 0.55, 0.52,
                            0.49, 0.46, 0.42, 0.39, 0.36, 0.33, 0.3,  0.33, 0.36, 0.39, 0.42, 0.45, 0.48, 0.51, 0.54,
                            0.57, 0.6,  0.63, 0.66, 0.69, 0.72, 0.75, 0.78, 0.81, 0.84, 0.87, 0.91, 0.93, 0.96, 1};

} // namespace

LoadingPrograssBar::LoadingPrograssBar(double width, double height, const Look& look) : inset_(look.inset)
{
    background_ = add(scale9(look.background));
    bar_ = add(at(inset_, inset_, scale9(look.bar)));
    head_ = add(centred(*look.head ? image(look.head) : make<Image>()));
    head_->pivotX = HeadPivotX;
    setSize(width, height);
    onFrame({this, &LoadingPrograssBar::update});
}

void LoadingPrograssBar::setSize(double width, double height)
{
    sized(width, height, background_);
    bar_->height(height - 2 * inset_);
    fullWidth_ = width - 2 * inset_;
    targetWidth_ = pulseFrame_ = 0;
    head_->y = height / 2;
    head_->alpha = 1;
    head_->visible = false;
    // Empties the bar at once instead of letting it glide back.
    showWidth(0);
}

void LoadingPrograssBar::setValue(double value)
{
    aimAt(value);
    if (maxValue_ != 0) head_->visible = true;
}

void LoadingPrograssBar::setForceValue(double value)
{
    aimAt(value);
    // Leaves the head's visibility as it is, so a bar that is only ever forced shows none.
    showWidth(targetWidth_);
}

void LoadingPrograssBar::aimAt(double value)
{
    // A maximum set later does not aim again, so it has to come before the value.
    value_ = maxValue_ == 0 ? value : std::min(value, maxValue_);
    if (maxValue_ != 0) setRate(value_ / maxValue_);
}

void LoadingPrograssBar::setRate(double share) { targetWidth_ = share > 0 ? fullWidth_ * std::min(share, 1.) : 0; }

void LoadingPrograssBar::update()
{
    head_->alpha = Pulse[pulseFrame_++ % std::size(Pulse)];
    const double width = std::lerp(bar_->width(), targetWidth_, Glide);
    // From 0 toward 100 the bar shows 20, 36, 48.8 and so on. Without the snap it would only creep
    // closer, and `isEnd` could stay false.
    showWidth(std::abs(targetWidth_ - width) < Snap ? targetWidth_ : width);
}

// Near the start the head is narrower, so as not to stand out to the left.
void LoadingPrograssBar::showWidth(double width)
{
    bar_->width(width);
    head_->x = inset_ + width;
    // With an inset of 4 and a bar of 10, the head is at most 14 wide.
    head_->width(std::min(head_->x, head_->contentBounds().width));
}
