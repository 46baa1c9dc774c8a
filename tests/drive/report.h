#pragma once
#include "tests/drive/scenario.h"

// For whoever must find out why a scenario failed: the end of the log, the line, what the screen shows, and a picture of it.
std::string report(Scenario&, const Failure&);
// Where the pictures of the scenario or test of this name go.
engine::Path shotsFolder(const std::string& name);
