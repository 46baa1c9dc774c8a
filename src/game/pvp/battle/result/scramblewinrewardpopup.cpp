/*
 * Builds a popup around one picture: `init` makes the frame, the words and the OK button, and
 * `setData` puts the picture in. OK tells its listeners first and closes the popup after that.
 */
#include "game/pvp/battle/result/scramblewinrewardpopup.h"
#include "game/resources/pictures.h"

namespace {

constexpr PopupText KeycutWon{92}, ItIsInTheAlbum{93};

constexpr Rect Shade{2, 42, 736, 332}, Picture{238, 116, 264, 152};
constexpr double DescriptionY = 284;

} // namespace

void ScrambleWinRewardPopup::init()
{
    popupType = PopupType::ACQUIRE_SHOPITEM_POPUP;
    setBg(740, 497);
    // Inserted at the index of the title's background, so that the shade lies beneath the title.
    popupContainer_->addAt(popupContainer_->indexOf(titleBG_.get()), at(Shade, image("common_bg_gradient")));
    setPopupTitle(KeycutWon());
    addText({.height = 80, .size = 26, .leading = 6}, DescriptionY, ItIsInTheAlbum());
    addButton(OKButton, Place::Middle, {this, &ScrambleWinRewardPopup::ok});
}

void ScrambleWinRewardPopup::setData(const std::string& pictureName)
{
    // The old picture goes first, so a second call does not stack two; an empty name leaves none.
    discard(picture_);
    if (!pictureName.empty()) picture_ = popupContainer_->add(at(Picture, image(pictureName)));
}

void ScrambleWinRewardPopup::ok(const ButtonClickData& click)
{
    button_click.emit(click);
    close();
}
