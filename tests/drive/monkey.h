#pragma once
#include "tests/drive/game.h"

// Taps so many times at random, and in between drags, types, presses the back key and leaves for the background. When the game ends
// itself it starts it again. Fails if the game leaves it nothing to touch for long; crashes and leaks are the sanitizers' to find.
void monkey(Game&, int taps, unsigned seed);
