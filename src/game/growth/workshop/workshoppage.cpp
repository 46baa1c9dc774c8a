/*
 * Runs the part common to the workshops: it rebuilds the page from its record, keeps the chosen
 * material and locks the page during a merge. setData() calls build(), which is expected to call
 * addBench(). Changes of the choice pass through choose(), which keeps grid, panel, start button
 * and record in step.
 */
#include "game/growth/workshop/workshoppage.h"
#include "game/api/userdataserver.h"
#include "game/base/gameinfo.h"
#include "game/player/playerdatamanager.h"
#include "game/resources/gamesound.h"
#include "game/ui/buttonmanager.h"

namespace {

constexpr auto Merging = "Sound_112";

constexpr Point StartPlace{99, 611};
constexpr double CountRight = 1246;

} // namespace

void WorkshopPage::setData(Ref<MenuPageData> data)
{
    BaseMenuPage::setData(std::move(data));
    removeChildren();
    // Gives back a hold left from an earlier merge, so a page that is set up again does not keep
    // the back key blocked.
    backKey_ = {};
    if (data_) build();
}

void WorkshopPage::addBench(const MergePanel::Look& look, const Owned& target, const ButtonLook& start, Ref<PossessionGrid> candidates,
                            Owned remembered)
{
    start_ = add(at(StartPlace, onBus(make<BaseButton>(start))));
    panel_ = add(make<MergePanel>(look, target));
    // Neither the target nor the card the player has equipped may be used up. In a list of items
    // the second removal finds nothing.
    std::erase(candidates->list, target);
    std::erase(candidates->list, player().equipCharData);
    addList(std::move(candidates), player().charInventory.sortUpType, player().charInventory.sortUpKind, CountRight);
    // This needs button, panel and list, so it comes after them. The list is searched first, so
    // accepts() is not called with null.
    choose(std::ranges::count(grid_->list, remembered) && accepts(remembered) ? remembered : nullptr);
    sort();
}

void WorkshopPage::choose(const Owned& material)
{
    material_ = material;
    grid_->select(material);
    panel_->setMaterial(material);
    material ? start_->able() : start_->disable();
    chosen(material);
}

void WorkshopPage::tapped(const Owned& candidate)
{
    // The tap is marked even if the candidate is refused; material_ then keeps the former choice.
    grid_->select(candidate);
    if (accepts(candidate)) choose(candidate);
}

// The workshop of items begins with the characters' choice, but does not change it.
void WorkshopPage::sortPicked(int)
{
    if (grid_->slotType == UserDataServer::CHAR_INVEN) {
        player().charInventory.sortUpType = sorts_->criterion();
        player().charInventory.sortUpKind = sorts_->order();
    }
    sort();
}

void WorkshopPage::sort()
{
    sortList();
    grid_->layOut();
    if (material_) grid_->select(material_);
}

void WorkshopPage::inventoryChanged(bool dropped)
{
    // Whatever was dropped, the choice is cleared, so a material that has gone cannot be sent.
    if (dropped) choose(nullptr);
}

void WorkshopPage::startUgradeMotion(Callback<> held)
{
    backKey_ = blockBackKey();
    grid_->touchable = false;
    start_->disable();
    effectSound(Merging);
    panel_->motionStart({this, [this, held] {
                             // The request goes out before the page's own hold is released, so the
                             // back key is not free in between. The list stays locked until
                             // endUgradeMotion().
                             held();
                             backKey_ = {}; // the transport has its own hold by now
                         }});
}

void WorkshopPage::endUgradeMotion()
{
    // Clearing the choice takes the used slot out of the motion and shows the empty place; the
    // remaining rows then play over it.
    choose(nullptr);
    panel_->motionEnd();
    grid_->touchable = true;
}
