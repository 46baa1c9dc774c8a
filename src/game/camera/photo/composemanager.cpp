/*
 * Makes the ghost photo on a second thread and keeps the result. composeImage() first takes the
 * capture, picks the pictures and throws the dice into an Exposure; develop() then works from that
 * and the capture alone, and finish stores the photo in composed_ and calls back. Two members let
 * remove() cut this off: composing_ drops the callback, and giveUp_ stops the face search. Saving
 * to a folder runs apart from this and isn't tied to either.
 */
#include "game/camera/photo/composemanager.h"
#include "engine/core/random.h"
#include "engine/system/device.h"
#include "game/base/settings.h"
#include "game/camera/cameramanager.h"
#include "game/camera/photo/facefinder.h"
#include "game/camera/photo/photofile.h"
#include "game/camera/photo/placement.h"
#include "game/guide/menurecords.h"
#include "game/resources/assetcache.h"
#include "game/resources/resourcemanager.h"
#include "game/ui/askpopupwrapper.h"
#include "game/ui/popupmanager.h"

using engine::Bitmap, engine::Path, engine::randomBelow, engine::randomUnit;

namespace {

constexpr EmbedText NoRoomForPhoto{23};

constexpr int Filters = 4;
constexpr int EscapedBlur = 2; // of a ghost that was not caught
constexpr int BlurPasses = 3;  // more would only cost time, and the ghost its features

Path pictureFile(std::string_view name) { return AssetCache::pathOf(concat("ghost/", name, ".png")); }

void smear(Bitmap& picture, int pixels)
{
    for (int pass = 0; pass < BlurPasses; ++pass) picture.blurHorizontally(pixels);
}

Point sizeOf(const Bitmap& picture) { return {double(picture.width), double(picture.height)}; }

// One photo in the making. All is chosen on the game's thread; then it goes to another to be developed, and comes back.
struct Exposure {
    Path filterFile;
    std::optional<Path> ghostFile;
    bool caught = false;
    GhostPlacementMode mode{};
    GhostDice dice;
    FaceFinder faceFinder;

    Bitmap photo;
    bool showsGhost = false;
    std::vector<Path> unreadable;

    void develop(const Bitmap& captured)
    {
        photo = captured;
        // The default placement draws the filter at 0, 0 in its own size and at full alpha.
        if (const auto filter = load(filterFile)) draw(*filter, {});
        auto ghost = ghostFile ? load(*ghostFile) : std::nullopt;
        if (!ghost) return;

        // The finder gets the photo with the filter already drawn over it.
        const auto face = mode == GhostPlacementMode::Face ? faceFinder.find(photo) : std::nullopt;
        const GhostPlacement place = face ? placeOnFace(*face, ghost->width) : placeGhost(mode, sizeOf(photo), sizeOf(*ghost), dice);
        if (!caught) smear(*ghost, EscapedBlur);
        // The blurs add up: a ghost that was not caught gets this on top of its own. On a face
        // place.blur is 0.
        smear(*ghost, place.blur);
        draw(*ghost, place);
        showsGhost = true;
    }

    std::optional<Bitmap> load(const Path& file)
    {
        // Missing and damaged files alike come out as no picture and are listed, for finish to
        // deal with.
        auto picture = engine::decodePicture(engine::readFile(file).value_or(""));
        if (!picture) unreadable.push_back(file);
        return picture;
    }

    void draw(const Bitmap& picture, GhostPlacement at)
    {
        photo.draw(picture, {double(at.x), double(at.y), picture.width * at.scale, picture.height * at.scale}, at.alpha);
    }
};

// None for a card that has no row in the table.
std::optional<std::string> pickPicture(int ghostCode)
{
    if (ghostCode == ComposeManager::NoGhost) return {};
    const GhostModel ghost = GhostWorker::getInstance().getGhostByIdx(ghostCode);
    // File is tested first, so that there is a picture to choose from.
    if (!ghost.File.empty()) return ghost.FileArr[randomBelow(int(ghost.FileArr.size()))];
    logWarning("ComposeManager", "the table Ghost has no picture for ", ghostCode);
    return {};
}

} // namespace

void ComposeManager::composeImage(bool isSuccess, int ghostCode, Callback<> done)
{
    // Ends an earlier compose, whose callback could otherwise still arrive, and clears the old
    // photo, which nothing would replace if there is no capture.
    remove();
    const Ref<const Bitmap> captured = cameraManager().getCapturedBitmapData();
    // Put off rather than called from here, so the caller gets its answer after this method has
    // returned, as with a real compose. Through composing_, remove() can still cancel it.
    if (!captured) return engine::later({&composing_, [done] { done(); }});

    // randomBelow(4) gives 0 to 3, so the files are filter_1 to filter_4.
    Exposure exposure{.filterFile = pictureFile(concat("filter_", randomBelow(Filters) + 1)), .caught = isSuccess};
    if (const auto name = pickPicture(ghostCode)) {
        exposure.ghostFile = pictureFile(*name);
        exposure.mode = placementMode(*name);
        exposure.dice = {randomUnit(), randomUnit(), randomUnit(), randomUnit(), randomUnit()};
        exposure.faceFinder = {Settings::getInstance().faceDetector, giveUp_.get_token()};
    }
    // The captured reference keeps the bitmap alive for the other thread, even if the camera lets
    // go of it meanwhile.
    const auto develop = [exposure, captured]() mutable {
        exposure.develop(*captured);
        return std::move(exposure);
    };
    const auto finish = [this, done](Exposure developed) {
        for (const Path& file : developed.unreadable)
            if (!resources().dropDamaged(file)) logWarning("ComposeManager", file.native(), " is missing");
        // Stored before done() runs, because the caller fetches it from there through
        // getComposeBitmapData().
        composed_ = make<const Bitmap>(std::move(developed.photo));
        if (developed.showsGhost) savePNGFile(composed_);
        done();
    };
    engine::inBackground(develop, Callback<Exposure>(&composing_, finish));
}

void ComposeManager::remove()
{
    composing_.renew();
    // A stopped source stays stopped, so the next compose needs a fresh one.
    std::exchange(giveUp_, {}).request_stop();
    composed_ = nullptr;
}

void ComposeManager::savePNGFile(Ref<const Bitmap> photo) { cameraManager().saveToCameraRoll(std::move(photo)); }

void ComposeManager::saveFilePNGbyFileObject(Ref<const Bitmap> photo)
{
    const Callback<> again{this, [this, photo] { saveFilePNGbyFileObject(photo); }};
    const auto saved = [this, again](std::optional<Path> file) {
        if (file) return engine::Device::getInstance().refreshGallery(*file);
        // The question waits until the other popups are done; its answer runs the save again with
        // the same photo.
        popups().afterAll({this, [again] { askPopupNormal(NoRoomForPhoto(), again); }});
    };
    savePhoto(std::move(photo), engine::Files::getInstance().user / "DCIM", {this, saved});
}
