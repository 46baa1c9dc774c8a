#pragma once
#include "game/ui/commonpopups.h"

// Yes or no in one call. OK runs `ok` once and closes the question; cancel only closes it.
namespace AskPopupWrapper {

// At once above everything and outside the queue. The back key stands still until the question has gone.
Ref<AskNextStepPopup> askPopup(const std::string& text, Callback<> ok, bool cancelButtonVisible = true);
// In the queue, where the back key reaches it.
Ref<AskNextStepPopup> askPopupNormal(const std::string& text, Callback<> ok, bool cancelButtonVisible = true);

} // namespace AskPopupWrapper
using AskPopupWrapper::askPopup, AskPopupWrapper::askPopupNormal;
