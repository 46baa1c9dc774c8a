#pragma once
#include "pictures.h"

#include <nlohmann/json.hpp>

// A ".skel" file of these armatures, with the pictures on its sheet.
Product skeletonFile(const std::string& path, const std::string& where, nlohmann::json skeleton, const Pictures&);

// One for each folder of content/skeletons.
void packSkeletons(Products&);
