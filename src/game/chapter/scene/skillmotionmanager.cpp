/*
 * Plays a picture through a table of rows, one row a frame, at the place of a tap. start() draws
 * the first row at once and hooks update() to the view's frames; update() then steps each running
 * motion until its rows run out. An engaged nextRow marks a motion as running, and working_ stands
 * for all three, so that they share one frame hook.
 */
#include "game/chapter/scene/skillmotionmanager.h"
#include "game/resources/pictures.h"
#include <span>

namespace {

struct Row {
    double x, y, scale, alpha;
};
constexpr Row Success[] = {{0, 0, 1, 0.49},
                           {0, 0, 1, 0.77},
                           {0, 0, 1, 0.94},
                           {0, 0, 1, 1},
                           {0, 0, 1, 1},
                           {0, 0, 1.01, 1},
                           {0, 0, 1.02, 1},
                           {-0.05, -0.05, 1.03, 1},
                           {0, 0, 1.04, 1},
                           {-0.05, -0.05, 1.05, 0.8},
                           {0, 0, 1.06, 0.64},
                           {0, 0, 1.07, 0.48},
                           {-0.05, -0.05, 1.08, 0.35},
                           {0, 0, 1.08, 0.25},
                           {0, 0, 1.09, 0.16},
                           {0, 0, 1.09, 0.08},
                           {0, 0, 1.09, 0.03},
                           {0.05, 0.05, 1.09, 0.01},
                           {0, 0, 1.09, 0}};
constexpr Row Wrong[] = {{0, 0, 0.89, 1},         {0, 0, 0.93, 1},    {0, 0, 0.96, 1},         {0, 0, 1, 1},       {0, 0, 1.07, 1},
                         {-0.05, -0.05, 1.13, 1}, {0, 0, 1.18, 1},    {-0.05, -0.05, 1.21, 1}, {0, 0, 1.24, 1},    {0, 0, 1.26, 1},
                         {0, 0, 1.26, 1},         {0, 0, 1.25, 0.98}, {0, 0, 1.21, 0.93},      {0, 0, 1.14, 0.85}, {0, 0, 1.04, 0.75},
                         {0, 0, 0.92, 0.6},       {0, 0, 0.76, 0.43}, {0, 0, 0.58, 0.23},      {0, 0, 0.37, 0}};
// Fifteen rows: start() draws the first and fourteen updates the rest. The last has alpha 0, and
// the picture is detached in the same step.
constexpr Row Empty[] = {
    {1, -0.35, 1, 0.33},     {2, -0.65, 1, 0.66},     {3, -1, 1, 1}, {-3.1, -0.45, 1, 1},  {-6.8, -0.1, 1, 1}, {-8, 0, 1, 1},
    {-1.35, 0, 1, 1},        {2.65, 0, 1, 1},         {4, 0, 1, 1},  {-0.45, -0.55, 1, 1}, {-3.1, -0.9, 1, 1}, {-4, -1, 1, 1},
    {-2.65, -0.65, 1, 0.66}, {-1.35, -0.35, 1, 0.33}, {0, 0, 1, 0}};

// Indexed by Kind, as motions_ is, so the order must match the enum.
constexpr std::span<const Row> Tables[] = {Success, Wrong, Empty};

} // namespace

void SkillMotionManager::init(Ref<Container> view)
{
    remove();
    view_ = std::move(view);
    // In the order of Kind: the picture "skill_wrong" belongs to SKILL_FAIL and "skill_fail" to
    // EMPTY_OBJECT.
    motions_ = {Motion{image("skill_success")}, {image("skill_wrong")}, {image("skill_fail")}};
    for (const Motion& motion : motions_) untouchable(centred(motion.picture));
}

void SkillMotionManager::remove()
{
    frames_.renew();
    working_ = false;
    for (Motion& motion : motions_) discard(motion.picture);
    motions_ = {};
    view_ = nullptr;
}

void SkillMotionManager::start(Kind kind, Point place, Callback<> onComplete)
{
    if (!view_) return;
    motions_[kind] = {view_->add(motions_[kind].picture), place, 0, std::move(onComplete)};
    step(kind);
    // working_ is still true when an onComplete starts a motion from within update(), so no second
    // hook is added then.
    if (!std::exchange(working_, true)) view_->onFrame({&frames_, [this] { update(); }});
}

void SkillMotionManager::update()
{
    working_ = std::ranges::any_of(motions_, [](const Motion& motion) { return motion.nextRow.has_value(); });
    if (!working_) return frames_.renew();
    for (const Kind kind : {SKILL_SUCCESS, SKILL_FAIL, EMPTY_OBJECT}) step(kind);
}

void SkillMotionManager::step(Kind kind)
{
    Motion& motion = motions_[kind];
    if (!motion.nextRow) return;
    const Row& row = Tables[kind][*motion.nextRow];
    at(motion.place + Point{row.x, row.y}, motion.picture)->scale(row.scale);
    motion.picture->alpha = row.alpha;
    if (++*motion.nextRow < std::ssize(Tables[kind])) return;

    // The motion is cleared and its callback moved out before the call, because start() overwrites
    // both nextRow and onComplete.
    motion.nextRow.reset();
    motion.picture->detach();
    std::exchange(motion.onComplete, {})(); // it may start this very motion again
}
