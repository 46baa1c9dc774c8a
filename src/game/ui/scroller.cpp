/*
 * Turns touches and frames into a scroll position, and that position into placed cells. Each frame
 * measures the content, advances the axis and places the cells, so edits to the public list or
 * layout are picked up without a call. `axis_.position` grows as the content moves on, while
 * `offset` is its negative and is added to each cell's home place. Touches steer the same axis,
 * and a tap is reported only on release.
 */
#include "game/ui/scroller.h"
#include "game/ui/look.h"

Scroller::Scroller(Direction direction, const ScrollLayout& layout) : layout(layout), direction_(direction)
{
    selectPanel_ = add(touchArea(1, 1));
    cells_ = add(make<Container>());
    // While the base is being constructed, this calls `Scroller::slotCount`, not an override.
    measure();
    touched.on(this, &Scroller::onTouch);
    onFrame({this, &Scroller::step});
}

void Scroller::setScrollItemPosition()
{
    maySelect_ = false;
    offset(0);
}

void Scroller::offset(double value)
{
    axis_.stop();
    axis_.position = -value;
    setPositionScrollItem();
}

void Scroller::setPositionScrollItem()
{
    measure();
    placeCells();
}

void Scroller::step()
{
    measure();
    axis_.step();
    placeCells();
}

void Scroller::measure()
{
    clip = Rect{0, 0, layout.viewWidth, layout.viewHeight};
    at(*clip, selectPanel_);

    // Rounds up, so a last line that is only partly filled counts in full: 7 slots in 3 columns
    // give (7 + 2) / 3 = 3 lines.
    const size_t lines = (slotCount() + slotsInLine() - 1) / slotsInLine();
    const double length = lines * along({layout.slotWidth + layout.colSpace, layout.slotHeight + layout.rowSpace});
    const double excess = length - along({layout.viewWidth, layout.viewHeight});
    // With 10 rows of 96 and a space of 6, the length is 1020; a view of 420 leaves an excess of
    // 600, to which the start position is added.
    const double formerMaximum = std::exchange(axis_.maximum, excess > 0 ? excess + along(homeOf(0)) : 0);
    // A list that has lost its end must not leave the player looking at nothing.
    if (axis_.maximum < formerMaximum) axis_.position = std::min(axis_.position, axis_.maximum);
}

Point Scroller::homeOf(size_t index) const
{
    const double line = index / slotsInLine(), inLine = index % slotsInLine();
    const auto [column, row] = direction_ == Down ? Point{inLine, line} : Point{line, inLine};
    return {layout.startPositionX + column * (layout.slotWidth + layout.colSpace),
            layout.startPositionY + row * (layout.slotHeight + layout.rowSpace)};
}

Point Scroller::scrolled(Point home) const { return home + (direction_ == Down ? Point{0, offset()} : Point{offset(), 0}); }

// With one slot to spare beyond the far edge, so that a picture has a head start.
bool Scroller::inView(Point place) const
{
    const double slot = along({layout.slotWidth, layout.slotHeight});
    return along(place) + slot >= 0 && along(place) - slot <= along({layout.viewWidth, layout.viewHeight});
}

void Scroller::placeCells()
{
    // Clears the marks of the cells on stage first, so that those no longer in the list stay
    // unmarked and are taken off below.
    for (const auto& cell : shown_) cell->bViewAble = false;
    for (size_t index = 0; index < scrollItemList.size(); ++index) {
        const Point home = homeOf(index), place = scrolled(home);
        ScrollItem& item = *scrollItemList[index];
        std::tie(item.initX, item.initY, item.scrollX, item.scrollY) = std::tie(home.x, home.y, place.x, place.y);
        if (!inView(place) || item.ended()) continue;

        const auto cell = at(place, scrollItemList[index]);
        cell->bViewAble = true;
        // The flag is set before `build` runs, and the cell is built before it joins the stage.
        if (!std::exchange(cell->built_, true)) cell->build();
        if (cell->parent() != cells_.get()) shown_.push_back(cells_->add(cell));
    }
    // A cell that has meanwhile gone to another parent is only forgotten, not detached from there.
    std::erase_if(shown_, [this](const auto& cell) {
        if (cell->parent() == cells_.get() && !cell->bViewAble) cell->detach();
        return cell->parent() != cells_.get();
    });
}

void Scroller::onTouch(const Touch& touch)
{
    if (touch.phase == Touch::Began && !finger_) finger_ = touch.id;
    // Follows one finger from its start to its end. With none held, moves and ends are ignored
    // too.
    if (finger_ != touch.id) return;
    switch (touch.phase) {
    case Touch::Began: return press(touch);
    case Touch::Moved: return move(touch);
    case Touch::Ended: return release(touch);
    }
}

void Scroller::press(const Touch& touch)
{
    maySelect_ = true;
    axis_.press(along(touch.stage));
}

void Scroller::move(const Touch& touch)
{
    axis_.move(along(touch.stage));
    if (axis_.dragging()) cells_->touchable = false;
    setPositionScrollItem();
    // Tested after `setPositionScrollItem`, which has just measured `maximum` afresh.
    if (axis_.dragging() && axis_.maximum > 0) maySelect_ = false; // in a list that fits, a slide is still a tap
}

void Scroller::release(const Touch& touch)
{
    finger_.reset();
    cells_->touchable = true;
    axis_.release();
    if (maySelect_ && !touch.cancelled && onStage() && reachable()) select(touch.in(*this));
}

void Scroller::select(Point point)
{
    if (point.x < 0 || point.x > layout.viewWidth || point.y < 0 || point.y > layout.viewHeight) return;
    // By where the cells stand, which is what the player sees even if the list has been changed since.
    const auto tapped = std::ranges::find_if(scrollItemList, [&](const auto& cell) {
        // The borders do not count, and a tap in the space between cells selects nothing.
        const Point within = point - Point{cell->x, cell->y};
        return cell->bViewAble && !cell->ended() && within.x > 0 && within.x < layout.slotWidth && within.y > 0
            && within.y < layout.slotHeight;
    });
    if (tapped != scrollItemList.end()) select_scroll_item.emit(int(tapped - scrollItemList.begin()));
}
