/*
 * Joins a criterion list and an order list into one pair of choices, indexed by sort kind. A pick
 * arrives by signal, is stored and shown, closes its list and goes on to the page as `picked`. The
 * catcher follows whichever list last opened or closed.
 */
#include "game/menu/sortlists.h"
#include "game/base/gameinfo.h"
#include "game/player/sortmanager.h"

using namespace SortManager;

constexpr double SecondListX = 156;

SortLists::SortLists(DisplayObject& page, const std::vector<int>& criteria, int criterion, int order)
    : catcher(touchArea(GameInfo::GAME_WIDTH, GameInfo::GAME_HEIGHT)),
      choices_{std::ranges::count(criteria, criterion) ? criterion : criteria.front(), order}
{
    catcher->visible = false;
    lists_[SK_TYPE] = add(make<SortList>(criteria, SK_TYPE));
    lists_[SK_ORDER] = add(at(SecondListX, 0, make<SortList>(std::vector{T_ASCENDING, T_DESCENDING}, SK_ORDER)));
    for (const int kind : {SK_TYPE, SK_ORDER}) {
        lists_[kind]->selectType(choices_[kind]);
        lists_[kind]->returnFunction = {this, [this](bool open) { catcher->visible = open; }};
    }
    // Each `SortPanel` emits on this one signal, so picks from other pages arrive too; a hidden
    // page ignores them.
    MenuUIEvent::getInstance().select_sort_item.on(this, [this, &page](int option, int sortKind) {
        if (page.visible) pick(option, sortKind);
    });
    page.touched.on(this, &SortLists::closeOthers);
}

void SortLists::setTopOpne()
{
    for (const auto& list : lists_) list->setTopOpne();
}

void SortLists::pick(int option, int sortKind)
{
    choices_[sortKind] = option;
    lists_[sortKind]->selectType(option);
    lists_[sortKind]->off();
    // Last, so that listeners read the new values from `criterion()` and `order()`.
    picked.emit(sortKind);
}

void SortLists::closeOthers(const Touch& touch)
{
    if (touch.phase != Touch::Began) return;
    // The open list's own head is spared: closed here, it would be opened again by its click.
    for (const auto& list : lists_)
        if (list->isSelected() && touch.target != list->getButton()) list->off();
}
