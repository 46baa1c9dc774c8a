#include "game/home/registration.h"
#include "game/home/mainscene.h"
#include "game/home/menubuttons.h"
#include "game/home/userinfopage.h"
#include "game/menu/menupagecontroller.h"

void registerHome()
{
    scenes().add<MainScene>(SceneInfo::SCENE_MAIN);
    registerMenuButtons();
    menu().factory.add<UserInfoPage>(MenuPageInfo::USER_INFO);
}
