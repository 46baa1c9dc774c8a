#pragma once
#include "pictures.h"
#include "sounds.h"

// The films of content/films, each with its subtitles in every language.
void packMovies(const Pictures&, const Sounds&, Products&);
