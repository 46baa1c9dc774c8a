/*
 * Builds a box, its tick and its label under one touch panel.
 */
#include "game/ui/checkbox.h"
#include "game/resources/pictures.h"

namespace {

constexpr double LabelX = 77, Height = 60;

} // namespace

CheckBox::CheckBox(const std::string& label, double labelWidth)
{
    add(image("bt_checkbox1"));
    tick_ = add(image("bt_checkbox1_check"));
    const TextStyle style{.width = labelWidth, .height = Height, .size = 24, .colour = Palette::Text, .align = Align::Left};
    label_ = add(at(LabelX, 0, make<Text>(style, label)));
    // The panel spans box and label: 577 x 60 at the default label width of 500.
    createPanel(LabelX + labelWidth, Height);
}
