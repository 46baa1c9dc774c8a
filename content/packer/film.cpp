/*
 * Encodes a film's pictures and, if it has any, its sound into an MP4 file. Each Track owns an
 * encoder and counts its own ticks, from which the film is asked for the next picture or samples.
 * The main loop writes a picture and then lets the sound catch up, so that both grow side by side.
 * Streams have to exist before the header is written, and encoders have to be emptied before the
 * trailer.
 */
#include "film.h"
extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libavutil/opt.h>
#include <libswscale/swscale.h>
}
#include <cmath>
#include <memory>
#include <optional>
#include <stdexcept>

namespace {

constexpr int SampleRate = 44100;
constexpr int Quantiser = 4; // 2 is the finest, 31 the coarsest

// Only negative results are errors; counts such as the lines from sws_scale pass.
void check(int result)
{
    char reason[AV_ERROR_MAX_STRING_SIZE];
    if (result < 0) throw std::runtime_error(std::string("cannot write a film: ") + av_make_error_string(reason, sizeof reason, result));
}

struct Free {
    void operator()(AVFormatContext* file) const
    {
        // Closes the file also when an error ends the writing halfway.
        avio_closep(&file->pb);
        avformat_free_context(file);
    }
    void operator()(AVCodecContext* codec) const { avcodec_free_context(&codec); }
    void operator()(AVFrame* frame) const { av_frame_free(&frame); }
    void operator()(AVPacket* packet) const { av_packet_free(&packet); }
    void operator()(SwsContext* scaler) const { sws_freeContext(scaler); }
};
template <class T> using Held = std::unique_ptr<T, Free>;

// One stream of the file with its encoder.
class Track {
public:
    Track(AVFormatContext& file, Held<AVCodecContext> codec)
        : file_(file), codec_(std::move(codec)), stream_(avformat_new_stream(&file, nullptr))
    {
        // Has to be set before the encoder is opened, as MP4 keeps the codec's setup in its header
        // and not in the stream.
        codec_->flags |= AV_CODEC_FLAG_GLOBAL_HEADER;
        check(avcodec_open2(codec_.get(), nullptr, nullptr));
        // Copied after opening, when the encoder has filled in its setup.
        check(avcodec_parameters_from_context(stream_->codecpar, codec_.get()));
        // Only a request: writing the header may change it, which is why write() converts the
        // times.
        stream_->time_base = codec_->time_base;
    }

    double time() const { return double(ticks_) * av_q2d(codec_->time_base); } // of the next frame

    Held<AVFrame> blankFrame() const
    {
        Held<AVFrame> frame(av_frame_alloc());
        frame->format = stream_->codecpar->format;
        frame->width = codec_->width;
        frame->height = codec_->height;
        frame->quality = codec_->global_quality;
        // 0 for pictures, and for sound the number of samples that the encoder takes at once.
        frame->nb_samples = codec_->frame_size;
        frame->ch_layout = codec_->ch_layout;
        frame->pts = ticks_;
        check(av_frame_get_buffer(frame.get(), 0));
        return frame;
    }

