/*
 * Turns a finished tap into a sound and a signal, and gives labelled tabs a plain and a lit look.
 * Both skins exist from the start, and `light` only swaps which one is visible.
 */
#include "game/ui/menupagetab.h"
#include "game/resources/gamesound.h"

constexpr auto TabSound = "Sound_06";

void MenuPageTab::complete()
{
    effectSound(TabSound);
    select_ui_panel.emit(tabIndex);
}

LabelTab::LabelTab(const std::string& label, double width, double height, const Look& look) : look_(look)
{
    constexpr double Margin = 10;
    normal_ = add(scale9(look.normal, width, height));
    selected_ = add(scale9(look.selected, width, height));
    label_ = add(at(Margin, 0, make<Text>(TextStyle{.width = width - 2 * Margin, .height = height, .size = look.size}, label)));
    light(false);
}

void LabelTab::light(bool lit)
{
    normal_->visible = !lit;
    selected_->visible = lit;
    label_->style.colour = lit ? look_.litColour : look_.colour;
}

void LabelTab::tochedBegan()
{
    if (look_.litWhilePressed) light(true);
}

void LabelTab::tochedEnded()
{
    // A finished tap has run `complete` before this, so a tab selected by it stays lit, while an
    // abandoned tap falls back to the former look.
    if (look_.litWhilePressed) light(isSelected_);
}
