/*
 * Copies the server's chapter lists and objective counts into records in memory, and answers from
 * them which chapters are open, cleared or newly within reach. A load stores its callback, the
 * reply runs through readChapters, and the rows go to the same insert methods that the screens
 * call between loads, so both sources follow one set of rules. Reach is worked out from these
 * records and the order of the catalogue. Whether the player has been told of a chapter is kept
 * apart from them, on the device.
 */
#include "game/progress/chapterobjectivemanager.h"
#include "game/base/chapterinfo.h"
#include "game/base/localmemory.h"
#include "game/player/request.h"
#include "game/progress/chapterinfomanager.h"
#include "game/progress/recallmanager.h"
#include "game/progress/recordcalls.h"

using Record = ChapterObjectiveManager::Record;

namespace {

Record find(const std::vector<Record>& list, int chapterNo)
{
    const auto found = std::ranges::find(list, chapterNo, &ChapterClearData::chapterNo);
    return found == list.end() ? nullptr : *found;
}

// Shared by main and sub-chapters. KEEP alone spares a date; a 0 overwrites like any other value.
// A new record starts with all dates at 0, so KEEP leaves 0 there.
const ChapterClearData& insert(std::vector<Record>& list, const ChapterClearData& news)
{
    using D = ChapterClearData;
    Record record = find(list, news.chapterNo);
    if (!record) record = list.emplace_back(make<D>(D{.chapterNo = news.chapterNo}));
    // The record is changed in place, so whoever already holds it sees the new dates.
    for (const auto date : {&D::clearDate, &D::chapterKeyDate, &D::rewardDate1, &D::rewardDate2, &D::rewardDate3})
        if (news.*date != ChapterObjectiveManager::KEEP) *record.*date = news.*date;
    return *record;
}

bool isCleared(const Record& record) { return record && record->clearDate; }
LocalRecord announcedChapters() { return LocalRecord(LocalMemory::KEY_NEW_CHAPTER); }

} // namespace

void ChapterObjectiveManager::load(Callback<bool> done)
{
    if (bLoad) return engine::answerLater(done, true);
    // Both kinds of load share loaded_, so the first reply to arrive, of either kind, takes the
    // callback that was set last.
    loaded_ = std::move(done);
    RecordCalls::loadChapterClearList({this, &ChapterObjectiveManager::progressArrived});
}

void ChapterObjectiveManager::loadChapterInfoForitemCollectionPage(Callback<bool> done)
{
    loaded_ = std::move(done);
    RecordCalls::loadUserChapterList({this, &ChapterObjectiveManager::chaptersArrived});
}

void ChapterObjectiveManager::progressArrived(const Reply& reply)
{
    if (delivered(reply)) {
        for (auto& entry : json::list(reply.response, "chapterCountData"))
            insertChapterObjective(json::integer(entry, "objNo"), json::integer(entry, "objValue"));
        // 0 as the lower bound lets through the sub-chapters from number 0 up, where the
        // collection page starts at A01A010.
        readChapters(reply.response, 0);
        const Json& recall = json::field(reply.response, "recallChapterData");
        RecallManager::getInstance().save(json::text(recall, "token"), json::integer(recall, "chapterNo"),
                                          json::integer(recall, "startTime"));
    }
    // The callback is taken out of loaded_ before it runs, so it may start another load without
    // having that one's callback wiped. After a failed reply the records are untouched, but it
    // still hears false.
    std::exchange(loaded_, {})(delivered(reply));
}

void ChapterObjectiveManager::chaptersArrived(const Reply& reply)
{
    if (delivered(reply)) readChapters(reply.response, ChapterInfo::A01A010);
    std::exchange(loaded_, {})(delivered(reply));
}

void ChapterObjectiveManager::readChapters(const Json& response, int firstSubChapter)
{
    for (auto& entry : json::list(response, "chapterData")) {
        const auto at = [&entry](const char* key) { return json::integer(entry, key); };
        insertMainChapter(at("chapterNo"), at("clearDate"), at("chapterKeyDate"), at("rewardDate1"), at("rewardDate2"), at("rewardDate3"));
    }
    for (auto& entry : json::list(response, "subChapterData")) {
        const auto at = [&entry](const char* key) { return json::integer(entry, key); };
        if (at("subChapterNo") >= firstSubChapter)
            insertSubChapter(at("subChapterNo"), at("clearDate"), at("rewardDate1"), at("rewardDate2"), at("rewardDate3"));
    }
}

Record ChapterObjectiveManager::findMainChapter(int chapterNo) const { return find(main_, chapterNo); }

Record ChapterObjectiveManager::findMainChapterFromKey(int chapterNo) const
{
    const Record record = findMainChapter(chapterNo);
    return record && record->chapterKeyDate ? record : nullptr;
}

