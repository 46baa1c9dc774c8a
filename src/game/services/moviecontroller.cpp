/*
 * Shows an engine video as an image and reports its end once. Opening a file replaces the video
 * object; its first frame supplies the texture, and a frame handler watches the position for cue
 * points and the end. Seeking finishes later, and the video then resumes by itself. The opening
 * movie's variant adds a hidden start and a timer that opens the file again while no picture has
 * come.
 */
#include "game/services/moviecontroller.h"
#include "engine/display/stage.h"
#include "engine/media/video.h"
#include "game/base/constants.h"
#include "game/base/gameinfo.h"
#include "game/resources/resourcemanager.h"

namespace {

constexpr double EndMargin = 0.1, UnseenSeconds = 0.5;
constexpr double RetryDelay = 2000; // milliseconds

} // namespace

void MovieControllerv::initPlayVideo(engine::Path file, bool bOption)
{
    // Dropping the old video first makes the new one start at full volume; playVideo() called
    // directly carries the old volume over.
    stop();
    mayFillScreen_ = bOption;
    playVideo(std::move(file));
}

void MovieControllerv::playVideo(engine::Path file)
{
    const double volume = video_ ? video_->volume() : 1;
    file_ = std::move(file);
    over_ = false;
    video_ = make<engine::Video>(file_);
    video_->volume(volume);
    video_->firstFrame.on(this, [this] { texture = video_->texture(); });
    video_->seeked.on(this, &MovieControllerv::resumeVideo);
    video_->finished.on(this, &MovieControllerv::finish);
    onFrame({this, &MovieControllerv::watchTime});
    gameInfo().IS_SEND_TO_BACKGROUND = true;
}

void MovieControllerv::remove()
{
    stop();
    Image::remove();
}

void MovieControllerv::stop()
{
    // A player without a video leaves the shared background flag alone.
    if (!video_) return;
    video_ = nullptr;
    texture = nullptr;
    gameInfo().IS_SEND_TO_BACKGROUND = false;
}

Rect MovieControllerv::screenArea() const
{
    const GameInfo& game = gameInfo();
    return game.isMovieFullSize && mayFillScreen_ ? Rect{0, 0, game.NATIVE_WIDTH, game.NATIVE_HEIGHT} : engine::stage().viewport();
}

void MovieControllerv::watchTime()
{
    // A cue is removed as it is passed, so resuming does not pause at it again. Cues passed within
    // one frame make a single stop.
    for (; !cuePoints.empty() && getTime() > cuePoints.front(); cuePoints.pop_front()) pauseVideo();
    // A film of 30 seconds ends here from about 29.9. An unknown length is 0 and must not count as
    // the end.
    if (getDuration() > 0 && getDuration() - getTime() <= EndMargin) finish();
}

void MovieControllerv::finish()
{
    pauseVideo();
    if (video_ && video_->failed()) resources().dropDamaged(file_);
    // Both the frame check and the video's own signal can lead here, so the flag lets one of them
    // through.
    if (!std::exchange(over_, true)) finished.emit();
}

double MovieControllerv::getTime() const { return video_ ? video_->position() : 0; }
double MovieControllerv::getDuration() const { return video_ ? video_->duration() : 0; }
bool MovieControllerv::isPuase() const { return video_ && video_->paused(); }
bool MovieControllerv::isSeekComplete() const { return !video_ || !video_->seeking(); }

void MovieControllerv::pauseVideo()
{
    if (video_) video_->pause();
}

void MovieControllerv::resumeVideo()
{
    if (video_) video_->resume();
}

void MovieControllerv::seekingVideo(double time)
{
    // After a seek the end can be reached, and reported, once more.
    over_ = false;
    if (video_) video_->seek(time);
}

void MovieControllerv::beginVideo()
{
    pauseVideo();
    seekingVideo(0);
}

void MovieControllerv::restartVideo()
{
    // Read before the file is reopened, since the new video starts from its beginning.
    const double time = getTime();
    initPlayVideo(file_, mayFillScreen_);
    seekingVideo(time);
}

void MovieControllerv::checkSound() { gameInfo().isMovieSound ? soundon() : mute(); }

void MovieControllerv::soundon()
{
    if (video_ && gameInfo().isMovieSound) video_->volume(1);
}

void MovieControllerv::mute()
{
    if (video_) video_->volume(0);
}

engine::Path MovieController::openingMovie() { return engine::Files::getInstance().application / VideoURL::VIDEO_OPENNING; }

void MovieController::initPlayVideo(engine::Path file, bool bOption)
{
    MovieControllerv::initPlayVideo(std::move(file), bOption);
    visible = false;
    onFrame({this, &MovieController::reveal});
    // Ends the wait of an earlier attempt, so that its timer cannot restart this one.
    attempt_.renew();
    engine::setTimer(RetryDelay, {&attempt_, [this] { retry(); }});
    // A film that has finished, or failed, is not started over.
    finished.on(&attempt_, [this] { attempt_.end(); });
}

void MovieController::reveal()
{
    if (getTime() >= UnseenSeconds) visible = true;
}

void MovieController::retry()
{
    // This goes through the override above, which sets the timer again, so attempts repeat until a
    // picture comes or the film finishes.
    if (!texture && !ended()) initPlayVideo(file_);
}
