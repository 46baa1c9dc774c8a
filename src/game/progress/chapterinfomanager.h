#pragma once
#include "game/base/prelude.h"
#include "game/guide/chapterinfo.h"

// One thing to do in a chapter. A chapter's completion rate is made of these.
struct ChapterObjectiveData {
    int objNo = 0; // by which the server reports it
    std::string chapter, subChapter;
    int level = 0;
    int category = 0; // the objectives page lists `ChapterInfo::CATEGORY_STORY` only
    int objective = 0, obCode = 0;
    int obValue = 0;      // the target
    int currentValue = 0; // achieved, at most the target; as of the last time that the chapter was asked about
    std::string contentDesc;

    void achieve(int value) { currentValue = std::min(value, obValue); }
};

// The chapter catalogue by number, code and part, and each chapter's objectives. It is read on first use and anew after the guide
// has been reloaded, and registers the codes with `ChapterInfo`.
class ChapterInfoManager : public Service<ChapterInfoManager> {
public:
    using Chapter = Ref<const ChapterInfoModel>;
    using Objectives = std::vector<Ref<ChapterObjectiveData>>;

    ChapterInfoManager();

    Chapter getChapterInfoModelByIdx(int idx) const; // never none: the first chapter for an unknown number
    Chapter chapterNamedBy(int number) const;        // that of `ChapterInfo::getCode`: the last past the end, none without a code
    Chapter getChapterInfoModelToLevel(std::string_view chapter, std::string_view subChapter, int level) const; // or none
    Chapter getChapterInfoModelByLevel(int idx, int level) const; // the same story at that level, or none
    std::vector<Chapter> getChapterInfoModelsByPart(int partNum) const;
    std::vector<Chapter> getChapterInfoModelListByLevel(int partNum, int level) const;
    int getPartLeng(int partNum) const { return int(getChapterInfoModelsByPart(partNum).size()); }

    bool isChapterLevelOpen(int idx, int level) const; // whether the player may play that story at that level
    int getPrevMainChapter(int idx) const;             // the one that leads to it; the first chapter if none does
    int getMainChapterCountBelow(int chapterNo) const; // sub-chapters count too

    const Objectives& chapterObjectiveList() const { return objectives_; }
    Ref<ChapterObjectiveData> getChapterObjecitveData(int objNo) const; // or none
    void setCurrentValue(int objNo, int value);
    // With what the player has achieved. `level` decides, whatever the code ends in.
    Objectives getObjectiveList(std::string_view code, int level) const;
    double getChapterObjectiveRate(std::string_view code, int level) const; // 0 to 1

private:
    template <class Wanted> Chapter find(Wanted) const;
    Chapter first() const;

    std::vector<Chapter> chapters_;
    Objectives objectives_;
};

inline ChapterInfoManager& catalogue() { return ChapterInfoManager::getInstance(); }
