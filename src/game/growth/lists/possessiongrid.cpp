/*
 * Keeps a list of possessions, the slots that show them and the highlight in step with the
 * player's inventory. The two concrete grids fill the list and subscribe to their inventory when
 * they are made, but lay nothing out; the owner sorts first and then calls `layOut`, which makes
 * the slots. When the inventory changes, `dropMissing` takes out what has left it, with its slot
 * and highlight, and then tells the listeners.
 */
#include "game/growth/lists/possessiongrid.h"
#include "game/api/userdataserver.h"
#include "game/cards/charinfoslot.h"
#include "game/cards/itemslot.h"
#include "game/guide/texts.h"
#include "game/player/playerdatamanager.h"
#include "game/player/sortmanager.h"
#include "game/resources/pictures.h"
#include "game/ui/look.h"

using namespace SortManager;

namespace {

constexpr MenuText NoCharacters{21}, WhereToFindThem{22}, NoItems{23};

constexpr Rect Separator{21, 90, 704, 1};
constexpr Point EmptyPlace{373, 300};
const TextStyle EmptyWords{.width = 640, .height = 80, .size = 20, .colour = Palette::Quiet, .vAlign = VAlign::Top, .leading = 6};

constexpr double CardScale = 0.85;
constexpr Point CardsPlace{27, 100}, ItemsPlace{39, 108};
constexpr ScrollLayout Cards{710, 487, 146.2, 221, 4, 29, 40, 10, 10};
constexpr ScrollLayout Items{669, 479, 130, 130, 4, 43, 43, 10, 10};

template <class Thing> void sortAs(std::vector<Owned>& list, int criterion, int order)
{
    // The sort works on typed references, so the list is copied into a vector of them and written
    // back. The objects stay the same, and so the slots filed under their addresses still fit.
    auto things = as<Thing>(list);
    SortManager::sort(things, criterion, order);
    list.assign(things.begin(), things.end());
}

} // namespace

PossessionGrid::PossessionGrid(int slotType, std::vector<int> criteria, Point place, const ScrollLayout& layout,
                               const std::string& emptyNotice)
    : slotType(slotType), criteria(std::move(criteria))
{
    add(at(Separator, untouchable(image("chapter_quest_line"))));
    scroll_ = add(at(place, make<ScrollView>(layout)));
    // The position is an index into `list`, so a changed or sorted list needs `layOut` before the
    // next tap, or the tap would name the wrong entry. The copy keeps the possession alive even if
    // a listener changes the list.
    scroll_->select_scroll_item.on(this, [this](int position) { tapped.emit(Owned(list.at(position))); });
    emptyNotice_ = add(at(EmptyPlace, untouchable(make<Container>())));
    const auto icon = emptyNotice_->add(centred(image("menu_icon_non")));
    emptyNotice_->add(at(-EmptyWords.width / 2, icon->height() * 0.6, make<Text>(EmptyWords, emptyNotice)));
}

void PossessionGrid::layOut()
{
    scroll_->scrollItemList.clear();
    for (const Owned& owned : list) {
        // A reference into the pool, so that a new slot is stored there and found again by the
        // next layout, after a sort for example.
        auto& slot = pool_[owned.get()];
        if (!slot) slot = makeSlot(owned);
        scroll_->scrollItemList.push_back(slot);
    }
    scroll_->setScrollItemPosition();
    emptyNotice_->visible = list.empty();
}

void PossessionGrid::select(const Owned& owned)
{
    // The old highlight goes first, while `selected_` still names it. A possession without a slot
    // ends up as no selection, which also keeps `slotOf` from throwing.
    if (selected_) slotOf(selected_).deselectItem();
    selected_ = pool_.contains(owned.get()) ? owned : nullptr;
    if (selected_) slotOf(selected_).selectItem();
}

void PossessionGrid::dropMissing()
{
    const bool dropped = std::erase_if(list, [this](const Owned& owned) {
        if (isInInventory(owned)) return false;
        // This must come before the slot leaves the pool, as `select` looks it up there.
        if (owned == selected_) select(nullptr);
        // Relies on the possession having been laid out before. Taking the entry out also keeps a
        // later possession at the same address from finding this old slot.
        pool_.extract(owned.get()).mapped()->remove();
        return true;
    });
    if (dropped) layOut();
    // Sent even if nothing was dropped, and after the layout, so listeners find the grid up to
    // date. New arrivals are not added to the list here.
    inventoryChanged.emit(dropped);
}

CharManagerList::CharManagerList(const std::vector<Card>& cards)
    : PossessionGrid(UserDataServer::CHAR_INVEN, {S_RECENT, S_GRADE, S_LEVEL, S_ACTION, S_POINTER, S_SENSE, S_CONVERSATION}, CardsPlace,
                     Cards, concat(NoCharacters(), " \n", WhereToFindThem()))
{
    list.assign(cards.begin(), cards.end());
    player().charInventory.change.on(this, &CharManagerList::dropMissing);
    player().charInventory.upgrade_inventory.on(this, [this] { capacityChanged.emit(); });
}

int CharManagerList::capacity() const { return player().charInventory.maxInvenAccount(); }

void CharManagerList::sort(int criterion, int order) { sortAs<CharData>(list, criterion, order); }

Ref<PossessionSlot> CharManagerList::makeSlot(const Owned& card) const
{
    const auto slot = make<CharInfoSlot>(as<CharData>(card));
    slot->isShowName = true;
    slot->participationChar();
    slot->scale(CardScale);
    return slot;
}

ItemManagerList::ItemManagerList(const std::vector<Item>& items)
    : PossessionGrid(UserDataServer::ITEM_INVEN, {S_RECENT, S_GRADE, S_ACTION, S_POINTER, S_SENSE, S_CONVERSATION}, ItemsPlace, Items,
                     NoItems())
{
    list.assign(items.begin(), items.end());
    player().itemInventory.change.on(this, &ItemManagerList::dropMissing);
    player().itemInventory.upgrade_inventory.on(this, [this] { capacityChanged.emit(); });
}

int ItemManagerList::capacity() const { return player().itemInventory.maxInvenAccount(); }

void ItemManagerList::sort(int criterion, int order) { sortAs<ItemInvenData>(list, criterion, order); }

Ref<PossessionSlot> ItemManagerList::makeSlot(const Owned& item) const { return make<ItemSlot>(as<ItemInvenData>(item)); }

// One that was put on has left it too, without being gone.
bool ItemManagerList::isInInventory(const Owned& item) const
{
    // Looks for the same object, not for one with equal values, and walks through the inventory
    // anew for each listed item.
    return std::ranges::count(player().itemInventory.getItemInvenDataList(), as<ItemInvenData>(item)) > 0;
}
