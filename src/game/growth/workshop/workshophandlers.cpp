/*
 * Carries out the three growth actions once a start button is clicked. run() takes target and
 * material from the click and opens a question; agreeing starts the page's motion, whose hold
 * sends the request. The reply first ends the motion and then, if it succeeded, updates the
 * player's data and opens a result. Target and material are captured by the callbacks, so clearing
 * the page's choice does not take them away.
 */
#include "game/growth/workshop/workshophandlers.h"
#include "game/api/userdataserver.h"
#include "game/growth/pricequestions.h"
#include "game/growth/results/resultpopups.h"
#include "game/growth/workshop/workshoppage.h"
#include "game/menu/menupagecontroller.h"
#include "game/player/playerdatamanager.h"
#include "game/player/scramblematchingdata.h"
#include "game/resources/gamesound.h"
#include "game/ui/askpopupwrapper.h"
#include "game/ui/popupmanager.h"

namespace {

constexpr MenuText WillEvolve{12}, ItsItemsAreLost{83};
constexpr auto Succeeded = "Sound_21", Failed = "Sound_22";

// The page is looked up each time: a handler outlives it.
Ref<WorkshopPage> workshop() { return std::dynamic_pointer_cast<WorkshopPage>(menu().currentMenuPage()); }

// If the player is no longer in a workshop, `held` is dropped, and with it the request to the
// server.
void startMerge(Callback<> held)
{
    if (const auto page = workshop()) page->startUgradeMotion(std::move(held));
}

void endMerge()
{
    if (const auto page = workshop()) page->endUgradeMotion();
}

// Not by the back key, which would close a notice that came with the reply and leave the player here.
void leaveWorkshop()
{
    // The check keeps a late call from stepping back out of some other page.
    if (workshop()) menu().backMenuPage();
}

// Where the upgrade of a card and that of an item differ

void send(const Card& target, const Card& material, UserDataServer::Upgraded done)
{
    api().charEnchant(target->charNo, material->charNo, std::move(done));
}

void send(const Item& target, const Item& material, UserDataServer::Upgraded done)
{
    api().itemEnchant(target->itemNo, material->itemNo, std::move(done));
}

// usedUp tells whether the server carried out the request, not whether the target gained a step.
// After a failed request the card stays in the inventory, but it is no longer the chosen material.
void release(const Card& material, bool usedUp)
{
    if (usedUp) player().charInventory.removeCharData(material->index);
    player().materialCharData = nullptr;
}

void release(const Item& material, bool usedUp)
{
    if (usedUp) player().itemInventory.removeItemToIndex(material->index);
    player().itemInventory.update();
    player().materialItemInvenData = nullptr;
}

template <class Success, class Failure> Ref<ResultPopup> openResult(bool upgraded)
{
    // The two popups are different types, so each return converts its own to the common base.
    if (upgraded) return popups().getPopup<Success>();
    return popups().getPopup<Failure>();
}

Ref<ResultPopup> showResult(const Card& target, const StatData& before, bool upgraded)
{
    const auto result = openResult<UpgradeSuccessPopup, UpgradeFailPopup>(upgraded);
    result->setChar(target, before);
    return result;
}

Ref<ResultPopup> showResult(const Item& target, const StatData& before, bool upgraded)
{
    const auto result = openResult<ItemUpgradeSuccessPopup, ItemUpgradeFailPopup>(upgraded);
    result->setItem(target, before);
    return result;
}

// Evolution

void takeEvolved(const Card& target, const Card& material, const Card& evolved)
{
    player().replaceCard(target, evolved);
    player().selectCharData = evolved;
    ScrambleData& onLadder = getScrambleMatchingData().getMyData();
    // The material is used up, so its slot is emptied in both ladder teams.
    for (PvpTeam* team : {&onLadder.attack, &onLadder.defence}) team->setCharData(team->getCharDataSlotIndex(*material), nullptr);
    player().charInventory.removeCharList({material, target});
    for (const auto& record : menu().getMenuPageDataList())
        if (record->charData == target) record->charData = evolved;
}

} // namespace

template <class Thing> void UpgradeHandler::confirm(Ref<Thing> target, Ref<Thing> material)
{
    if (!target || !material) return;
    // The stats are copied here, before the request, because the result needs the old values after
    // the target has changed.
    const auto answered = [=, before = target->statData](bool upgraded, bool ok) {
        release(material, ok);
        endMerge();
        // A failed request ends here: the motion plays out, but points, stats and popups are left
        // alone.
        if (!ok) return;
        effectSound(upgraded ? Succeeded : Failed);
        // Success uses up the failure points. They are cleared before update(), and the result
        // popup is opened after it.
        if (upgraded) target->point(0);
        target->update();
        const auto result = showResult(target, before, upgraded);
        // A target that has reached its limit has nothing more to do here, so closing the result
        // leaves the workshop. Otherwise the player stays and can choose the next material.
        if (upgraded && !target->isAbleEnchant()) result->closed.on(menu().visit(), leaveWorkshop);
    };
    const Callback<> ask{this, [=, this] { send(target, material, {this, answered}); }};

    const auto question = popups().getPopup<CharUpgradeConfirmPopup>();
    // The price is the one the page stored in the start button when the material was chosen.
    question->setData(request_.click.fPrice, Thing::ENCHANT_KIND);
    // Agreeing starts the motion, and `ask` runs at its hold, so the request goes out while the
    // picture stands still.
    question->button_click.on(this, [ask] { startMerge(ask); });
}

void CharUpgradeHandler::run() { confirm(request_.click.tCharData, request_.click.mCharData); }

void ItemUpgradeHandler::run() { confirm(request_.click.tItemInvenData, request_.click.mItemInvenData); }

void CharEvolveHandler::run()
{
    const Card target = request_.click.tCharData, material = request_.click.mCharData;
    if (!target || !material) return;
    player().selectCharData = target;
    player().materialCharData = material;

    // Both outcomes clear the chosen material and end the merge. endMerge() must come before
    // leaveWorkshop(), since it looks for the workshop as the current page.
    const auto answered = [=](const Card& evolved, bool ok) {
        player().materialCharData = nullptr;
        endMerge();
        if (!ok) return;
        takeEvolved(target, material, evolved);
        leaveWorkshop();
        popups().getPopup<EvolveSuccessPopup>()->setChar(evolved);
        effectSound(Succeeded);
    };
    const Callback<> ask{this, [=, this] { api().charEvolve(target->charNo, material->charNo, {this, answered}); }};

    // The added sentence appears if the material wears at least one item.
    const std::string warning = material->itemEquipData.count() ? ItsItemsAreLost() : "";
    askPopupNormal(concat(target->charInfo().charName, WillEvolve(), warning), {this, [ask] { startMerge(ask); }});
}
