/*
 * Reads the ticket price of the player's current bonus game and hands it to the menu's ticket
 * motion, together with the change to the game scene as its callback.
 */
#include "game/ranking/start/startminigamehandler.h"
#include "game/base/scenes.h"
#include "game/menu/menupagecontroller.h"
#include "game/player/playerdatamanager.h"
#include "game/progress/minigamedata.h"

void StartMiniGameHandler::run()
{
    const int tickets = MiniGameInfoManager::getInstance().getMiniGameData(player().bonusType)->ticket;
    menu().useTicketMotion(tickets, {menu().visit(), [] { changeScreen({.id = SceneInfo::SCENE_BONUSGAME}); }});
}
