#include "game/player/sortmanager.h"
#include "game/guide/texts.h"

std::vector<std::string> SortManager::nameList(int dropDown)
{
    if (dropDown == SK_ORDER) return {menuText(67), menuText(68)};
    return {menuText(64), menuText(65), menuText(66), menuText(0), menuText(1), menuText(2), menuText(3)};
}
