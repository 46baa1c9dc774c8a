#pragma once
#include "game/guide/chapterinfo.h"
#include "game/menu/chapterstartbutton.h"

// Sends the main character to recall a chapter. It is grey until that chapter has been cleared, and while any recall runs.
class RecallStartButton : public TicketButton {
public:
    explicit RecallStartButton(const ChapterInfoModel&);
    void disable() override;

private:
    void complete() override;
};
