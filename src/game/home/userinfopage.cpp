/*
 * Puts the home page together in two steps: the main character's picture first, then, when that
 * calls back, the shading, frame, plate and stats. `objectList_` gathers the parts in that order,
 * and `attachObject` is called once the last has been added.
 */
#include "game/home/userinfopage.h"
#include "game/cards/charbigimage.h"
#include "game/cards/equipcharinfoslot.h"
#include "game/cards/statusbar.h"
#include "game/player/playerdatamanager.h"
#include "game/progress/maildatamanager.h"
#include "game/resources/pictures.h"
#include "game/ui/buttonmanager.h"

namespace {

constexpr Point PicturePlace{62, 28}, PlatePlace{609, 150};
constexpr Rect StatFrame{609, 262, 650, 320};
constexpr Rect Dusk{0, 540, 1280, 180}; // the figure sinks into it, which gives the bottom bar a quiet ground
constexpr Skin StatSkin{"menu_bg_value4", {15, 15, 70, 70}};
constexpr double LineInset = 19;

Ref<Image> decoLine(double y, bool mirrored)
{
    const auto line = at(StatFrame.centre().x, y, centred(image("common_line_deco")));
    // The image is centred on its point, so the negative scale flips it without moving it.
    line->scaleY = mirrored ? -1 : 1;
    return line;
}

} // namespace

void UserInfoPage::init()
{
    // Without a main character there is no picture to wait for, so the second step follows at once
    // and hands the empty card on to the plate and the stats.
    if (const Card& card = player().equipCharData)
        objectList_.push_back(at(PicturePlace, make<CharBigImage>(card->charInfo(), Callback<>{this, &UserInfoPage::showCharacter})));
    else
        showCharacter();

    if (MailDataManager::getInstance().needToPopup) sendClick({ButtonType::MAIL_BUTTON});
}

void UserInfoPage::showCharacter()
{
    const Card& card = player().equipCharData;
    objectList_.push_back(at(Dusk, image("menu_bg_bottom")));
    objectList_.push_back(at(StatFrame, scale9(StatSkin)));
    // The lines lie 19 inside the frame, at 262 + 19 = 281 and 582 - 19 = 563, and the lower one
    // mirrors the upper.
    objectList_.push_back(decoLine(StatFrame.y + LineInset, false));
    objectList_.push_back(decoLine(StatFrame.bottom() - LineInset, true));
    objectList_.push_back(at(PlatePlace, make<EquipCharInfoSlot>(card, EquipCharInfoSlot::Long)));
    objectList_.push_back(at(StatFrame.x, StatFrame.y, make<StatusBarList>(card)));
    attachObject();
}
