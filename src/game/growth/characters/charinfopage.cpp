/*
 * Lays out the page of a single character. setData picks the card and adds its large picture, and
 * the picture's callback runs build, which adds the plate, stats, skills and buttons. Calling
 * setData again clears the page and starts over with the new card. The buttons carry the card in
 * their click, and this page only decides which of them are enabled.
 */
#include "game/growth/characters/charinfopage.h"
#include "game/base/gameinfo.h"
#include "game/cards/charbigimage.h"
#include "game/cards/equipcharinfoslot.h"
#include "game/cards/skillslot.h"
#include "game/cards/statusbar.h"
#include "game/growth/characters/charbuttons.h"
#include "game/growth/lists/listpage.h"
#include "game/player/playerdatamanager.h"
#include "game/resources/pictures.h"

namespace {

constexpr Point PicturePlace{87, 74}, PlatePlace{577, 140}, StatsPlace{573, 252}, SkillsPlace{22, 468};
// A picture 720 high comes out 646 high, so from y 74 it reaches down to 720, where Dusk ends as
// well.
constexpr double PictureScale = 646. / 720;
constexpr Rect Dusk{0, 500, 1280, 220}, StatFrame{577, 252, 650, 320};
constexpr Point EquipPlace{137, 600}, LevelUpPlace{575, 600}, UpgradePlace{806, 600}, EvolvePlace{1037, 600};

} // namespace

void CharInfoPage::init() { player().materialCharData = nullptr; }

void CharInfoPage::setData(Ref<MenuPageData> data)
{
    BaseMenuPage::setData(std::move(data));
    removeChildren();
    // A card that has left the inventory, or no page data at all, leads to the main character;
    // without one the page stays empty.
    card_ = data_ && player().charInventory.isHaveChar(data_->charData) ? data_->charData : player().equipCharData;
    if (!card_) return;
    add(at(PicturePlace, make<CharBigImage>(card_->charInfo(), Callback<>{this, &CharInfoPage::build})))->scale(PictureScale);
}

void CharInfoPage::build()
{
    add(at(Dusk, image("menu_bg_bottom")));
    add(at(StatFrame, scale9(PageFrame)));
    add(at(PlatePlace, make<EquipCharInfoSlot>(card_, EquipCharInfoSlot::Long)));
    add(at(StatsPlace, make<StatusBarList>(card_)));
    if (gameInfo().BUILD_OPTION_USESKILL) add(at(SkillsPlace, make<SkillSlotList>(card_->charInfo().skillDataList)));
    addButtons();
}

void CharInfoPage::addButtons()
{
    const auto equip = add(at(EquipPlace, make<CharButton>(EquipCharButton, card_)));
    // The main character cannot be chosen again, and one in the PvP team cannot be chosen either.
    if (card_ == player().equipCharData || card_->isPvp()) equip->disable();
    add(at(LevelUpPlace, make<CharLevelupButton>(card_)));
    const auto upgrade = add(at(UpgradePlace, make<CharButton>(CharUpgradeButton, card_)));
    if (!card_->isAbleEnchant()) upgrade->disable();

    const auto evolve = add(at(EvolvePlace, make<CharButton>(CharEvolveButton, card_)));
    // The button is held by plain pointer because the subscription below is tied to that same
    // button.
    const auto follow = [button = evolve.get()] { button->data.charData->isAbleEvolve() ? button->able() : button->disable(); };
    card_->change.on(evolve.get(), follow);
    // The change signal reports later changes only, so the first state is set by hand.
    follow();
}
