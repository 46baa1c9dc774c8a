#include "game/progress/recallmanager.h"
#include "game/base/localmemory.h"
#include "game/player/chapterrun.h"
#include "game/progress/chapterinfomanager.h"

void RecallManager::save(const std::string& gameToken, int chapterNo, double startTime)
{
    const auto chapter = gameToken.empty() ? nullptr : catalogue().chapterNamedBy(chapterNo);
    run().nowRecallChapterInfo = chapter;
    run().recallChapterStartTime(chapter ? startTime * 1000 : 0);
    run().nowRecallChapterToken = chapter ? gameToken : "";
    LocalRecord(LocalMemory::KEY_RECALL_CHAPTERNUMBER)
        .save({{"endtime", run().recallChapterEndTime()}, {"chapterNo", chapter ? chapterNo : -1}});
    if (chapter) recallResultParam_.reset();
}
