/*
 * Plays small generated films and checks picture, sound and notices against each other. The films
 * carry their own time: the red of a frame tells its moment and the pitch tells which half of a
 * long film is heard. Most tests open a film in the fixture, let game time pass until a notice
 * arrives, and then read position, screen or recording; the last one runs on the real clock with
 * its own services.
 */
#include "content/packer/film.h"
#include "engine/display/image.h"
#include "engine/media/video.h"
#include "engine/system/lifecycle.h"
#include "tests/media/hearing.h"
#include "tests/support/fuzz.h"
#include "tests/support/stagetest.h"

using namespace engine;

namespace {

// Its red tells the time, 50 a second; its sound is 440 Hz for two seconds and 880 Hz from there.
Path makeFilm(const TempFolder& folder, double seconds, bool withSound = true)
{
    Film film{.width = 70, .height = 40, .frameRate = 10, .seconds = seconds};
    film.picture = [](double time, std::span<uint8_t> rgba) {
        // Red starts at 20 and gains 50 a second, so a film of 4 s ends below 220 and the byte
        // cannot overflow; that would happen after 4.7 s.
        for (size_t i = 0; i < rgba.size(); ++i) rgba[i] = i % 4 ? 128 : uint8_t(20 + 50 * time);
    };
    // At 2 s both tones have done whole waves, so the change of pitch makes no click.
    if (withSound) film.sound = [](double time) { return tone(time < 2 ? 440 : 880, time); };
    writeFilm(film, folder / "film.mp4");
    return folder / "film.mp4";
}

class VideoTest : public Ear, public StageTest {
protected:
    // Replaces the previous video and starts a new record of notices. Each notice ends in a space,
    // which lets untilNotice match the last one as a whole word.
    void open(const Path& file)
    {
        notices.clear();
        video = make<Video>(file);
        video->firstFrame.on(this, [this] { notices += "first "; });
        video->seeked.on(this, [this] { notices += "seeked "; });
        video->finished.on(this, [this] { notices += "finished "; });
    }
    [[nodiscard]] bool untilNotice(std::string_view last, double seconds = 1)
    {
        return until([&] { return notices.ends_with(concat(last, ' ')); }, seconds);
    }

    // Which moment of the film is on the screen, read from its far corner.
    double shownTime()
    {
        // The image is on the stage just for this one picture, so later calls do not find it
        // there.
        auto image = root.add(make<Image>(video->texture()));
        const int red = picture().pixel(68, 38) >> 16 & 0xFF;
        discard(image);
        return (red - 20) / 50.;
    }

