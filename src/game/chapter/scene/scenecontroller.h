#pragma once
#include "game/base/display.h"

namespace engine {
class Armature;
class Bone;
struct Skeleton;
} // namespace engine
class WarningPulse;

// The place in which the player stands, with its things, under a dark vignette. It reports a tap as "clickObject" and a finished
// scene as "completeSceneShow"; what they cost and lead to is not its business. While a scene is shown it drives the `ArmatureClock`.
class SceneController : public Container {
public:
    // It asks `isSecondEye` after each build and on "clickSecondEye".
    explicit SceneController(std::function<bool()> isSecondEye);

    // The file of the scene that was asked for will not decode, or lacks "sceneBg" or "scene". It has been dropped, so that the next
    // download fetches it again; the former scene stays frozen.
    Signal<> damaged;

    static std::string fileOf(const std::string& code) { return "scene/" + code + ".skel"; } // as the `ResourceLoader` must hold it

    // Freezes the scene on show until that one is built. A later call replaces one that is still under way.
    void show(const std::string& code, double fadeIn = 0);
    const std::string& nowSceneCode() const { return code_; } // the one last asked for
    bool live() const { return live_; }                       // built, moving and touchable

    std::vector<Ref<engine::Bone>> bones() const; // those that are left, in the order in which a touch tries them
    static std::string objectCode(const engine::Bone&);

    void remove() override; // also empties the clock

private:
    void build(Ref<const engine::Skeleton>);
    void applyMask(const engine::Bone&);
    void listen();
    void applySecondEye();
    void touch(const Touch&);
    void tap(const engine::Bone&, Point);
    void showFailPoint(Point);
    void step(double seconds);

    const std::function<bool()> isSecondEye_;
    std::string code_;
    bool live_ = false;
    Owner parsing_;
    Ref<engine::Armature> sceneBg_, scene_, sceneUI_;
    Ref<WarningPulse> warning_; // these two from the first scene on
    Ref<Image> cloud_;
};
