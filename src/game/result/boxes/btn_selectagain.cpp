/*
 * Lays out a button that carries its price beside its label. The price is read once, while the
 * button is built, so the chapter must be set in `run()` by then; without one it is 0.
 */
#include "game/result/boxes/btn_selectagain.h"
#include "game/player/chapterrun.h"
#include "game/player/shopdata.h"
#include "game/ui/pricetag.h"

namespace {

constexpr ButtonText OneMore{64};
constexpr auto Look = ButtonTypeE.as(Btn_selectAgain::type).labelled(OneMore);
constexpr double TagCentre = 89, LabelMargin = 10;

} // namespace

Btn_selectAgain::Btn_selectAgain() : BaseButton(Look), price(run().nowChapterInfo ? run().nowChapterInfo->rewardPrice : 0)
{
    const auto tag = add(make<PriceTag>(PriceType::CUBIC, price));
    // The label takes what the tag leaves: a tag 60 wide spans 59 to 119, so the label starts at
    // 119.
    at(TagCentre - tag->width() / 2, (Look.height - tag->height()) / 2, tag);
    label_->x = tag->x + tag->width();
    label_->width(Look.width - label_->x - LabelMargin);
    label_->style.colour = 0xC9BCA9;
}
