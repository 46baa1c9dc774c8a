#include "game/home/registration.h"
#include "game/home/menubuttons.h"
#include "game/home/userinfopage.h"
#include "game/menu/menupagecontroller.h"

void registerHome()
{
    registerMenuButtons();
    menu().factory.add<UserInfoPage>(MenuPageInfo::USER_INFO);
}
