/*
 * Works out what the map and its dialogs show about a chapter: its progress, its entry condition
 * and the state of its three completion rewards. A reward's state comes from two sources, the
 * completion rate that the catalogue gives and the dates in the player's record of the chapter.
 * recordOf picks the main or the side list, and the functions that need a record go through it.
 * Nothing is stored here, so each call reads the current state.
 */
#include "game/storymap/chapterrules.h"
#include "game/player/playerdatamanager.h"
#include "game/progress/chapterinfomanager.h"

namespace {

constexpr int SubChapterReward = 3;
// Each tier pairs the share of the chapter it asks for with the field that holds the date of
// taking. The order is that of rateRewards, so one index serves both.
constexpr struct Tier {
    double threshold;
    int ChapterClearData::*takenDate;
} Tiers[] = {{0.3, &ChapterClearData::rewardDate1}, {0.6, &ChapterClearData::rewardDate2}, {1, &ChapterClearData::rewardDate3}};

RateRewardState stateByRecord(const ChapterInfoModel& chapter, size_t tier)
{
    // No record means Unreached, whatever the rate. At a rate of 0.65 tier 1 passes its 0.6 and is
    // Claimable while rewardDate2 is zero; tier 2 is still Unreached.
    const auto record = recordOf(chapter);
    if (!record || completionOf(chapter) < Tiers[tier].threshold) return RateRewardState::Unreached;
    return *record.*Tiers[tier].takenDate ? RateRewardState::Taken : RateRewardState::Claimable;
}

bool hasEntryCondition(const ChapterInfoModel& chapter) { return chapter.entry_grade != -1 && chapter.entry_card_charid != -1; }

} // namespace

ChapterObjectiveManager::Record recordOf(const ChapterInfoModel& chapter)
{
    return chapter.isMainChapter() ? chapterProgress().findMainChapter(chapter.idx) : chapterProgress().findSubChapter(chapter.idx);
}

double completionOf(const ChapterInfoModel& chapter) { return catalogue().getChapterObjectiveRate(chapter.code, chapter.chapterLevel); }

// A rate of 0.299 gives 29; 0.004 would be cut to 0, but the second operand lifts it to 1. Zero
// stays 0.
int percentOf(double rate) { return std::max(engine::toInt(rate * 100), int(rate > 0)); }

uint32_t titleColourOf(const ChapterInfoModel& chapter)
{
    return chapter.type == "2" ? 0xD1C0A5 : chapter.type == "3" ? 0xD6AAD1 : 0xFFCA74;
}

bool meetsEntryCondition(const ChapterInfoModel& chapter, const Card& card)
{
    // With both fields at -1 even an empty card passes. Otherwise the card must be of that very
    // character and of at least that grade.
    if (chapter.entry_grade == -1 && chapter.entry_card_charid == -1) return true;
    return hasEntryCondition(chapter) && card && card->charInfo().charId == chapter.entry_card_charid
        && card->grade() >= chapter.entry_grade;
}

std::string entryConditionOf(const ChapterInfoModel& chapter)
{
    if (!hasEntryCondition(chapter)) return {};
    const auto wanted = CharInfoDataManager::getInstance().getCahrInfoDataByCharId(chapter.entry_card_charid);
    const std::string graded = engine::replaceFirst(chapter.subTitle, "{lv}", gradeName(chapter.entry_grade));
    // A character that the list doesn't know leaves the name blank.
    return engine::replaceFirst(graded, "{cardname}", wanted ? wanted->charName : "");
}

double typeBonusOf(const ChapterInfoModel& chapter, const Card& card)
{
    return card && card->charInfo().charType == chapter.chapterType ? chapter.chapterTypeBonus : 0;
}

// A side story that the player has come by some other way counts as given.
RateRewardState rateRewardState(const ChapterInfoModel& chapter, size_t tier)
{
    // The tier isn't checked here, so it must be 0, 1 or 2.
    const ChapterInfoModel::RateReward& reward = chapter.rateRewards[tier];
    const bool owned = reward.rewardType == SubChapterReward && chapterProgress().isOpenSubChapter(reward.rewardValue);
    return owned ? RateRewardState::Taken : stateByRecord(chapter, tier);
}

bool hasReward(const ChapterInfoModel& chapter)
{
    // For a side story the records alone decide; the test for a story already owned is made for
    // main chapters.
    const auto stateOf = chapter.isMainChapter() ? rateRewardState : stateByRecord;
    for (size_t tier = 0; tier < std::size(Tiers); ++tier)
        if (stateOf(chapter, tier) == RateRewardState::Claimable) return true;
    return false;
}
