#include "game/ranking/registration.h"

void registerRanking() { }
