/*
 * Runs the ghost camera from the search for a device to the saved photo. A launch covers the
 * container, looks for a camera in the background, asks for the camera and then for the photos,
 * and only then starts the picture; the first frame lifts the cover and calls `launchCallBack`. A
 * capture takes the frame and lets go of the camera, and a retry starts again with the source
 * already found. `view_` owns the callbacks of these steps, so they belong to one live picture and
 * not to the manager.
 */
#include "game/camera/cameramanager.h"
#include "engine/system/device.h"
#include "game/base/dialogs.h"
#include "game/base/settings.h"
#include "game/camera/photo/composemanager.h"
#include "game/camera/photo/photofile.h"
#include "game/menu/menubackkey.h"
#include "game/menu/menupagecontroller.h"
#include "game/ui/popupmanager.h"

using engine::Camera, engine::Device;

namespace {

constexpr MenuText NoCamera{420}, PhotosRefused{421}, CameraRefused{422}, NoCameraRoll{423};
constexpr double FadeSeconds = 0.5, CaptureSeconds = 0.1;
constexpr auto RollFolder = "Pictures";

void tellOfNoRoll() { dialogs().message(NoCameraRoll(), {menu().visit(), menuBackKeyPress}); }

} // namespace

void CameraManager::launch(Container& container, int width, int height)
{
    width_ = width;
    height_ = height;
    cover(container);
    // The search opens every video device of the machine, and a sleeping one takes its time.
    engine::inBackground(
        [name = Settings::getInstance().camera] { return Camera::find(name); },
        Callback<std::optional<Camera::Source>>(view_.get(), [this](std::optional<Camera::Source> source) { found(std::move(source)); }));
}

void CameraManager::found(std::optional<Camera::Source> source)
{
    source_ = std::move(source);
    if (!source_) return giveUp(NoCamera());
    const auto askForPhotos = [this] {
        obtain(Device::getInstance().photosPermission, PhotosRefused, {view_.get(), [this] { startCamera(); }});
    };
    obtain(Device::getInstance().cameraPermission, CameraRefused, {view_.get(), askForPhotos});
}

void CameraManager::retry(Container& container)
{
    // Relies on an earlier launch for the size and the source; without a source `startCamera`
    // gives up.
    removeLastCapturedBitmapData();
    cover(container);
    startCamera();
}

void CameraManager::remove()
{
    camera_ = nullptr;
    cover_ = nullptr;
    discard(view_);
}

void CameraManager::cover(Container& container)
{
    // Takes down the previous view first, so that two live pictures never share the manager.
    remove();
    view_ = container.add(make<Container>());
    cover_ = view_->add(make<Quad>(width_, height_));
}

// A platform that cannot ask has nothing to refuse.
void CameraManager::obtain(engine::Permission& permission, GameText refusal, Callback<> granted)
{
    // Copies `granted` and `refusal`, as the answer may come after this method has returned.
    const auto answered = [=, this](bool yes) { yes ? granted() : giveUp(refusal()); };
    if (permission.granted || !permission.request({view_.get(), answered})) granted();
}

void CameraManager::startCamera()
{
    if (!source_) return giveUp(NoCamera());
    camera_ = make<Camera>(*source_, width_, height_);
    camera_->firstFrame.on(this, &CameraManager::showPicture);
    camera_->failed.on(this, [this](Camera::Failure why) { giveUp(why == Camera::Failure::Forbidden ? CameraRefused() : NoCamera()); });
}

void CameraManager::showPicture()
{
    // Index 0 puts the picture beneath the cover, which then fades to reveal it.
    view_->addAt(0, filling(camera_->picture()->texture()));
    const auto uncovered = [this] {
        discard(cover_);
        launchCallBack();
    };
    tween(*cover_, FadeSeconds, {{cover_->alpha, 0}}, {.done = {view_.get(), uncovered}});
}

Ref<Image> CameraManager::filling(const Texture& picture) const
{
    const auto shown = at(width_ / 2., height_ / 2., centred(make<Image>(picture)));
    // The larger ratio leaves no gap. A picture of 320 by 240 in a view of 1280 by 720 has ratios
    // 4 and 3, so it is shown at 1280 by 960 and loses 120 at the top and at the bottom.
    shown->scale(std::max(width_ / picture->width(), height_ / picture->height()));
    return shown;
}

// Back, and not on to the home page: that would leave the camera on the way back from there.
void CameraManager::giveUp(const std::string& why)
{
    dialogs().message(why, {view_.get(), [] { menu().backMenuPage(); }});
}

void CameraManager::capture(Callback<> done)
{
    removeLastCapturedBitmapData();
    // The camera is given up here, so a second capture without a new live picture leaves no photo:
    // the last one was dropped just above.
    if (const auto camera = std::exchange(camera_, nullptr)) {
        photo_ = camera->frame();
        picture_ = camera->picture();
    }
    const auto taken = [this, done, live = view_.get()] {
        done();
        if (view_.get() == live) remove(); // unless `done` has begun the next
    };
    // Without a view nothing is scheduled and `done` does not run.
    if (view_) engine::after(CaptureSeconds, {view_.get(), taken});
}

void CameraManager::removeLastCapturedBitmapData()
{
    photo_ = nullptr;
    picture_.reset();
}

void CameraManager::saveToCameraRoll(Ref<const engine::Bitmap> photo)
{
    const auto answered = [photo](const std::optional<engine::Path>& file) {
        if (!file) ComposeManager::getInstance().saveFilePNGbyFileObject(photo);
    };
    using enum Device::CameraRoll;
    switch (Device::getInstance().cameraRoll) {
    // Owned by the manager and not by the view, which may go while the file is still being
    // written.
    case Working: return savePhoto(photo, engine::Files::getInstance().user / RollFolder, {this, answered});
    // Answers with no file, so the photo takes the same way as after a refused write, but not
    // within this call.
    case Failing: return engine::later({this, [answered] { answered({}); }});
    case Absent: return popups().afterAll({menu().visit(), tellOfNoRoll}); // the result, a bare line of text, is read first
    }
}
