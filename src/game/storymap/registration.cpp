#include "game/storymap/registration.h"

void registerStorymap() { }
