/*
 * Makes the ranking's pages, popup, button and handler known to the managers that create them. It
 * has to run before any of them is asked for.
 */
#include "game/ranking/registration.h"
#include "game/menu/menupagecontroller.h"
#include "game/ranking/lists/minigamerankingpage.h"
#include "game/ranking/lists/rankingrewardinfopopup.h"
#include "game/ranking/modes/bonusgamemodepage.h"
#include "game/ranking/modes/selectbonusmode.h"
#include "game/ranking/start/startminigamehandler.h"
#include "game/ranking/startminigamepage.h"
#include "game/ui/buttonmanager.h"
#include "game/ui/popupmanager.h"

void registerRanking()
{
    // Two page ids lead to the same class.
    for (const int page : {MenuPageInfo::START_MINIGAME, MenuPageInfo::SCRANBLE_TEAMSETTING}) menu().factory.add<StartMiniGamePage>(page);
    menu().factory.add<MiniGameRankingPage>(MenuPageInfo::MINI_RANKING);
    menu().factory.add<SelectBonusMode>(MenuPageInfo::SELECT_MINIGAME);
    menu().factory.add<BonusGameModePage>(MenuPageInfo::BONUSMODE_SCENE);
    // Popup and button carry their id as a static type, whereas pages and handlers are given
    // theirs here.
    popups().add<RankingRewardInfoPopup>();
    buttons().add<GameReadyButton>();
    handlers().add<StartMiniGameHandler>(HandlerType::START_MINIGAME);
}
