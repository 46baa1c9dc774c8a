/*
 * Sets up the frame, grid, sort drop-downs and count that list pages share, and connects their
 * signals to the page's methods. addList has to run before showCount, which reads both the grid
 * and the text it creates.
 */
#include "game/growth/lists/listpage.h"

namespace {

constexpr Rect Frame{529, 97, 739, 611};
constexpr Point GridPlace{525, 97}, SortsPlace{545, 112};
constexpr double CountY = 132;
const TextStyle Count{.width = 110, .height = 24, .size = 22, .colour = Palette::Text, .align = Align::Right};

} // namespace

void ListPage::addList(Ref<PossessionGrid> grid, int criterion, int order, double countRight)
{
    // The drop-downs read the grid's criteria, so they are made before the grid is moved away
    // below.
    sorts_ = make<SortLists>(*this, grid->criteria, criterion, order);
    add(at(Frame, scale9(PageFrame)));
    add(sorts_->catcher);
    grid_ = add(at(GridPlace, std::move(grid)));
    add(at(SortsPlace, sorts_));
    // The text is 110 wide and aligned right, so a countRight of 985 places it at x 875.
    count_ = add(at(countRight - Count.width, CountY, make<Text>(Count)));
    showCount();

    sorts_->picked.on(this, &ListPage::sortPicked);
    grid_->tapped.on(this, &ListPage::tapped);
    grid_->capacityChanged.on(this, &ListPage::showCount);
    // An inventory change has two listeners: one renews the count, the other lets the derived page
    // react.
    grid_->inventoryChanged.on(this, &ListPage::showCount);
    grid_->inventoryChanged.on(this, &ListPage::inventoryChanged);
}

void ListPage::showCount() { count_->text(concat(grid_->list.size(), "/", grid_->capacity())); }
