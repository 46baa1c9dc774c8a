/*
 * Loads the chapters and their objectives from the guide and answers searches over them. Most
 * searches for one chapter go through find; some give null when nothing fits, others the first
 * chapter. What the player has opened or achieved comes from chapterProgress. The objectives are
 * shared objects that also carry the current value, so getObjectiveList brings them up to date
 * before getChapterObjectiveRate adds them up.
 */
#include "game/progress/chapterinfomanager.h"
#include "game/base/chapterinfo.h"
#include "game/guide/guidemanager.h"
#include "game/progress/chapterobjectivemanager.h"

using Chapter = ChapterInfoManager::Chapter;

namespace {

Ref<ChapterObjectiveData> readObjective(GuideRow row)
{
    return make<ChapterObjectiveData>(ChapterObjectiveData{
        .objNo = row.integer(11),
        .chapter = row.text(2),
        .subChapter = row.text(3),
        .level = row.integer(4),
        .category = row.integer(5),
        .objective = row.integer(6),
        .obCode = row.integer(7),
        .obValue = row.integer(8),
        .contentDesc = row.text(9),
    });
}

Chapter readChapter(GuideRow row) { return make<ChapterInfoModel>(ChapterInfoWorker::read(row)); }

} // namespace

ChapterInfoManager::ChapterInfoManager()
    : chapters_(readRows("Chapter", readChapter, withColumn(1))), objectives_(readRows("Chapter_Objective", readObjective, withColumn(2)))
{
    // A reloaded guide leads to a renewal of the manager as a whole, so references to its rows
    // should not be kept across a reload.
    GuideManager::getInstance().reloaded.on(this, &Services::renew<ChapterInfoManager>);
    // chapterNamedBy depends on this, as it turns a number into a code through the same
    // ChapterInfo.
    for (const Chapter& chapter : chapters_) ChapterInfo::setCode(chapter->idx, chapter->code);
}

template <class Wanted> Chapter ChapterInfoManager::find(Wanted wanted) const
{
    // Where several rows fit, the one that comes first in the table wins.
    const auto found = std::ranges::find_if(chapters_, [&](auto& chapter) { return wanted(*chapter); });
    return found == chapters_.end() ? nullptr : *found;
}

// An empty table gives a blank chapter instead of null, so that getPrevMainChapter can read its
// idx without a check.
Chapter ChapterInfoManager::first() const { return chapters_.empty() ? make<ChapterInfoModel>() : chapters_.front(); }

Chapter ChapterInfoManager::getChapterInfoModelByIdx(int idx) const
{
    const Chapter found = find([idx](auto& row) { return row.idx == idx; });
    // An unknown idx gives the first chapter here; callers that must notice a miss need one of the
    // searches that return null.
    return found ? found : first();
}

Chapter ChapterInfoManager::chapterNamedBy(int number) const
{
    return find([code = ChapterInfo::getCode(number)](auto& row) { return row.code == code; });
}

Chapter ChapterInfoManager::getChapterInfoModelToLevel(std::string_view chapter, std::string_view subChapter, int level) const
{
    return find([&](auto& row) { return row.chapter == chapter && row.subChapter == subChapter && row.chapterLevel == level; });
}

Chapter ChapterInfoManager::getChapterInfoModelByLevel(int idx, int level) const
{
    // An idx belongs to a row of one difficulty. Its chapter and subChapter then lead to the row
    // of the same story at the wanted level. This uses find, because the fallback of
    // getChapterInfoModelByIdx would turn an unknown idx into the first chapter.
    const Chapter story = find([idx](auto& row) { return row.idx == idx; });
    return story ? getChapterInfoModelToLevel(story->chapter, story->subChapter, level) : nullptr;
}

std::vector<Chapter> ChapterInfoManager::getChapterInfoModelsByPart(int partNum) const
{
    // The list is a copy, so erasing leaves chapters_ whole, but its entries are still the shared
    // rows.
    auto part = chapters_;
    std::erase_if(part, [partNum](auto& row) { return row->getPartNum() != partNum; });
    return part;
}

std::vector<Chapter> ChapterInfoManager::getChapterInfoModelListByLevel(int partNum, int level) const
{
    auto part = getChapterInfoModelsByPart(partNum);
    std::erase_if(part, [level](auto& row) { return row->chapterLevel != level; });
    return part;
}

bool ChapterInfoManager::isChapterLevelOpen(int idx, int level) const
{
    const Chapter row = getChapterInfoModelByLevel(idx, level);
    // Progress is looked up under the idx of the row found for that level, which may differ from
    // the idx passed in. A level that has no row counts as closed.
    return row && (chapterProgress().findMainChapter(row->idx) || chapterProgress().findSubChapter(row->idx));
}

int ChapterInfoManager::getPrevMainChapter(int idx) const
{
    // The link is followed backwards: the chapter before idx is the one whose nextChapter, read as
    // a number, is idx. If none names it, the first chapter stands in.
    const Chapter found = find([idx](auto& row) { return engine::toInt(row.nextChapter) == idx; });
    return (found ? found : first())->idx;
}

int ChapterInfoManager::getMainChapterCountBelow(int chapterNo) const
{
    return int(std::ranges::count_if(chapters_, [chapterNo](auto& row) { return row->idx < chapterNo; }));
}

Ref<ChapterObjectiveData> ChapterInfoManager::getChapterObjecitveData(int objNo) const
{
    const auto found = std::ranges::find(objectives_, objNo, &ChapterObjectiveData::objNo);
    return found == objectives_.end() ? nullptr : *found;
}

void ChapterInfoManager::setCurrentValue(int objNo, int value)
{
    // A number that the table lacks is passed over silently.
    if (const auto objective = getChapterObjecitveData(objNo)) objective->achieve(value);
}

ChapterInfoManager::Objectives ChapterInfoManager::getObjectiveList(std::string_view code, int level) const
{
    Objectives list;
    const Chapter row = find([code](auto& row) { return row.code == code; });
    if (!row) return list;
    for (auto& objective : objectives_) {
        if (objective->chapter != row->chapter || objective->subChapter != row->subChapter || objective->level != level) continue;
        const auto achieved = chapterProgress().getChapterObjByNo(objective->objNo);
        // The 0 matters: the object is shared and would otherwise keep the value of an earlier
        // call, even where progress has no entry for it.
        objective->achieve(achieved ? achieved->objValue : 0);
        list.push_back(objective);
    }
    return list;
}

double ChapterInfoManager::getChapterObjectiveRate(std::string_view code, int level) const
{
    double achieved = 0, target = 0;
    for (auto& objective : getObjectiveList(code, level)) {
        achieved += objective->currentValue;
        target += objective->obValue;
    }
    // Sums are compared, so large targets weigh more: 2 of 2 and 1 of 8 make 3 / 10 = 0.3, not the
    // mean of the two rates. No objectives, or targets that add up to 0, give 0 instead of a
    // division by zero.
    return target ? achieved / target : 0;
}
