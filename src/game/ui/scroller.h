#pragma once
#include "engine/display/scrollaxis.h"
#include "game/ui/scrollitem.h"

// Written with names: `{.viewWidth = 800, .viewHeight = 420, .slotWidth = 800, .slotHeight = 96, .rowSpace = 6}`.
struct ScrollLayout {
    double viewWidth = 0, viewHeight = 0; // what lies outside is cut off
    double slotWidth = 0, slotHeight = 0;
    int col = 1; // of a `ScrollView`
    double colSpace = 0, rowSpace = 0;
    double startPositionX = 0, startPositionY = 0; // of the first cell
};

// What `ScrollView` and `VScrollView` share: it lays the cells out, shows those in view, follows the finger and tells a tap from a drag.
// While it is dragged, the buttons in its cells are deaf.
class Scroller : public Container {
public:
    ScrollLayout layout;
    // The cells. Sort, shorten or extend this very list at any time: the view keeps its place, and the next frame shows the change.
    // A cell that leaves it is only taken off the stage, and may come back.
    std::vector<Ref<ScrollItem>> scrollItemList;
    Signal<int /* the index in that list */> select_scroll_item;

    // Other cells, or the same in another order: the view starts at its beginning and at rest, and a touch under way does nothing more.
    template <class Cells> void setScrollItemList(const Cells& cells)
    {
        scrollItemList = {cells.begin(), cells.end()};
        setScrollItemPosition();
    }
    void setScrollItemPosition();
    void setPositionScrollItem(); // shows a change at once

    template <class Cell> Ref<Cell> cell(int index) const { return std::static_pointer_cast<Cell>(scrollItemList.at(index)); }
    bool scrolling() const { return axis_.scrolling(); }

protected:
    enum Direction { Down, Across };
    Scroller(Direction, const ScrollLayout&);

    double offset() const { return -axis_.position; }
    void offset(double);
    Point homeOf(size_t index) const;
    Point scrolled(Point home) const;
    bool inView(Point place) const;
    virtual size_t slotCount() const { return scrollItemList.size(); }
    virtual void placeCells();

private:
    double along(Point point) const { return direction_ == Down ? point.y : point.x; }
    size_t slotsInLine() const { return direction_ == Down ? std::max(layout.col, 1) : 1; }
    void measure();
    void step();
    void onTouch(const Touch&);
    void press(const Touch&);
    void move(const Touch&);
    void release(const Touch&);
    void select(Point);

    const Direction direction_;
    engine::ScrollAxis axis_;
    Ref<Quad> selectPanel_; // takes the touches between the cells
    Ref<Container> cells_;
    std::vector<Ref<ScrollItem>> shown_;
    std::optional<int> finger_;
    bool maySelect_ = false;
};