Record ChapterObjectiveManager::findSubChapter(int chapterNo) const { return find(sub_, chapterNo); }

void ChapterObjectiveManager::insertMainChapter(int chapterNo, int clearDate, int chapterKeyDate, int date1, int date2, int date3)
{
    // Looks at the merged record, not at the argument: with KEEP for clearDate, a chapter that was
    // cleared earlier still counts. Clearing A17A000 makes getPartLevel(1) answer 1, while part 2
    // stays at 0 until A17A001 is cleared.
    if (insert(main_, {chapterNo, clearDate, chapterKeyDate, date1, date2, date3}).clearDate) {
        // The end of the first part opens its hard level, and the end of that opens the second part's.
        if (chapterNo == ChapterInfo::A17A000) hardParts_.insert(1);
        if (chapterNo == ChapterInfo::A17A001) hardParts_.insert(2);
    }
    // Sounds once for each row, so a reply with 20 main chapters emits 20 times, and a listener
    // may see a half-read list.
    changed.emit();
}

void ChapterObjectiveManager::insertSubChapter(int chapterNo, int clearDate, int date1, int date2, int date3)
{
    // The 0 is the key date, which insertSubChapter has no argument for.
    insert(sub_, {chapterNo, clearDate, 0, date1, date2, date3});
    changed.emit();
}

std::optional<ChapterObjectiveClearData> ChapterObjectiveManager::getChapterObjByNo(int objNo) const
{
    // Hands out a copy, so changing it does not change the list. An objective that was never
    // reported gives nullopt, not a value of 0.
    const auto found = std::ranges::find(objectives_, objNo, &ChapterObjectiveClearData::objNo);
    return found == objectives_.end() ? std::nullopt : std::optional(*found);
}

void ChapterObjectiveManager::insertChapterObjective(int objNumber, int objValue)
{
    // The new value replaces the old one even if it is lower, and changed is not emitted.
    const auto found = std::ranges::find(objectives_, objNumber, &ChapterObjectiveClearData::objNo);
    if (found == objectives_.end()) return objectives_.push_back({objNumber, objValue});
    found->objValue = objValue;
}

int ChapterObjectiveManager::getLatestChapterIdx(int partNum, int level) const
{
    // Stays 0 if no recorded chapter belongs to that part and level.
    int latest = 0;
    for (const Record& record : main_) {
        const auto row = catalogue().getChapterInfoModelByIdx(record->chapterNo);
        if (row->getPartNum() != partNum || row->chapterLevel != level) continue;
        const int next = engine::toInt(row->nextChapter);
        // A cleared chapter points to its successor, any other to itself, as does one whose
        // nextChapter is -1. With 1 cleared and leading to 2, and 2 open, latest becomes 2 and
        // stays 2. A successor is assigned without comparing, so the order of main_ matters:
        // cleared 1 and 2 give 3 when recorded in that order.
        latest = record->clearDate && next != -1 ? next : std::max(latest, row->idx);
    }
    return latest;
}

bool ChapterObjectiveManager::isWithinReach(int chapterNo) const
{
    const auto row = catalogue().chapterNamedBy(chapterNo);
    if (!row || !row->isMainChapter()) {
        const Record side = findSubChapter(chapterNo);
        return side && !side->clearDate; // the device may have forgotten that it announced a solved one
    }
    // A main chapter is within reach only while it has no record of its own and the one before it
    // is cleared. If nothing leads to the first chapter, the catalogue names it as its own
    // predecessor, and the answer is no, since it cannot be both missing and cleared.
    if (findMainChapter(chapterNo) || !isCleared(findMainChapter(catalogue().getPrevMainChapter(chapterNo)))) return false;
    // The tutorial leads into the second chapter, so that one needs no announcing.
    return row->idx != ChapterInfo::A02A000 || (row->chapterLevel && isCleared(findMainChapter(ChapterInfo::A17A000)));
}

bool ChapterObjectiveManager::isNewChapter(int chapterNo, bool readAndClose)
{
    // The device is read only if the chapter is within reach.
    if (!isWithinReach(chapterNo) || json::flag(announcedChapters().load(), concat(chapterNo))) return false;
    // This call still answers true; the mark takes effect from the next one.
    if (readAndClose) initNewChapter(chapterNo, true);
    return true;
}

// With isSaw left at false, the chapter counts as not yet announced, so isNewChapter can answer
// true for it again.
void ChapterObjectiveManager::initNewChapter(int chapterNo, bool isSaw) { announcedChapters().save({{concat(chapterNo), isSaw}}); }

void ChapterObjectiveManager::deleteNewChapter()
{
    Json fields = announcedChapters().load();
    // The entries are set to false, not dropped; isNewChapter takes a false one as still to be
    // told.
    for (Json& seen : fields) seen = false;
    announcedChapters().save(fields);
}
