#pragma once
#include "tests/drive/game.h"

// Playing a chapter's movie without a chapter, and the eyes and ears to tell that it plays.
namespace movies {

void play(Game&, const std::string& name);
bool playing();

void listen(Game&);
// These two let the game run for as long as it takes to tell.
bool moving(Game&);
bool sounding(Game&);

} // namespace movies
