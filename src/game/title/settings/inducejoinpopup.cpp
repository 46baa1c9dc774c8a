#include "game/title/settings/inducejoinpopup.h"
#include "game/guide/texts.h"

void InduceJoinPopup::init()
{
    AskNextStepPopup::init();
    setPopupTitle(buttonText(61));
}

void InduceJoinPopup::yes(const ButtonClickData& click) { confirm_ ? AskNextStepPopup::yes(click) : button_click.emit(click); }
