/*
 * Adds a title to the inherited question and routes its yes: to the base class if confirm_ is set,
 * otherwise out through button_click.
 */
#include "game/title/settings/inducejoinpopup.h"
#include "game/guide/texts.h"

constexpr ButtonText NoticeTitle{61};

void InduceJoinPopup::init()
{
    AskNextStepPopup::init();
    setPopupTitle(NoticeTitle());
}

void InduceJoinPopup::yes(const ButtonClickData& click) { confirm_ ? AskNextStepPopup::yes(click) : button_click.emit(click); }
