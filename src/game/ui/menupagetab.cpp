#include "game/ui/menupagetab.h"
#include "game/resources/gamesound.h"

constexpr auto TabSound = "Sound_06";

void MenuPageTab::complete()
{
    effectSound(TabSound);
    select_ui_panel.emit(tabIndex);
}

LabelTab::LabelTab(const std::string& label, double width, double height, Skin normal, Skin selected)
{
    constexpr double Margin = 10;
    normal_ = add(scale9(normal, width, height));
    selected_ = add(scale9(selected, width, height));
    label_ = add(at(Margin, 0, make<Text>(TextStyle{.width = width - 2 * Margin, .height = height, .size = 24}, label)));
    light(false);
}

void LabelTab::light(bool lit)
{
    normal_->visible = !lit;
    selected_->visible = lit;
    label_->style.colour = lit ? Palette::Cream : Palette::Quiet;
}
