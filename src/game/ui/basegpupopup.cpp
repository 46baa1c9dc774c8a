#include "game/ui/basegpupopup.h"
#include "game/ui/look.h"
#include "game/ui/popupmanager.h"

void BaseGpuPopup::initBackImage()
{
    if (!backImage_) backImage_ = addAt(0, darkSheet());
}

void BaseGpuPopup::remove()
{
    if (std::exchange(closing_, true)) return;
    Container::remove();
    if (PopupManager* manager = Services::find<PopupManager>()) manager->letGo(*this);
    closed.emit();
}
