/*
 * Puts a scene's skeleton on stage and turns touches on its bones into events. show() freezes what
 * is there and starts the parsing, build() replaces the armatures and sets live_ once the overlays
 * exist, and step() then drives the shared clock each frame. A lifted finger goes from touch() to
 * tap(), which reports the object first and only then changes the scene. What an object does hangs
 * partly on its bone's name: the part before the first underscore is its code, and the last letter
 * affects how it animates.
 */
#include "game/chapter/scene/scenecontroller.h"
#include "engine/display/flipbook.h"
#include "engine/motion/armature.h"
#include "game/base/events.h"
#include "game/chapter/scene/skillmotionmanager.h"
#include "game/chapter/scene/warningpulse.h"
#include "game/guide/chapterrecords.h"
#include "game/progress/gamecollectmanager.h"
#include "game/resources/assetcache.h"
#include "game/resources/pictures.h"
#include "game/resources/resourceloader.h"
#include "game/resources/resourcemanager.h"
#include "game/server/tsmanager.h"

using engine::Armature, engine::ArmatureClock, engine::Bone;

namespace {

enum Layer { Background, Things, Foreground, Vignette, Warning, Cloud };
enum Mode { Always, WithoutSecondEye, WithSecondEye };

constexpr Rect WholeStage{0, 0, 1280, 720}, BeyondStage{-5, -5, 1290, 730};
constexpr double MissFramesPerSecond = 60;
constexpr auto Idle = "idle", Click = "click", Backdrop = "sceneImg";

void startIdle(const Bone& bone)
{
    Armature* object = bone.childArmature();
    if (!object) return;
    if (bone.name.starts_with("lamp") || bone.name.ends_with('L'))
        object->play(Idle, -1, -1, 0);
    else
        object->play(Idle, 2, 0, 1);
}

// Counts characters, not bytes: a single Hangul syllable takes three bytes in UTF-8 but is still
// one here. Both fields must be exactly one character long, so an empty one fails.
bool isKeycut(const ObjectModel& row) { return engine::decodeUtf8(row.Chapter).size() == 1 && engine::decodeUtf8(row.Sub1).size() == 1; }

} // namespace

SceneController::SceneController(std::function<bool()> isSecondEye) : isSecondEye_(std::move(isSecondEye))
{
    touched.on(this, &SceneController::touch);
    onFrame({this, &SceneController::step});
}

void SceneController::show(const std::string& code, double fadeIn)
{
    stopTweens(*this);
    alpha = fadeIn > 0 ? 0 : 1;
    if (fadeIn > 0) tween(*this, fadeIn, {{alpha, 1}});
    live_ = false;
    for (const auto& armature : {sceneBg_, scene_, sceneUI_}) ArmatureClock::getInstance().remove(armature.get());
    code_ = code;
    // Ends the callback of a parse still under way, so that an older scene cannot be built over
    // the newer request.
    parsing_.renew();

    const auto file = ResourceLoader::getInstance().getResource(fileOf(code));
    // The former scene stays on stage but frozen here, as live_ is already false and code_ already
    // names the new scene.
    if (!file || !file->isSuccess)
        return transport().log("SceneController", "file://" + AssetCache::pathOf(fileOf(code)).string() + "가 로딩되어 있지 않습니다.");
    engine::loadSkeleton(fileOf(code), file->bytes, {&parsing_, [this](Ref<const engine::Skeleton> skeleton) { build(skeleton); }});
}

void SceneController::build(Ref<const engine::Skeleton> skeleton)
{
    const auto background = Armature::build(skeleton, "sceneBg"), things = Armature::build(skeleton, "scene");
    if (!background || !things) {
        resources().dropDamaged(AssetCache::pathOf(fileOf(code_)));
        return damaged.emit();
    }
    sceneBg_ = put(Background, background);
    scene_ = put(Things, things);
    // The foreground is optional, so the former scene's is dropped first; otherwise it would stay
    // over a scene without one.
    drop(Foreground);
    if ((sceneUI_ = Armature::build(skeleton, "sceneUI"))) put(Foreground, sceneUI_);

    // Playing one of the three restarts all its objects, so they get their own start afterwards.
    for (const auto& armature : {sceneBg_, scene_, sceneUI_}) {
        if (!armature) continue;
        ArmatureClock::getInstance().add(armature);
        armature->play(Idle);
    }
    // bones() returns a list of its own, so bones can be removed from the armature inside this
    // loop.
    for (const auto& bone : bones()) {
        startIdle(*bone);
        if (GameCollectManager::getInstance().checkCompleteMap(bone->name)) scene_->removeBone(bone->name);
        if (objectCode(*bone) == "mask") applyMask(*bone);
    }

    // warning_ doubles as the mark that the overlays and subscriptions exist. They must be there
    // before live_ is set, because step() uses warning_ and applySecondEye() uses cloud_
    // unchecked.
    if (!warning_) listen();
    live_ = true;
    applySecondEye();
    InvestigationEvent::getInstance().completeSceneShow.emit();
}

