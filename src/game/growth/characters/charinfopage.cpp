#include "game/growth/characters/charinfopage.h"
#include "game/base/gameinfo.h"
#include "game/cards/charbigimage.h"
#include "game/cards/equipcharinfoslot.h"
#include "game/cards/skillslot.h"
#include "game/cards/statusbar.h"
#include "game/growth/characters/charbuttons.h"
#include "game/growth/lists/listpage.h"
#include "game/menu/menuquestions.h"
#include "game/player/playerdatamanager.h"
#include "game/resources/pictures.h"
#include "game/ui/buttonmanager.h"
#include "game/ui/menuuipanel.h"

namespace {

constexpr MenuText AtTopStep{364}, IsMainCard{452}, AtTopLevel{453};
constexpr ErrorText InBattleTeam{47};

constexpr Point PicturePlace{53, 74}, PlatePlace{593, 116}, StatsPlace{589, 248}, SkillsPlace{38, 468};
constexpr double PictureScale = 646. / 720;
constexpr Rect Dusk{0, 500, 1280, 220}, StatFrame{593, 248, 650, 328};
constexpr Point EquipPlace{137, 600}, LevelUpPlace{575, 600}, UpgradePlace{806, 600}, EvolvePlace{1037, 600};

} // namespace

void CharInfoPage::init() { player().materialCharData = nullptr; }

void CharInfoPage::setData(Ref<MenuPageData> data)
{
    BaseMenuPage::setData(std::move(data));
    removeChildren();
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
    const bool isMain = card_ == player().equipCharData;
    const auto equip = make<CharButton>(EquipCharButton, card_);
    if (isMain || card_->isPvp()) equip->disable();
    addButton(EquipPlace, equip, {this, [isMain] { notiPopup(isMain ? IsMainCard() : InBattleTeam()); }});

    addButton(LevelUpPlace, make<CharLevelupButton>(card_), {this, [] { notiPopup(AtTopLevel()); }});

    const auto upgrade = make<CharButton>(CharUpgradeButton, card_);
    if (!card_->isAbleEnchant()) upgrade->disable();
    addButton(UpgradePlace, upgrade, {this, [] { notiPopup(AtTopStep(concat("+", CharData::MAX_ENCHANT))); }});

    const auto evolve = make<CharButton>(CharEvolveButton, card_);
    addButton(EvolvePlace, evolve,
              {evolve.get(), [button = evolve.get()] { sendClick(button->data); }}); // the menu refuses it, and says why
    const auto follow = [button = evolve.get()] { button->data.charData->isAbleEvolve() ? button->able() : button->disable(); };
    card_->change.on(evolve.get(), follow);
    follow();
}

// Touches go through a grey button, to a panel that says why it is grey.
void CharInfoPage::addButton(Point place, Ref<BaseButton> button, Callback<> sayWhyGrey)
{
    const auto beneath = add(at(place, make<MenuUIPanel>()));
    beneath->createPanel(button->width(), button->height());
    beneath->select_ui_panel.on(this, [=] { sayWhyGrey(); });
    add(at(place, std::move(button)));
}
