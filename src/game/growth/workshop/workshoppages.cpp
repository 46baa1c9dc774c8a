/*
 * Fills the three workshops from the page's record. build() checks the target, adds the info
 * panel, gathers the candidates and calls addBench(), which at once calls chosen() with the
 * remembered material or none. chosen() writes the choice both to the record, for the way back,
 * and to the start button's data, from which the handler reads it. The upgrade pages also quote
 * chance and price there.
 */
#include "game/growth/workshop/workshoppages.h"
#include "game/api/playerreplies.h"
#include "game/growth/characters/charbuttons.h"
#include "game/menu/menupagecontroller.h"
#include "game/menu/menuquestions.h"
#include "game/menu/tutorial/menuchecktutorial.h"
#include "game/player/playerdatamanager.h"
#include "game/resources/gamesound.h"

namespace {

constexpr MenuText StartUpgrade{19}, ChooseMaterial{26};
constexpr ButtonText StartEvolution{5};
constexpr ErrorText InBattleTeam{47};
constexpr auto MaterialPicked = "Sound_28";

constexpr auto CharUpgradeStartButton = MainActionButton.as(ButtonType::CHAR_UPGRADESTART_BUTTON).labelled(StartUpgrade);
constexpr auto ItemUpgradeStartButton = MainActionButton.as(ButtonType::ITEM_UPGRADESTART_BUTTON).labelled(StartUpgrade);
constexpr auto CharEvolveStartButton = MainActionButton.as(ButtonType::CHAR_EVOLVESTART_BUTTON).labelled(StartEvolution);
// One alpha a frame: down to .85 at the ninth and back to 1 at the nineteenth, where the cycle
// starts again.
constexpr double Pulse[] = {.98, .96, .94, .93, .91, .9, .88, .86, .85, .86, .88, .89, .91, .92, .94, .95, .96, .98, 1};

constexpr Point HintPlace{876, 112};
const TextStyle Hint{.width = 256, .height = 61, .size = 20, .colour = Palette::Text, .align = Align::Left};

} // namespace

// Must come before addBench(), whose first choice already writes to this panel through quote().
// The points are written again whenever the target reports a change, such as after an upgrade.
template <class Thing> void UpgradePage::addInfo(Thing& target)
{
    info_ = add(make<UpgradePageInfoPanel>());
    info_->setPoint(target.point());
    target.change.on(info_.get(), [this, &target] { info_->setPoint(target.point()); });
}

// Without a material the last price stays.
template <class Thing> void UpgradePage::quote(const Thing& target, const Thing* material)
{
    if (!material) return info_->setChance(0, 0);
    const EnchantData& rule = EnchantDataManager::getInstance().rule(target, *material);
    // The points' share is passed separately, so the panel can show it beside the rule's own
    // chance.
    info_->setChance(rule.chance, EnchantData::pointBonus(target.point()));
    info_->setPrice(rule.price);
    // The handler's question shows this price, so it has to be renewed together with the panel's.
    start_->data.fPrice = rule.price;
}

void UpgradePage::addHint() { add(at(HintPlace, make<Text>(Hint, ChooseMaterial()))); }

void UpgradePage::tapped(const Owned& candidate)
{
    // Played for a refused candidate as well, since the check comes after it.
    effectSound(MaterialPicked);
    WorkshopPage::tapped(candidate);
}

void CharUpgradePage::build()
{
    const Card target = data_->charData;
    if (!target) return;
    // A target can be used up or reach its limit while the page lies under others. Stepping back
    // here happens before anything is added.
    if (target->gone || !target->isAbleEnchant()) return menu().backMenuPage();
    addInfo(*target);
    const auto candidates = make<CharManagerList>(player().charInventory.cloneCharListMaterial());
    addBench(CharTMPanel, target, CharUpgradeStartButton, candidates, data_->materialCharData);
    addHint();
}

// Also asked about the remembered card when the page is rebuilt, so a card that has joined a team
// since then is refused with the same notice.
bool CharUpgradePage::accepts(const Owned& candidate)
{
    const bool inTeam = as<CharData>(candidate)->isPvp();
    if (inTeam) notiPopup(InBattleTeam());
    return !inTeam;
}

void CharUpgradePage::chosen(const Owned& material)
{
    start_->data.tCharData = data_->charData;
    start_->data.mCharData = data_->materialCharData = as<CharData>(material);
    // Last, because it reads the material just stored; with none it clears the chance.
    quote(*data_->charData, data_->materialCharData.get());
}

void ItemUpgradePage::build()
{
    const Item target = data_->selectItemInvenData;
    if (!target) return;
    // The inventory must still hold this very object under its number; another object with the
    // same number does not count.
    if (heldItem(target->itemNo) != target || !target->isAbleEnchant()) return menu().backMenuPage();
    addInfo(*target);
    const auto candidates = make<ItemManagerList>(player().itemInventory.getItemInvenDataList());
    addBench(ItemTMPanel, target, ItemUpgradeStartButton, candidates, data_->materialItemInvenData);
    addHint();
    // While a forced tutorial runs, the order of the list cannot be changed.
    sorts_->touchable = !forcedTutorial().isTutorial();
}

void ItemUpgradePage::chosen(const Owned& material)
{
    start_->data.tItemInvenData = data_->selectItemInvenData;
    start_->data.mItemInvenData = data_->materialItemInvenData = as<ItemInvenData>(material);
    quote(*data_->selectItemInvenData, data_->materialItemInvenData.get());
}

void CharEvolvePage::build()
{
    const Card target = data_->charData;
    if (!target) return;
    if (target->gone || !target->isAbleEvolve()) return menu().backMenuPage();
    add(make<CharEvolvePageInfoPanel>());
    // The target's grade is passed on, so the candidates depend on the target and not just on the
    // inventory.
    const auto candidates = make<CharManagerList>(player().charInventory.getAbleEvolveCharListForGrade(target, target->grade()));
    addBench(CharTMPanel, target, CharEvolveStartButton, candidates, data_->materialCharData);
    // The listener belongs to the button, and a rebuilt page gives its new button a new one.
    start_->onFrame({this, &CharEvolvePage::pulse});
}

void CharEvolvePage::chosen(const Owned& material)
{
    start_->data.tCharData = data_->charData;
    start_->data.mCharData = data_->materialCharData = as<CharData>(material);
}

void CharEvolvePage::pulse()
{
    // The cycle advances while the button can be clicked, and goes on from the same frame after a
    // pause.
    if (start_->isClickAble()) start_->alpha = Pulse[pulseFrame_++ % std::size(Pulse)];
}
