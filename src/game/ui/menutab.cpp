#include "game/ui/menutab.h"
#include "game/resources/pictures.h"

constexpr uint32_t LitColour = 0xCFA972;

MenuTab::MenuTab(const std::string& label) : LabelTab(label, Width, Height, {"login_bt1"}, {"login_bt2"})
{
    label_->style.size = 20;
    light(false);
}

void MenuTab::light(bool lit)
{
    LabelTab::light(lit);
    label_->style.colour = lit ? LitColour : Palette::Text;
}

void MenuTab::newMark(bool shown)
{
    discard(mark_);
    if (shown) (mark_ = add(at(Width - 5, 0, untouchable(image("menu_icon_new")))))->alignPivot(1, 0);
}
