/*
 * Draws numbers from one shared generator, seeded by the system until `seedRandom` restarts it.
 */
#include "engine/core/random.h"
#include <random>

namespace engine {

static std::mt19937_64 dice{std::random_device{}()};

// Keeps 53 bits, which a double holds exactly, so nothing rounds up to 1.
double randomUnit() { return double(dice() >> 11) * 0x1p-53; }
void seedRandom(uint64_t seed) { dice.seed(seed); }

} // namespace engine
