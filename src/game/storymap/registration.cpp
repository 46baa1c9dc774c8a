/*
 * Ties the pages, start handlers and dialogs of the story map to the registries through which they
 * are created.
 */
#include "game/storymap/registration.h"
#include "game/menu/menupagecontroller.h"
#include "game/storymap/map/storymappage.h"
#include "game/storymap/offers/mainchapteropenpopup.h"
#include "game/storymap/offers/subchapterbuypopup.h"
#include "game/storymap/start/chapterraterewardpopup.h"
#include "game/storymap/start/recommendslevelpopup.h"
#include "game/storymap/start/startchapterpage.h"
#include "game/storymap/start/starthandlers.h"
#include "game/ui/popupmanager.h"

void registerStorymap()
{
    menu().factory.add<StoryMapPage>(MenuPageInfo::STORYMAP_PAGE);
    menu().factory.add<StartChapterPage>(MenuPageInfo::SELECT_CHAPTER);
    handlers().add<StartChapterHandler>(HandlerType::START_CHAPTER);
    handlers().add<StartRecallChapterHandler>(HandlerType::START_RECALL_CHATER);
    // Unlike the pages and handlers, the dialogs are added without an id; MainChapterOpenPopup,
    // for one, carries its own in its static type.
    popups().add<MainChapterOpenPopup, SubChapterBuyPopup, ChapterRateRewardPopup, RecommendsLevelPopup>();
}
