#pragma once
#include "source.h"

using Parameters = std::map<std::string, std::string, std::less<>>;

// The text with each "{name}" replaced by that parameter and each "{w / 2 - 4}" by its result.
std::string fillIn(std::string_view text, const Parameters&);

std::string toText(double);

// From 0 to 1, without any order to the eye, and always the same for the same seed.
double scatter(double seed);
