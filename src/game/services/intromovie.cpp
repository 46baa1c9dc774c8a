/*
 * Plays the opening movie on the stage root while a screen-wide touch area on the overlay catches
 * taps; the film's end and a lifted tap share one handler.
 */
#include "game/services/intromovie.h"
#include "engine/display/stage.h"
#include "game/base/gameinfo.h"
#include "game/base/localmemory.h"
#include "game/services/moviecontroller.h"
#include "game/ui/look.h"

bool IntroMovie::isIntroView()
{
    const int version = json::integer(LocalRecord(LocalMemory::KEY_VERSION).load(), "version");
    // A stored 0 counts as unseen; with no known build number, another stored version counts as
    // seen.
    return version != 0 && gameInfo().buildNumber().value_or(version) == version;
}

void IntroMovie::init()
{
    auto& stage = engine::stage();
    player_ = stage.root->add(make<MovieController>());
    player_->finished.on(this, &IntroMovie::finish);
    player_->initPlayVideo(MovieController::openingMovie());

    // On the upper plane, so that a tap on a black bar counts too.
    stage.overlay->add(shared_from_this());
    const auto screen = add(engine::covering(touchArea(1, 1)));
    onFrame({this, [screen] { sized(gameInfo().NATIVE_WIDTH, gameInfo().NATIVE_HEIGHT, screen); }});
    touched.on(this, [this](const Touch& touch) {
        if (touch.lifted()) finish();
    });
}

void IntroMovie::finish()
{
    player_->pauseVideo();
    complete.emit();
}

void IntroMovie::remove()
{
    // The player is a child of the stage root, not of this container, so it must be discarded
    // separately.
    discard(player_);
    Container::remove();
}
