/*
 * Notes the chosen chapter and opens its start page or its recall. The run gets the chapter before
 * any change of page or screen, so that what opens next can read it; without a chapter nothing
 * changes.
 */
#include "game/menu/movetochapterstart.h"

#include "game/base/scenes.h"
#include "game/menu/menupagecontroller.h"
#include "game/player/chapterrun.h"
#include "game/player/playerdatamanager.h"

void moveToChapterStart(Ref<const ChapterInfoModel> chapter)
{
    if (!chapter) return;
    player().userData.lastChapter(chapter->idx);
    run().nowChapterInfo = chapter;
    if (run().isRecalled(*chapter))
        changeScreen({.id = SceneInfo::SCENE_STORYMODE});
    else if (Navigation::getInstance().currentSceneId == SceneInfo::SCENE_MAIN)
        menu().changeMenuPage(MenuPageInfo::SELECT_CHAPTER);
    else
        changeScreen({.id = SceneInfo::SCENE_MAIN, .menuPage = MenuPageInfo::SELECT_CHAPTER});
}
