#include "game/ui/basegpupopup.h"
#include "game/base/gameinfo.h"
#include "game/ui/popupmanager.h"

void BaseGpuPopup::initBackImage()
{
    if (!backImage_) backImage_ = addAt(0, make<Quad>(GameInfo::GAME_WIDTH, GameInfo::GAME_HEIGHT, 0x000000, 0.8));
}

void BaseGpuPopup::remove()
{
    if (std::exchange(closing_, true)) return;
    Container::remove();
    if (PopupManager* manager = Services::find<PopupManager>()) manager->letGo(*this);
    closed.emit();
}
