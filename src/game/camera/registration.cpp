#include "game/camera/registration.h"

void registerCamera() { }
