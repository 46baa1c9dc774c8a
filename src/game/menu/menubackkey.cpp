#include "game/menu/menubackkey.h"
#include "game/base/adbrixmanager.h"
#include "game/base/layers.h"
#include "game/guide/texts.h"
#include "game/menu/menupagecontroller.h"
#include "game/services/notimanager.h"
#include "game/ui/commonpopups.h"
#include "game/ui/popupmanager.h"

constexpr MenuText LeaveTheGame{47};

Ref<BaseGpuPopup> exitQuestion(const std::string& text)
{
    const auto leave = [] {
        retention("backButton_yes");
        engine::exitGame();
    };
    const auto question = popups().getPopup<AskNextStepPopup>();
    question->setData(text);
    question->setFunction({question.get(), leave}, {question.get(), [] { retention("backButton_no"); }});
    return question;
}

void menuBackKeyPress()
{
    Container& tutorial = *layers().tutorialSprite;
    if (popups().isActivePopup())
        popups().removeCurrentPopup();
    else if (notices().needToShow())
        notices().nextNoti();
    else if (!tutorial.children().empty())
        tutorial.removeChildren();
    else if (menu().isPageStack())
        menu().backMenuPage();
    else
        exitQuestion(LeaveTheGame());
}
