#pragma once
#include "game/menu/basemenupage.h"
#include "game/storymap/chapterrules.h"
#include "game/ui/menupagecontentmgr.h"

class BaseButton;
class SelectChapterBG;

// The last page before a chapter: who goes in and how strong, what there is to do and to win, and the buttons to start or recall it.
class StartChapterPage : public BaseMenuPage {
public:
    void init() override;

private:
    void showCharacter();
    void showBoard();
    void showButtons();
    void showFilesButton();
    void chapterRewardcheck();
    void start(const ButtonClickData&) const;

    Chapter chapter_;
    bool mayEnter_ = false, hasObjectives_ = false;
    Ref<SelectChapterBG> board_;
    Ref<BaseButton> rewardButton_, filesButton_;
    MenuPageContentMgr tabs_;
};
