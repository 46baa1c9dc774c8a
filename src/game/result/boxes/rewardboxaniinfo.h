#pragma once
#include "engine/motion/keyframes.h"

// How a reward box moves, a row a frame. Places count from its rest.
namespace RewardBoxAniInfo {

using engine::KeyframeTable;

extern const KeyframeTable rewardBoxAni_appear; // it drops in
extern const KeyframeTable rewardBoxAni_wait;   // hops now and then,
extern const KeyframeTable rewardBoxAni_squat;  // and what is in it gives way as it does
extern const KeyframeTable rewardBoxAni_ing;    // it crouches before the lid flies open
extern const KeyframeTable reward_glowEffect;   // the burst

} // namespace RewardBoxAniInfo
