#include "engine/media/filmreader.h"
#include "engine/media/decoder.h"
#include "engine/media/mixer.h"
#include "engine/system/files.h"

namespace engine {
namespace {

constexpr double LongestFilm = 24 * 3600;
constexpr int SoundSlack = Mixer::Rate / 50; // time stamps are rounded: sound that is off by less is taken as seamless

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
        auto decoder = Decoder::open(openFile(path), type);
        if (!decoder) return nullptr;
        auto track = std::make_unique<FilmTrack>(std::move(*decoder));
        return track->next_ ? std::move(track) : nullptr;
    }
    explicit FilmTrack(Decoder decoder) : decoder_(std::move(decoder)), next_(decoder_.decode()) { }

    double duration() const { return seconds(decoder_.stream().duration); }
    const AVFrame* next() const { return next_.get(); } // none at the end
    double nextTime() const { return seconds(next_->best_effort_timestamp); }
    bool overAt(double time) const { return !next_ && time >= takenUntil_; }

    Held<AVFrame> take()
    {
        takenUntil_ = nextTime() + seconds(next_->pkt_duration);
        return std::exchange(next_, decoder_.decode());
    }

    // To the key frame before that time.
    void seek(double time)
    {
        decoder_.seek(time);
        takenUntil_ = 0;
        next_ = decoder_.decode();
    }

private:
    double seconds(int64_t ticks) const { return std::clamp(double(ticks) * av_q2d(decoder_.stream().time_base), 0., LongestFilm); }

    Decoder decoder_;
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

void FilmReader::fitInto(int width, int height)
{
    const double scale = std::min(double(width) / width_, double(height) / height_);
    width_ = std::max(int(std::lround(width_ * scale)), 1);
    height_ = std::max(int(std::lround(height_ * scale)), 1);
}

void FilmReader::seek(double time)
{
    time = std::min(time, LongestFilm);
    pictures_->seek(time);
    pictureGiven_ = false;
    if (sound_) sound_->seek(time);
    soundGiven_ = int64_t(time * Mixer::Rate);
}

bool FilmReader::pictureAt(double time, Bitmap& picture)
{
    Held<AVFrame> due;
    while (pictures_->next() && (!pictureGiven_ || pictures_->nextTime() <= time + 0.001)) {
        due = pictures_->take();
        pictureGiven_ = true;
    }
    return due && toBitmap(*due, picture, width_, height_, scaler_);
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
