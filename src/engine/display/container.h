#pragma once
#include "engine/display/displayobject.h"
#include <vector>

namespace engine {

// Holds other objects and draws them in order, the last on top. It is as large as its children and touched only through them.
class Container : public DisplayObject {
public:
    ~Container() override;

    std::optional<Rect> clip; // in its own units; outside it nothing is drawn or touched. Turned, it cuts along its upright bounds.

    // On top. One that is in another container leaves that; one that is here already only moves. One that was removed stays away,
    // and what is added to a removed container is removed at once.
    template <class T> Ref<T> add(Ref<T> child) { return addAt(children_.size(), std::move(child)); }
    template <class T> Ref<T> addAt(size_t index, Ref<T> child)
    {
        insertChild(child, index, NoLayer);
        return child;
    }

    // For a thing made of optional parts: one child a numbered layer, lower numbers beneath and all beneath what was plainly added.
    // Putting ends the layer's former child.
    template <class T> Ref<T> put(int layer, Ref<T> child)
    {
        putChild(child, layer);
        return child;
    }
    void drop(int layer);
    DisplayObject* inLayer(int layer) const;

    const std::vector<Ref<DisplayObject>>& children() const { return children_; } // copy it to change it while walking
    int indexOf(const DisplayObject*) const;                                      // -1 if it is no child
    bool contains(const DisplayObject*) const;                                    // at any depth, itself included
    void swap(const DisplayObject*, const DisplayObject*);
    void removeChildren(); // ends them

    Rect contentBounds() const override;
    DisplayObject* hitTest(Point local) override;
    void remove() override; // ends what is still in it

protected:
    void paint(Painter&) override;

private:
    friend class DisplayObject;
    void insertChild(Ref<DisplayObject>, size_t index, int layer);
    void putChild(Ref<DisplayObject>, int layer);
    void releaseChild(DisplayObject& child);
    void gatherObjects(ObjectList&, bool (*wanted)(const DisplayObject&)) override;

    std::vector<Ref<DisplayObject>> children_;
};

} // namespace engine
