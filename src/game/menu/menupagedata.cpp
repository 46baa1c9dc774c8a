#include "game/menu/menupagedata.h"
#include "game/ui/popupmanager.h"

void openPopup(const PopupData& data)
{
    if (const auto popup = popups().getPopup(data.popupType)) popup->setPopupData(data);
}
