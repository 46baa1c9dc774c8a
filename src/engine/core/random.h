#pragma once
#include <cstdint>

namespace engine {

// The game's dice. Not for secrets.
double randomUnit(); // 0 up to, but not including, 1
inline int randomBelow(int limit) { return int(randomUnit() * limit); }
void seedRandom(uint64_t); // a scenario plays the same every time

} // namespace engine
