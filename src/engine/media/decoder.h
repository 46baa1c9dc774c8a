#pragma once
#include "engine/graphics/bitmap.h"
#include "engine/media/ffmpeg.h"
#include <memory>

namespace engine {

struct FFmpegFree {
    void operator()(AVFormatContext* file) const { ffmpeg().avformat_close_input(&file); }
    void operator()(AVCodecContext* codec) const { ffmpeg().avcodec_free_context(&codec); }
    void operator()(AVPacket* packet) const { ffmpeg().av_packet_free(&packet); }
    void operator()(AVFrame* frame) const { ffmpeg().av_frame_free(&frame); }
};
template <class T> using Held = std::unique_ptr<T, FFmpegFree>;

// The pictures or the sound of a film or of a camera, frame by frame.
class Decoder {
public:
    static std::optional<Decoder> open(Held<AVFormatContext>, AVMediaType); // none if it has no such stream that can be decoded

    const AVStream& stream() const { return *stream_; }
    // Damaged packets are passed over. None at the end, and while a camera has nothing new.
    Held<AVFrame> decode();
    bool ended() const { return ended_; }
    void seek(double time); // to the key frame before it

private:
    Held<AVFormatContext> input_;
    Held<AVCodecContext> codec_;
    AVStream* stream_ = nullptr;
    bool ended_ = false;
};

// Stretched to that size; false if it cannot be converted. A bitmap that has held such a frame needs no new memory.
// The scaler is kept for the next frame, and is the caller's to free.
bool toBitmap(const AVFrame&, Bitmap&, int width, int height, SwsContext*& scaler);

} // namespace engine
