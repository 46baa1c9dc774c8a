/*
 * Runs a reward box as a state machine that `update` steps once a frame. `enter` sets the state
 * and puts its frame count back to 0, and the tables of RewardBoxAniInfo give the pose for that
 * count. `boxOpen` starts both ways of opening: a picked box shakes, bursts and keeps a turning
 * halo, while a passed-over one waits its time out and then shows its reward. `boxClose` does
 * nothing after a pick, so it undoes only what a passed-over box has changed.
 */
#include "game/result/boxes/rewardbox.h"
#include "engine/display/flipbook.h"
#include "game/base/gameinfo.h"
#include "game/cards/iteminbox.h"
#include "game/resources/gamesound.h"
#include "game/resources/pictures.h"
#include "game/result/boxes/rewardboxaniinfo.h"

using namespace RewardBoxAniInfo;

namespace {

constexpr auto Rattling = "Sound_26", Revealed = "Sound_27";
constexpr auto ClosedBox = "chapter_box_0", OpenBox = "chapter_box_1";

enum Layer { Halo, Shade, Box, LidLight, Blink, Burst, Reward };

constexpr Rect BlinkPlace{-130, -520, 260, 520};
constexpr double LidLightY = -64, HaloSize = 600, BurstScale = 0.8, DimmedAlpha = 0.3;
constexpr uint32_t ShadeColour = 0x241C2C; // of what stands behind a box that was passed over, so that nothing shines through it

constexpr int ShakeSteps[] = {-1, -1, 1, 1, 1, -1, -1};
constexpr int GlowRow = 2, SmearRow = 15, HardShakeRow = 16, SharpRow = 27;
// A box that is passed over shows its reward about when the picked one does.
constexpr int PassedOverShakeFrames = 10, PassedOverBurstFrames = 30;

// The sparks that rise from an open box.
struct BlinkItemEffect : engine::Flipbook {
    BlinkItemEffect() : Flipbook(textures("itemBlink "), 30) { play(); }
};

} // namespace

RewardBox::RewardBox(Point rest) : box_(put(Box, centred(image(ClosedBox))))
{
    boxClose(rest);
    box_->touched.on(this, [this](const Touch& touch) {
        // Relies on the order of `State`: it holds for STATE_APPEAR and STATE_WAIT, so a box can
        // be picked while it is still dropping in.
        if (touch.lifted() && state_ <= STATE_WAIT) button_click.emit();
    });
    onFrame({this, &RewardBox::update});
}

void RewardBox::boxOpen(RewardEntry item, bool picked)
{
    if (picked_) return;
    item_ = std::move(item);
    picked_ = picked;
    enter(STATE_GACHA_ING);
    if (!picked) return;
    touchable = false;
    effectSound(Rattling);
    box_->blurX = 1;
    box_->blurY = 0.2;
}

void RewardBox::boxClose(Point rest)
{
    if (picked_) return;
    rest_ = rest;
    x = rest.x;
    y = rest.y;
    // The dimming tween of `boxOpened` may still be running and would pull the alpha down again.
    stopTweens(*box_);
    box_->alpha = 1;
    box_->scale(1);
    drop(Reward);
    drop(Shade);
    enter(STATE_APPEAR);
}

void RewardBox::enter(State state)
{
    state_ = state;
    frame_ = 0;
}

void RewardBox::update()
{
    const int row = frame_++;
    switch (state_) {
    case STATE_APPEAR:
        rewardBoxAni_appear.apply(row, *this, rest_);
        if (frame_ == rewardBoxAni_appear.length()) enter(STATE_WAIT);
        break;
    case STATE_WAIT:
        rewardBoxAni_wait.apply(row, *this, rest_);
        rewardBoxAni_squat.apply(row, *box_);
        frame_ %= rewardBoxAni_wait.length();
        break;
    case STATE_GACHA_ING:
        if (picked_) shake(row);
        // `frame_` already counts the row just played, so it is compared with the full length. A
        // picked box spends 30 frames here and 12 in the next state, 42 in all; a passed-over one
        // 10 and 30, 40 in all.
        if (frame_ < (picked_ ? rewardBoxAni_ing.length() : PassedOverShakeFrames)) break;
        enter(STATE_GACHA_AFTER);
        if (picked_) burst();
        break;
    case STATE_GACHA_AFTER:
        if (picked_) {
            reward_glowEffect.apply(row, *burst_);
            // The table sets the scale afresh each frame, so the factor does not pile up: row 0
            // gives 1.3472 * 0.8, about 1.08.
            burst_->scale(burst_->scaleX * BurstScale);
        }
        if (frame_ == (picked_ ? reward_glowEffect.length() : PassedOverBurstFrames)) boxOpened();
        break;
    case STATE_BOX_OPENED:
        if (picked_) halo_->rotation += getDeg2Rad(1);
        break;
    }
}

void RewardBox::shake(int row)
{
    // The steps add up on x instead of counting from the rest: rows 0 to 6 put it at -1, -2, -1,
    // 0, 1, 0 and -1 from where it began.
    x += ShakeSteps[row % std::size(ShakeSteps)] * (row < HardShakeRow ? 1 : 3);
    rewardBoxAni_ing.apply(row, *this);
    if (row == GlowRow) blurX = blurY = 1;
    if (row == SmearRow) box_->blurX *= 2;
    if (row == SharpRow) box_->blurX = box_->blurY = 0;
}

void RewardBox::burst()
{
    box_->texture = texture(OpenBox);
    // The squat has scaled `box_` and the shake the whole container, so both must go back to 1.
    box_->scale(1);
    scale(1);
    blurX = blurY = 0;
    put(Blink, at(BlinkPlace, make<BlinkItemEffect>()));
    burst_ = put(Burst, centred(image("click_effect")));
}

void RewardBox::boxOpened()
{
    enter(STATE_BOX_OPENED);
    if (picked_) {
        effectSound(Revealed);
        discard(burst_);
        put(LidLight, at(0, LidLightY, centred(image("chapter_cube_effect_2"))));
        halo_ = put(Halo, sized(HaloSize, HaloSize, centred(image("chapter_box_effect_1"))));
        halo_->blend = engine::Blend::Add;
    } else {
        put(Shade, centred(image(ClosedBox)))->colour = ShadeColour;
        tween(*box_, 1, {{box_->alpha, DimmedAlpha}});
    }
    const auto reward = put(Reward, make<ItemInBox>(item_.itemType, item_.code));
    reward->alpha = 0;
    tween(*reward, 0.5, {{reward->alpha, 1}});
}