    // None ends the track.
    void write(const AVFrame* frame)
    {
        check(avcodec_send_frame(codec_.get(), frame));
        // A picture has no samples and counts as one tick; sound moves on by its samples. The end
        // of the track adds nothing.
        if (frame) ticks_ += std::max(1, frame->nb_samples);
        // One frame can yield no packet or several, so this takes what is ready. After the null
        // frame it brings out all that was held back.
        for (const Held<AVPacket> packet(av_packet_alloc()); avcodec_receive_packet(codec_.get(), packet.get()) == 0;) {
            packet->stream_index = stream_->index;
            packet->duration = std::max<int64_t>(1, packet->duration); // or the last picture would count for nothing
            av_packet_rescale_ts(packet.get(), codec_->time_base, stream_->time_base);
            // Takes over the packet's data and leaves it blank for the next round.
            check(av_interleaved_write_frame(&file_, packet.get()));
        }
    }

private:
    AVFormatContext& file_;
    Held<AVCodecContext> codec_;
    AVStream* stream_;
    int64_t ticks_ = 0;
};

Held<AVCodecContext> pictureEncoder(const Film& film)
{
    Held<AVCodecContext> codec(avcodec_alloc_context3(avcodec_find_encoder(AV_CODEC_ID_MPEG4)));
    codec->width = film.width;
    codec->height = film.height;
    codec->pix_fmt = AV_PIX_FMT_YUV420P;
    // One tick is one picture, so at a rate of 30 the tick 45 is at 1.5 seconds.
    codec->time_base = {1, film.frameRate};
    // At most two seconds between pictures that can be decoded on their own.
    codec->gop_size = film.frameRate * 2;
    codec->flags |= AV_CODEC_FLAG_QSCALE;
    // With the flag above, quality is fixed and the bit rate follows. Each frame has to carry this
    // value too, as blankFrame() sees to.
    codec->global_quality = Quantiser * FF_QP2LAMBDA;
    return codec;
}

Held<AVCodecContext> soundEncoder()
{
    Held<AVCodecContext> codec(avcodec_alloc_context3(avcodec_find_encoder(AV_CODEC_ID_AAC)));
    codec->sample_fmt = AV_SAMPLE_FMT_FLTP;
    codec->sample_rate = SampleRate;
    codec->ch_layout = AV_CHANNEL_LAYOUT_MONO;
    codec->time_base = {1, SampleRate};
    codec->bit_rate = 64'000;
    return codec;
}

void writePicture(const Film& film, Track& track, SwsContext& scaler)
{
    const int stride[4] = {film.width * 4};
    const size_t size = size_t(stride[0]) * film.height;
    // The scaler may read a little past the last pixel. The film is given only the part without
    // the padding.
    std::vector<uint8_t> rgba(size + AV_INPUT_BUFFER_PADDING_SIZE);
    film.picture(track.time(), {rgba.data(), size});
    const uint8_t* const planes[4] = {rgba.data()};
    const auto frame = track.blankFrame();
    check(sws_scale(&scaler, planes, stride, 0, film.height, frame->data, frame->linesize));
    track.write(frame.get());
}

void writeSound(const Film& film, Track& track)
{
    const auto frame = track.blankFrame();
    auto* samples = reinterpret_cast<float*>(frame->data[0]);
    // Shortens the last frame to what is left: 0.005 seconds are 220.5 samples, so 221 are
    // written.
    frame->nb_samples = std::clamp(int(std::ceil((film.seconds - track.time()) * SampleRate)), 1, frame->nb_samples);
    // Counted from the start of the film, so the sound runs on without a jump between frames.
    for (int i = 0; i < frame->nb_samples; ++i) samples[i] = film.sound(double(frame->pts + i) / SampleRate);
    track.write(frame.get());
}

} // namespace

void writeFilm(const Film& film, const std::filesystem::path& path)
{
    av_log_set_level(AV_LOG_ERROR);
    AVFormatContext* opened = nullptr;
    // The prefix keeps a path with a colon from being read as a protocol.
    check(avformat_alloc_output_context2(&opened, nullptr, "mp4", ("file:" + path.string()).c_str()));
    // Declared before the tracks, which refer to it and so have to go first.
    const Held<AVFormatContext> file(opened);
    Track pictures(*file, pictureEncoder(film));
    std::optional<Track> sound;
    if (film.sound) sound.emplace(*file, soundEncoder());
    const Held<SwsContext> scaler(sws_getContext(film.width, film.height, AV_PIX_FMT_RGBA, film.width, film.height, AV_PIX_FMT_YUV420P,
                                                 SWS_BILINEAR, nullptr, nullptr, nullptr));
    // Moves the index to the front of the file, so that playing can begin before all of it is
    // loaded. It has to be set before the header.
    check(av_opt_set(file->priv_data, "movflags", "faststart", 0));
    check(avio_open(&file->pb, file->url, AVIO_FLAG_WRITE));
    check(avformat_write_header(file.get(), nullptr));

    // Pictures start before the end, so 1.01 seconds at a rate of 30 make 31 of them. Sound stops
    // at the film's length even if the last picture lasts longer.
    while (pictures.time() < film.seconds) {
        writePicture(film, pictures, *scaler);
        while (sound && sound->time() < std::min(pictures.time(), film.seconds)) writeSound(film, *sound);
    }
    pictures.write(nullptr);
    if (sound) sound->write(nullptr);
    check(av_write_trailer(file.get()));
}
