/*
 * Checks how a captured photo, a filter and a ghost become one picture, and when that picture is
 * saved. The fixture photographs a scene through the camera manager, then asks the one shared
 * ComposeManager to compose, and runs the loop until the callback comes. Shell scripts take the
 * place of the face detector, so a test decides whether a face is found, the worker dies or it
 * stays silent. Plain colours make the result readable pixel by pixel: red can come from nothing
 * but the ghost.
 */
#include "engine/core/random.h"
#include "game/base/settings.h"
#include "game/camera/cameramanager.h"
#include "game/camera/photo/composemanager.h"
#include "game/camera/photo/placement.h"
#include "game/guide/menurecords.h"
#include "game/resources/assetcache.h"
#include "tests/support/gametest.h"
#include "tests/support/guide.h"
#include "tests/support/portrait.h"
#include <sys/wait.h>
#include <thread>

using engine::Bitmap, engine::Path;
using namespace testing;

namespace {

// Written as alpha, red, green, blue. Black at 0x80 over a blue of 255 leaves 255 * 127 / 255 =
// 127, the 7F of FilteredRoom.
constexpr uint32_t Room = 0xFF0000FF, Filter = 0x80000000, FilteredRoom = 0x00007F, Ghost = 0xFFFF0000;
// Their pictures end in _1 and _5, the modes that look for a face and that fill the frame.
constexpr int OnAFace = 61, InTheFrame = 76;

class Compose : public GameTest {
protected:
    // With WNOHANG, waitpid gives -1 when there are no children at all. A running child would give
    // 0, and one that ended uncollected its process id.
    void TearDown() override { EXPECT_EQ(waitpid(-1, nullptr, WNOHANG), -1) << "a process is left"; }

    void photograph(const Path& scene)
    {
        Settings::getInstance().camera = scene;
        await([this](Callback<> done) {
            cameraManager().launchCallBack = done;
            cameraManager().launch(root);
        });
        await([](Callback<> done) { cameraManager().capture(done); });
    }

    // A blue room, filters that darken its upper half, and a ghost that is a red block.
    void photographPlainRoom()
    {
        // Row 77 names a picture that is not written below, for the case of a ghost that cannot be
        // drawn.
        installSheet("Ghost", {"61,block_1", "76,block_5", "77,lost_5"});
        // All four filters are alike, so it does not matter which one is drawn. They cover rows 0
        // to 359 of 720.
        for (int n = 1; n <= 4; ++n) put(concat("filter_", n), Bitmap(1280, 360, Filter));
        for (const auto* name : {"block_1", "block_5"}) put(name, Bitmap(376, 100, Ghost));
        photograph(storage.write("room.png", encodePng(Bitmap(1280, 720, Room))));
    }
    static Path fileOf(const std::string& name) { return AssetCache::pathOf("ghost/" + name + ".png"); }
    static void put(const std::string& name, const Bitmap& picture) { engine::writeFile(fileOf(name), encodePng(picture)); }

    void useWorker(const std::string& script)
    {
        Settings::getInstance().faceDetector = storage.write("worker", "#!/bin/sh\n" + script);
        permissions(storage / "worker", std::filesystem::perms::owner_all);
    }

