/*
 * Ties the ids of the story and investigation scenes to their classes in the scene registry.
 */
#include "game/chapter/registration.h"

#include "game/chapter/investgamescene.h"
#include "game/chapter/storymodescene.h"

void registerChapter()
{
    scenes().add<StoryModeScene>(SceneInfo::SCENE_STORYMODE);
    scenes().add<InvestGameScene>(SceneInfo::SCENE_CHAPTER_GAME);
}
