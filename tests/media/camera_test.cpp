/*
 * Tests the camera with still pictures, films, painted device frames and sources that fail. open()
 * makes a camera and steps until its first notice, and each notice is added to one string.
 * Comparing that string at the end of a test therefore shows both the order of the notices and
 * that none came twice.
 */
#include "content/packer/film.h"
#include "engine/core/log.h"
#include "engine/media/camera.h"
#include "engine/system/lifecycle.h"
#include "tests/support/stagetest.h"
#include "tests/support/tempfolder.h"

using namespace engine;

namespace {

class CameraTest : public StageTest {
protected:
    // Steps until it has a picture or has failed.
    void open(const Camera::Source& source, int width = 160, int height = 90)
    {
        // Some tests open several cameras, and notices of an earlier one would end the wait below
        // at once.
        notices.clear();
        camera = make<Camera>(source, width, height);
        camera->firstFrame.on(this, [this] { notices += "first "; });
        camera->failed.on(this, [this](Camera::Failure why) { notices += why == Camera::Failure::Missing ? "missing " : "forbidden "; });
        EXPECT_TRUE(until([this] { return !notices.empty(); }, 1));
    }
    // No machine that runs the tests has a camera. This input of the same library paints its frames, and takes the same way.
    static Camera::Source device(const std::string& graph) { return {graph, "lavfi"}; }

    uint32_t pixel(int x, int y) const { return camera->frame()->pixel(x, y); }
    // The colour is ARGB, so red is the third byte from below. The point is the middle of a
    // picture of 160 by 90.
    int red() const { return pixel(80, 45) >> 16 & 0xFF; }

    // Square, and its red tells the time: 100 a second.
    Path makeFilm()
    {
        Film film{.width = 40, .height = 40, .frameRate = 10, .seconds = 2};
        film.picture = [](double time, std::span<uint8_t> rgba) {
            // Red is the first of each four bytes. It stays below 256 for the whole film, as it
            // reaches at most 20 + 100 * 2 = 220.
            for (size_t i = 0; i < rgba.size(); ++i) rgba[i] = i % 4 ? 128 : uint8_t(20 + 100 * time);
        };
        writeFilm(film, folder / "film");
        return folder / "film";
    }
    // Counts this process's open descriptors of the file. One may close between the listing and
    // the reading of its link, so the error is taken as a code and not thrown.
    static int openFiles(const Path& file)
    {
        std::error_code gone;
        return std::ranges::count_if(std::filesystem::directory_iterator("/proc/self/fd"),
                                     [&](const auto& link) { return read_symlink(link.path(), gone) == file; });
    }

