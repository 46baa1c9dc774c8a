/*
 * Keeps a size, a range and a value, and sizes both skins from them again whenever one of these
 * changes.
 */
#include "engine/display/progressbar.h"

namespace engine {

ProgressBar::ProgressBar(Ref<DisplayObject> background, Ref<DisplayObject> fill)
    : background_(std::move(background)), fill_(std::move(fill))
{
    const DisplayObject& model = background_ ? *background_ : *fill_;
    size_ = {model.width(), model.height()};
    if (background_) add(background_);
    add(fill_);
    show();
}

void ProgressBar::range(double minimum, double maximum)
{
    minimum_ = minimum;
    maximum_ = std::max(minimum, maximum);
    // Brings the old value within the new range.
    value(value_);
}

void ProgressBar::value(double value)
{
    value_ = value > minimum_ ? std::min(value, maximum_) : minimum_; // also for the not-a-number of 0 / 0
    show();
}

void ProgressBar::width(double width)
{
    size_.x = width;
    show();
}

void ProgressBar::height(double height)
{
    size_.y = height;
    show();
}

void ProgressBar::show()
{
    if (background_) sized(size_.x, size_.y, background_);
    fill_->visible = value_ > minimum_;
    // With 200 units and a range from 10 to 30, a value of 15 gives 50. A visible fill means the
    // maximum is above the minimum, so this does not divide by zero.
    if (fill_->visible) sized(size_.x * (value_ - minimum_) / (maximum_ - minimum_), size_.y, fill_);
}

} // namespace engine
