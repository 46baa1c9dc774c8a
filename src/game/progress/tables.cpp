/*
 * Asks for the instance of one manager after another; the asking itself builds the tables, so the
 * results are dropped and no later screen has to wait.
 */
#include "game/progress/tables.h"
#include "game/progress/chapterinfomanager.h"
#include "game/progress/chapteroffers.h"
#include "game/progress/maildata.h"
#include "game/progress/minigamedata.h"
#include "game/progress/storybookmanager.h"

void loadProgressTables()
{
    ChapterInfoManager::getInstance();
    ChapterSellInfoManager::getInstance();
    ChapterKeyInfoManager::getInstance();
    MailInfoManager::getInstance();
    StoryBookManager::getInstance();
    MiniGameInfoManager::getInstance();
    ZovuvEradMentManager::getInstance();
}
