#pragma once
#include "game/player/chardata.h"
#include "game/ui/basebutton.h"

constexpr MenuText ManageItemsLabel{15}, UpgradeLabel{18}, MakeMainLabel{20};
constexpr ButtonText EvolveLabel{4}, SellCardLabel{6};

// The wide button beneath a page's left half. It has no pressed look.
constexpr auto MainActionButton = ButtonTypeE.with(&ButtonLook::downSkin, ButtonTypeE.skin.texture);
constexpr auto GrowthButton = ButtonTypeC.sized(225, 95);

constexpr auto EquipCharButton = MainActionButton.as(ButtonType::EQUIP_CHAR_BUTTON).labelled(MakeMainLabel);
constexpr auto CharUpgradeButton = GrowthButton.as(ButtonType::CHAR_UPGRADE_BUTTON).labelled(UpgradeLabel, 28);
constexpr auto CharEvolveButton = GrowthButton.as(ButtonType::CHAR_EVOLVE_BUTTON).labelled(EvolveLabel, 28);
// No page places these two.
constexpr auto CharSellButton = ButtonTypeA.as(ButtonType::CHAR_SELL_BUTTON).labelled(SellCardLabel, 20);
constexpr auto CharItemManagerButton = ButtonTypeA.as(ButtonType::CHAR_ITEMMGR_BUTTON).labelled(ManageItemsLabel, 20);

// A button whose click goes out on the bus with that card.
class CharButton : public BaseButton {
public:
    CharButton(const ButtonLook&, const Card&);
};

// Shows what the card's next level costs, and is grey at the top level.
class CharLevelupButton : public CharButton {
public:
    explicit CharLevelupButton(const Card&);

private:
    void showPrice();

    Ref<DisplayObject> price_;
};

int levelUpPrice(const CharData&); // in cubic
