#pragma once

// Calls the `register...()` of every feature that CMakeLists.txt names. The build writes its body.
void registerFeatures();
