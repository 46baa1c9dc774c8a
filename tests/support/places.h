#pragma once
#include "engine/system/files.h"

// Where these tests were built, and from what. Only places.cpp is told, so that every other object file serves any build folder.
engine::Path buildFolder();
engine::Path sourceFolder();
inline engine::Path packedContent() { return buildFolder() / "content"; }
