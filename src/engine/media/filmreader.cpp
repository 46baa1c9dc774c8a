#include "engine/media/filmreader.h"
#include "engine/media/ffmpeg.h"
#include "engine/media/mixer.h"
#include "engine/system/files.h"
#include <cstring>

namespace engine {
namespace {

constexpr int MaxPixels = 4096 * 2304;
constexpr double LongestFilm = 24 * 3600;
constexpr int SoundSlack = Mixer::Rate / 50; // time stamps are rounded: sound that is off by less is taken as seamless

struct Free {
    void operator()(AVFormatContext* file) const { ffmpeg().avformat_close_input(&file); }
    void operator()(AVCodecContext* codec) const { ffmpeg().avcodec_free_context(&codec); }
    void operator()(AVPacket* packet) const { ffmpeg().av_packet_free(&packet); }
    void operator()(AVFrame* frame) const { ffmpeg().av_frame_free(&frame); }
};
template <class T> using Held = std::unique_ptr<T, Free>;

// As MP4 and from the disk, whatever the name or the content suggests: FFmpeg would follow a playlist anywhere.
Held<AVFormatContext> openFile(const std::filesystem::path& path)
{
    AVDictionary* options = nullptr;
    AVFormatContext* file = nullptr;
    ffmpeg().av_dict_set(&options, "protocol_whitelist", "file", 0);
    ffmpeg().avformat_open_input(&file, ("file:" + path.string()).c_str(), ffmpeg().av_find_input_format("mp4"), &options);
    ffmpeg().av_dict_free(&options);
    return Held<AVFormatContext>(file);
}

Bitmap toBitmap(const AVFrame& frame, int width, int height, SwsContext*& scaler)
{
    scaler = ffmpeg().sws_getCachedContext(scaler, frame.width, frame.height, AVPixelFormat(frame.format), width, height, AV_PIX_FMT_RGBA,
                                           SWS_BILINEAR, nullptr, nullptr, nullptr);
    // The scaler needs padded rows, which a bitmap does not have.
    const Held<AVFrame> rgba(ffmpeg().av_frame_alloc());
    rgba->width = width;
    rgba->height = height;
    rgba->format = AV_PIX_FMT_RGBA;
    if (!scaler || ffmpeg().av_frame_get_buffer(rgba.get(), 0) < 0) return {};

    const int* colours = ffmpeg().sws_getCoefficients(frame.colorspace);
    ffmpeg().sws_setColorspaceDetails(scaler, colours, frame.color_range == AVCOL_RANGE_JPEG, colours, true, 0, 1 << 16, 1 << 16);
    ffmpeg().sws_scale(scaler, frame.data, frame.linesize, 0, frame.height, rgba->data, rgba->linesize);
    Bitmap bitmap(width, height);
    for (int y = 0; y < height; ++y) std::memcpy(&bitmap.pixels[y * width * 4], rgba->data[0] + y * rgba->linesize[0], width * 4);
    return bitmap;
}

std::vector<float> toSamples(const AVFrame& frame, SwrContext* resampler)
{
    const Held<AVFrame> mixed(ffmpeg().av_frame_alloc());
    mixed->format = AV_SAMPLE_FMT_FLT;
    mixed->sample_rate = Mixer::Rate;
    mixed->ch_layout = AV_CHANNEL_LAYOUT_STEREO;
    if (frame.sample_rate < 4000 || ffmpeg().swr_convert_frame(resampler, mixed.get(), &frame) < 0) {
        ffmpeg().swr_close(resampler); // it sets itself up anew for the next frame, should the format have changed
        return {};
    }
    const auto* samples = reinterpret_cast<const float*>(mixed->data[0]);
    return {samples, samples + mixed->nb_samples * Mixer::Speakers};
}

} // namespace

// The pictures or the sound of a file as a row of decoded frames, of which the next is always at hand.
class FilmTrack {
public:
    static std::unique_ptr<FilmTrack> open(const std::filesystem::path& path, AVMediaType type)
    {
        auto track = std::make_unique<FilmTrack>();
        track->file_ = openFile(path);
        if (!track->file_ || !track->openDecoder(type)) return nullptr;
        track->next_ = track->decode();
        return track->next_ ? std::move(track) : nullptr;
    }

    double duration() const { return seconds(stream_->duration); }
    const AVFrame* next() const { return next_.get(); } // none at the end
    double nextTime() const { return seconds(next_->best_effort_timestamp); }
    bool overAt(double time) const { return !next_ && time >= takenUntil_; }

    Held<AVFrame> take()
    {
        takenUntil_ = nextTime() + seconds(next_->pkt_duration);
        return std::exchange(next_, decode());
    }

