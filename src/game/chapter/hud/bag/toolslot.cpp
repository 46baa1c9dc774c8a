/*
 * Lays out the frame, the well, the icon and the tick once; after that `show` only swaps the icon
 * and switches the tick and the dimming. The slot decides nothing itself and takes its state from
 * `Tools::show`.
 */
#include "game/chapter/hud/bag/toolslot.h"
#include "game/resources/pictures.h"
#include "game/ui/getcolormatrixfilter.h"
#include "game/ui/look.h"

using engine::ColourMatrix;

namespace {

constexpr Skin Frame{"menu_img_item_slot", {20, 20, 90, 90}};
constexpr Rect Inside{10, 10, ToolSlot::Side - 20, ToolSlot::Side - 20};
constexpr uint32_t ShadowTint = 0x5D5850;
constexpr double ShadowBrightness = 0.2;

} // namespace

ToolSlot::ToolSlot()
{
    add(scale9(Frame, Side, Side));
    const auto well = add(at(Inside, image("menu_img_item_lock")));
    well->colour = 0; // only its shape: no place in the bag is locked
    well->alpha = 0.55;
    icon_ = add(make<Image>());
    check_ = add(at(Inside.centre(), centred(image("img_check"))));
    check_->visible = false;
}

void ToolSlot::show(const std::string& code, bool isSelect, bool shadow)
{
    tool_ = code;
    // A tool without a picture leaves the icon blank, but `tool()` still returns its code.
    icon_->texture = hasTexture(code) ? texture(code) : nullptr;
    if (icon_->texture) at(Inside, icon_);
    check_->visible = isSelect;
    // The filter is on the slot itself, so frame and tick are dimmed along with the icon.
    filter =
        shadow ? GetColorMatrixFilter::filterOf(ColourMatrix::brightness(ShadowBrightness).then(ColourMatrix::tint(ShadowTint))) : nullptr;
}
