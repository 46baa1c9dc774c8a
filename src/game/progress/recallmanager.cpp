/*
 * Records the start or end of a recall in `run()` and on the device, and measures its progress
 * against the server's clock.
 */
#include "game/progress/recallmanager.h"
#include "game/base/gameinfo.h"
#include "game/base/localmemory.h"
#include "game/player/chapterrun.h"
#include "game/player/playerdatamanager.h"
#include "game/progress/chapterinfomanager.h"

void RecallManager::save(const std::string& gameToken, int chapterNo, double startTime)
{
    // Null for an empty token or an unknown chapter; each step below takes it as the sign to clear
    // instead of set.
    const auto chapter = gameToken.empty() ? nullptr : catalogue().chapterNamedBy(chapterNo);
    run().nowRecallChapterInfo = chapter;
    run().recallChapterStartTime(chapter ? startTime * 1000 : 0);
    run().nowRecallChapterToken = chapter ? gameToken : "";
    LocalRecord(LocalMemory::KEY_RECALL_CHAPTERNUMBER)
        .save({{"endtime", run().recallChapterEndTime()}, {"chapterNo", chapter ? chapterNo : -1}});
    chapter ? recallResultParam_.reset() : player().charInventory.resetRecalChar();
}

double recallProgress()
{
    const double total = run().recallTotalTime();
    // A total of 0 would divide by zero, so it counts as finished. 30 seconds into a wait of 120
    // gives 0.25.
    return total > 0 ? std::clamp((gameInfo().getGameServerTime() - run().recallChapterStartTime()) / total, 0., 1.) : 1;
}

int recallSecondsLeft() { return engine::toInt(std::max(run().recallChapterEndTime() - gameInfo().getGameServerTime(), 0.) / 1000); }