    // To the key frame before that time.
    void seek(double time)
    {
        ffmpeg().av_seek_frame(file_.get(), stream_->index, int64_t(time / av_q2d(stream_->time_base)), AVSEEK_FLAG_BACKWARD);
        ffmpeg().avcodec_flush_buffers(codec_.get());
        takenUntil_ = 0;
        next_ = decode();
    }

private:
    double seconds(int64_t ticks) const { return std::clamp(double(ticks) * av_q2d(stream_->time_base), 0., LongestFilm); }

    bool openDecoder(AVMediaType type)
    {
        const AVCodec* decoder = nullptr;
        const int index = ffmpeg().av_find_best_stream(file_.get(), type, -1, -1, &decoder, 0);
        if (index < 0) return false;
        stream_ = file_->streams[index];
        for (AVStream* other : std::span(file_->streams, file_->nb_streams))
            if (other != stream_) other->discard = AVDISCARD_ALL;

        codec_.reset(ffmpeg().avcodec_alloc_context3(decoder));
        if (ffmpeg().avcodec_parameters_to_context(codec_.get(), stream_->codecpar) < 0) return false;
        codec_->pkt_timebase = stream_->time_base;
        codec_->max_pixels = MaxPixels;
        return ffmpeg().avcodec_open2(codec_.get(), decoder, nullptr) >= 0;
    }

    // Damaged packets are passed over.
    Held<AVFrame> decode()
    {
        Held<AVFrame> frame(ffmpeg().av_frame_alloc());
        for (bool draining = false; ffmpeg().avcodec_receive_frame(codec_.get(), frame.get()) < 0;) {
            if (draining) return nullptr;
            const Held<AVPacket> packet(ffmpeg().av_packet_alloc());
            draining = ffmpeg().av_read_frame(file_.get(), packet.get()) < 0; // no packet makes the decoder give up its last frames
            if (draining || packet->stream_index == stream_->index)
                ffmpeg().avcodec_send_packet(codec_.get(), draining ? nullptr : packet.get());
        }
        return frame;
    }

    Held<AVFormatContext> file_;
    Held<AVCodecContext> codec_;
    AVStream* stream_ = nullptr;
    Held<AVFrame> next_;
    double takenUntil_ = 0;
};

Ref<FilmReader> FilmReader::open(const std::filesystem::path& path)
{
    if (!fileExists(path) || !ffmpeg().complete()) return nullptr;
    ffmpeg().av_log_set_level(AV_LOG_QUIET);

    auto film = make<FilmReader>();
    film->pictures_ = FilmTrack::open(path, AVMEDIA_TYPE_VIDEO);
    if (!film->pictures_) return nullptr;
    film->width_ = std::min(film->pictures_->next()->width, Bitmap::MaxSide);
    film->height_ = std::min(film->pictures_->next()->height, Bitmap::MaxSide);
    film->sound_ = FilmTrack::open(path, AVMEDIA_TYPE_AUDIO);
    return film;
}

FilmReader::FilmReader() : resampler_(ffmpeg().swr_alloc()) { }

FilmReader::~FilmReader()
{
    ffmpeg().sws_freeContext(scaler_);
    ffmpeg().swr_free(&resampler_);
}

double FilmReader::duration() const { return std::max(pictures_->duration(), sound_ ? sound_->duration() : 0); }

void FilmReader::seek(double time)
{
    time = std::min(time, LongestFilm);
    pictures_->seek(time);
    pictureGiven_ = false;
    if (sound_) sound_->seek(time);
    soundGiven_ = int64_t(time * Mixer::Rate);
}

Bitmap FilmReader::pictureAt(double time)
{
    Held<AVFrame> due;
    while (pictures_->next() && (!pictureGiven_ || pictures_->nextTime() <= time + 0.001)) {
        due = pictures_->take();
        pictureGiven_ = true;
    }
    return due ? toBitmap(*due, width_, height_, scaler_) : Bitmap();
}

std::vector<float> FilmReader::soundUntil(double time)
{
    std::vector<float> all;
    if (!sound_) return all;
    // Fills a gap before that time with silence; says by how many samples the sound is already past it.
    const auto reach = [&](double place) -> size_t {
        const int64_t gap = int64_t(std::min(place, LongestFilm) * Mixer::Rate) - soundGiven_ - std::ssize(all) / Mixer::Speakers;
        if (gap > SoundSlack) all.resize(all.size() + gap * Mixer::Speakers);
        return gap < -SoundSlack ? -gap * Mixer::Speakers : 0;
    };
    while (sound_->next() && sound_->nextTime() < time) {
        const size_t past = reach(sound_->nextTime());
        const auto samples = toSamples(*sound_->take(), resampler_);
        all.insert(all.end(), samples.begin() + std::min(past, samples.size()), samples.end());
    }
    reach(time);
    soundGiven_ += all.size() / Mixer::Speakers;
    return all;
}

bool FilmReader::overAt(double time) const { return pictures_->overAt(time) && (!sound_ || sound_->overAt(time)); }

} // namespace engine
