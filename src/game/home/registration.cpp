/*
 * Enters the home room's scene, buttons, pages and handlers in the game's registries, each under
 * the identifier by which it is asked for later. The registries are reached through global
 * functions, so it must run before the first such request.
 */
#include "game/home/registration.h"
#include "game/home/introreplaypage.h"
#include "game/home/mainscene.h"
#include "game/home/makingpeoplepage.h"
#include "game/home/menubuttons.h"
#include "game/home/menustartpopuphandler.h"
#include "game/home/userinfopage.h"
#include "game/menu/menupagecontroller.h"
#include "game/menu/tutorial/menuchecktutorial.h"

void registerHome()
{
    scenes().add<MainScene>(SceneInfo::SCENE_MAIN);
    registerMenuButtons();
    menu().factory.add<UserInfoPage>(MenuPageInfo::USER_INFO);
    menu().factory.add<MakingPeoplePage>(MenuPageInfo::MAKING_PEOPLE);
    menu().factory.add<IntroReplayPage>(MenuPageInfo::INTRO_REPLAY);
    handlers().add<MenuStartPopupHandler>(HandlerType::MENU_START_POPUP);
    handlers().add<TutorialMainHandler>(HandlerType::TUTORIAL_MAIN_HANDLER);
}
