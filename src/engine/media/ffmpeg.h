#pragma once
extern "C" {
#include <libavcodec/avcodec.h>
#include <libavdevice/avdevice.h>
#include <libavformat/avformat.h>
#include <libswresample/swresample.h>
#include <libswscale/swscale.h>
}
#include "engine/core/log.h"
#include <dlfcn.h>
#include <utility>

namespace engine {

// The functions of FFmpeg that films and the camera need. Its libraries bring some hundred others along, which would add 40 to 60 ms
// and 4 MB to every start of the game, so they are loaded when the first film is opened.
class FFmpeg {
    bool complete_ = true;
    void* const format_ = dlopen("libavformat.so." AV_STRINGIFY(LIBAVFORMAT_VERSION_MAJOR), RTLD_LAZY);
    void* const scale_ = dlopen("libswscale.so." AV_STRINGIFY(LIBSWSCALE_VERSION_MAJOR), RTLD_LAZY);
    void* const resample_ = dlopen("libswresample.so." AV_STRINGIFY(LIBSWRESAMPLE_VERSION_MAJOR), RTLD_LAZY);

    void* find(const char* name)
    {
        for (void* library : {format_, scale_, resample_})
            if (void* function = library ? dlsym(library, name) : nullptr) return function;
        if (std::exchange(complete_, false)) logError("FFmpeg", "no film can be played: ", name, " is not installed");
        return nullptr;
    }

public:
    bool complete() const { return complete_; }

#define FUNCTION(name) decltype(&::name) const name = reinterpret_cast<decltype(&::name)>(find(#name))
    FUNCTION(av_dict_free);
    FUNCTION(av_dict_set);
    FUNCTION(av_find_best_stream);
    FUNCTION(av_find_input_format);
    FUNCTION(av_frame_alloc);
    FUNCTION(av_frame_free);
    FUNCTION(av_log_set_level);
    FUNCTION(av_packet_alloc);
    FUNCTION(av_packet_free);
    FUNCTION(av_read_frame);
    FUNCTION(av_seek_frame);
    FUNCTION(avcodec_alloc_context3);
    FUNCTION(avcodec_flush_buffers);
    FUNCTION(avcodec_free_context);
    FUNCTION(avcodec_open2);
    FUNCTION(avcodec_parameters_to_context);
    FUNCTION(avcodec_receive_frame);
    FUNCTION(avcodec_send_packet);
    FUNCTION(avformat_alloc_context);
    FUNCTION(avformat_close_input);
    FUNCTION(avformat_open_input);
    FUNCTION(swr_alloc);
    FUNCTION(swr_close);
    FUNCTION(swr_convert_frame);
    FUNCTION(swr_free);
    FUNCTION(sws_freeContext);
    FUNCTION(sws_getCachedContext);
    FUNCTION(sws_getCoefficients);
    FUNCTION(sws_scale);
    FUNCTION(sws_setColorspaceDetails);
#undef FUNCTION
};

inline const FFmpeg& ffmpeg()
{
    static const FFmpeg functions;
    return functions;
}

// The inputs for devices cost another 100 ms and 17 MB, so they wait until a camera is opened. False if they are not installed.
inline bool loadFFmpegDevices()
{
    static const bool loaded = [] {
        void* library = dlopen("libavdevice.so." AV_STRINGIFY(LIBAVDEVICE_VERSION_MAJOR), RTLD_LAZY);
        const auto add = reinterpret_cast<decltype(&avdevice_register_all)>(library ? dlsym(library, "avdevice_register_all") : nullptr);
        add ? add() : logError("FFmpeg", "no camera can be opened: libavdevice is not installed");
        return add != nullptr;
    }();
    return loaded && ffmpeg().complete();
}

} // namespace engine
