/*
 * Places an object within its parent and runs its life on and off the stage. transform() turns the
 * fields into a matrix, and transformTo() chains these up the parents for bounds and stage points.
 * detach() and remove() unlink first and then let announceStage() compare what each object was
 * last told with where it is now.
 */
#include "engine/display/displayobject.h"
#include "engine/core/loop.h"
#include "engine/display/container.h"

namespace engine {

constexpr double EyeDistance = 1200; // from the stage, in its units: how strong the perspective of `rotationY` is

void DisplayObject::onFrame(Callback<double> listener)
{
    frame_.on(std::move(listener));
    needFrames();
}

void DisplayObject::needFrames()
{
    for (DisplayObject* object = this; object; object = object->parent_) object->needsFrames_ = true;
}

double DisplayObject::width() const { return transform()(contentBounds()).width; }

double DisplayObject::height() const { return transform()(contentBounds()).height; }

void DisplayObject::width(double value)
{
    // Content 200 wide set to 50 gives scaleX 0.25; content without width keeps its scale, as
    // there is nothing to divide by.
    if (const double own = contentBounds().width; own > 0) scaleX = value / own;
}

void DisplayObject::height(double value)
{
    if (const double own = contentBounds().height; own > 0) scaleY = value / own;
}

void DisplayObject::alignPivot(double across, double down)
{
    const Rect content = contentBounds();
    pivotX = content.x + content.width * across;
    pivotY = content.y + content.height * down;
}

Transform DisplayObject::transform() const
{
    Transform own{.a = scaleX, .d = scaleY};
    if (rotation != 0 || skewX != 0 || skewY != 0) {
        // In the precision of the vertices, which takes half the time.
        const float across = float(rotation + skewY), down = float(rotation + skewX);
        const double cosine = std::cos(across), sine = std::sin(across);
        const bool square = across == down;
        own = {scaleX * cosine, scaleX * sine, -scaleY * (square ? sine : std::sin(down)), scaleY * (square ? cosine : std::cos(down))};
    }
    // This brings the pivot to the origin: a quarter turn with pivot (10, 0) has a = 0 and b = 1,
    // so ty is -10 and the pivot lands on 0.
    own.tx = -own.a * pivotX - own.c * pivotY;
    own.ty = -own.b * pivotX - own.d * pivotY;
    // The turn has to come while the pivot is at the origin, and the move to (x, y) after it, or
    // the place would be foreshortened too.
    if (rotationY != 0)
        return Transform{.tx = x, .ty = y} * Transform{.a = std::cos(rotationY), .p = -std::sin(rotationY) / EyeDistance} * own;
    own.tx += x;
    own.ty += y;
    return own;
}

Transform DisplayObject::transformTo(const DisplayObject* ancestor) const
{
    Transform whole;
    // The ancestor must be this object, one above it, or null for the top; otherwise the walk runs
    // past the last parent. boundsIn() checks that before it calls.
    for (const DisplayObject* object = this; object != ancestor; object = object->parent_) whole = object->transform() * whole;
    return whole;
}

Rect DisplayObject::boundsIn(const DisplayObject* space) const
{
    for (const DisplayObject* above = this; above; above = above->parent_)
        if (above == space) return transformTo(space)(contentBounds());
    const Transform fromStage = space ? space->transformTo(nullptr).inverse() : Transform();
    return (fromStage * transformTo(nullptr))(contentBounds());
}

Point DisplayObject::toStage(Point local) const { return transformTo(nullptr)(local); }

Point DisplayObject::toLocal(Point stage) const { return transformTo(nullptr).inverse()(stage); }

DisplayObject* DisplayObject::hitTest(Point local) { return visible && touchable && contentBounds().contains(local) ? this : nullptr; }

bool DisplayObject::onStage() const { return parent_ ? parent_->onStage() : isPlane_; }

bool DisplayObject::shown() const { return visible && (parent_ ? parent_->shown() : isPlane_); }

bool DisplayObject::reachable() const { return visible && touchable && (!parent_ || parent_->reachable()); }

void DisplayObject::detach()
{
    if (!parent_) return;
    parent_->releaseChild(*this);
    announceStage();
}

void DisplayObject::remove()
{
    if (std::exchange(removed_, true)) return;
    // Handed over before detach(), where the parent lets go of what may be the last reference.
    retire(weak_from_this().lock());
    detach();
    end();
}

void DisplayObject::gatherObjects(ObjectList& list, bool (*wanted)(const DisplayObject&))
{
    if (wanted(*this)) list.push_back(shared_from_this());
}

// Each is looked at when its turn comes, so whatever the listeners do, everybody hears "added" and "removed" in turn.
void DisplayObject::announceStage()
{
    if (!announced_ && !onStage()) return;
    ObjectList all;
    gatherObjects(all, [](const DisplayObject&) { return true; });
    for (const auto& object : all) {
        const bool there = object->onStage();
        // The flag changes before the signal, so a listener that moves the object again does not
        // make it hear the same news twice.
        if (std::exchange(object->announced_, there) != there) (there ? object->addedToStage : object->removedFromStage).emit();
    }
}

} // namespace engine
