#pragma once
#include "game/guide/chapterinfo.h"
#include "game/ui/basebutton.h"

// Leads to the start page of a chapter or, without one, to the shop.
class ChapterShortCutButton : public BaseButton {
public:
    explicit ChapterShortCutButton(Ref<const ChapterInfoModel>);

private:
    void complete() override;
};

// Where an item can be had: the chapters of these numbers, those that are still closed with a grey button, and last the shop.
struct CollectionAcquirePossibleChapterSlot : Container {
    explicit CollectionAcquirePossibleChapterSlot(const std::vector<int>& chapters);
};
