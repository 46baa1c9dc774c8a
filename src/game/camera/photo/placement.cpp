/*
 * Turns a picture's name, the sizes and the dice into a ghost's place, scale, alpha and blur. No
 * dice are thrown here, so the same input gives the same placement. Positions are those of the top
 * left corner, cut to whole pixels.
 */
#include "game/camera/photo/placement.h"

using Mode = GhostPlacementMode;

constexpr double CornerMargin = 10, TopMargin = 5;
constexpr Point OffCentre{20, 10};
constexpr double FacesWide = 4.7;
constexpr Point FaceInPicture{-8, 120}; // from the middle of its top edge

GhostPlacementMode placementMode(std::string_view pictureName)
{
    const auto pieces = engine::split(pictureName, "_");
    const int number = pieces.size() > 1 ? engine::toInt(pieces[1]) : 0;
    // "queen_2" gives Bottom, while "queen" and "queen_9" give Random.
    return number >= 0 && number <= int(Mode::Top) ? Mode(number) : Mode::Random;
}

// The two ends come half as often as the others.
static int fiveToTen(double die) { return int(std::floor(die * 5 + 5.5)); }

GhostPlacement placeGhost(GhostPlacementMode mode, Point photoSize, Point ghostSize, const GhostDice& dice)
{
    const double scale = mode == Mode::Random || mode == Mode::Face ? fiveToTen(dice.scale) / 10. : 1;
    // Negative for a ghost larger than the photo. In Bottom mode y = room.y makes the lower edges
    // meet: 720 - 400 = 320.
    const Point room = photoSize - Point{ghostSize.x * scale, ghostSize.y * scale};
    const double anyX = ghostSize.x * scale / 2 + std::floor(dice.x * room.x);
    const bool left = dice.x < 0.5, up = dice.y < 0.5;

    Point at;
    switch (mode) {
    case Mode::Random:
    case Mode::Face: at = {anyX, std::floor(dice.y * room.y)}; break;
    case Mode::Bottom: at = {anyX, room.y}; break;
    case Mode::Corner: at = {left ? CornerMargin : room.x - CornerMargin, up ? CornerMargin : room.y - CornerMargin}; break;
    case Mode::Centre:
        at = {std::trunc(room.x / 2) + (left ? -OffCentre.x : OffCentre.x), std::trunc(room.y / 2) + (up ? -OffCentre.y : OffCentre.y)};
        break;
    case Mode::FullScreen: break;
    case Mode::Top: at = {anyX, TopMargin}; break;
    }
    return {int(at.x), int(at.y), scale, fiveToTen(dice.alpha) / 10., fiveToTen(dice.blur)};
}

GhostPlacement placeOnFace(Rect face, double ghostWidth)
{
    const double scale = face.width * FacesWide / ghostWidth, width = std::trunc(ghostWidth * scale);
    // For a face 100 wide at 300, 200 and a picture 470 wide, the scale is 1, x is 350 - 235 + 8 =
    // 123 and y is 200 - 120 = 80.
    return {int(face.centre().x - width / 2 - FaceInPicture.x * scale), int(face.y - FaceInPicture.y * scale), scale};
}
