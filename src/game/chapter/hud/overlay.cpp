/*
 * Gives the chapter's overlays their common ground: a curtain that catches touches, a tap handler
 * and the opening of a fresh sheet.
 */
#include "game/chapter/hud/overlay.h"
#include "game/resources/pictures.h"
#include "game/ui/look.h"

Ref<Container> curtain(const std::string& picture, double alpha)
{
    const auto sheet = make<Container>();
    // The picture above it is untouchable, so the touches land on this sheet.
    sheet->add(darkSheet(0));
    sheet->add(at(WholeStage, untouchable(image(picture))))->alpha = alpha;
    return sheet;
}

void onTap(DisplayObject& object, Callback<> tapped)
{
    object.touched.on(&object, [tapped](const Touch& touch) {
        if (touch.lifted()) tapped();
    });
}

void fitLines(const std::vector<Ref<Text>>& lines, double width)
{
    // Starting from the width itself keeps the factor at 1 or less, so short lines do not grow.
    // For 1100 and a longest line of 1375 all sizes are multiplied by 0.8.
    double longest = width;
    for (const auto& line : lines) longest = std::max(longest, line->width());
    for (const auto& line : lines) line->style.size *= width / longest;
}

void Overlay::open(const std::string& picture, double alpha, Callback<> tapped)
{
    close();
    sheet_ = add(make<Container>());
    onTap(*sheet_->add(curtain(picture, alpha)), std::move(tapped));
}
