#pragma once
#include "engine/core/services.h"
#include "engine/display/container.h"
#include "engine/motion/skeleton.h"

namespace engine {

class Armature;

// One moving part of an armature, and the slot in which it shows a picture or a child armature.
// A bone that was removed keeps its values; its `display` has ended.
class Bone {
public:
    std::string name;
    Pose origin; // where it rests, seen from its parent bone; animations move it from there, and so overwrite the place of `display`
    Ref<Container> display; // hears the touches on its rectangle, clear pixels included. `contentBounds` is its size before any scale.

    Armature* childArmature() const; // none while it shows a picture or nothing

private:
    friend class Armature;
    void show(int look);

    std::vector<Ref<DisplayObject>> looks_;
    int look_ = -1;
    Pose change_, fadeFrom_; // what the animation adds to the origin: now, and when it began
    Pose placed_;            // in the armature's units
};

// A figure or a whole scene made of bones, built from a skeleton. It moves while it is on the `ArmatureClock`, or its parent is.
class Armature : public Container {
public:
    static Ref<Armature> build(const Ref<const Skeleton>&, std::string_view name); // none if there is no such armature
    Armature(Ref<const Skeleton>, const Skeleton::ArmaturePlan&);

    Signal<> completed; // the last play of an animation is over; the bones keep its last pose

    std::vector<Ref<Bone>> bones() const; // in the file's order
    Ref<Bone> bone(std::string_view name) const;
    void removeBone(std::string_view name); // with the bones that hang on it; nothing happens if there is none

    // Starts the animation from its beginning, blending over from the present pose for `fadeIn` seconds. One play takes `duration`
    // seconds; a play count of 0 is endless. -1, and a duration of 0, select the animation's own value.
    // Child armatures that have an animation of that name start theirs. False, and nothing changes, if there is no such animation.
    bool play(std::string_view animation, double fadeIn = -1, double duration = -1, int playCount = -1);
    // Stands still at that second of the animation, child armatures too; before 0 is its beginning.
    bool holdAt(std::string_view animation, double time = 0);

    std::string_view animation() const { return animation_ ? std::string_view(animation_->name) : ""; } // the last one started or held
    bool playing() const { return playing_; }

    void advance(double seconds);

private:
    std::vector<Ref<Armature>> childArmatures() const;
    bool start(std::string_view animation);
    void pose();

    Ref<const Skeleton> skeleton_;
    const Skeleton::ArmaturePlan& plan_;
    std::vector<Ref<Bone>> bones_; // numbered as in the plan, removed ones included

    const Skeleton::Animation* animation_ = nullptr;
    double time_ = 0, speed_ = 1, fadeIn_ = 0, faded_ = 0;
    int playsLeft_ = 0; // 0 is endless
    bool playing_ = false;

    friend class ArmatureClock;
    mutable bool clocked_ = false;
};

// The one clock of all armatures. It moves only when somebody advances it (one scene, once a frame), and forgets an armature that has
// ended.
class ArmatureClock : public Service<ArmatureClock> {
public:
    void add(const Ref<Armature>&); // once, however often it is added
    void remove(const Armature*);
    bool contains(const Armature*) const;
    void clear();

    void advance(double seconds);

private:
    std::vector<std::weak_ptr<Armature>> armatures_;
};

} // namespace engine
