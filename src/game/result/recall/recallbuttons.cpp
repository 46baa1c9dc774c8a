/*
 * Builds the recall screen's foot buttons from the shared D button type, setting the label's
 * colour and, for the paid one, a price tag with the amount kept beside it as a number.
 */
#include "game/result/recall/recallbuttons.h"
#include "game/ui/pricetag.h"

namespace {

constexpr ButtonText FinishNow{120};

constexpr uint32_t LabelColour = 0xCEBA8F;
constexpr double TagX = 70, LabelX = 158, LabelWidth = 130;

} // namespace

Btn_recallCancel::Btn_recallCancel(GameText label) : BaseButton(ButtonTypeD.as(ButtonType::RECALL_CANCEL).labelled(label))
{
    label_->style.colour = LabelColour;
}

Btn_directComplete::Btn_directComplete(int priceType, int price)
    : BaseButton(ButtonTypeD.as(ButtonType::RESULT_GACHA_2ND).labelled(FinishNow)), tag_(add(make<PriceTag>(priceType, 0)))
{
    at(TagX, (ButtonTypeD.height - tag_->height()) / 2, tag_);
    label_->x = LabelX;
    label_->width(LabelWidth);
    label_->style.align = Align::Left;
    label_->style.colour = LabelColour;
    // The tag was built with 0, so this sets both the text shown and the credit() a caller
    // compares with the balance.
    setPrice(price);
}

void Btn_directComplete::setPrice(int price)
{
    credit_ = price;
    tag_->setText(concat(price));
}
