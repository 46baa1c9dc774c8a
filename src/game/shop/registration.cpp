#include "game/shop/registration.h"

void registerShop() { }
