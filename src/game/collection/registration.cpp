#include "game/collection/registration.h"

void registerCollection() { }
