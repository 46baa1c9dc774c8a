/*
 * Moves figures made of bones through keyed animations. play() and holdAt() choose an animation
 * through start(), advance() moves time_ on, and pose() turns that time into the place and look of
 * each bone. ArmatureClock drives the armatures added to it, and each of them passes the step on
 * to its child armatures. Bones, timelines and parents refer to each other by their number in the
 * plan, where a parent has to stand before its children.
 */
#include "engine/motion/armature.h"
#include "engine/display/image.h"

namespace engine {
namespace {

constexpr double Blink = 1e-9; // thirty thirtieths of a second are a whole one, whatever the rounding says

// The key that holds at that time, with its change on the way to the next.
Skeleton::Key keyAt(const std::vector<Skeleton::Key>& keys, double time)
{
    // Finds the first key that is still to come, so the one before it holds. The list must not be
    // empty, since a time before the first key yields that first key.
    const auto next = std::ranges::upper_bound(keys, time + Blink, {}, &Skeleton::Key::time);
    if (next == keys.begin()) return *next;
    Skeleton::Key key = next[-1];
    // Between keys at 1 and 3, a time of 1.5 is a quarter of the way. Blink can choose a key
    // slightly before its time, and max keeps that from giving a negative share. A key without
    // ease holds unchanged until the next.
    if (next != keys.end() && key.ease)
        key.change = key.change.towards(next->change, eased(*key.ease, std::max(0., time - key.time) / (next->time - key.time)));
    return key;
}

Ref<DisplayObject> buildLook(const Ref<const Skeleton>& skeleton, const Skeleton::Look& look)
{
    Ref<DisplayObject> object;
    if (look.image.empty())
        object = make<Armature>(skeleton, skeleton->armatures[look.armature]);
    else
        object = make<Image>(skeleton->pictures.at(look.image));
    // Puts the look's pivot on the origin of the bone's display, about which the bone turns: a
    // pivot at 10, 20 moves the object to -10, -20.
    return at(-look.pivot.x, -look.pivot.y, object);
}

void applyPose(DisplayObject& object, const Pose& pose)
{
    object.x = pose.x;
    object.y = pose.y;
    object.scaleX = pose.scaleX;
    object.scaleY = pose.scaleY;
    object.rotation = pose.rotation;
    object.skewX = pose.skew;
    object.alpha = pose.alpha;
}

} // namespace

Armature* Bone::childArmature() const { return look_ < 0 ? nullptr : dynamic_cast<Armature*>(looks_[look_].get()); }

void Bone::show(int look)
{
    // Any number outside the list means that nothing is shown.
    if (look < 0 || look >= std::ssize(looks_)) look = -1;
    if (look == look_) return;
    // Only detached, because the look stays in looks_ and may be shown again.
    if (look_ >= 0) looks_[look_]->detach();
    look_ = look;
    if (look_ >= 0) display->add(looks_[look_]);
}

Ref<Armature> Armature::build(const Ref<const Skeleton>& skeleton, std::string_view name)
{
    if (!skeleton) return nullptr;
    const auto plan = std::ranges::find(skeleton->armatures, name, &Skeleton::ArmaturePlan::name);
    return plan == skeleton->armatures.end() ? nullptr : make<Armature>(skeleton, *plan);
}

// plan_ refers into the skeleton, so skeleton_ has to be held for as long as the armature lives.
Armature::Armature(Ref<const Skeleton> skeleton, const Skeleton::ArmaturePlan& plan) : skeleton_(std::move(skeleton)), plan_(plan)
{
    std::multimap<int, Ref<Container>> byDepth;
    for (const auto& planned : plan_.bones) {
        const auto& bone = bones_.emplace_back(make<Bone>());
        bone->name = planned.name;
        bone->origin = planned.origin;
        bone->display = make<Container>();
        for (const auto& look : planned.looks) bone->looks_.push_back(buildLook(skeleton_, look));
        byDepth.emplace(planned.z, bone->display);
    }
    // The map sorts by depth and keeps the plan's order among equals: depths 2, 1, 1 are added as
    // second, third, first.
    for (const auto& [z, display] : byDepth) add(display);
    pose();
}

std::vector<Ref<Bone>> Armature::bones() const
{
    auto present = bones_;
    std::erase_if(present, [](auto& bone) { return bone->display->ended(); });
    return present;
}

Ref<Bone> Armature::bone(std::string_view name) const
{
    const auto found = std::ranges::find_if(bones_, [name](auto& bone) { return bone->name == name && !bone->display->ended(); });
    return found == bones_.end() ? nullptr : *found;
}

void Armature::removeBone(std::string_view name)
{
    const auto going = bone(name);
    for (size_t i = 0; i < bones_.size(); ++i) {
        const auto parent = plan_.bones[i].parent;
        // One pass takes the whole branch, since a parent has already ended when its children are
        // reached. The entries stay in bones_, so the plan's numbers still fit.
        if (bones_[i] == going || (parent && bones_[*parent]->display->ended())) bones_[i]->display->remove();
    }
}

std::vector<Ref<Armature>> Armature::childArmatures() const
{
    std::vector<Ref<Armature>> all;
    for (const auto& bone : bones())
        for (const auto& look : bone->looks_)
            if (auto child = std::dynamic_pointer_cast<Armature>(look)) all.push_back(std::move(child));
    return all;
}

bool Armature::start(std::string_view name)
{
    const auto found = std::ranges::find(plan_.animations, name, &Skeleton::Animation::name);
    if (found == plan_.animations.end()) return false;
    animation_ = &*found;
    time_ = faded_ = fadeIn_ = 0;
    // Blending starts from what is on show now, even in the middle of an earlier fade.
    for (const auto& bone : bones_) bone->fadeFrom_ = bone->change_;
    return true;
}

bool Armature::play(std::string_view name, double fadeIn, double duration, int playCount)
{
    if (!start(name)) return false;
    fadeIn_ = fadeIn < 0 ? animation_->fadeIn : fadeIn;
    // An animation of 2 seconds that is to take 1 second runs at speed 2.
    speed_ = duration > 0 ? animation_->duration / duration : 1;
    playsLeft_ = playCount < 0 ? animation_->playCount : playCount;
    playing_ = true;
    pose();
    for (const auto& child : childArmatures()) child->play(name);
    return true;
}

bool Armature::holdAt(std::string_view name, double time)
{
    if (!start(name)) return false;
    time_ = std::clamp(time, 0., animation_->duration);
    playing_ = false;
    pose();
    for (const auto& child : childArmatures()) child->holdAt(name, time);
    return true;
}

void Armature::advance(double seconds)
{
    for (const auto& child : childArmatures()) child->advance(seconds);
    // A play may end before its fade does, so the fade goes on after playing_ has become false.
    if (ended() || (!playing_ && faded_ >= fadeIn_)) return;

    faded_ += seconds;
    bool over = false;
    if (playing_) {
        time_ += seconds * speed_;
        const double plays = std::floor((time_ + Blink) / animation_->duration);
        over = playsLeft_ > 0 && plays >= playsLeft_;
        // With 3 plays of 1 second left and time_ at 2.5, two are done, one is left and time_
        // becomes 0.5. The count never drops to 0 here, which would mean endless, because that
        // case is already `over`.
        if (playsLeft_ > 0 && !over) playsLeft_ -= int(plays);
        time_ = over ? animation_->duration : time_ - plays * animation_->duration;
        playing_ = !over;
    }
    pose();
    // Comes last, when time and pose are settled, so a listener can start the next animation from
    // here.
    if (over) completed.emit();
}

void Armature::pose()
{
    for (size_t i = 0; i < bones_.size(); ++i) {
        Bone& bone = *bones_[i];
        if (bone.display->ended()) continue;
        const auto key = animation_ && animation_->timelines.contains(i) ? keyAt(animation_->timelines.at(i), time_) : Skeleton::Key();
        // At 0.1 of a 0.4 second fade, the bone is a quarter of the way to the key. A fade of 0
        // never reaches the division.
        bone.change_ = faded_ < fadeIn_ ? bone.fadeFrom_.towards(key.change, faded_ / fadeIn_) : key.change;
        bone.placed_ = bone.origin.changedBy(bone.change_);
        // Uses the parent's place from this same pass, which is why parents must come first.
        if (const auto parent = plan_.bones[i].parent) bone.placed_ = bone.placed_.within(bones_[*parent]->placed_);
        applyPose(*bone.display, bone.placed_);
        bone.show(key.look);
    }
}

void ArmatureClock::add(const Ref<Armature>& armature)
{
    // The flag keeps an armature from being listed twice, which would move it at double speed, and
    // lets contains() answer without a search.
    if (!std::exchange(armature->clocked_, true)) armatures_.push_back(armature);
}

void ArmatureClock::remove(const Armature* armature)
{
    if (armature && std::exchange(armature->clocked_, false))
        std::erase_if(armatures_, [armature](auto& known) { return known.lock().get() == armature; });
}

bool ArmatureClock::contains(const Armature* armature) const { return armature && armature->clocked_ && !armature->ended(); }

void ArmatureClock::clear()
{
    for (const auto& known : std::exchange(armatures_, {}))
        if (const auto armature = known.lock()) armature->clocked_ = false;
}

void ArmatureClock::advance(double seconds)
{
    std::erase_if(armatures_, [](auto& known) { return known.expired() || known.lock()->ended(); });
    // The locked reference keeps an armature alive through its own step, and contains() skips one
    // that a listener removed earlier in this round.
    for (const auto& known : std::vector(armatures_)) // whoever hears of a completion may add and remove
        if (const auto armature = known.lock(); contains(armature.get())) armature->advance(seconds);
}

} // namespace engine
