/*
 * Makes the title scene, its popups and three button looks known to the shared registries, which
 * other code then asks by scene id, popup type or button type; it has to run before any of these
 * is requested.
 */
#include "game/title/registration.h"
#include "game/title/inputnick.h"
#include "game/title/loginyappomanager.h"
#include "game/title/settings/inducejoinpopup.h"
#include "game/title/settings/infooptionmenucontent.h"
#include "game/title/settings/optionpopup.h"
#include "game/title/settings/passwordchangepopup.h"
#include "game/title/title.h"
#include "game/title/titlejoinselectpopup.h"
#include "game/ui/buttonmanager.h"
#include "game/ui/popupmanager.h"

void registerTitle()
{
    scenes().add<Title>(SceneInfo::SCENE_TITLE);
    popups().add<TitleJoinSelectPopup, InputNick, InputId, LoginYappoManager>();
    popups().add<OptionPopup, PasswordChangePopup, InduceJoinPopup>();
    for (const ButtonLook& look : {YappoLogOutButton, YappoIDCopyButton, InduceJoinButton}) buttons().add(look);
}
