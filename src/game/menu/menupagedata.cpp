/*
 * Gets a popup by its type and hands it the data, if there is one.
 */
#include "game/menu/menupagedata.h"
#include "game/ui/popupmanager.h"

Ref<BaseGpuPopup> openPopup(const PopupData& data)
{
    const auto popup = popups().getPopup(data.popupType);
    if (popup) popup->setPopupData(data);
    return popup;
}
