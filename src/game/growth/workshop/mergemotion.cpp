/*
 * Plays the merge from tables of keys, one table to a layer. start() takes in the material's slot
 * and applies row 0 at once; after that the frame listener calls step(), which applies the next
 * row to the layers. At HoldRow the rows stop and the callback runs, until lastMotion() lets them
 * go on. finish() returns the object to its resting state, at the end of the tables and also
 * before a new start.
 */
#include "game/growth/workshop/mergemotion.h"
#include "game/resources/pictures.h"

namespace {

using Keys = std::vector<KeyframeTable::Key>;
constexpr double Any = KeyframeTable::Any;
// A table ending in Size gives width and height in the columns where the others give scales.
constexpr auto Size = KeyframeTable::Size;

constexpr int CardRows = 74, ItemRows = 73;
constexpr double CardScale = 0.85;
// From this row on, the layers that take the shift stand 10 further left, in a single step on top
// of their slide.
constexpr int JumpRow = 21;
constexpr double Jump = -10, LineTurn = 0.01;
constexpr Point VeilSize{171, 258}, VeilOffset{2, -2}; // the frame has the same
constexpr double ParticleReach = 800;
constexpr int ParticleCount = 50;

// Adds the slide to a layer's keys: ever faster up to row 31, which is four fifths of the way, and then braking.
Keys sliding(double from, double to, Keys keys)
{
    constexpr int Rest = 16, Fastest = 31, Arrived = 37;
    for (int row = Rest; row <= Arrived; ++row) {
        const double gathered = double(row - Rest) / (Fastest - Rest), left = double(Arrived - row) / (Arrived - Fastest);
        keys.push_back({row, std::lerp(from, to, row <= Fastest ? 0.8 * gathered * gathered : 1 - 0.2 * left * left)});
    }
    return keys;
}

// Adds a layer's alpha for each row from that one on.
Keys fading(int row, std::initializer_list<double> alphas, Keys keys)
{
    for (const double alpha : alphas) keys.push_back({.row = row++, .alpha = alpha});
    return keys;
}

} // namespace

// clang-format off
const MergeMotion::Plan CharInfoSlotMotion{
    .material{CardRows, sliding(-0.3, -249.35, {{0, -0.3, 0.05}})},
    .veil{CardRows, sliding(-0.3, -249, {{0, -0.3, 5.6, CardScale, CardScale, 0.2}, {16, Any, 5.6}, {37, Any, 6}})},
    .frame{CardRows, sliding(-14.95, -264, {{0, -27, -26, CardScale, CardScale, 0}, {1, -27, -26, Any, Any, 1}, {9, -14.95, -8.94}})},
    .line{CardRows, fading(37, {0, 1}, fading(64, {1, 0}, {{0, -189, 114, CardScale, CardScale}}))},
    .glow{CardRows, fading(65, {1, 0.76, 0.56, 0.39, 0.25, 0.14, 0.06, 0.01, 0},
                           {{37, -305, -35, 278, 338.6, 0}, {38, -305, -35, 278, 338.6, 1}, {55, -353.45, -82.3, 357.1, 434.95},
                            {65, -410.7, -162, 494.05, 601.75}, {73, -448.4, -224.3, 598.85, 729.4}}), Size},
    .particles{-169, 134},
};

const MergeMotion::Plan ItemUpgradeSlotMotion{
    .material{ItemRows, sliding(0.5, -248.6, fading(37, {1, 0}, {{0, 0.5, 0.05}}))},
    .veil{ItemRows, sliding(0.5, -248.6, fading(37, {0.5, 0}, fading(18, {0, 0.01}, {{31, Any, 0.05, 150, 157, 0.5}}))), Size},
    .frame{ItemRows, sliding(-12, -261.95, fading(37, {1, 0}, {{1, -20.85, -17.14, 191, 192, 0}, {9, -12, -4, 176, 170, 1}})), Size},
    .line{ItemRows, {{0, -168, 82, 377, 424.45, 0}, {35, Any, Any, 307, 371.2}}, Size},
    .glow{ItemRows, fading(66, {1, 0.69, 0.44, 0.25, 0.1, 0.02, 0},
                           {{34, -308.85, -57.3, 278, 278, 0}, {35, -308.85, -57.3, 278, 278, 1}, {51, -357.3, -95.35, 357.1, 357.1},
                            {66, -414.55, -175.05, 494.05, 494.05}, {72, -452.25, -237.35, 598.85, 598.85}}), Size},
    .particles{-188, 72},
};
// clang-format on

MergeMotion::MergeMotion(const Plan& plan) : plan_(plan)
{
    veil_ = add(make<Quad>(VeilSize.x, VeilSize.y, 0xFFFFFF));
    frame_ = add(image("upgrade_eff"));
    line_ = add(centred(image("bg_effect_line_1")));
    particles_ = add(at(plan.particles, make<StarParticleList01>()));
    glow_ = add(image("card_glow"));
    visible = false;
    onFrame({this, &MergeMotion::step});
}

void MergeMotion::start(Ref<DisplayObject> slot, Callback<> held)
{
    // A motion that is still playing is dropped first: its slot is detached and the count goes
    // back to row 0.
    finish();
    // At the bottom, so that veil, frame and glow are drawn over the material.
    material_ = addAt(0, std::move(slot));
    held_ = std::move(held);
    line_->rotation = 0;
    visible = running_ = true;
    step();
}

// Nothing resumes unless a motion is showing: before a start or after finish() `visible` is false,
// and the call does nothing.
void MergeMotion::lastMotion() { running_ = visible; }

void MergeMotion::step()
{
    if (!running_) return;
    // From here on row_ is already the next row, while `row` is the one being drawn.
    const int row = row_++;
    const Point shift{row < JumpRow ? 0 : Jump, 0};
    plan_.material.apply(row, *material_, shift);
    plan_.veil.apply(row, *veil_, shift + VeilOffset);
    plan_.frame.apply(row, *frame_, shift + VeilOffset);
    // The line takes no shift, so its table holds its final place.
    plan_.line.apply(row, *line_);
    plan_.glow.apply(row, *glow_, shift);
    line_->rotation += LineTurn;

    if (row == ParticlesRow) particles_->setData(ParticleReach, ParticleCount);
    // The last row has been applied by now, so the tables are played to their end before
    // everything is hidden.
    if (row_ == plan_.glow.length()) finish();
    if (row == HoldRow && held_) {
        // Stopped before the callback runs, so that a callback which itself calls lastMotion() is
        // not overruled afterwards. The callback is moved out first, so it runs once for each
        // start.
        running_ = false;
        std::exchange(held_, {})();
    }
}

void MergeMotion::finish()
{
    // The member is emptied before the slot is detached. The slot itself lives on if its owner
    // still holds it.
    if (const auto slot = std::exchange(material_, nullptr)) slot->detach();
    particles_->stopMotion();
    visible = running_ = false;
    row_ = 0;
}
