/*
 * Enters the camera page under CAMERA_VIEW and its two popups, so that menu() and popups() can
 * make them.
 */
#include "game/camera/registration.h"
#include "game/camera/camerapopups.h"
#include "game/camera/cameraviewpage.h"
#include "game/menu/menupagecontroller.h"
#include "game/ui/popupmanager.h"

void registerCamera()
{
    menu().factory.add<CameraViewPage>(MenuPageInfo::CAMERA_VIEW);
    popups().add<CameraComposeLoadingPopup, StringSimpleNoFramePopup>();
}
