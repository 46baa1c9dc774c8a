/*
 * Plays a film by giving a worker one decoding job at a time. Once opened() has the reader,
 * advance() runs in each frame: it moves position_ through keepTime() and orders the next piece
 * with decode(), whose result comes back to show(). While decoding_ is set, the reader and
 * picture_ belong to the worker.
 */
#include "engine/media/video.h"
#include "engine/core/log.h"
#include "engine/media/filmreader.h"
#include "engine/media/soundtrack.h"
#include "engine/system/lifecycle.h"

namespace engine {

constexpr double SoundAhead = 0.5;    // so long the game may stall before it is heard
constexpr double AllowedDrift = 0.03; // the sound card takes its samples in lumps, which the picture should not follow

// What a worker has decoded for one step.
struct Video::Piece {
    bool hasPicture;
    std::vector<float> sound;
    bool last;
};

Video::Video(std::filesystem::path path) : path_(std::move(path)), soundtrack_(make<Soundtrack>())
{
    inBackground([path = path_] { return FilmReader::open(path); }, Callback<Ref<FilmReader>>(this, &Video::opened));
    Lifecycle::getInstance().deactivate.on(this, [this] { soundtrack_->running = false; }); // the next step may be long in coming
}

Video::~Video() { soundtrack_->stop(); }

void Video::pause()
{
    paused_ = true;
    soundtrack_->running = false;
}

void Video::seek(double time)
{
    if (failed_) return;
    position_ = time > 0 ? time : 0;
    if (duration_ > 0) position_ = std::min(position_, duration_);
    soundtrack_->restart(position_);
    seeking_ = true;
    // Clearing seekOrdered_ marks a job that is already under way as older than this jump.
    seekOrdered_ = finished_ = false;
}

double Video::volume() const { return soundtrack_->volume(); }

void Video::volume(double level) { soundtrack_->volume(level); }

void Video::opened(Ref<FilmReader> reader)
{
    if (!reader) {
        logWarning("Video", path_.filename().string(), " is missing or damaged");
        failed_ = true;
        return finish();
    }
    reader_ = std::move(reader);
    duration_ = reader_->duration();
    hasSound_ = reader_->hasSound();
    if (hasSound_) Mixer::getInstance().play(soundtrack_);
    Loop::getInstance().frame.on(this, &Video::advance);
}

void Video::advance(double seconds)
{
    const bool running = frames_ && !paused_ && !seeking_ && !finished_ && Lifecycle::getInstance().active();
    soundtrack_->running = running;
    if (running) keepTime(seconds);
    if (running && duration_ > 0 && position_ >= duration_) finish();
    if (decoding_ || finished_) return;
    if (running)
        decode(position_ + 1 / Loop::getInstance().frameRate); // it is shown in the next step
    else if (seeking_ || !frames_)
        decode(position_);
}

void Video::keepTime(double seconds)
{
    const double time = position_ + std::min(seconds, SoundAhead);
    // The mixer stops the soundtrack if there is no device. Its clock would then stand still, so
    // the step's own time counts.
    if (!hasSound_ || !soundtrack_->playing()) {
        position_ = time;
    } else if (Loop::getInstance().stepped()) {
        position_ = time;
        soundtrack_->follow(time);
    } else {
        const double heard = soundtrack_->time();
        // If 2.00 has been heard, a time of 2.10 is pulled back to 2.03, while 2.01 stays as it
        // is. The outer max keeps the picture from running backwards.
        position_ = std::max(position_, std::clamp(time, heard - AllowedDrift, heard + AllowedDrift));
    }
}

void Video::decode(double time)
{
    decoding_ = true;
    seekOrdered_ = seeking_;
    // The job holds its own references, so the reader and the bitmap outlive a video that is let
    // go meanwhile.
    const auto work = [reader = reader_, picture = picture_, time, seek = seeking_] {
        if (seek) reader->seek(time);
        return Piece{reader->pictureAt(time, *picture), reader->soundUntil(time + SoundAhead), reader->overAt(time)};
    };
    inBackground(work, Callback<const Piece&>(this, &Video::show));
}

void Video::show(const Piece& piece)
{
    decoding_ = false;
    // seeking_ stays set, so the next advance() orders a piece for the new position.
    if (seeking_ && !seekOrdered_) return; // it is from before the jump

    soundtrack_->append(piece.sound);
    if (piece.hasPicture) {
        if (!frames_) {
            frames_.emplace(picture_->width, picture_->height);
            announce(firstFrame);
        }
        frames_->write(*picture_);
    }
    if (std::exchange(seeking_, false)) announce(seeked);
    // If the first piece brings no picture, the film is over too.
    if (piece.last || !frames_) finish();
}

void Video::finish()
{
    position_ = duration_;
    // The exchange lets the signal go out only once until a seek clears the flag.
    if (!std::exchange(finished_, true)) announce(finished);
}

void Video::announce(const Signal<>& signal)
{
    betweenFrames({this, [&signal] { signal.emit(); }});
}

} // namespace engine
