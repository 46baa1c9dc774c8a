/*
 * Brings pictures from a device, a film or a still to the game. While the game is active, steps of
 * the loop add up the time and send one read at a time to a worker. There the feed opens its lens
 * when it has none and asks it for a picture, which then comes back to be written to the render
 * texture. The jobs share the feed, so it can outlive the camera. Its mutex guards the lens, and
 * its flag settles whether a late job may still open or close it.
 */
#include "engine/media/camera.h"
#include "engine/core/loop.h"
#include "engine/media/decoder.h"
#include "engine/media/filmreader.h"
#include "engine/system/capturedevices.h"
#include "engine/system/lifecycle.h"
#include <atomic>
#include <cstring>
#include <fstream>
#include <mutex>

namespace engine {
namespace {

using Failure = Camera::Failure;

constexpr uint32_t Black = 0xFF000000;
constexpr double LongestStep = 0.5; // of a film, however long the game has stalled
constexpr int MostFramesAStep = 4;  // of a device that has run ahead: it is caught up with over a few steps

// One source while it is open. It is used on a worker, and never waits for a frame.
struct Lens {
    virtual ~Lens() = default;
    virtual Bitmap look(double secondsLater) = 0; // empty while there is nothing new

    std::optional<Failure> failure;
};

class PictureLens : public Lens {
public:
    PictureLens(const Path& file, int width, int height) : whole_(width, height, Black)
    {
        const auto picture = decodePicture(readFile(file).value_or(""));
        if (!picture) {
            failure = Failure::Missing;
            return;
        }
        // The smaller ratio lets the picture fit whole: 400 by 200 into 200 by 200 gives 0.5, so
        // it is drawn 200 by 100 with 50 rows of black above and below.
        const double scale = std::min(double(width) / picture->width, double(height) / picture->height);
        const Point size{picture->width * scale, picture->height * scale};
        whole_.draw(*picture, {(width - size.x) / 2, (height - size.y) / 2, size.x, size.y});
    }

    // Given out once; later looks find nothing new. A lens opened after a pause gives it again.
    Bitmap look(double) override { return std::exchange(whole_, {}); }

private:
    Bitmap whole_;
};

class FilmLens : public Lens {
public:
    FilmLens(const Path& file, int width, int height) : film_(FilmReader::open(file)), width_(width), height_(height)
    {
        if (film_)
            film_->fitInto(width, height);
        else
            failure = Failure::Missing;
    }

    Bitmap look(double secondsLater) override
    {
        time_ += std::min(secondsLater, LongestStep);
        // Starts over, and sets the clock back with it. After a seek the reader gives its first
        // picture whatever the time.
        if (time_ >= film_->duration()) film_->seek(time_ = 0);
        Bitmap picture;
        // The film was fitted with its proportions kept, so one side may be short: 640 by 360
        // within 640 by 480 starts at row 60.
        if (!film_->pictureAt(time_, picture) || (picture.width == width_ && picture.height == height_)) return picture;
        Bitmap whole(width_, height_, Black);
        for (int row = 0; row < picture.height; ++row)
            std::memcpy(whole.at((width_ - picture.width) / 2, (height_ - picture.height) / 2 + row), picture.at(0, row),
                        size_t(picture.width) * 4);
        return whole;
    }

private:
    const Ref<FilmReader> film_;
    const int width_, height_;
    double time_ = 0;
};

class DeviceLens : public Lens {
public:
    DeviceLens(const Camera::Source& source, int width, int height) : width_(width), height_(height)
    {
        // Most cameras reach the full rate at this size only with compressed frames.
        for (const char* format : {"mjpeg", ""})
            if (!decoder_ && loadFFmpegDevices()) decoder_ = Decoder::open(openInput(source, format), AVMEDIA_TYPE_VIDEO);
        if (!decoder_) failure = forbidden_ ? Failure::Forbidden : Failure::Missing;
    }
    ~DeviceLens() override
    {
        // There is a scaler only if FFmpeg was loaded; without it this function pointer may be
        // null.
        if (scaler_) ffmpeg().sws_freeContext(scaler_);
    }

    Bitmap look(double) override
    {
        // Each newer frame replaces and frees the one before, so a backlog is skipped rather than
        // shown.
        Held<AVFrame> newest;
        for (int count = 0; count < MostFramesAStep; ++count) {
            auto frame = decoder_->decode();
            if (!frame) break;
            newest = std::move(frame);
        }
        if (!newest) {
            // To have no frame is normal for a device that is read without waiting. Only the end
            // of its stream is a failure.
            if (decoder_->ended()) failure = Failure::Missing;
            return {};
        }
        Bitmap picture;
        // At the frame's own size, so only the pixel format changes. If that fails the picture
        // stays empty, which counts as nothing new.
        toBitmap(*newest, picture, newest->width, newest->height, scaler_);
        return picture;
    }

private:
    // Size and rate are wishes: a device takes the nearest that it has.
    Held<AVFormatContext> openInput(const Camera::Source& source, const char* format)
    {
        ffmpeg().av_log_set_level(AV_LOG_QUIET);
        const AVInputFormat* driver = ffmpeg().av_find_input_format(source.driver);
        if (!driver) return nullptr; // FFmpeg would guess, and might take the name for an address
        AVDictionary* options = nullptr;
        ffmpeg().av_dict_set(&options, "video_size", concat(width_, 'x', height_).c_str(), 0);
        ffmpeg().av_dict_set(&options, "framerate", concat(Camera::FrameRate).c_str(), 0);
        if (*format) ffmpeg().av_dict_set(&options, "input_format", format, 0);
        // Made beforehand, as the flag must be set before opening. If opening fails, FFmpeg frees
        // it and sets the pointer to null, so the result is then empty.
        AVFormatContext* input = ffmpeg().avformat_alloc_context();
        input->flags |= AVFMT_FLAG_NONBLOCK;
        const int error = ffmpeg().avformat_open_input(&input, source.name.c_str(), driver, &options);
        // Opening takes out the options that it has used and leaves the rest to be freed here.
        ffmpeg().av_dict_free(&options);
        forbidden_ = error == AVERROR(EACCES) || error == AVERROR(EPERM);
        return Held<AVFormatContext>(input);
    }

