#pragma once
#include "product.h"

// One ".skel" file for each folder of content/skeletons.
void packSkeletons(Products&);
