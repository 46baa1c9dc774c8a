#pragma once
#include "engine/core/loop.h"
#include "engine/graphics/bitmap.h"
#include "game/base/prelude.h"
#include <stop_token>

// Makes the ghost photo: one of four filters over what the camera took, and on that a picture of the ghost that was caught.
// The work is done on another thread, so the wait popup keeps moving.
class ComposeManager : public Service<ComposeManager> {
public:
    static constexpr int NoGhost = -1;

    // Works on a copy of the camera's last capture; `ghostCode` finds a row of the table Ghost. Calls back once, whatever is missing:
    // the row, a picture, the face finder. Only a photo that shows a ghost goes to the camera roll.
    void composeImage(bool isSuccess, int ghostCode, Callback<> done);
    // From the callback until the next compose or `remove`. None if the camera had taken nothing.
    Ref<const engine::Bitmap> getComposeBitmapData() const { return composed_; }
    // Gives up a compose that is under way, with its face finder, and lets go of the photo. A photo being saved is still saved.
    void remove();

    static void savePNGFile(Ref<const engine::Bitmap>); // to the camera roll
    // For a photo that the camera roll has refused: writes it into "DCIM" and tells the gallery. It is handed in because the player
    // may have left the page, or taken the next one, by the time of the refusal. On a full disk it asks them to make room, and tries again.
    void saveFilePNGbyFileObject(Ref<const engine::Bitmap>);

private:
    Ref<const engine::Bitmap> composed_;
    Owner composing_;
    std::stop_source giveUp_;
    std::stop_callback<std::function<void()>> atQuit_{engine::Loop::getInstance().ending(), [this] { giveUp_.request_stop(); }};
};
