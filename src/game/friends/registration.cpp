/*
 * Ties the friends page to its scene and registers the handlers of its buttons.
 */
#include "game/friends/registration.h"
#include "game/friends/friendhandlers.h"
#include "game/friends/friendmgrpage.h"
#include "game/menu/menupagecontroller.h"

void registerFriends()
{
    menu().factory.add<FriendMgrPage>(MenuPageInfo::FRIEND_SCENE);
    registerFriendHandlers();
}
