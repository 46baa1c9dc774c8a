#include "game/growth/registration.h"

void registerGrowth() { }
