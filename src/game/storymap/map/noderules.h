#pragma once
#include "game/guide/chapterinfo.h"

// Which chapters of the map the player may enter, and what a tap on each leads to.
namespace NodeRules {

bool isHidden(const ChapterInfoModel&);
bool isOpen(const ChapterInfoModel&);
bool needsKey(const ChapterInfoModel&); // a main chapter, while the game is played with keys

enum class Tap { Nothing, Recall, Refusal, StartPage, OpeningOffer, SaleOffer };
Tap tapOn(const ChapterInfoModel&, bool open);

} // namespace NodeRules
