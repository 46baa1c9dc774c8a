#pragma once
#include "engine/core/owner.h"
#include "engine/graphics/bitmap.h"
#include <filesystem>

struct SwsContext;
struct SwrContext;

namespace engine {

// Decodes a local MP4 file. It takes its time, so it is used on a worker, by one thread at a time. All times are seconds.
class FilmReader {
public:
    static Ref<FilmReader> open(const std::filesystem::path&); // none if it is missing or has no picture that can be decoded
    FilmReader();
    ~FilmReader();

    double duration() const;
    bool hasSound() const { return bool(sound_); }

    void fitInto(int width, int height); // from now on its pictures are as large as fits, in their own shape
    void seek(double time);
    // Writes the picture that is due at that time into the bitmap; false if it is still the one given before.
    bool pictureAt(double time, Bitmap&);
    // The next samples in the mixer's form, reaching about to that time. Where the film has no sound they are silence.
    std::vector<float> soundUntil(double time);
    // Whether nothing is left to see or hear at that time, which in a file that is cut off comes before its duration.
    bool overAt(double time) const;

private:
    // Each track reads the file for itself, so that the sound can run ahead without pictures piling up.
    std::unique_ptr<class FilmTrack> pictures_, sound_;
    SwsContext* scaler_ = nullptr;
    SwrContext* resampler_ = nullptr;
    int width_ = 0, height_ = 0;
    bool pictureGiven_ = false;
    int64_t soundGiven_ = 0; // in samples of one speaker, from the start of the film
};

} // namespace engine