    const int width_, height_;
    std::optional<Decoder> decoder_;
    SwsContext* scaler_ = nullptr;
    bool forbidden_ = false;
};

bool isMp4(const Path& file)
{
    // The kind of the first box follows its 4 bytes of length. A shorter file leaves zeros, which
    // do not match.
    char head[8] = {};
    std::ifstream(file, std::ios::binary).read(head, sizeof head);
    return std::string_view(head + 4, 4) == "ftyp";
}

} // namespace

// What a worker has found in one step.
struct Camera::News {
    Ref<const Bitmap> frame;
    std::optional<Failure> failure;
};

// The workers' side of the camera. Opening and closing a device both take longer than a step may.
class Camera::Feed {
public:
    Feed(Source source, int width, int height) : source_(std::move(source)), width_(width), height_(height) { }

    std::atomic<bool> wanted = true; // jobs may overtake each other, so each goes by the latest wish

    News read(double secondsLater)
    {
        const std::lock_guard lock(mutex_);
        // The camera may have been closed since this job was queued; without the check the device
        // would be opened again.
        if (!wanted) return {};
        if (!lens_) lens_ = open();
        // A lens that failed to open has no film or decoder, so it must not be asked for a
        // picture.
        Bitmap frame = lens_->failure ? Bitmap() : lens_->look(secondsLater);
        if (lens_->failure)
            logWarning("Camera", source_.name, lens_->failure == Failure::Forbidden ? " may not be opened" : " gives no picture");
        return {frame.empty() ? nullptr : make<Bitmap>(std::move(frame)), lens_->failure};
    }

    void close()
    {
        const std::lock_guard lock(mutex_);
        // Under the lock, so a read that is running ends first. If the camera has been resumed
        // meanwhile, the lens stays open.
        if (!wanted) lens_ = nullptr;
    }

private:
    std::unique_ptr<Lens> open() const
    {
        if (source_.driver) return std::make_unique<DeviceLens>(source_, width_, height_);
        if (isMp4(source_.name)) return std::make_unique<FilmLens>(source_.name, width_, height_);
        return std::make_unique<PictureLens>(source_.name, width_, height_);
    }

    const Source source_;
    const int width_, height_;
    std::mutex mutex_;
    std::unique_ptr<Lens> lens_;
};

std::optional<Camera::Source> Camera::find(const std::string& name)
{
    std::error_code ignored;
    if (fileExists(name)) return Source{name};
    if (std::filesystem::is_character_file(name, ignored)) return Source{name, CaptureDriver};
    // Only an empty name falls back on the first device; a mistyped one finds none instead of some
    // other camera.
    if (const auto device = name.empty() ? firstCaptureDevice() : std::nullopt) return Source{*device, CaptureDriver};
    return {};
}

Camera::Camera(Source source, int width, int height) : feed_(make<Feed>(std::move(source), width, height))
{
    Loop::getInstance().frame.on(this, &Camera::advance);
    Lifecycle::getInstance().deactivate.on(this, &Camera::close);
}

Camera::~Camera() { close(); }

void Camera::advance(double seconds)
{
    if (failed_ || !Lifecycle::getInstance().active()) return;
    // Counted during a read too, so no time is lost: if two steps of 0.02 s pass while one runs,
    // the third sends 0.06.
    unread_ += seconds;
    if (std::exchange(reading_, true)) return;
    // Closing for the background clears this, so each new read has to set it again.
    feed_->wanted = true;
    inBackground([feed = feed_, seconds = std::exchange(unread_, 0)] { return feed->read(seconds); },
                 Callback<const News&>(this, &Camera::show));
}

void Camera::show(const News& news)
{
    // Cleared whatever the news, even if empty; otherwise no further read would start.
    reading_ = false;
    if (news.failure) {
        failed_ = true;
        close();
        return betweenFrames({this, [this, why = *news.failure] { failed.emit(why); }});
    }
    if (!news.frame) return;
    frame_ = news.frame;
    // The first frame settles the size of the texture. Its signal is left to betweenFrames, as a
    // listener may let the camera go while the write below still needs it.
    if (!frames_) {
        frames_.emplace(frame_->width, frame_->height);
        betweenFrames({this, [this] { firstFrame.emit(); }});
    }
    frames_->write(*frame_);
}

void Camera::close()
{
    // Cleared before the job is queued, so a read that comes first opens nothing. The job holds
    // the feed itself, as the destructor calls this too.
    feed_->wanted = false;
    if (Services::find<Loop>()) runJob([feed = feed_] { feed->close(); }, [] {});
}

} // namespace engine
