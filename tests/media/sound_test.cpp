/*
 * Checks sound by listening to it: a test writes a small file with libsndfile, decodes it, plays
 * it and measures the length, pitch and loudness of what SDL's disk driver recorded. Playback
 * advances without the test stepping the loop, so the tests wait in real time for a channel to
 * stop before they read the recording.
 */
#include "engine/media/sound.h"
#include "tests/media/hearing.h"
#include "tests/support/fuzz.h"
#include <sndfile.h>

using namespace engine;

namespace {

constexpr int Wav = SF_FORMAT_WAV | SF_FORMAT_PCM_16, Ogg = SF_FORMAT_OGG | SF_FORMAT_VORBIS,
              Mp3 = SF_FORMAT_MPEG | SF_FORMAT_MPEG_LAYER_III;

// Ear stands first among the bases, so SDL's variables are set before LoopTest is constructed and
// stay until it is destroyed.
class SoundTest : public Ear, public LoopTest {
protected:
    // Two tenths of a second at 440 Hz, then as many at 880 Hz.
    Bytes soundFile(int format = Wav, int rate = 44100, int channels = 1)
    {
        SF_INFO info{.samplerate = rate, .channels = channels, .format = format};
        SNDFILE* file = sf_open((folder / "sound").c_str(), SFM_WRITE, &info);
        std::vector<float> samples;
        // Each value goes in once per channel, which makes interleaved frames. At 0.2 s both tones
        // have done whole waves, 88 and 176, so the change of pitch makes no click of its own.
        for (double i = 0; i < rate * 0.4; ++i) samples.insert(samples.end(), channels, tone(i < rate * 0.2 ? 440 : 880, i / rate));
        sf_write_float(file, samples.data(), std::ssize(samples));
        // Closing completes the file, so it must come before the reading.
        sf_close(file);
        return *readFile(folder / "sound");
    }

    Recording hearOut(const Ref<SoundChannel>& channel)
    {
        EXPECT_TRUE(soon([&] { return !channel->playing(); }));
        return heard();
    }
};

TEST_F(SoundTest, EveryFormatIsHeardAtItsPitchAndLength)
{
    for (const auto [format, rate, channels] :
         {std::array{Wav, 22050, 1}, {Wav, 48000, 2}, {Wav, 8000, 1}, {Ogg, 44100, 2}, {Mp3, 44100, 1}}) {
        SCOPED_TRACE(concat(format, " at ", rate));
        const auto sound = Sound::decode(soundFile(format, rate, channels));
        ASSERT_TRUE(sound);
        EXPECT_NEAR(sound->duration(), 0.4, 0.01);
        const auto recording = hearOut(sound->play(0, 2));
        EXPECT_NEAR(recording.seconds(), 0.8, 0.02);
        // 88 waves at 440 Hz and 176 at 880 Hz are 264 in 0.4 s, or 660 Hz.
        EXPECT_NEAR(recording.hertz(), 660, 15);
        EXPECT_NEAR(recording.peak(), 0.5, 0.08);
        EXPECT_LT(recording.steepest(), 0.12);
    }
}

TEST_F(SoundTest, EachLoopBeginsAtTheStartTime)
{
    // Three times the last tenth of a second: 0.3 s, all at 880 Hz, and 0.5 * 0.5 = 0.25 high.
    const auto recording = hearOut(Sound::decode(soundFile())->play(0.3, 3, 0.5));
    EXPECT_NEAR(recording.seconds(), 0.3, 0.002);
    EXPECT_NEAR(recording.hertz(), 880, 5);
    EXPECT_NEAR(recording.peak(), 0.25, 0.01);

    // The start lies beyond the 0.4 s of sound, so even 999999 loops end in silence.
    EXPECT_EQ(hearOut(Sound::decode(soundFile())->play(5, 999999)).seconds(), 0);
}

TEST_F(SoundTest, AChannelIsSilencedAndStoppedWithoutTouchingTheOthers)
{
    const auto sound = Sound::decode(soundFile());
    const auto music = sound->play(0, 999999, 0), stopped = sound->play(0, 999999, 0), effect = sound->play(0.2, 1, 0.2);
    ASSERT_TRUE(soon([&] { return !effect->playing(); }));
    EXPECT_TRUE(music->playing());
    stopped->stop();
    // A silent play of 0.1 s serves as a timer.
    const auto pause = sound->play(0.3, 1, 0);
    ASSERT_TRUE(soon([&] { return !pause->playing(); }));
    stopped->volume(1);
    music->volume(0.6);
    // The music alone gives 0.6 * 0.5 = 0.3; the stopped channel would add to that if its new
    // volume still counted.
    EXPECT_NEAR(hearOut(sound->play(0.3, 1, 0)).peak(), 0.3, 0.01);
}

TEST_F(SoundTest, WithoutASoundCardItPlaysIntoNothingInRealTime)
{
    const Variable driver("SDL_AUDIODRIVER", "absent");
    const auto sound = Sound::decode(soundFile());
    EXPECT_FALSE(Services::find<Mixer>());
    const auto start = std::chrono::steady_clock::now();
    hearOut(sound->play());
    EXPECT_GT(std::chrono::steady_clock::now() - start, std::chrono::milliseconds(350));
}

TEST_F(SoundTest, SurvivesDamagedFiles)
{
    EXPECT_FALSE(Sound::decode("<html>Not found</html>"));
    EXPECT_FALSE(Sound::decode(soundFile(SF_FORMAT_AIFF | SF_FORMAT_PCM_16)));
    const Variable hurry("SDL_DISKAUDIODELAY", "1");
    for (const int format : {Wav, Ogg, Mp3}) {
        std::vector<Ref<SoundChannel>> channels;
        const auto play = [&](const Bytes& file) {
            if (const auto sound = Sound::decode(file)) channels.push_back(sound->play(0.1, 2));
        };
        fuzz(soundFile(format), play, 100);
        EXPECT_TRUE(soon([&] { return std::ranges::none_of(channels, &SoundChannel::playing); }));
    }
}

} // namespace
