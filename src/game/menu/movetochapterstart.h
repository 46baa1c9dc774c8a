#pragma once
#include "game/base/prelude.h"

struct ChapterInfoModel;

// Chooses that chapter and opens its start page, or the recall that it is on, from the menu or from any other scene.
void moveToChapterStart(Ref<const ChapterInfoModel>);
