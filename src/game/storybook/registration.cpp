/*
 * Registers the story book page with the menu's factory under its id.
 */
#include "game/storybook/registration.h"
#include "game/menu/menupagecontroller.h"
#include "game/storybook/storybookpage.h"

void registerStorybook() { menu().factory.add<StoryBookPage>(MenuPageInfo::STORYBOOK); }
