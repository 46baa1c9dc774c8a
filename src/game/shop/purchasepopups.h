#pragma once
#include "game/player/shopdata.h"
#include "game/ui/gpupopuptypea.h"
#include "game/ui/popuptype.h"

// Asks whether to buy a product, and shows it with its price. OK closes it and then says `button_click`.
class BuyShopItemPopup : public GpuPopupTypeA {
public:
    static constexpr auto type = PopupType::BUY_SHOPITEM_POPUP;

    void init() override;
    void setData(const ShopData&);

private:
    void ok(const ButtonClickData&);
};

// Tells what the player has received, and shows it: an amount with its currency, or a picture.
class AcquireShopItemPopup : public GpuPopupTypeA {
public:
    static constexpr auto type = PopupType::ACQUIRE_SHOPITEM_POPUP;

    void init() override;
    void setData(const ShopData&);
    // For what was not bought, by its `ShopType::PT_` kind. Of an item or a card, `tableId` tells which.
    void acquired(int kind, int amount, const std::string& name, int tableId = -1);

private:
    void showAmount(int priceType, int amount);
    void showPicture(const std::string& name, double scale);

    Ref<Text> text_;
};
