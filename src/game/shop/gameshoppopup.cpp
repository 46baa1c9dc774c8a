/*
 * Lays out a one-row shop of a single type under a status strip, and passes a clicked card on to
 * the purchase handler. Both dialogs share this layout and `buy`; they differ in the shop type and
 * in whether `cubicShortage_` has been filled.
 */
#include "game/shop/gameshoppopup.h"
#include "game/menu/mainhandlermanager.h"
#include "game/menu/scenestatuspanel.h"
#include "game/resources/pictures.h"
#include "game/shop/shopitemslotlist.h"

namespace {

constexpr Point Size{1182, 617}, TitlePlace{44, 16}, ClosePlace{1104, 20};
constexpr Rect Strip{2, 14, 1178, 66}, Row{31, 104, 1148, 484};

} // namespace

void GameShopPopup::offer(int shopType)
{
    setBg(Size.x, Size.y);
    titleBG_->visible = false;
    const auto strip = attachContainer(untouchable(sized(Strip.width, Strip.height, image("common_bg_gradient"))), Strip.x, Strip.y);
    strip->alpha = 0.5;
    attachContainer(make<SceneStatusPanel>(), TitlePlace.x, TitlePlace.y)->setMenuStatus(MenuPageInfo::SHOP_SCENE);
    attachContainer(closeButton_, ClosePlace.x, ClosePlace.y);
    usableCloseButton(true);

    // Not by the bus: over the menu, the main scene would start the same purchase a second time.
    attachContainer(make<ShopItemSlotList>(shopType, Row.width, Row.height), Row.x, Row.y)->button_click.on(this, &GameShopPopup::buy);
}

void GameShopPopup::buy(const ButtonClickData& click)
{
    // Closed first, so that the handler's question does not open over a shop that is still up.
    close();
    handlers().run(HandlerType::BUY_ITEM, {.click = click, .shortOf = {.cubic = cubicShortage_}});
}

void GameShopTicketPopup::setReturnFunction(Callback<bool> done, Callback<const std::string&> cubicShortage)
{
    // The two-argument version hides the inherited one, so the base has to be named here.
    GameShopPopup::setReturnFunction(std::move(done));
    cubicShortage_ = std::move(cubicShortage);
}
