/*
 * Puts up and takes down a modal dialog; removal runs once, and its listeners hear of it last.
 */
#include "game/ui/basegpupopup.h"
#include "engine/display/stage.h"
#include "game/base/gameinfo.h"
#include "game/ui/look.h"
#include "game/ui/popupmanager.h"

void BaseGpuPopup::initBackImage()
{
    if (!backImage_) backImage_ = addAt(0, darkSheet());
}

void BaseGpuPopup::insist()
{
    backKey_ = blockBackKey();
    engine::stage().root->add(shared_from_this());
}

void BaseGpuPopup::remove()
{
    // The flag is set before anything else, so a second call made during the removal stops here.
    if (std::exchange(closing_, true)) return;
    backKey_ = {};
    Container::remove();
    if (PopupManager* manager = Services::find<PopupManager>()) manager->letGo(*this);
    closed.emit();
}
