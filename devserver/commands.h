#pragma once
#include "devserver/troubles.h"
#include "devserver/world.h"

namespace devserver {

// Carries out one line of the operator. False, and nothing changed, if it is not understood.
bool obey(std::string_view command, World&, Troubles&);
extern const char* const CommandHelp;

} // namespace devserver
