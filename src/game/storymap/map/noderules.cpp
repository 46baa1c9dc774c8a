/*
 * Decides which chapters are shown and open, which ask for a key, and where a tap goes. The
 * answers come from the chapter's part number, the player's next chapter and the chapter records;
 * nothing is kept between calls. tapOn brings the other rules together, but takes the open state
 * from its caller, so a node acts on what it displays.
 */
#include "game/storymap/map/noderules.h"
#include "game/base/chapterinfo.h"
#include "game/base/gameinfo.h"
#include "game/player/chapterrun.h"
#include "game/player/playerdatamanager.h"
#include "game/progress/chapterinfomanager.h"
#include "game/storymap/chapterrules.h"

namespace {

bool isFreePart(const ChapterInfoModel& chapter) { return chapter.getPartNum() == ChapterInfoModel::OPEN_ALL; }

bool followsAnUnsolvedOne(const ChapterInfoModel& chapter)
{
    // A chapter before this one that has no record doesn't hold it back; one with a record and no
    // clear date does.
    const auto before = chapterProgress().findMainChapter(catalogue().getPrevMainChapter(chapter.idx));
    return chapter.idx != 0 && before && before->clearDate == 0;
}

} // namespace

bool NodeRules::isHidden(const ChapterInfoModel& chapter) { return chapter.getPartNum() > ChapterInfoModel::OPEN_PART; }

bool NodeRules::isOpen(const ChapterInfoModel& chapter)
{
    if (isFreePart(chapter)) return true;
    if (!chapter.isMainChapter()) return recordOf(chapter) != nullptr;
    const int next = player().userData.nextChapter;
    // With next at 12, chapter 11 is open and 13 is closed; 12 is open unless the main chapter
    // before it is still unsolved.
    return !isHidden(chapter) && (chapter.idx < next || (chapter.idx == next && !followsAnUnsolvedOne(chapter)));
}

// In the parts of the story it is the story that opens a chapter; and the first two are always free.
bool NodeRules::needsKey(const ChapterInfoModel& chapter)
{
    if (!gameInfo().BUILD_OPTION_USECHAPTERKEY || !chapter.isMainChapter() || !(isFreePart(chapter) || isHidden(chapter))) return false;
    // Once the chapter has a record it asks for no key again.
    return chapter.keyValue != 0 && chapter.idx > ChapterInfo::A02A000 && !recordOf(chapter);
}

NodeRules::Tap NodeRules::tapOn(const ChapterInfoModel& chapter, bool open)
{
    // The order matters: a hidden chapter ignores taps, and a running recall goes before both the
    // lock and the key.
    if (isHidden(chapter)) return Tap::Nothing;
    if (run().isRecalled(chapter)) return Tap::Recall;
    if (!open) return chapter.isMainChapter() ? Tap::Refusal : Tap::SaleOffer;
    return needsKey(chapter) ? Tap::OpeningOffer : Tap::StartPage;
}
