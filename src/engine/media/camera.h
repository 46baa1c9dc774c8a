#pragma once
#include "engine/core/signal.h"
#include "engine/graphics/texture.h"

namespace engine {

// A live picture: a device's own, of about the size that was asked for, or a picture or a looping MP4 film, fitted whole on black of
// exactly that size. It runs until it is let go. While the game is in the background the device is closed, and the last frame stays.
class Camera : public Owner {
public:
    struct Source {
        std::string name;
        const char* driver = nullptr; // one of FFmpeg's inputs for devices; none for a file
    };
    // The device or the file of that name, or without one the machine's first camera. None if there is no such thing.
    static std::optional<Source> find(const std::string& name);

    static constexpr int FrameRate = 30; // what a device is asked for
    Camera(Source, int width, int height);
    ~Camera() override;

    enum class Failure { Missing, Forbidden }; // the first also for what is damaged, taken by another program or unplugged

    // A listener may let the camera go.
    Signal<> firstFrame;    // `picture` and `frame` are there
    Signal<Failure> failed; // no more frames will come

    // The same one throughout. When the camera has been let go it keeps the last frame, and is free to be written on.
    const std::optional<RenderTexture>& picture() const { return frames_; }
    Ref<const Bitmap> frame() const { return frame_; } // what that shows now; opaque

private:
    class Feed;
    struct News;

    void advance(double seconds);
    void show(const News&);
    void close();

    const Ref<Feed> feed_;
    std::optional<RenderTexture> frames_;
    Ref<const Bitmap> frame_;
    double unread_ = 0; // seconds since the feed was last asked
    bool reading_ = false, failed_ = false;
};

} // namespace engine
