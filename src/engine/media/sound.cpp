#include "engine/media/sound.h"
#include <SDL_audio.h>
#include <algorithm>
#include <sndfile.h>
#define OV_EXCLUDE_STATIC_CALLBACKS
#include <vorbis/vorbisfile.h>

namespace engine {
namespace {

constexpr int MaxChannels = 8;

// The decoder loses a few kilobytes whenever it refuses an Ogg file's headers, so it is only handed those that are whole.
bool hasVorbisHeaders(std::string_view file)
{
    const ov_callbacks nothingMore{.read_func = [](void*, size_t, size_t, void*) { return size_t(); }};
    OggVorbis_File probe;
    if (ov_test_callbacks(nullptr, &probe, file.data(), long(file.size()), nothingMore) != 0) return false;
    ov_clear(&probe);
    return true;
}

// The decoder knows two dozen formats more, which no download has any business to wake.
bool looksLikeSound(std::string_view file)
{
    const bool mp3Frame = file.size() > 1 && uint8_t(file[0]) == 0xFF && uint8_t(file[1]) >= 0xE0;
    return mp3Frame || file.starts_with("ID3") || file.starts_with("RIFF") || (file.starts_with("OggS") && hasVorbisHeaders(file));
}

// A sound file in memory, opened for reading.
class SoundFile {
public:
    explicit SoundFile(Ref<const Bytes> bytes) : bytes_(std::move(bytes))
    {
        SF_VIRTUAL_IO access{
            .get_filelen = [](void* file) { return self(file).size(); },
            .seek = [](sf_count_t by, int from, void* file) { return self(file).seek(by, from); },
            .read = [](void* to, sf_count_t count, void* file) { return self(file).read(static_cast<char*>(to), count); },
            .tell = [](void* file) { return self(file).place_; },
        };
        handle.reset(sf_open_virtual(&access, SFM_READ, &info, this));
    }
    SoundFile(const SoundFile&) = delete;

private:
    static SoundFile& self(void* file) { return *static_cast<SoundFile*>(file); }
    sf_count_t size() const { return sf_count_t(bytes_->size()); }
    sf_count_t seek(sf_count_t by, int from)
    {
        const sf_count_t start = from == SEEK_SET ? 0 : from == SEEK_CUR ? place_ : size();
        return place_ = start + std::clamp(by, -start, size() - start);
    }
    sf_count_t read(char* to, sf_count_t count)
    {
        count = sf_count_t(bytes_->copy(to, count, place_));
        place_ += count;
        return count;
    }

    Ref<const Bytes> bytes_;
    sf_count_t place_ = 0;

public:
    SF_INFO info{};
    std::unique_ptr<SNDFILE, decltype(&sf_close)> handle{nullptr, sf_close};
};

// Decodes a sound a little at a time and brings it into the mixer's form.
class Playback : public SoundChannel {
public:
    Playback(Ref<const Bytes> bytes, double startTime, int loops)
        : file_(std::move(bytes)),
          converter_(SDL_NewAudioStream(AUDIO_F32SYS, Uint8(file_.info.channels), file_.info.samplerate, AUDIO_F32SYS, Mixer::Speakers,
                                        Mixer::Rate),
                     SDL_FreeAudioStream),
          // A twenty-fifth of a second is a whole number of samples at all usual rates, so the resampler makes no seams.
          block_(file_.info.samplerate / 25 * file_.info.channels),
          start_(sf_count_t(startTime * file_.info.samplerate)),
          loopsLeft_(converter_ ? loops : 0)
    {
        sf_seek(file_.handle.get(), start_, SEEK_SET);
    }

private:
    size_t read(std::span<float> samples) override
    {
        const int wanted = int(samples.size_bytes());
        while (loopsLeft_ > 0 && SDL_AudioStreamAvailable(converter_.get()) < wanted) decodeBlock();
        return std::max(0, SDL_AudioStreamGet(converter_.get(), samples.data(), wanted)) / sizeof(float);
    }

    void decodeBlock()
    {
        size_t filled = decode(0);
        while (filled < block_.size() && --loopsLeft_ > 0) {
            sf_seek(file_.handle.get(), start_, SEEK_SET);
            const size_t count = decode(filled);
            if (!count) loopsLeft_ = 0;
            filled += count;
        }
        if (SDL_AudioStreamPut(converter_.get(), block_.data(), int(filled * sizeof(float))) != 0) loopsLeft_ = 0;
        if (loopsLeft_ > 0) return;
        // The resampler gives up the end of the sound only if it has something in hand.
        const float silence[MaxChannels]{};
        SDL_AudioStreamPut(converter_.get(), silence, int(file_.info.channels * sizeof(float)));
        SDL_AudioStreamFlush(converter_.get());
    }

    size_t decode(size_t from)
    {
        const int channels = file_.info.channels;
        return std::max<sf_count_t>(0, sf_readf_float(file_.handle.get(), &block_[from], (block_.size() - from) / channels)) * channels;
    }

    SoundFile file_;
    std::unique_ptr<SDL_AudioStream, decltype(&SDL_FreeAudioStream)> converter_;
    std::vector<float> block_;
    sf_count_t start_;
    int loopsLeft_;
};

} // namespace

Ref<Sound> Sound::decode(Bytes bytes)
{
    if (!looksLikeSound(bytes)) return nullptr;
    auto sound = make<Sound>();
    sound->file_ = make<Bytes>(std::move(bytes));
    const SoundFile file(sound->file_);
    const SF_INFO& info = file.info;
    if (!file.handle || info.frames <= 0 || info.channels > MaxChannels || info.samplerate < 4000 || info.samplerate > 192'000)
        return nullptr;
    sound->duration_ = double(info.frames) / info.samplerate;
    return sound;
}

Ref<SoundChannel> Sound::play(double startTime, int loops, double volume) const
{
    const bool inside = startTime < duration_;
    const auto channel = make<Playback>(file_, inside ? std::max(0., startTime) : 0, inside ? std::max(1, loops) : 0);
    channel->volume(volume);
    Mixer::getInstance().play(channel);
    return channel;
}

} // namespace engine
