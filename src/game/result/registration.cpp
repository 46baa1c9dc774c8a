#include "game/result/registration.h"

void registerResult() { }
