#pragma once
#include "canvas.h"
#include "product.h"

// One picture of a list, in one language.
struct Picture {
    std::string name, where;
    std::string place, path; // the place's name, and its atlas or folder
    int width = 0, height = 0;
    Recipe png;
    Crop seen;
};
using Pictures = std::vector<Picture>;

// What the entries of picture lists ask for, drawn into the cache.
Pictures drawPictures(const std::vector<Entry>&);

// The single files and the atlases with their descriptions.
void packPictures(const Pictures&, Products&);

// Saves the pictures whose name or place matches the shell pattern side by side, to be looked at.
void saveContactSheet(const Pictures&, const std::string& pattern, const fs::path& png);
