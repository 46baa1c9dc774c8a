/*
 * Feeds one finger's touches to two independent axes and moves the content to wherever they say.
 * Touches and the frame step both end in `show`, which places the content and reports a change.
 * The axes know nothing of the content's size, so `measure` has to hand them their maxima before
 * they are asked to keep within them.
 */
#include "engine/display/scrollcontainer.h"

namespace engine {
namespace {

constexpr double FullFlight = 3; // units a frame; any slower, and the player can aim at what passes

} // namespace

ScrollContainer::ScrollContainer(double width, double height) : content(make<Container>())
{
    clip = Rect{0, 0, width, height};
    add(content);
    touched.on(this, &ScrollContainer::touch);
    removedFromStage.on(this, &ScrollContainer::letGo);
    onFrame({this, &ScrollContainer::step});
}

void ScrollContainer::position(Point position)
{
    across_.position = position.x;
    down_.position = position.y;
    // Has to come before `stop`, which clamps to the maxima.
    measure();
    across_.stop();
    down_.stop();
    show();
}

Point ScrollContainer::maxPosition() const
{
    const Rect extent = contentSize ? Rect{0, 0, contentSize->x, contentSize->y} : content->contentBounds();
    return {horizontal ? std::max(0., extent.right() - clip->width) : 0, vertical ? std::max(0., extent.bottom() - clip->height) : 0};
}

void ScrollContainer::width(double width) { clip->width = width; }
void ScrollContainer::height(double height) { clip->height = height; }

// The gaps in the content can be dragged too.
DisplayObject* ScrollContainer::hitTest(Point local)
{
    DisplayObject* const inside = Container::hitTest(local);
    return inside ? inside : DisplayObject::hitTest(local);
}

void ScrollContainer::touch(const Touch& touch)
{
    const Point finger = touch.in(*this);
    // The first finger keeps the container until it lifts; others are ignored meanwhile.
    if (touch.phase == Touch::Began && finger_.value_or(touch.id) == touch.id) {
        finger_ = touch.id;
        measure();
        // An axis with nothing to scroll is not pressed, so it cannot become a drag and block
        // touches inside.
        if (across_.maximum > 0) across_.press(finger.x);
        if (down_.maximum > 0) down_.press(finger.y);
    } else if (touch.phase == Touch::Moved && finger_ == touch.id) {
        across_.move(finger.x);
        down_.move(finger.y);
        show();
    } else if (touch.phase == Touch::Ended && finger_ == touch.id) {
        letGo();
    }
}

void ScrollContainer::letGo()
{
    finger_.reset();
    across_.release();
    down_.release();
}

void ScrollContainer::step()
{
    if (position() != Point{}) measure(); // the content may have become shorter
    across_.step();
    down_.step();
    show();
}

void ScrollContainer::measure()
{
    const Point maximum = maxPosition();
    across_.maximum = maximum.x;
    down_.maximum = maximum.y;
}

void ScrollContainer::show()
{
    // Speeds of 2 on both axes make 2.8 together, which still lets touches through. With the
    // content untouchable, `hitTest` falls back to the container, which can then catch the list.
    content->touchable = !across_.dragging() && !down_.dragging() && std::hypot(across_.speed(), down_.speed()) < FullFlight;
    // The content's own place serves as the record of what was last shown.
    const Point before{-content->x, -content->y};
    at(Point{} - position(), content);
    if (position() != before) scrolled.emit();
}

} // namespace engine
