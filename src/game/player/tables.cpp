/*
 * Asks for the instance of one player table after another and drops what comes back, since the
 * first request is what builds a table.
 */
#include "game/player/tables.h"
#include "game/player/buffdata.h"
#include "game/player/collections.h"
#include "game/player/enchantdata.h"
#include "game/player/shopdata.h"
#include "game/player/userleveldata.h"

void loadPlayerTables()
{
    UserLevelDataManager::getInstance();
    CharInfoDataManager::getInstance();
    CharLevelDataManager::getInstance();
    CollectionCharManager::getInstance();
    ItemDataManager::getInstance();
    EnchantDataManager::getInstance();
    ShopDataManager::getInstance();
    BuffDataManager::getInstance();
    SkillDataManager::getInstance();
}
