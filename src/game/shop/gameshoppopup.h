#pragma once
#include "game/base/constants.h"
#include "game/ui/gpupopuptypea.h"
#include "game/ui/popuptype.h"

// The packs of cubic as a dialog, for a player who has run out in a chapter or on its result page. A card's button closes it and
// begins the purchase; a price that they cannot pay ends that without a word.
class GameShopPopup : public GpuPopupTypeA {
public:
    static constexpr auto type = PopupType::GAME_SHOP_POPUP;

    void init() override { offer(ShopType::CUBIC_SHOP); }
    void setReturnFunction(Callback<bool> done) { returnFunction_ = std::move(done); } // only kept: the purchase does not report back

protected:
    void offer(int shopType);

    Callback<const std::string&> cubicShortage_;

private:
    void buy(const ButtonClickData&);

    Callback<bool> returnFunction_;
};

// The same for tickets, which cost cubic: its opener says what a lack of that leads to.
class GameShopTicketPopup : public GameShopPopup {
public:
    static constexpr auto type = PopupType::GAME_SHOP_TICKET_POPUP;

    void init() override { offer(ShopType::TICKET_SHOP); }
    void setReturnFunction(Callback<bool> done, Callback<const std::string& /* text */> cubicShortage);
};
