/*
 * Builds a section heading: the base lays down the band and the dot, and each derived type adds
 * its title as text or as a picture.
 */
#include "game/ui/caption_dot.h"
#include "game/resources/pictures.h"
#include "game/ui/look.h"

namespace {

constexpr int GradientLayer = 0;
const TextStyle TitleStyle{.height = 26, .size = 24, .colour = Palette::Text, .align = Align::Left};

} // namespace

CaptionBand::CaptionBand()
{
    add(sized(363, 52, image("chapter_title_bg")));
    add(at(35, 19, image("common_dot2")));
}

// The layer number puts the light behind the band, though it is made later.
void CaptionBand::setGradient() { put(GradientLayer, at(-50, -20, image("menu_bg_text_deco")))->alpha = 0.7; }

Caption_dot::Caption_dot(const std::string& title) { add(at(57, 13, make<Text>(TitleStyle, title))); }

Caption_dot_Image::Caption_dot_Image(Texture title) { add(at(53, 9, make<Image>(std::move(title)))); }
