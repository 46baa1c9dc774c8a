/*
 * Takes CameraManager through its life against a simulated device: asking for permissions, going
 * live behind a cover, taking a photo, trying again and saving. The fixture makes a plain picture
 * the camera's view, so a pixel of that colour proves the live picture is showing, and it counts
 * how often the manager reports a launch. Asking, fading and saving take frames, so the tests step
 * or wait between a call and its check.
 */
#include "engine/system/device.h"
#include "game/base/settings.h"
#include "game/camera/cameramanager.h"
#include "tests/support/gametest.h"

using engine::Bitmap, engine::Device, engine::Permission;
using namespace testing;

namespace {

constexpr uint32_t Room = 0xFF0000FF;

class Capture : public GameTest {
protected:
    Capture()
    {
        // The setting has to be in place before a launch opens the camera.
        Settings::getInstance().camera = storage.write("room.png", encodePng(Bitmap(16, 9, Room)));
        manager.launchCallBack = {this, [this] { ++launches; }};
    }
    static std::vector<engine::Path> photosIn(const char* folder) { return engine::listFiles(engine::Files::getInstance().user / folder); }

    CameraManager& manager = cameraManager();
    Device& device = Device::getInstance();
    engine::LogCapture log;
    int launches = 0;
};

TEST_F(Capture, AsksOnlyForWhatItLacksAndStopsAtARefusal)
{
    constexpr Permission Has{}, Gets{false, true}, Refused{false, false}, Unaskable{false, std::nullopt};
    const struct {
        Permission camera, photos;
        int cameraRequests, photosRequests;
        bool live;
    } cases[] = {
        {Has, Has, 0, 0, true},      {Gets, Gets, 1, 1, true},           {Refused, Gets, 1, 0, false},
        {Has, Refused, 0, 1, false}, {Unaskable, Unaskable, 1, 1, true},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(&c - cases);
        // Assigning a whole permission also sets its count of requests back, so each case counts
        // from 0.
        device.cameraPermission = c.camera;
        device.photosPermission = c.photos;
        launches = 0;
        manager.launch(root, 32, 18);
        wait(1);
        EXPECT_EQ(launches, c.live);
        // A second go reports another launch but must not ask for permissions again, as the counts
        // below show.
        if (c.live) manager.retry(root);
        wait(1);
        EXPECT_EQ(launches, 2 * c.live);
        // The camera comes first: once it is refused, the photos are not asked for at all.
        EXPECT_EQ(device.cameraPermission.requests, c.cameraRequests);
        EXPECT_EQ(device.photosPermission.requests, c.photosRequests);
    }
}

TEST_F(Capture, TheCoverFadesAndThePhotoOutlastsTheLivePicture)
{
    manager.launch(root, 960, 540);
    EXPECT_THAT(picture().pixel(10, 10), IsColour(0));
    wait(0.5);
    EXPECT_EQ(launches, 0);
    wait(0.1);
    EXPECT_EQ(launches, 1);
    // The last pixel of a 960 by 540 view, so the picture must reach its far corner.
    EXPECT_THAT(picture().pixel(959, 539), IsColour(Room));

    int calls = 0;
    // Adds the number of children and not 1, so a total of 1 proves two things: one call, and the
    // live picture still in place at that moment.
    manager.capture({this, [&] { calls += int(root.children().size()); }});
    step(2);
    EXPECT_EQ(calls, 0);
    step(2);
    EXPECT_EQ(calls, 1) << "before the live picture goes";
    EXPECT_THAT(root.children(), IsEmpty());
    const auto photo = manager.getCapturedBitmapData();
    ASSERT_TRUE(photo);
    EXPECT_EQ(std::pair(photo->width, photo->height), std::pair(960, 540));
    manager.retry(root);
    // Trying again drops the earlier photo.
    EXPECT_FALSE(manager.getCapturedBitmapData());
}

TEST_F(Capture, APictureOfAnotherSizeFillsTheView)
{
    manager.launch(root, 960, 540);
    const auto shown = root.add(manager.filling(engine::RenderTexture(64, 48).texture()));
    // Scaled by the larger ratio, 960 / 64 = 15, the height becomes 48 * 15 = 720. That is 180 too
    // much, so 90 lies beyond each edge.
    EXPECT_EQ(shown->boundsIn(&root), (Rect{0, -90, 960, 720}));
}

TEST_F(Capture, RemovedAtAnyMomentBeforeItIsLiveItCallsNobody)
{
    // Each count of steps stops the launch at another stage. The permission is taken back every
    // round, so that asking for it is one of them.
    for (const int steps : {0, 1, 2, 3, 10}) {
        device.cameraPermission.granted = false;
        manager.launch(root, 32, 18);
        step(steps);
        manager.remove();
        // Longer than the 0.6 seconds in which a launch reports, so a late call would be caught.
        wait(1);
        EXPECT_EQ(launches, 0) << steps;
        EXPECT_THAT(root.children(), IsEmpty());
    }
}

TEST_F(Capture, WhatTheRollRefusesBecomesAFileThatTheGalleryIsToldOf)
{
    const auto photo = make<const Bitmap>(4, 4, Room);
    device.cameraRoll = Device::CameraRoll::Failing;
    manager.saveToCameraRoll(photo);

    device.cameraRoll = Device::CameraRoll::Working;
    // A file where the folder should be makes saving fail in a second way, although the roll
    // works.
    const engine::Path inTheWay = storage.write("user/Pictures", "no folder");
    manager.saveToCameraRoll(photo);
    // Removing the manager straight after the call must not lose the photo being saved.
    manager.remove();
    step(3);
    // Both were saved within the same second, so the time alone cannot tell their names apart.
    EXPECT_THAT(photosIn("DCIM"), SizeIs(2)) << "in one second";

    engine::removeFile(inTheWay);
    manager.saveToCameraRoll(photo);
    step(3);
    EXPECT_THAT(photosIn("Pictures"), SizeIs(1));
    // Just the two fallback files are announced; the one saved through the roll is not.
    EXPECT_THAT(device.galleryRefreshes, AllOf(SizeIs(2), UnorderedElementsAreArray(photosIn("DCIM"))));
}

} // namespace
