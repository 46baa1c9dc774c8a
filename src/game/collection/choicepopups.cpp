/*
 * Shows a dialog with two buttons that lead to the albums, plain or over a picture. The caller
 * hands in two callbacks through setFunction, and `init` places the buttons and listens to their
 * clicks. A click reaches `choose` one step later, which runs the callback of that button and then
 * closes the dialog. The variant with a picture builds on the plain `init` and slips its picture
 * in when the texture has come.
 */
#include "game/collection/choicepopups.h"
#include "game/base/gameinfo.h"
#include "game/guide/menurecords.h"
#include "game/resources/pictures.h"
#include "game/resources/resourcemanager.h"
#include "game/ui/buttonmanager.h"

namespace {

constexpr auto General = "일반", Hidden = "히든";

constexpr Point Middle{GameInfo::GAME_WIDTH / 2, GameInfo::GAME_HEIGHT / 2};
// ButtonAside is the distance of either button from the middle, so the gap between the two is 200.
constexpr double ButtonAside = 100, BadgeRight = 112, PictureWidth = 1000;
constexpr auto Choice = ButtonTypeA.sized(101, 88).labelled({}, 20).marked(NewMark::bCollectionButton).with(&ButtonLook::markPulses, false);

} // namespace

CollectionButton::CollectionButton(const char* type, const char* title) : BaseButton(Choice.as(type))
{
    addAt(indexOf(label_.get()), image("collection_choice_face")); // the dark title needs a light ground
    label_->style.colour = 0x311C11;
    setText(title);
}

void CollectionButton::layOut()
{
    BaseButton::layOut();
    // Keeps the right edge of the badge at 112 whatever its width: a badge 30 wide starts at 82.
    // There may be no badge image at all.
    if (markImage_) markImage_->x = BadgeRight - markImage_->width();
}

CollectionButton_type1::CollectionButton_type1() : CollectionButton(type, General) { }

CollectionButton_type2::CollectionButton_type2() : CollectionButton(type, Hidden) { }

void SelectCollectionTypePopup::init()
{
    setBg(GameInfo::GAME_WIDTH, GameInfo::GAME_HEIGHT);
    titleBG_->visible = false;
    const double top = Middle.y - Choice.height / 2;
    // The order must match `chosen_`: index 0 runs the first callback of setFunction, index 1 the
    // second.
    buttons_ = {attachContainer(onBus(make<CollectionButton_type1>()), Middle.x - ButtonAside - Choice.width, top),
                attachContainer(onBus(make<CollectionButton_type2>()), Middle.x + ButtonAside, top)};
    // A step later, as the menu may take one to open the album that has been chosen: the dialog goes after that.
    for (const int which : {0, 1})
        buttons_[which]->button_click.on(this, [this, which] { engine::later({this, [this, which] { choose(which); }}); });
}

void SelectCollectionTypePopup::choose(int which)
{
    chosen_[which]();
    close();
}

void KeycutInfoPopup::init()
{
    SelectCollectionTypePopup::init();
    const auto keycuts = KeycutWorker::getKeycuts();
    // With no keycuts nothing is requested, and the dialog keeps its buttons without a picture.
    if (!keycuts.empty()) resources().getKeycutTexutre(keycuts.front().resource, {this, &KeycutInfoPopup::showPicture});
}

// Beneath the buttons, whenever it comes.
void KeycutInfoPopup::showPicture(Texture arrived)
{
    if (!arrived) return;
    const auto picture = at(Middle, centred(scaledToWidth(PictureWidth, make<Image>(std::move(arrived)))));
    // Taking the index of the first button moves the buttons up; a plain `add` would lay the late
    // picture over them.
    popupContainer_->addAt(popupContainer_->indexOf(buttons_[0].get()), picture);
}
