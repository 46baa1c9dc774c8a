/*
 * Fetches a full-length picture by its name and shows it on arrival; an answer to an earlier
 * request still calls its `done` but is not shown.
 */
#include "game/cards/charbigimage.h"
#include "game/cards/charslot_function.h"
#include "game/resources/pictures.h"
#include "game/resources/resourcemanager.h"

CharBigImage::CharBigImage(const CharInfoData& info, Callback<> done) { setData(info, std::move(done)); }

void CharBigImage::setData(const CharInfoData& info, Callback<> done)
{
    wanted_ = info.resourceCharId + "_2";
    const auto arrived = [this, name = wanted_, done](Texture picture) {
        if (name == wanted_) texture = std::move(picture); // one from the disk may be overtaken by one from memory
        done();
    };
    resources().getCharTexutre(wanted_, {this, arrived});
}

CharBigImage_PVP_VS::CharBigImage_PVP_VS(const CharInfoData& info, Callback<> done)
    : CharBigImage(info, std::move(done)), gradeLabel_(image(CharSlot_Function::getGradeLabelName(info.grade)))
{
}

void CharBigImage_PVP_VS::remove()
{
    // This class never adds the label to itself, so removing the picture alone would leave the
    // label behind.
    gradeLabel_->remove();
    CharBigImage::remove();
}
