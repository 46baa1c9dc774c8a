#include "game/services/registration.h"
#include "game/api/userdataserver.h"
#include "game/services/localpushmanager.h"

void registerServices() { api().recallEnded.on(&LocalPushManager::getInstance(), &LocalPushManager::cancelLocalPush); }
