#include "game/pvp/registration.h"

void registerPvp() { }
