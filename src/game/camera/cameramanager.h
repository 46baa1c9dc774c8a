#pragma once
#include "engine/media/camera.h"
#include "game/base/display.h"
#include "game/guide/texts.h"

namespace engine {
struct Permission;
}

// The ghost camera's eye: it asks for what it may use, shows the live picture behind a black cover that fades, takes the photo and
// puts the finished one into the camera roll. If there is no picture to be had, the player is told why and led back.
class CameraManager : public Service<CameraManager> {
public:
    Callback<> launchCallBack; // each time a new live picture has faded in

    void launch(Container&, int width = 1280, int height = 720);
    void retry(Container&); // a new live picture, without asking again; lets go of the last photo
    void remove();          // the live picture and the camera, but not the photo

    // Takes the photo now, at which the live picture stands still. A moment later `done` runs, and then that picture goes.
    void capture(Callback<> done = {});
    Ref<const engine::Bitmap> getCapturedBitmapData() const { return photo_; } // opaque, and as large as the camera delivers; or none
    // The same, ready to be shown and written over: a new texture of this size would cost most of a frame.
    const std::optional<engine::RenderTexture>& capturedPicture() const { return picture_; }
    void removeLastCapturedBitmapData();
    // A picture of the camera's, as large as the view: what a camera of another shape shows beyond that is cut off by the screen's edges.
    Ref<Image> filling(const Texture&) const;

    // Writes it in the background. If the roll refuses it, it becomes a file in "DCIM"; if there is no roll, the player is told.
    void saveToCameraRoll(Ref<const engine::Bitmap>);

private:
    void cover(Container&);
    void found(std::optional<engine::Camera::Source>);
    void obtain(engine::Permission&, GameText refusal, Callback<> granted);
    void startCamera();
    void showPicture();
    void giveUp(const std::string& why);

    int width_ = 0, height_ = 0;
    Ref<Container> view_; // owns all that one live picture waits for
    Ref<Quad> cover_;
    std::optional<engine::Camera::Source> source_; // looked for at each launch, and kept for its retakes
    Ref<engine::Camera> camera_;
    Ref<const engine::Bitmap> photo_;
    std::optional<engine::RenderTexture> picture_;
};

inline CameraManager& cameraManager() { return CameraManager::getInstance(); }
