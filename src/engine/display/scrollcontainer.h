#pragma once
#include "engine/display/container.h"
#include "engine/display/scrollaxis.h"

namespace engine {

// A window on `content`, which the player drags where it is larger than the window. A drag, or a touch that catches it in full flight,
// presses nothing inside. Setting width and height sets the window, not the scale.
class ScrollContainer : public Container {
public:
    ScrollContainer(double width, double height);

    const Ref<Container> content; // add what scrolls to this, but leave its place and `touchable` to the container
    bool horizontal = true, vertical = true;
    std::optional<Point> contentSize; // for a list that builds only what is in view; else the content is measured
    Signal<> scrolled;                // whenever the position has changed

    // Of the window's top left within the content. Until it has sprung back, it may be negative or beyond `maxPosition`.
    Point position() const { return {across_.position, down_.position}; }
    void position(Point); // at rest there, as far as the content reaches
    Point maxPosition() const;
    bool isScrolling() const { return across_.scrolling() || down_.scrolling(); }

    using DisplayObject::height, DisplayObject::width;
    void width(double) override;
    void height(double) override;
    Rect contentBounds() const override { return *clip; }
    DisplayObject* hitTest(Point local) override;

private:
    void touch(const Touch&);
    void letGo();
    void step();
    void measure();
    void show();

    ScrollAxis across_, down_;
    std::optional<int> finger_;
};

} // namespace engine
