#pragma once
#include "engine/graphics/texture.h"
#include "game/guide/chapterinfo.h"
#include "game/player/account.h"

struct CharData;

// The chapter being played and the recall under way. The menu, the chapter and the server's replies all write here, so it stands
// below the three. Times are milliseconds on the server's clock.
class ChapterRun : public AccountRecord<ChapterRun> {
public:
    Ref<const ChapterInfoModel> nowChapterInfo; // played, or chosen on the map
    engine::Texture nowChapterBg;               // its picture, from the start page on; it outlives the menu
    std::string nowChapterToken;
    double nowChapterStartTime = 0, nowChapterElapsedTime = 0;
    double nowChapterBonusStatRatio = 1; // more when the main character is of the chapter's type
    int clearCode = -1;                  // which ending was reached
    Ref<const CharData> cardBeforeClear; // who has cleared it, at their former level; none if the server named nobody
    bool bgmStopOption = true;           // the music is silent while a film of the chapter plays

    Ref<const ChapterInfoModel> nowRecallChapterInfo;
    std::string nowRecallChapterToken;
    bool isRecalled(const ChapterInfoModel& chapter) const { return nowRecallChapterInfo && nowRecallChapterInfo->idx == chapter.idx; }
    bool hasEndedRecall = false; // its wait is over, and its reward is still to be fetched

    // Set the chapter first, which knows how long its recall takes. A start of 0 means that none is running.
    double recallChapterStartTime() const { return recallStart_; }
    void recallChapterStartTime(double time)
    {
        recallStart_ = time;
        if (time && !nowRecallChapterInfo) return;
        recallTotal_ = time ? nowRecallChapterInfo->recallTime * 60'000 : 0;
        recallEnd_ = time + recallTotal_;
    }
    double recallChapterEndTime() const { return recallEnd_; }
    double recallTotalTime() const { return recallTotal_; }

private:
    double recallStart_ = 0, recallEnd_ = 0, recallTotal_ = 0;
};

inline ChapterRun& run() { return ChapterRun::getInstance(); }
