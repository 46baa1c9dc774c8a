#pragma once
#include "engine/core/signal.h"
#include "engine/graphics/texture.h"
#include <filesystem>

namespace engine {

class FilmReader;
class Soundtrack;

// Plays a local MP4 file into a texture, with its sound, from the moment its first frame is ready until it is let go.
// It goes on while the display list is stopped and stands still while the game is in the background. All times are seconds.
class Video : public Owner {
public:
    explicit Video(std::filesystem::path);
    ~Video() override;

    // A listener may let the video go.
    Signal<> firstFrame; // `texture` and `duration` are there
    Signal<> seeked;     // the picture of the new position is there
    Signal<> finished;   // at the end, where the last picture stays; at once if the file is missing or damaged

    Texture texture() const { return frames_ ? frames_->texture() : nullptr; } // the same one throughout, as large as the film
    double duration() const { return duration_; }
    double position() const { return position_; }
    bool failed() const { return failed_; }

    void pause();
    void resume() { paused_ = false; }
    bool paused() const { return paused_; }
    void seek(double time); // a paused film stays paused; a finished one plays on from there
    bool seeking() const { return seeking_; }
    double volume() const;
    void volume(double);

private:
    struct Piece;
    void opened(Ref<FilmReader>);
    void advance(double seconds);
    void keepTime(double seconds);
    void decode(double time);
    void show(const Piece&);
    void finish();
    void announce(const Signal<>&);

    std::filesystem::path path_;
    Ref<FilmReader> reader_;
    const Ref<Bitmap> picture_ = make<Bitmap>(); // the worker's while it decodes
    Ref<Soundtrack> soundtrack_;
    std::optional<RenderTexture> frames_;
    double duration_ = 0, position_ = 0;
    bool hasSound_ = false, decoding_ = false, paused_ = false, finished_ = false, failed_ = false;
    bool seeking_ = false, seekOrdered_ = false; // asked for; handed to the worker
};

} // namespace engine
