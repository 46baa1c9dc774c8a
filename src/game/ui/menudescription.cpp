/*
 * Builds the tooltip anew for each request and clears it on a touch or when its time is up.
 * `setData` measures the text first, since the box, its rim and their place all follow from that
 * size. Both it and `hide` renew `showing_`, so that the timer of an earlier showing cannot close
 * a later one.
 */
#include "game/ui/menudescription.h"
#include "engine/display/stage.h"
#include "game/base/gameinfo.h"
#include "game/guide/texts.h"
#include "game/resources/gamesound.h"
#include "game/resources/pictures.h"
#include "game/ui/look.h"

namespace {

constexpr auto TooltipSound = "Sound_20";
constexpr double RightEdge = GameInfo::GAME_WIDTH - 40;
constexpr double Edge = 1; // a line about the box, which would else be lost on the dark pages

} // namespace

MenuDescription::MenuDescription()
{
    visible = touchable = false;
    engine::stage().root->touched.on(this, [this](const Touch& touch) {
        if (touch.phase == Touch::Began) hide();
    });
}

void MenuDescription::setData(const MenuDescriptionRequest& request)
{
    removeChildren();
    const auto box = add(image("bg_black"));
    const auto text = add(make<Text>(TextStyle{.size = 20, .align = Align::Left, .vAlign = VAlign::Top}, transDesc(request.desc)));
    const auto arrow = add(at(request.fX, request.fY, image("common_box_point")));
    const bool below = request.dir == "bottom";
    arrow->alignPivot(0, 1);
    // The pivot is at the arrow's lower edge, so the flip makes it hang below the point instead of
    // standing above it.
    arrow->scaleY = below ? -1 : 1;

    const double width = text->width() + 2 * H_MARGIN, height = text->height() + 2 * V_MARGIN;
    const double top = below ? request.fY + arrow->height() : request.fY - arrow->height() - height;
    // A box 200 wide whose point is 30 short of `RightEdge` moves 170 to the left, while the arrow
    // stays at the point.
    at(Rect{std::min(request.fX, RightEdge - width), top, width, height}, box);
    addAt(0, at(box->x - Edge, top - Edge, make<Quad>(width + 2 * Edge, height + 2 * Edge, Palette::Amber)));
    at(box->x + H_MARGIN, box->y + V_MARGIN, text);

    effectSound(TooltipSound);
    visible = true;
    showing_.renew();
    engine::after(DELAY / 1000, {&showing_, [this] { hide(); }});
}

void MenuDescription::hide()
{
    showing_.renew();
    visible = false;
    removeChildren();
    detach();
}