// The second part of the name tells what is clipped: "mask_door" clips the armature that has a
// bone "door", with scene_ tried first. Bounds of 400 by 300 under scales of 0.5 and 2 give a clip
// of 200 by 600 at the mask's origin. The mask's own bone is then removed, so that it is neither
// drawn nor touched.
void SceneController::applyMask(const Bone& mask)
{
    const auto parts = engine::split(mask.name, "_");
    const Rect size = mask.display->contentBounds();
    for (const auto& armature : {scene_, sceneBg_})
        if (parts.size() > 1 && armature->bone(parts[1])) {
            armature->clip = {mask.origin.x, mask.origin.y, size.width * mask.origin.scaleX, size.height * mask.origin.scaleY};
            break;
        }
    scene_->removeBone(mask.name);
}

void SceneController::listen()
{
    put(Vignette, untouchable(at(BeyondStage, image("bg_black_inner"))));
    warning_ = put(Warning, untouchable(at(WholeStage, make<WarningPulse>())));
    cloud_ = put(Cloud, untouchable(at(WholeStage, image("ivt_cloud"))));

    auto& events = InvestigationEvent::getInstance();
    events.BloodMode.on(warning_.get(), &WarningPulse::bloodMode);
    events.PnaltyBloodMode.on(warning_.get(), &WarningPulse::penalty);
    events.clickSecondEye.on(this, &SceneController::applySecondEye);
}

void SceneController::applySecondEye()
{
    const bool eye = isSecondEye_();
    cloud_->visible = eye;
    for (const auto& bone : bones()) {
        Armature* object = bone->childArmature();
        const int mode = object ? ObjectWorker::getObject(bone->name).mode : Always;
        if (mode != WithoutSecondEye && mode != WithSecondEye) continue;
        // True when both sides agree: with the eye off, a WithoutSecondEye object gives false ==
        // false and can be touched, while a WithSecondEye one cannot.
        bone->display->touchable = eye == (mode == WithSecondEye);
        bone->display->touchable ? object->play(Idle, 0, 0, 1) : object->holdAt(Idle);
    }
}

std::vector<Ref<Bone>> SceneController::bones() const
{
    std::vector<Ref<Bone>> all;
    for (const auto& armature : {scene_, sceneBg_, sceneUI_})
        if (armature) std::ranges::move(armature->bones(), std::back_inserter(all));
    return all;
}

// "lamp_2" gives "lamp"; without an underscore find() returns npos and the whole name is the code.
std::string SceneController::objectCode(const Bone& bone) { return bone.name.substr(0, bone.name.find('_')); }

void SceneController::touch(const Touch& finger)
{
    if (!live_ || finger.phase == Touch::Moved || SkillMotionManager::getInstance().isWorking()) return;
    for (const auto& bone : bones()) {
        if (!bone->display->contains(finger.target)) continue;
        if (finger.lifted()) return tap(*bone, finger.stage);
        if (finger.phase == Touch::Began && bone->childArmature() && bone->name.ends_with('C')) bone->childArmature()->play(Click);
    }
}

void SceneController::tap(const Bone& bone, Point place)
{
    InvestigationEvent::getInstance().clickObject.emit(objectCode(bone), place);
    // A listener may have removed this controller during the event. The bone is still valid, as
    // touch() holds the list it came from.
    if (ended()) return;
    if (bone.name == Backdrop) showFailPoint(place);

    const ObjectModel row = ObjectWorker::getObject(bone.name);
    if (!bone.childArmature() || row.Chapter.empty()) return;
    if (isKeycut(row)) {
        GameCollectManager::getInstance().saveCollect(bone.name);
        scene_->removeBone(bone.name);
    } else if (!bone.name.ends_with('N')) {
        bone.childArmature()->play(Idle);
    }
}

void SceneController::showFailPoint(Point place)
{
    const auto frames = textures("point_fail_");
    if (frames.empty()) return;
    const auto mark = add(untouchable(at(place, centred(make<engine::Flipbook>(frames, MissFramesPerSecond)))));
    mark->loop = false;
    mark->passEnded.on(mark.get(), &DisplayObject::remove);
    mark->play();
}

void SceneController::step(double seconds)
{
    if (!live_) return;
    warning_->step();
    ArmatureClock::getInstance().advance(seconds);
}

void SceneController::remove()
{
    if (ended()) return;
    live_ = false;
    // A parse that finishes after this must not call build() on an ended scene.
    parsing_.end();
    if (auto* clock = Services::find<ArmatureClock>()) clock->clear();
    Container::remove();
}
