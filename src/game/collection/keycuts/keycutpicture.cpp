/*
 * Draws a keycut inside a frame and can swap it for another. The frame is built once, while `show`
 * replaces what lies in a container above it.
 */
#include "game/collection/keycuts/keycutpicture.h"
#include "game/progress/gamecollectmanager.h"
#include "game/resources/pictures.h"

constexpr Rect FrameGrid{10, 10, 80, 80};
constexpr double Rim = 3;

bool isCollected(const std::string& keycutCode) { return GameCollectManager::getInstance().checkCompleteMap(keycutCode); }

KeycutPicture::KeycutPicture(double width, double height, Rect lock) : picture_{Rim, Rim, width, height}, lock_(lock)
{
    // The rim adds to the size passed in: 250 by 134 gets a frame of 256 by 140, with the picture
    // at 3, 3.
    add(scale9("img_keycut_bg", FrameGrid, width + 2 * Rim, height + 2 * Rim));
    shown_ = add(make<Container>());
}

void KeycutPicture::show(Texture picture, bool locked)
{
    shown_->removeChildren();
    shown_->add(at(picture_, make<Image>(std::move(picture))));
    if (!locked) return;
    shown_->add(at(picture_, image("img_collection_disable")));
    shown_->add(at(lock_, image("img_keycut_disable_icon")));
}
