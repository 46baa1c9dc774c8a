#pragma once
#include "game/guide/chapterinfo.h"
#include "game/player/chardata.h"
#include "game/progress/chapterobjectivemanager.h"
#include "game/progress/recallmanager.h"

// What the map, the start page and their dialogs work out about a chapter.

using Chapter = Ref<const ChapterInfoModel>;

ChapterObjectiveManager::Record recordOf(const ChapterInfoModel&); // none until it has been opened or bought
double completionOf(const ChapterInfoModel&);                      // from 0 to 1
int percentOf(double rate);                                        // cut, not rounded; but any progress is worth 1

uint32_t titleColourOf(const ChapterInfoModel&);

// The card that goes in.
bool meetsEntryCondition(const ChapterInfoModel&, const Card&);
std::string entryConditionOf(const ChapterInfoModel&);    // empty if there is none to tell
double typeBonusOf(const ChapterInfoModel&, const Card&); // in percent

// The three rewards for finding 30, 60 and 100 percent of a chapter.
enum class RateRewardState { Unreached, Claimable, Taken };
RateRewardState rateRewardState(const ChapterInfoModel&, size_t tier);
bool hasReward(const ChapterInfoModel&);
