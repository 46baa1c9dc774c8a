/*
 * Keeps an ordered list of children and, in step with it, each child's pointer to its parent.
 * Adding and putting both end in insertChild(), leaving in releaseChild(); stage events go out
 * after the links have changed. Painting walks the list upwards and touch tests walk it downwards,
 * so what is seen on top is hit first.
 */
#include "engine/display/container.h"
#include "engine/core/log.h"
#include "engine/core/loop.h"
#include "engine/display/painter.h"
#include <ranges>

namespace engine {

Container::~Container()
{
    for (const auto& child : children_) child->parent_ = nullptr;
}

void Container::insertChild(Ref<DisplayObject> child, size_t index, int layer)
{
    if (!child || child->removed_) return;
    for (const DisplayObject* above = this; above; above = above->parent_)
        if (above == child.get()) return logError("Container", "an object cannot be put into itself");

    // A move within this container skips detach(), so no stage events are sent for it.
    if (child->parent_ != this) child->detach();
    if (removed_) child->remove();
    if (child->removed_) return; // perhaps by one who heard it leave
    if (child->parent_) child->parent_->releaseChild(*child);

    // The index counts the list without the child, hence the limit: add() on one of three children
    // passes 3, but only two are left by now, so it goes in at 2, the top.
    children_.insert(children_.begin() + std::min(index, children_.size()), child);
    child->parent_ = this;
    child->layer_ = layer;
    if (child->needsFrames_) needFrames();
    child->announceStage();
}

void Container::releaseChild(DisplayObject& child)
{
    // The child must be in the list, as the -1 of indexOf() would point before its start.
    const auto place = children_.begin() + indexOf(&child);
    retire(std::move(*place));
    children_.erase(place);
    child.parent_ = nullptr;
}

void Container::putChild(Ref<DisplayObject> child, int layer)
{
    if (inLayer(layer) == child.get()) return;
    drop(layer);
    size_t index = 0, passed = 0;
    for (const auto& other : children_) {
        // The child itself is not counted, as insertChild() takes it out first. Putting layer 0
        // among layers -1000, 5 and a plain child gives index 1.
        if (other == child) continue;
        ++passed;
        if (other->layer_ < layer) index = passed;
    }
    insertChild(std::move(child), index, layer);
}

void Container::drop(int layer)
{
    if (DisplayObject* child = inLayer(layer)) child->remove();
}

DisplayObject* Container::inLayer(int layer) const
{
    const auto found = std::ranges::find(children_, layer, &DisplayObject::layer_);
    return found == children_.end() ? nullptr : found->get();
}

// From the top, where things come and go most.
int Container::indexOf(const DisplayObject* child) const
{
    int index = int(children_.size()) - 1;
    while (index >= 0 && children_[index].get() != child) --index;
    return index;
}

bool Container::contains(const DisplayObject* object) const { return object && (object == this || contains(object->parent_)); }

void Container::swap(const DisplayObject* one, const DisplayObject* other)
{
    const int first = indexOf(one), second = indexOf(other);
    if (first >= 0 && second >= 0) std::swap(children_[first], children_[second]);
}

void Container::removeChildren()
{
    // A copy, because remove() erases from the list; the parent is asked again below in case a
    // listener has moved the child meanwhile.
    const ObjectList former = children_;
    for (const auto& child : former | std::views::reverse)
        if (child->parent_ == this) child->remove();
}

void Container::remove()
{
    // The container leaves first, so its children hear of leaving the stage along with it, and it
    // counts as removed before they end.
    DisplayObject::remove();
    removeChildren();
}

Rect Container::contentBounds() const
{
    std::optional<Rect> all;
    for (const auto& child : children_) {
        const Rect content = child->contentBounds();
        if (content.width == 0 && content.height == 0) continue;
        const Rect bounds = child->transform()(content);
        all = all ? all->united(bounds) : bounds;
    }
    return all && clip ? all->intersected(*clip) : all.value_or(Rect());
}

DisplayObject* Container::hitTest(Point local)
{
    if (!visible || !touchable || (clip && !clip->contains(local))) return nullptr;
    for (const auto& child : children_ | std::views::reverse)
        if (DisplayObject* hit = child->hitTest(child->transform().inverse()(local))) return hit;
    return nullptr;
}

void Container::paint(Painter& painter)
{
    if (clip) painter.clip(*clip);
    for (const auto& child : children_) painter.draw(*child);
}

void Container::gatherObjects(ObjectList& list, bool (*wanted)(const DisplayObject&))
{
    if (!wanted(*this)) return;
    list.push_back(shared_from_this());
    for (const auto& child : children_) child->gatherObjects(list, wanted);
}

} // namespace engine
