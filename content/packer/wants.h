#pragma once
#include "pictures.h"
#include "sounds.h"
#include "tables.h"

// Complains of every picture, sound and text that the game's code asks for by a literal name or number and the content lacks.
void reportWants(const Pictures&, const Sounds&, const Texts&);
