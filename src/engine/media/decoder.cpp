/*
 * Opens one stream of an FFmpeg input, decodes it frame by frame and converts frames to RGBA
 * bitmaps. Packets go to the codec until it yields a frame; once the input has ended, the codec is
 * drained, and only a seek makes it read on.
 */
#include "engine/media/decoder.h"
#include <cstring>
#include <span>

namespace engine {

// A limit on the area, not the sides: 2304 by 4096 passes as well.
constexpr int MaxPixels = 4096 * 2304;

std::optional<Decoder> Decoder::open(Held<AVFormatContext> input, AVMediaType type)
{
    const AVCodec* codec = nullptr;
    const int index = input ? ffmpeg().av_find_best_stream(input.get(), type, -1, -1, &codec, 0) : -1;
    // As a codec is asked for too, a stream that has no decoder also gives a negative index.
    if (index < 0) return {};
    Decoder decoder;
    decoder.stream_ = input->streams[index];
    for (AVStream* other : std::span(input->streams, input->nb_streams))
        if (other != decoder.stream_) other->discard = AVDISCARD_ALL;
    decoder.input_ = std::move(input);

    decoder.codec_.reset(ffmpeg().avcodec_alloc_context3(codec));
    if (ffmpeg().avcodec_parameters_to_context(decoder.codec_.get(), decoder.stream_->codecpar) < 0) return {};
    decoder.codec_->pkt_timebase = decoder.stream_->time_base;
    decoder.codec_->max_pixels = MaxPixels;
    if (ffmpeg().avcodec_open2(decoder.codec_.get(), codec, nullptr) < 0) return {};
    return decoder;
}

Held<AVFrame> Decoder::decode()
{
    Held<AVFrame> frame(ffmpeg().av_frame_alloc());
    // Asks for a frame before reading on, since one packet may hold several and a codec may need
    // several packets for its first.
    while (ffmpeg().avcodec_receive_frame(codec_.get(), frame.get()) < 0) {
        if (ended_) return nullptr;
        const Held<AVPacket> packet(ffmpeg().av_packet_alloc());
        const int read = ffmpeg().av_read_frame(input_.get(), packet.get());
        if (read == AVERROR(EAGAIN)) return nullptr;
        ended_ = read < 0; // no packet makes the decoder give up its last frames
        if (ended_ || packet->stream_index == stream_->index) ffmpeg().avcodec_send_packet(codec_.get(), ended_ ? nullptr : packet.get());
    }
    return frame;
}

void Decoder::seek(double time)
{
    // From seconds to the stream's ticks: with a time base of 1/12800, 2 s are 25600.
    ffmpeg().av_seek_frame(input_.get(), stream_->index, int64_t(time / av_q2d(stream_->time_base)), AVSEEK_FLAG_BACKWARD);
    // Drops what is left from the old place, and lets a drained codec take packets again.
    ffmpeg().avcodec_flush_buffers(codec_.get());
    ended_ = false;
}

bool toBitmap(const AVFrame& frame, Bitmap& bitmap, int width, int height, SwsContext*& scaler)
{
    // Gives the same scaler back while sizes and format stay; otherwise it frees that and makes
    // another, so the caller's pointer must be replaced.
    scaler = ffmpeg().sws_getCachedContext(scaler, frame.width, frame.height, AVPixelFormat(frame.format), width, height, AV_PIX_FMT_RGBA,
                                           SWS_BILINEAR, nullptr, nullptr, nullptr);
    if (!scaler) return false;
    const int* colours = ffmpeg().sws_getCoefficients(frame.colorspace);
    ffmpeg().sws_setColorspaceDetails(scaler, colours, frame.color_range == AVCOL_RANGE_JPEG, colours, true, 0, 1 << 16, 1 << 16);

    // The scaler writes whole runs of pixels, and may go past the last. So the rows are padded, and closed up afterwards if need be.
    constexpr int Run = 16;
    // Rounded up: a width of 100 becomes 112.
    const int padded = (width + Run - 1) / Run * Run;
    const size_t size = size_t(padded) * (height + 1) * 4;
    if (bitmap.pixels.capacity() < size) bitmap = Bitmap(padded, height + 1);
    bitmap.pixels.resize(size);
    uint8_t* const planes[4] = {bitmap.pixels.data()};
    const int strides[4] = {padded * 4};
    ffmpeg().sws_scale(scaler, frame.data, frame.linesize, 0, frame.height, planes, strides);
    // Each row moves towards the start, so going down overwrites none that is still to move. At
    // width 100, row 1 goes from byte 448 to 400 and overlaps itself, hence memmove.
    for (int y = 1; y < height && padded != width; ++y)
        std::memmove(&bitmap.pixels[size_t(y) * width * 4], &bitmap.pixels[size_t(y) * padded * 4], width * 4);
    bitmap.width = width;
    bitmap.height = height;
    bitmap.pixels.resize(size_t(width) * height * 4);
    return true;
}

} // namespace engine
