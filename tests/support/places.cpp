/*
 * Turns the two folders that the build defines into paths.
 */
#include "tests/support/places.h"

engine::Path buildFolder() { return MORVANE_BUILD_DIR; }
engine::Path sourceFolder() { return MORVANE_SOURCE_DIR; }
