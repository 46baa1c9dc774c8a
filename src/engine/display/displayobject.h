#pragma once
#include "engine/core/signal.h"
#include "engine/display/touch.h"
#include "engine/graphics/style.h"
#include "engine/graphics/transform.h"
#include <climits>

namespace engine {

class Container;
class Painter;

// A number that stays between 0 and 1 whatever is assigned or added to it, so a fade can count on arriving.
class Alpha {
public:
    constexpr Alpha(double value = 1) : value_(value > 0 ? std::min(value, 1.) : 0) { }
    constexpr operator double() const { return value_; }
    Alpha& operator+=(double step) { return *this = value_ + step; }
    Alpha& operator-=(double step) { return *this = value_ - step; }

private:
    double value_;
};

// Anything on the stage; always made with `make`. Its fields may be changed at any time and show in the next frame.
// `detach` takes it off and keeps it usable; `remove` ends it for good.
class DisplayObject : public Owner, public std::enable_shared_from_this<DisplayObject> {
public:
    double x = 0, y = 0;
    double pivotX = 0, pivotY = 0; // the point, in its own unscaled units, that stands at (x, y) and about which it turns and scales
    double scaleX = 1, scaleY = 1; // negative mirrors
    double rotation = 0, skewX = 0, skewY = 0; // radians, clockwise
    double rotationY = 0;                      // a turn about the vertical axis through the pivot, seen in perspective
    Alpha alpha;
    bool visible = true;
    bool touchable = true; // if not, touches go through it and its children. Alpha does not matter to touches, `visible` does.
    Blend blend = Blend::Inherit;
    // These two apply to all that is in it, and those of its parents on top of its own.
    Ref<const ColourMatrix> filter; // `make<ColourMatrix>(ColourMatrix::brightness(-0.2))`, or none
    double blurX = 0, blurY = 0;    // the radius, in stage units

    Signal<> addedToStage, removedFromStage; // of the display list only; never a step in a flow
    Signal<const Touch&> touched;            // its own touches and those of its children
    // Calls back once a step, with the seconds since the last, while it is on the stage and its plane runs.
    void onFrame(Callback<double>);

    // Its size as its parent sees it. Setting it changes the scale, so that it has that size when it is not turned,
    // save where a class says otherwise.
    double width() const;
    double height() const;
    virtual void width(double);
    virtual void height(double);
    void scale(double both) { scaleX = scaleY = both; }
    void alignPivot(double across = 0.5, double down = 0.5); // to that fraction of its content

    virtual Rect contentBounds() const = 0;          // in its own units
    Rect boundsIn(const DisplayObject* space) const; // none means the stage
    Transform transform() const;                     // from its own units to its parent's
    Point toStage(Point local) const;
    Point toLocal(Point stage) const;
    // The topmost thing that a touch at this point of its own space would begin on.
    virtual DisplayObject* hitTest(Point local);

    Container* parent() const { return parent_; }
    bool onStage() const;
    bool shown() const;     // on the stage, with itself and all its parents visible
    bool reachable() const; // by touches: neither it nor a parent is hidden or untouchable

    void detach();
    // May be called twice and from inside its own events; the memory goes at the end of the frame.
    virtual void remove();

protected:
    // Draws its content in its own units; place, alpha, blending and filter are already set.
    virtual void paint(Painter&) = 0;

private:
    friend class Container;
    friend class Painter;
    friend class Stage;
    using ObjectList = std::vector<Ref<DisplayObject>>;
    static constexpr int NoLayer = INT_MAX;

    // Itself and all that is in it, parents first. What is not wanted is passed over with all that it holds.
    virtual void gatherObjects(ObjectList&, bool (*wanted)(const DisplayObject&));
    // Tells those in it that have come onto the stage or left it since they were last told.
    void announceStage();
    void needFrames();
    Transform transformTo(const DisplayObject* ancestor) const;

    Signal<double> frame_;
    Container* parent_ = nullptr;
    int layer_ = NoLayer;
    bool isPlane_ = false, announced_ = false, removed_ = false;
    bool needsFrames_ = false; // it, or something that is or was in it, has asked for frame events
};

// Placed and sized where it is made: `add(at(0, 5, sized(300, 80, image("frame"))))`.
template <class T> Ref<T> at(double x, double y, Ref<T> object)
{
    object->x = x;
    object->y = y;
    return object;
}
template <class T> Ref<T> at(Point place, Ref<T> object) { return at(place.x, place.y, std::move(object)); }
template <class T> Ref<T> sized(double width, double height, Ref<T> object)
{
    DisplayObject& any = *object;
    any.width(width);
    any.height(height);
    return object;
}
template <class T> Ref<T> at(Rect box, Ref<T> object) { return at(box.x, box.y, sized(box.width, box.height, std::move(object))); }
// In its own proportions. One that has no width, such as a missing picture, stays as it is.
template <class T> Ref<T> scaledToWidth(double width, Ref<T> object)
{
    if (const double own = object->contentBounds().width; own > 0) object->scale(width / own);
    return object;
}
// With its pivot, and so its place, at its centre.
template <class T> Ref<T> centred(Ref<T> object)
{
    object->alignPivot();
    return object;
}
template <class T> Ref<T> untouchable(Ref<T> object)
{
    object->touchable = false;
    return object;
}

// Removes the thing, if there is one, and forgets it.
template <class T> void discard(Ref<T>& thing)
{
    if (const auto last = std::exchange(thing, nullptr)) last->remove();
}

} // namespace engine
