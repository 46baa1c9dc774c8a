/*
 * Registers the result scene under its id, and the select-again button with the button manager.
 */
#include "game/result/registration.h"
#include "game/result/boxes/btn_selectagain.h"
#include "game/result/chapterresultscene.h"
#include "game/ui/buttonmanager.h"

void registerResult()
{
    scenes().add<ChapterResultScene>(SceneInfo::SCENE_CHAPTER_RESULT);
    buttons().add<Btn_selectAgain>();
}
