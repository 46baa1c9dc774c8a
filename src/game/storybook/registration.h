/*
 * Declares the call that adds the story book page to the menu.
 */
#pragma once

void registerStorybook();
