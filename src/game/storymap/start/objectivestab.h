#pragma once
#include "game/base/chapterinfo.h"
#include "game/progress/chapterinfomanager.h"
#include "game/ui/menupagecontent.h"
#include "game/ui/menupagetab.h"

// The tab of a list of objectives. It lights up as soon as it is pressed.
struct SelectChapterMenuTab : LabelTab {
    explicit SelectChapterMenuTab(const std::string& name);
};

// A chapter's objectives of one category, each with its count or the mark of one that is achieved. From five on they scroll.
class SelectChapterContent : public MenuPageContent {
public:
    int categoryType = ChapterInfo::CATEGORY_STORY;
    void setObjectiveList(const ChapterInfoManager::Objectives&);
};
using StoryObjectiveContent = SelectChapterContent;
