/*
 * Builds the sell mode bar once, closed, and from then on only switches its visibility and
 * rewrites its two figures. Opening touches nothing but the visibility, so `setData` has to follow
 * each change of the picks; closing puts both figures back to 0. The bar sells nothing itself:
 * taps are left to whoever listens to the public `sellButton`.
 */
#include "game/growth/lists/menuselldisplay.h"
#include "game/base/formatting.h"
#include "game/resources/pictures.h"

namespace {

constexpr ButtonText PickToSell{9}, SellLabel{10}, StopPicking{11}, Picked{62}, Proceeds{63};

constexpr uint32_t LightRed = 0xFFB4A6; // the palette's own would sink into the wine-red skin
constexpr ButtonLook Red{.skin = {"select_sell_bt"}, .labelColour = LightRed},
    Grey{.skin = {"select_sell_bt_dis"}, .labelColour = Palette::Quiet};
// The order has to follow the enum: Select, Cancel, Sell. A new role needs its entry here too, or
// the constructor would read past the end.
constexpr ButtonLook Looks[] = {Red.labelled(PickToSell, 22), Grey.labelled(StopPicking, 22), Red.labelled(SellLabel, 24)}; // by role

constexpr Skin Background{"menu_sell_box_bg", {3, 10, 76, 69}};
constexpr double Width = 736, Height = 83, CountX = 44, TotalX = 280, DotOffset = 14, FigureOffset = 104;
constexpr Point ButtonPlace{549, 11};
const TextStyle Label{.width = 98, .height = Height, .size = 20, .colour = Palette::Text, .align = Align::Left};
const TextStyle Figure{.width = 130, .height = Height, .size = 28, .align = Align::Left};

} // namespace

SellModeButton::SellModeButton(Role role) : BaseButton(Looks[role]) { }

MenuSellDisplay::MenuSellDisplay()
{
    add(scale9(Background, Width, Height)); // touchable, or a tap between the figures would pick the card beneath the bar
    count_ = addFigure(CountX, Picked(), Palette::Cream);
    total_ = addFigure(TotalX, Proceeds(), Palette::Gold);
    add(at(ButtonPlace, sellButton));
    close();
}

Ref<Text> MenuSellDisplay::addFigure(double x, const std::string& label, uint32_t colour)
{
    // `x` is the label's left edge. For the count at 44 the 98-wide label ends at 142, and the
    // figure starts at 148.
    add(at(x - DotOffset, Height / 2, untouchable(centred(image("common_dot2")))));
    add(at(x, 0, make<Text>(Label, label)));
    const auto figure = add(at(x + FigureOffset, 0, make<Text>(Figure)));
    figure->style.colour = colour;
    return figure;
}

void MenuSellDisplay::setData(size_t count, double total)
{
    // Three picks read as 3/10. The limit is only shown here, not enforced.
    count_->text(concat(count, "/", MostPicks));
    total_->text(insertComma(total));
}

void MenuSellDisplay::close()
{
    visible = false;
    count_->text("0");
    total_->text("0");
}
