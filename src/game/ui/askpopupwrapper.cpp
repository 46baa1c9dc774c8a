/*
 * Fetches a question popup, fills in its text and its OK action, and returns it; the two functions
 * differ in where the popup comes from and whether it insists.
 */
#include "game/ui/askpopupwrapper.h"
#include "game/ui/popupmanager.h"

Ref<AskNextStepPopup> AskPopupWrapper::askPopup(const std::string& text, Callback<> ok, bool cancelButtonVisible)
{
    const auto question = popups().getExceptionPopup<AskNextStepPopup>();
    question->setData(text, cancelButtonVisible);
    question->setFunction(std::move(ok));
    // By now the text and the action are in place.
    question->insist();
    return question;
}

Ref<AskNextStepPopup> AskPopupWrapper::askPopupNormal(const std::string& text, Callback<> ok, bool cancelButtonVisible)
{
    const auto question = popups().getPopup<AskNextStepPopup>();
    question->setData(text, cancelButtonVisible);
    question->setFunction(std::move(ok));
    return question;
}
