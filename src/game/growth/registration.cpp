/*
 * Tells the game's registries which classes serve the growth part: pages under their menu id,
 * handlers under their request type, and popups as plain lists of classes. It opens no page and
 * sends no request, and it has to run before one of these entries is asked for.
 */
#include "game/growth/registration.h"
#include "game/growth/characters/charhandlers.h"
#include "game/growth/characters/charinfopage.h"
#include "game/growth/characters/usermanagerpage.h"
#include "game/growth/items/equiphandlers.h"
#include "game/growth/items/itemmanagerpage.h"
#include "game/growth/items/itempopups.h"
#include "game/growth/lists/inventoryhandlers.h"
#include "game/growth/pricequestions.h"
#include "game/growth/results/resultpopups.h"
#include "game/growth/workshop/workshophandlers.h"
#include "game/growth/workshop/workshoppages.h"
#include "game/menu/menupagecontroller.h"
#include "game/ui/popupmanager.h"

void registerGrowth()
{
    // A new page needs its line here. The id does not always echo the class name:
    // `ItemManagerPage` is filed under `ITEM_INFO`.
    MenuPageFactory& pages = menu().factory;
    pages.add<UserManagerPage>(MenuPageInfo::USER_MANAGER);
    pages.add<CharInfoPage>(MenuPageInfo::CHARACTERINFO);
    pages.add<CharUpgradePage>(MenuPageInfo::CHAR_UPGRADE);
    pages.add<CharEvolvePage>(MenuPageInfo::CHAR_EVOLVE);
    pages.add<ItemManagerPage>(MenuPageInfo::ITEM_INFO);
    pages.add<ItemUpgradePage>(MenuPageInfo::ITEM_UPGRADE);

    // Nothing in these calls but the pairing itself ties a handler to its type, so check both
    // halves when adding or renaming one.
    handlers().add<EquipCharHandler>(HandlerType::EQUIP_CHAR);
    handlers().add<CharLevelUpHandler>(HandlerType::CHAR_LEVELUP);
    handlers().add<CharUpgradeHandler>(HandlerType::CHAR_UPGRADE);
    handlers().add<CharEvolveHandler>(HandlerType::CHAR_EVOLVE);
    handlers().add<SellCharHandler>(HandlerType::SELL_CHAR);
    handlers().add<EquipItemHandler>(HandlerType::EQUIP_ITEM);
    handlers().add<EquipItemClearHandler>(HandlerType::EQUIP_ITEM_CLEAR);
    handlers().add<ItemUpgradeHandler>(HandlerType::ITEM_UPGRADE);
    handlers().add<SellItemHandler>(HandlerType::SELL_ITEM);
    handlers().add<ExtendSlotHandler>(HandlerType::EXTEND_SLOT);

    // No id is passed here; the dialogs name their own in a static `type`, as `SellPopup` does
    // with `SELL_POPUP`.
    popups().add<SellPopup, UnEquipConfirmPopup, CharUpgradeConfirmPopup, LevelUpPopup, ExtendSlotPopup, CharFullLevelUpPopup>();
    popups().add<ItemInfoPopup, ItemInfoEquipPopup, ItemEquipPopup>();
    popups().add<UpgradeSuccessPopup, UpgradeFailPopup, ItemUpgradeSuccessPopup, ItemUpgradeFailPopup>();
    popups().add<LevelUpSuccessPopup, EvolveSuccessPopup>();
}
