#pragma once
#include "engine/display/progressbar.h"
#include "game/base/display.h"

// The colours of texts and plain shapes. Those of pictures stand in content/palette.txt.
namespace Palette {
constexpr uint32_t Ink = 0x0B0C12;                    // grounds
constexpr uint32_t Cream = 0xF3E7CF;                  // titles
constexpr uint32_t Brass = 0xD8BF97;                  // those of dialogs, and what is agreed to
constexpr uint32_t Text = 0xD6CAB8;                   // labels and running text
constexpr uint32_t Quiet = 0x8F8677;                  // hints, and what is not chosen
constexpr uint32_t Amber = 0xE8B05E, Lamp = 0xFFC46B; // what the eye should find
constexpr uint32_t Red = 0xFF4841, White = 0xFFFFFF;
constexpr uint32_t Gold = 0xF6E675;                                                        // amounts of gold
constexpr uint32_t Grade[] = {0x8A8F98, 0x5FA06B, 0x4E8FD0, 0xA36BD6, 0xE2A23B, 0xE2525A}; // C to SSS
} // namespace Palette

// A texture and the part of it that stretches; without a grid all of it does.
struct Skin {
    const char* texture = "";
    Rect grid{};
};
Ref<Scale9Image> scale9(Skin); // at the texture's own size
inline Ref<Scale9Image> scale9(Skin skin, double width, double height) { return sized(width, height, scale9(skin)); }

// The skins that are there from the first screen on: `add(at(20, 90, scale9(Skins::Inset, 400, 120)))`.
namespace Skins {
constexpr Skin Frame{"popup_bg1", {15, 15, 70, 70}}; // of a dialog
constexpr Skin Inset{"popup_bg2", {15, 15, 70, 70}}; // a panel, row or input field within it
constexpr Skin Divider{"common_list_divider_h"};
} // namespace Skins

// The gauge of the way to the next level, the player's or a card's.
constexpr Skin LevelTrack{"menu_value_profile_bg", {2, 2, 6, 6}}, LevelFill{"menu_value_profile_01", {2, 2, 4, 4}};
Ref<engine::ProgressBar> percentGauge(Rect place, Skin track = LevelTrack, Skin fill = LevelFill); // from 0 to 100

// Takes the touches of a rectangle and shows nothing.
inline Ref<Quad> touchArea(double width, double height) { return make<Quad>(width, height, 0, 0); }
// Darkens the whole screen and takes its touches; as dark as beneath a dialog unless told otherwise.
Ref<Quad> darkSheet(double alpha = 0.8);
