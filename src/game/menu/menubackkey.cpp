/*
 * Decides what a press of the back key does in the menu, and builds the question that may end the
 * game. The checks stand in order of precedence and the first that holds uses up the press, so a
 * notice goes before the tutorial, and the tutorial before the page.
 */
#include "game/menu/menubackkey.h"
#include "game/base/adbrixmanager.h"
#include "game/guide/texts.h"
#include "game/menu/menupagecontroller.h"
#include "game/menu/tutorial/menuchecktutorial.h"
#include "game/menu/tutorial/tutorialmanager.h"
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
    // A forced tutorial swallows the key altogether, except at `CHAR_EVOLVE`, where the checks
    // below still apply.
    if (forcedTutorial().isTutorial() && forcedTutorial().currentTutorial != TutorialType::CHAR_EVOLVE) return;
    if (notices().needToShow())
        notices().nextNoti();
    else if (tutorials().isShown())
        tutorials().remove();
    else if (menu().isPageStack())
        menu().backMenuPage();
    else
        exitQuestion(LeaveTheGame());
}
