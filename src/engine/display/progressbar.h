#pragma once
#include "engine/display/container.h"

namespace engine {

// A fill that grows from the left over a background. Either skin may be an image, a nine-slice image or a quad; the background may be
// none. It starts empty, from 0 to 1, as large as its background or else its fill; setting width and height leaves the scale alone.
class ProgressBar : public Container {
public:
    ProgressBar(Ref<DisplayObject> background, Ref<DisplayObject> fill);

    void range(double minimum, double maximum);
    double minimum() const { return minimum_; }
    double maximum() const { return maximum_; }
    double value() const { return value_; }
    void value(double); // held within the range

    using DisplayObject::height, DisplayObject::width;
    void width(double) override;
    void height(double) override;
    Rect contentBounds() const override { return {0, 0, size_.x, size_.y}; }

private:
    void show();

    Ref<DisplayObject> background_, fill_;
    Point size_;
    double minimum_ = 0, maximum_ = 1, value_ = 0;
};

} // namespace engine
