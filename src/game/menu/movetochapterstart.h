#pragma once
#include "game/base/prelude.h"

struct ChapterInfoModel;

// Chooses that chapter and opens its start page, from the menu or from any other scene.
void moveToChapterStart(Ref<const ChapterInfoModel>);