    TempFolder folder;
    LogCapture log;
    Ref<Camera> camera;
    std::string notices;
};

TEST_F(CameraTest, APictureIsFittedWholeOnBlack)
{
    open(Camera::find(folder.write("tall.png", encodePng(Bitmap(10, 30, 0x80FF0000)))).value());
    EXPECT_EQ(camera->picture()->texture()->frame, (Rect{0, 0, 160, 90}));
    // 10 by 30 grows threefold to 30 by 90, so it covers x from 65 to 94. Its half-transparent red
    // over black becomes an opaque 0x80.
    for (const int x : {65, 94})
        for (const int y : {0, 89}) EXPECT_EQ(pixel(x, y), 0xFF800000) << "opaque";
    for (const int x : {64, 95}) EXPECT_EQ(pixel(x, 45), 0xFF000000);
    wait(1);
    EXPECT_EQ(notices, "first ");
}

TEST_F(CameraTest, AFilmRunsByTheGamesClockAndLoops)
{
    open(Camera::find(makeFilm()).value());
    // The square film becomes 90 by 90, which leaves (160 - 90) / 2 = 35 black columns on the
    // left.
    EXPECT_EQ(pixel(34, 45), 0xFF000000);
    EXPECT_NE(pixel(35, 0), 0xFF000000);
    const auto kept = camera->frame();
    wait(1.5);
    // After 1.5 seconds red is 20 + 150 = 170. One second later the film of 2 seconds has begun
    // again and stands at 0.5, which gives 70.
    EXPECT_NEAR(red(), 170, 15);
    wait(1);
    EXPECT_NEAR(red(), 70, 15);
    EXPECT_NEAR(kept->pixel(80, 45) >> 16 & 0xFF, 20, 10) << "a frame that was taken stays as it was";
    EXPECT_EQ(notices, "first ");
}

TEST_F(CameraTest, ADevicesFrameKeepsItsSizeAndOnlyTheNewestIsShown)
{
    open(device("color=s=96x54,format=gbrp,geq=r=N:g=0:b=200")); // its red counts the frames
    ASSERT_EQ(notices, "first ");
    // The device's own size counts here, not the 160 by 90 that open() asks for.
    EXPECT_EQ(camera->picture()->texture()->frame, (Rect{0, 0, 96, 54}));
    EXPECT_EQ(std::pair(camera->frame()->width, camera->frame()->height), std::pair(96, 54));
    const int before = red();
    // Red must rise by more than 20 in ten steps, so more than two frames pass in a step and the
    // older ones are skipped.
    step(10);
    EXPECT_GT(red(), before + 20) << "it always has more frames waiting";
}

TEST_F(CameraTest, SaysOnceWhyThereIsNoPicture)
{
    EXPECT_FALSE(Camera::find(folder / "nothing"));
    EXPECT_FALSE(Camera::find(folder.path));
    EXPECT_FALSE(Camera::find("color=red")) << "no setting leads to another input of the library";

    // It is a device, so find() accepts it, but it is no camera and fails only when opened.
    const auto noCamera = Camera::find("/dev/null").value();
    EXPECT_STREQ(noCamera.driver, "v4l2");
    for (const Camera::Source& source : {noCamera, {folder.write("a.png", "half a picture")}, {folder.write("a.mp4", "....ftypisom")}}) {
        open(source);
        // Further steps would bring out a repeated notice.
        step(3);
        EXPECT_EQ(notices, "missing ") << source.name;
        EXPECT_FALSE(camera->frame());
    }

    // The input ends after one second, as a device does that is pulled out. The last picture must
    // remain.
    open(device("color=red:s=96x54:d=1"));
    wait(1);
    EXPECT_EQ(notices, "first missing ") << "unplugged";
    EXPECT_NEAR(red(), 255, 3);
}

TEST_F(CameraTest, ADeviceThatMayNotBeOpenedIsForbidden)
{
    const Path locked = folder.write("video0", "");
    permissions(locked, std::filesystem::perms::none);
    // The folder must let every user in, so that it is the file itself that refuses.
    permissions(folder.path, std::filesystem::perms::all);
    // Nothing is closed to root. This takes hold on all threads.
    const uid_t user = geteuid();
    constexpr uid_t Nobody = 65534;
    if (user == 0 && seteuid(Nobody) != 0) GTEST_SKIP() << "there is no user but root";
    open({locked, "v4l2"});
    // The former user is restored before anything else is checked. For a user other than root this
    // changes nothing.
    ASSERT_EQ(seteuid(user), 0);
    EXPECT_EQ(notices, "forbidden ");
}

TEST_F(CameraTest, HoldsItsSourceOnlyInTheForegroundAndUntilItIsLetGo)
{
    const Path film = makeFilm();
    // The film is read through the device input and repeats without end, so its open file can be
    // counted for as long as the camera holds it.
    open(device(concat("movie=", film.native(), ":loop=0")));
    ASSERT_EQ(openFiles(film), 1);
    Lifecycle::getInstance().deactivate.emit();
    step(3);
    EXPECT_EQ(openFiles(film), 0);
    // Closing the source must not take away the last frame.
    const auto last = camera->frame();
    ASSERT_TRUE(last);

    Lifecycle::getInstance().activate.emit();
    step(2);
    EXPECT_EQ(openFiles(film), 1);
    // A new frame proves that the source delivers again, yet reopening it must not announce a
    // first frame a second time.
    EXPECT_NE(camera->frame(), last);
    camera = nullptr;
    step(2);
    EXPECT_EQ(openFiles(film), 0);
    EXPECT_EQ(notices, "first ");
}

} // namespace
