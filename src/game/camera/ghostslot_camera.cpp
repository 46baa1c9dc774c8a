/*
 * Lays out the card of a caught ghost from its data, once, in the constructor. Later children lie
 * over earlier ones, so the frame comes first and the name's plate before the name; the four stats
 * then take their places from one table.
 */
#include "game/camera/ghostslot_camera.h"
#include "game/cards/charinfoslot.h"
#include "game/cards/numberingimage.h"
#include "game/guide/stattexts.h"
#include "game/resources/pictures.h"
#include "game/ui/label.h"
#include "game/ui/look.h"

namespace {

using GhostSlot = CharInfoSlot; // made from a table record, it is ground, portrait, badge and outline, and nothing else

constexpr Skin Frame{"menu_bg_value4", {15, 15, 70, 70}};
constexpr Point Size{431, 585}, PlatePlace{2, 12}, NamePlace{2, 55}, PicturePlace{130, 139};
constexpr Rect Divider{5, 408, 423, 42};
constexpr double NameHeight = 45, NameSize = 36, StatNameSize = 23;
constexpr uint32_t NameColour = 0xD1C0A5;

constexpr struct {
    int stat;
    Rect name;
    Point value;
} Stats[] = {
    {StatInfo::ACTION, {26, 442, 80, 60}, {131, 460}},
    {StatInfo::POINTER, {206, 442, 80, 60}, {315, 460}},
    {StatInfo::SENSE, {26, 499, 80, 60}, {131, 519}},
    {StatInfo::CONVERSATION, {206, 499, 80, 60}, {315, 519}},
};

} // namespace

GhostSlot_Camera::GhostSlot_Camera(const CharInfoData& ghost)
{
    touchable = false;
    add(scale9(Frame, Size.x, Size.y));
    const auto plate = add(at(PlatePlace, image("camera_card_name")));
    add(at(Divider.centre(), centred(image("common_line_deco"))))->width(Divider.width);
    add(label({NamePlace.x, NamePlace.y, plate->width(), NameHeight}, NameSize, NameColour, ghost.charName));
    // The picture is 172 wide, so 130 + 86 = 216 puts its middle on that of the 431-wide frame.
    add(at(PicturePlace, make<GhostSlot>(ghost)));
    // The same stat number finds the name, the colour and the value in statData.
    for (const auto& [stat, name, value] : Stats) {
        add(label(name, StatNameSize, StatInfo::getstatNameColor(stat), StatInfo::getstatName(stat), Align::Right));
        const auto number = add(at(value, make<NumberingImage>()));
        number->show_num(ghost.statData[stat]);
        // Keeps the number's left edge at its place, however many digits it has.
        number->pivotX = 0;
    }
}
