#include "game/friends/registration.h"

void registerFriends() { }