    // The callback must not run inside composeImage, and must have run exactly once after three
    // steps. The result refers to the manager's own bitmap, so read it before composing again.
    const Bitmap& compose(int ghostCode, bool caught = true)
    {
        int calls = 0;
        manager.composeImage(caught, ghostCode, {this, [&] { ++calls; }});
        EXPECT_EQ(calls, 0);
        step(3);
        EXPECT_EQ(calls, 1);
        return *manager.getComposeBitmapData();
    }
    void composeUntilTheWorkerIsSilent()
    {
        // The script leaves a file as a sign that it has started, then says nothing for a minute.
        // The wait below looks for that file, so the tests interrupt a worker that is really
        // running.
        useWorker(R"(: > "$0.runs"; sleep 60)");
        manager.composeImage(true, OnAFace, {this, [] { ADD_FAILURE(); }});
        for (int i = 0; i < 5000 && !engine::fileExists(storage / "worker.runs"); ++i)
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    static std::vector<Path> saved() { return engine::listFiles(engine::Files::getInstance().user); }
    static int reddest(const Bitmap& photo)
    {
        uint8_t red = 0;
        // Red is the first of a pixel's four bytes. Room and filter have none, so the maximum
        // tells how strong the ghost is at its clearest point.
        for (size_t i = 0; i < photo.pixels.size(); i += 4) red = std::max(red, photo.pixels[i]);
        return red;
    }

    ComposeManager& manager = ComposeManager::getInstance();
    engine::LogCapture log;
};

TEST_F(Compose, WithoutAGhostToDrawThePhotoKeepsItsFilterAndIsNotSaved)
{
    photographPlainRoom();
    for (const int code : {ComposeManager::NoGhost, 40 /* has no row */, 77 /* has no picture */}) {
        const Bitmap& photo = compose(code);
        EXPECT_THAT(photo.pixel(0, 359), IsColour(FilteredRoom)) << code;
        EXPECT_EQ(photo.pixel(0, 360), Room);
        EXPECT_EQ(reddest(photo), 0);
    }
    EXPECT_THAT(saved(), IsEmpty());
    // The filter would have darkened this corner, so the composition was drawn on a copy and the
    // captured photo can be used again.
    EXPECT_EQ(cameraManager().getCapturedBitmapData()->pixel(0, 0), Room);
}

TEST_F(Compose, TheGhostLiesOverTheFilterAndIsSavedAsShown)
{
    photographPlainRoom();
    useWorker(R"(printf 'onDetectedFace\n\0\144\0\062\0\050\0\050')"); // 100, 50, 40 x 40
    const Bitmap& photo = compose(OnAFace);
    // The worker saw the photo at half size, so the face is 200, 100, 80 x 80. That puts the block
    // at 60, -20 in its own size, 376 x 100, and it covers x 60 to 435 and y up to 79. The next
    // line looks just outside those edges.
    for (const auto [x, y] : {std::pair{60, 0}, {435, 79}}) EXPECT_EQ(photo.pixel(x, y), Ghost);
    for (const auto [x, y] : {std::pair{59, 0}, {436, 79}, {435, 80}}) EXPECT_THAT(photo.pixel(x, y), IsColour(FilteredRoom));
    ASSERT_THAT(saved(), SizeIs(1));
    EXPECT_TRUE(engine::decodePicture(engine::readFile(saved()[0]).value())->pixels == photo.pixels);
}

TEST_F(Compose, OnlyAGhostThatWasCaughtOnAFaceIsSharp)
{
    photographPlainRoom();
    Bitmap line(376, 100);
    // A column one pixel wide loses its peak as soon as it is blurred. The solid block would stay
    // fully red in its middle and hide the difference.
    line.draw(Bitmap(1, 1, Ghost), {100, 0, 1, 100});
    for (const auto* name : {"block_1", "block_5"}) put(name, line);
    useWorker(R"(printf 'onDetectedFace\n\0\144\0\062\0\050\0\050')");
    EXPECT_EQ(reddest(compose(OnAFace)), 255);
    EXPECT_THAT(reddest(compose(OnAFace, false)), AllOf(Gt(50), Lt(100)));
    EXPECT_THAT(reddest(compose(InTheFrame)), AllOf(Gt(0), Lt(50)));
    useWorker("echo noFace");
    EXPECT_THAT(reddest(compose(OnAFace)), AllOf(Gt(0), Lt(50)));
}

TEST_F(Compose, ADamagedFilterIsLeftOutAndDroppedAndADeadWorkerDoneWithout)
{
    photographPlainRoom();
    for (int n = 1; n <= 4; ++n) engine::writeFile(fileOf(concat("filter_", n)), "half a picture");
    useWorker("exit 1");
    const Bitmap& photo = compose(OnAFace);
    EXPECT_EQ(photo.pixel(0, 0), Room);
    // Without a face the ghost is placed at random, at least half opaque, and a solid red block
    // then keeps about 127.
    EXPECT_GT(reddest(photo), 120);
    EXPECT_THAT(saved(), SizeIs(1));
    // Two ghost pictures and three filters: the damaged filter that was picked has been deleted,
    // while the other three were not touched.
    EXPECT_THAT(engine::listFiles(AssetCache::folder()), SizeIs(2 + 3));
}

TEST_F(Compose, RemovingItEndsASilentWorkerAtOnceAndCallsNobody)
{
    photographPlainRoom();
    composeUntilTheWorkerIsSilent();
    manager.remove();
    // Four seconds is far less than the script's sleep of 60, so the loop can settle in time only
    // if the worker was ended.
    EXPECT_TRUE(loop.settle(std::chrono::seconds(4)));
    step(2);
    EXPECT_FALSE(manager.getComposeBitmapData());
    EXPECT_THAT(saved(), IsEmpty());
    EXPECT_GT(reddest(compose(InTheFrame)), 120) << "the next one is not given up";
}

// The first base is the last to go, after the game has ended.
struct Deadline {
    ~Deadline() { EXPECT_TRUE(std::chrono::steady_clock::now() < due) << "the game took too long to end"; }
    std::chrono::steady_clock::time_point due;
};
struct Quitting : Deadline, Compose {
    // Replaces the check for leftover processes, as the worker is meant to be running still. The
    // time counts from here until Deadline is destroyed, which includes the whole destruction of
    // Compose.
    void TearDown() override { due = std::chrono::steady_clock::now() + std::chrono::seconds(5); }
};

TEST_F(Quitting, DoesNotWaitForASilentWorker)
{
    photographPlainRoom();
    composeUntilTheWorkerIsSilent();
}

// With MORVANE_SHOTS naming a folder, it saves each photo there for somebody to look at.
TEST_F(Compose, EveryGhostOfTheContentShowsOnARealPhotograph)
{
    installContent();
    loadSampleGuide();
    photograph(PortraitPhoto);
    std::set<std::string> pictures;
    for (int row = 0; row < GhostWorker::getInstance().length(); ++row)
        for (const auto& name : GhostWorker::getInstance().getGhostByIdx(row).FileArr) pictures.insert(name);

    std::set<GhostPlacementMode> modes;
    for (const std::string& name : pictures) {
        installSheet("Ghost", {"59," + name});
        // Each photo adds a saved file, so the seeds run 0, 1, 2 and so on: varied places, yet the
        // same ones in every run.
        engine::seedRandom(saved().size());
        const Bitmap& photo = compose(59);
        if (const char* folder = std::getenv("MORVANE_SHOTS")) engine::writeFile(Path(folder) / (name + ".png"), encodePng(photo));
        modes.insert(placementMode(name));
        if (placementMode(name) != GhostPlacementMode::Face) continue;
        const uint32_t cheek = photo.pixel(606, 290);
        // Signed, because green may exceed red and an unsigned difference would wrap.
        EXPECT_LT(int(cheek >> 16 & 0xFF) - int(cheek >> 8 & 0xFF), 30) << name << " leaves the colour in her cheek";
    }
    EXPECT_THAT(modes, SizeIs(7));
    EXPECT_THAT(saved(), SizeIs(pictures.size()));
    EXPECT_THAT(log.lines(), Each(Not(StartsWith("warning"))));
}

} // namespace
