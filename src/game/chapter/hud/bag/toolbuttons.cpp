/*
 * Restyles a button in place, so that its listeners and its position stay as they are.
 */
#include "game/chapter/hud/bag/toolbuttons.h"
#include "game/resources/pictures.h"

namespace {

constexpr auto GreySkin = "btn_mixing_03";
constexpr uint32_t GreyLabel = 0x979696;

} // namespace

ToolButton::ToolButton(const char* skin, GameText label, double labelSize)
    : BaseButton(ButtonLook{ButtonType::CLOSE_BUTTON, {skin}}.labelled(label, labelSize).sounding("")), skin_(skin)
{
}

void ToolButton::enable(bool usable)
{
    touchable = usable;
    // Goes back to the skin given at construction, so a skin set by `dress` is lost when `enable`
    // is called.
    skins(image(usable ? skin_ : GreySkin));
    label_->style.colour = usable ? Palette::Text : GreyLabel;
}

void ToolButton::dress(const char* skin, const char* downSkin, GameText label)
{
    skins(image(skin), image(downSkin));
    setText(label());
}
