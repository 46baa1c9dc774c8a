/*
 * Makes the friends page and its button handlers available to the game.
 */
#pragma once

void registerFriends();
