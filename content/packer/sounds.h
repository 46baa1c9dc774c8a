#pragma once
#include "product.h"

// The recipes of content/sounds by name.
using Sounds = std::map<std::string, Entry>;

Sounds readSounds();

// All that decides how a recipe sounds.
std::string ingredientsOf(const Entry& sound);

// One Ogg Vorbis file a sound.
void packSounds(const Sounds&, Products&);
