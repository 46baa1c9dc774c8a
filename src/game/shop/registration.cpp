/*
 * Ties the shop's classes to the keys by which the menu, the handlers and the dialogs are asked
 * for, so it has to run before the first of them is wanted; nothing is opened here.
 */
#include "game/shop/registration.h"
#include "game/menu/menupagecontroller.h"
#include "game/shop/buyitemhandler.h"
#include "game/shop/gameshoppopup.h"
#include "game/shop/purchasepopups.h"
#include "game/shop/reveal/shopreveals.h"
#include "game/shop/shoppage.h"
#include "game/ui/popupmanager.h"

void registerShop()
{
    menu().factory.add<ShopPage>(MenuPageInfo::SHOP_SCENE);
    handlers().add<BuyItemHandler>(HandlerType::BUY_ITEM);
    popups().add<BuyShopItemPopup, AcquireShopItemPopup, GameShopPopup, GameShopTicketPopup>();
    popups().add<ShopNormalGetCharPopup, ShopSpecialGetCharPopup, ShopVSpecialGetPopup>();
    popups().add<ShopNormalGetItemPopup, ShopSpecialGetItemPopup, ShopVSpecialGetItemPopup>();
}
