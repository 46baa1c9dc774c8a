#pragma once
#include "engine/core/strings.h"

// How far a card or the player has come within a level; 0 where the tables do not say what completes it.
inline int percentOfLevel(double exp, double totalExp) { return totalExp > 0 ? engine::toInt(exp / totalExp * 100) : 0; }
