#include "game/chapter/registration.h"

void registerChapter() { }
