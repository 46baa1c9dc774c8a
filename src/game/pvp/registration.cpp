/*
 * Makes the lobby page and its popups known to the menu and the popup manager, which must happen
 * before either is asked for them.
 */
#include "game/pvp/registration.h"
#include "game/menu/menupagecontroller.h"
#include "game/pvp/battle/registration.h"
#include "game/pvp/lobby/lobbypopups.h"
#include "game/pvp/lobby/scramblerankingpage.h"
#include "game/ui/popupmanager.h"

void registerPvp()
{
    menu().factory.add<ScrambleRankingPage>(MenuPageInfo::SCRAMBLE_RANKING);
    popups().add<ScrambleHistoryPopup, ScrambleRankingPopup, ScrambleHelpPopup, ScrambleShopPopup, ScrambleFightCountPopup>();
    registerBattle();
}
