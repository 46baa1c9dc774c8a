#pragma once
#include "game/base/prelude.h"

// Where a ghost's picture goes is part of its name: "queen_2" rises from the bottom edge.
enum class GhostPlacementMode { Random, Face, Bottom, Corner, Centre, FullScreen, Top };
GhostPlacementMode placementMode(std::string_view pictureName); // `Random` unless the name asks for another

// All that is left to chance in placing a ghost, each from 0 up to 1. They are thrown beforehand, on the game's thread.
struct GhostDice {
    double alpha = 0, blur = 0, scale = 0, x = 0, y = 0;
};

// How the picture is drawn. It may reach past the photo's edges.
struct GhostPlacement {
    int x = 0, y = 0;
    double scale = 1, alpha = 1;
    int blur = 0; // sideways, in pixels
    bool operator==(const GhostPlacement&) const = default;
};

// Faint and smeared, as something that moved while the shutter was open. With no face to sit on, `Face` is as `Random`.
GhostPlacement placeGhost(GhostPlacementMode, Point photoSize, Point ghostSize, const GhostDice&);
// Sharp, and 4.7 faces wide. The picture has its own face 120 pixels below its top and 8 to the left of its middle.
GhostPlacement placeOnFace(Rect face, double ghostWidth);
