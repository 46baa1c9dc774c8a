#pragma once
#include "source.h"

constexpr int sampleRate = 44100;

// The left and the right channel, from -1 to 1.
using Samples = std::array<std::vector<float>, 2>;

// Plays the recipe of one sound.
Samples synthesise(const Entry& recipe);
