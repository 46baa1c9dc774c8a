#include "game/storybook/registration.h"

void registerStorybook() { }