    Ref<Video> video;
    std::string notices;
};

TEST_F(VideoTest, IsSeenAndHeardFromItsFirstFrameToItsLast)
{
    open(makeFilm(folder, 2));
    // The length is unknown until the film has been opened, which has happened by the first frame.
    EXPECT_EQ(video->duration(), 0);
    ASSERT_TRUE(untilNotice("first"));
    EXPECT_NEAR(video->duration(), 2, 0.03);
    EXPECT_EQ(video->texture()->width(), 70);
    EXPECT_NEAR(shownTime(), 0, 0.07);

    wait(1);
    EXPECT_NEAR(video->position(), 1, 0.04);
    EXPECT_NEAR(shownTime(), 1, 0.07);

    ASSERT_TRUE(untilNotice("finished", 1.1));
    // A further second shows that the end is announced once and that the video rests there.
    wait(1);
    EXPECT_EQ(notices, "first finished ");
    EXPECT_EQ(video->position(), video->duration());
    // At 10 frames a second the last frame of a 2 s film belongs to 1.9 s.
    EXPECT_NEAR(shownTime(), 1.9, 0.07);
    EXPECT_FALSE(video->failed());
    EXPECT_NEAR(heard().hertz(), 440, 50);
}

TEST_F(VideoTest, ASeekMovesPictureAndSoundAndTheLastOneCounts)
{
    open(makeFilm(folder, 4));
    video->pause();
    ASSERT_TRUE(untilNotice("first"));
    video->seek(1);
    step();
    // This overtakes the seek to 1, so a single "seeked" arrives, for 3.5. As the video is paused,
    // the position then stays exactly there.
    video->seek(3.5);
    EXPECT_TRUE(video->seeking());
    ASSERT_TRUE(untilNotice("seeked"));
    wait(1);
    EXPECT_EQ(video->position(), 3.5);
    EXPECT_NEAR(shownTime(), 3.5, 0.07);

    video->volume(0.5);
    video->resume();
    ASSERT_TRUE(untilNotice("finished"));
    const auto recording = heard();
    EXPECT_NEAR(recording.hertz(), 880, 50);
    EXPECT_LT(recording.peak(), 0.3) << "half of 0.5, and the codec raises some waves by a tenth";

    // Seeks outside the film are clamped: -3 shows the start, and 1e30 leads to the end and
    // finishes the film again.
    video->seek(-3);
    ASSERT_TRUE(untilNotice("seeked"));
    EXPECT_NEAR(shownTime(), 0, 0.07);
    video->seek(1e30);
    ASSERT_TRUE(untilNotice("finished"));
    EXPECT_EQ(notices, "first seeked finished seeked seeked finished ");
}

TEST_F(VideoTest, GoesOnOverAStoppedDisplayListAndWaitsInTheBackground)
{
    // The scheduler is held for the whole test, yet the film must play.
    const Hold stopped = Scheduler::getInstance().stop.hold();
    open(makeFilm(folder, 1, false));
    wait(0.5);
    const double position = video->position();
    EXPECT_GT(position, 0.3);
    Lifecycle::getInstance().deactivate.emit();
    wait(5);
    EXPECT_EQ(video->position(), position);
    Lifecycle::getInstance().activate.emit();
    EXPECT_TRUE(untilNotice("finished"));
    EXPECT_FALSE(Services::find<Mixer>()) << "a silent film needs no sound card";
}

TEST_F(VideoTest, WhatIsNoLocalFilmEndsAtOnce)
{
    const Path film = makeFilm(folder, 1);
    // Both the playlist and the "concat:" path lead FFmpeg to a film that plays, so they must be
    // refused for what they are, not for what they point to.
    const Path playlist = folder.write("list.mp4", "ffconcat version 1.0\nfile film.mp4\n");
    for (const Path& file :
         {folder / "absent.mp4", folder.path, folder.write("empty.mp4", ""), playlist, Path("concat:" + film.string())}) {
        const LogCapture log;
        open(file);
        step();
        EXPECT_EQ(notices, "finished ") << file;
        EXPECT_TRUE(video->failed());
        EXPECT_EQ(log.count("missing or damaged"), 1);
    }
}

TEST_F(VideoTest, AFilmThatIsCutOffEndsWhereItBreaks)
{
    const Bytes whole = *readFile(makeFilm(folder, 4));
    open(folder.write("half.mp4", whole.substr(0, whole.size() / 2)));
    ASSERT_TRUE(untilNotice("first"));
    // Half of the bytes hold about two of the four seconds: the film still runs after one second
    // and has ended by 2.5.
    EXPECT_FALSE(untilNotice("finished", 1));
    EXPECT_TRUE(untilNotice("finished", 1.5));
}

TEST_F(VideoTest, MayBeLetGoAtAnyMoment)
{
    const Path film = makeFilm(folder, 0.2);
    for (int steps = 0; steps < 12; ++steps) {
        open(film);
        // The video is released from within its own notice. The growing number of steps also
        // replaces it at different stages of opening and playing.
        video->finished.on(this, [this] { video = nullptr; });
        step(steps);
    }
    EXPECT_FALSE(video);
    open(film);
    video->firstFrame.on(this, [this] { video = nullptr; });
    wait(1);
    EXPECT_EQ(notices, "first ");
}

TEST_F(VideoTest, SurvivesDamagedFiles)
{
    const auto play = [&](const Bytes& file) {
        open(folder.write("damaged.mp4", file));
        step(4);
        // If the damage left no length, this seeks to -0.1, and the end must still come.
        video->seek(video->duration() - 0.1);
        EXPECT_TRUE(untilNotice("finished", 2));
    };
    fuzz(*readFile(makeFilm(folder, 0.4)), play, 150);
}

// The game stalls for a moment, as it does when it loads: the sound must not notice, and the picture must catch up with it.
TEST(VideoOnTheRealClock, PlaysAllOfItsSoundInTheTimeItTakes)
{
    Ear ear;
    // Declared after the ear, so that the services start with SDL's variables set and end before
    // these are taken back.
    const Services services;
    Video video(makeFilm(ear.folder, 1.5));
    double began = 0, ended = 0;
    video.firstFrame.on(&video, [&] { began = now(); });
    video.finished.on(&video, [&] { ended = now(); });
    ASSERT_TRUE(soon([&] { return Loop::getInstance().step(), video.position() > 0.2; }));

    const double before = video.position();
    // Nothing steps the loop meanwhile; the single step that follows must make up for the pause.
    std::this_thread::sleep_for(std::chrono::milliseconds(200));
    Loop::getInstance().step();
    EXPECT_GT(video.position(), before + 0.1);

    ASSERT_TRUE(soon([&] { return Loop::getInstance().step(), ended > 0; }));
    EXPECT_GT(ended - began, 1400);
    const auto recording = ear.heard();
    EXPECT_NEAR(recording.seconds(), 1.5, 0.07);
    EXPECT_NEAR(recording.hertz(), 440, 5);
}

} // namespace
