#pragma once
#include "formula.h"

// The plain SVG that a template of content/templates gives for these parameters, "w" and "h" among them.
std::string expandTemplate(const std::string& name, const Parameters&, const std::string& language);

// Roughly how wide a line of text is, in font sizes.
double widthOf(const std::string& line);
