/*
 * Fills a grid with one slot per entry of the album and keeps it in the chosen order. entries_ is
 * this view's own list, so sorting it leaves the album's order alone, and slots_ finds the slot of
 * an entry again after each sort. sortList() runs once on construction and then on each pick;
 * choose() relies on it to keep entries_ and the grid in step.
 */
#include "game/collection/characters/charcollectioncontent.h"
#include "game/cards/charinfoslot.h"
#include "game/resources/pictures.h"
#include "game/ui/label.h"

using namespace SortManager;

namespace {

// Six slots and five gaps take 6 * 146 + 5 * 34 = 1046 of the 1072 wide view.
constexpr ScrollLayout Grid{
    .viewWidth = 1072, .viewHeight = 473, .slotWidth = 146, .slotHeight = 221, .col = 6, .colSpace = 34, .rowSpace = 44};
constexpr Point GridPlace{117, 210}, SortsPlace{812, 113};
constexpr Rect Counter{1130, 113, 100, 61};

constexpr Rect Face{0, 0, CharInfoSlot::Width, CharInfoSlot::Height};
constexpr Point Corner{Face.width - 6, 6};
constexpr double SlotScale = 0.85, LockScale = 0.36, CrownScale = 0.8;

CollectionCharManager& album() { return CollectionCharManager::getInstance(); }

Ref<Image> inCorner(Ref<Image> mark)
{
    mark->alignPivot(1, 0);
    return at(Corner, std::move(mark));
}

} // namespace

CollectionCharSlot::CollectionCharSlot(Ref<CollectionCharData> entry) : collectCharData(std::move(entry))
{
    touchable = false;
    scale(SlotScale);
}

void CollectionCharSlot::build()
{
    const auto card = add(make<CharInfoSlot>(collectCharData->getCharInfoData(), true));
    // Only one mark is drawn, and the first match wins: a new card at the top level shows the
    // crown, not the new sign.
    if (!collectCharData->bObtain) {
        card->alpha = 0.5;
        add(at(Face, image("menu_collection_cover_1")));
        add(at(Face.centre(), centred(image("img_keycut_disable_icon"))))->scale(LockScale);
    } else if (collectCharData->bFullLevel) {
        add(inCorner(image("menu_icon_scramble")))->scale(CrownScale);
    } else if (collectCharData->bNewMark) {
        add(inCorner(image("menu_icon_new")));
    }
}

CharCollectionContent::CharCollectionContent() : CollectionContent(Grid), entries_(album().clone())
{
    const std::vector criteria{S_GRADE, S_ACTION, S_POINTER, S_SENSE, S_CONVERSATION};
    sorts_ = make<SortLists>(*this, criteria, album().sortType, album().sortKind);
    sorts_->picked.on(this, &CharCollectionContent::sortList);
    add(label(Counter, 22, Palette::White, concat(album().getObtainCount(), "/", album().getLength()), Align::Right));
    add(sorts_->catcher);
    add(at(GridPlace, grid_));
    add(at(SortsPlace, sorts_));

    for (const auto& entry : entries_) slots_[entry] = make<CollectionCharSlot>(entry);
    sortList();
}

void CharCollectionContent::sortList()
{
    // Kept in the album, where the constructor reads them, so the next visit opens with the same
    // order.
    album().sortType = sorts_->criterion();
    album().sortKind = sorts_->order();
    sort(entries_, sorts_->criterion(), sorts_->order());

    std::vector<Ref<CollectionCharSlot>> cells;
    for (const auto& entry : entries_) cells.push_back(slots_[entry]);
    show(cells);
}

void CharCollectionContent::choose(int index)
{
    const auto entry = entries_[index];
    album().resetNewMark(entry->charInfoDataId);
    MenuUIEvent::getInstance().select_collectionchar.emit(entry);
}
