#pragma once
#include "product.h"
#include "table.h"

// One skeleton for each scene of content/scenes, and its rows of the sheets "Scene" and "Object".
void packScenes(Tables&, Products&);

// Saves the scene of that name as it stands at rest, to be looked at.
void saveScene(const std::string& name, const fs::path& png);
