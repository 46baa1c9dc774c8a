#pragma once
#include "engine/display/image.h"

namespace engine {

// Pictures shown one after the other on the scheduler's time: `make<Flipbook>(assets.getTextures("card_bright_"), 24)`.
// It stands on its first frame until it is played, and costs nothing while it stands.
class Flipbook : public Image {
public:
    Flipbook(std::vector<Texture> frames, double framesPerSecond);

    bool loop = true;   // else it stops on its last frame
    Signal<> passEnded; // each time the last frame has been shown for its time

    void play(); // from where it stands; from the first frame if it has run to its end
    void pause();
    bool playing() const { return playing_; }

    size_t currentFrame() const;
    void currentFrame(size_t);

private:
    void advance(double seconds);
    void seek(double position);

    std::vector<Texture> frames_;
    double framesPerSecond_;
    double position_ = 0; // in frames
    bool playing_ = false;
};

} // namespace engine
