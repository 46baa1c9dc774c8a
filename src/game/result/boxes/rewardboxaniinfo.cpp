/*
 * Holds the poses that RewardBox looks up by frame count, one table for each motion. The first
 * number is a table's length in rows, which can run past its last key; RewardBox takes from it
 * when a state ends or loops. Tables that follow one another or run together must agree, as
 * RewardBox does nothing to smooth the joins.
 */
#include "game/result/boxes/rewardboxaniinfo.h"

namespace RewardBoxAniInfo {

// The fall speeds up, from 5.85 between the first two rows to 21.4 before row 5, goes 11 too far
// at 70 and comes back to 59. That last place must equal the first of `rewardBoxAni_wait`, or the
// box jumps when the state changes. With a rest of 346 it settles at 405.
const KeyframeTable rewardBoxAni_appear{8,
                                        {{.row = 0, .y = 1.9},
                                         {.row = 1, .y = 7.75},
                                         {.row = 2, .y = 17.5},
                                         {.row = 3, .y = 31.1},
                                         {.row = 4, .y = 48.6},
                                         {.row = 5, .y = 70},
                                         {.row = 6, .y = 64.45},
                                         {.row = 7, .y = 59}}};

// The box stands still up to row 66, dips to 68, rises to 56, dips again to 66 and is back at 59
// in row 78. Rows 79 to 91 are a pause before the loop. Since it begins and ends at 59, the wrap
// to row 0 does not show.
const KeyframeTable rewardBoxAni_wait{92,
                                      {{.row = 0, .x = 0, .y = 59},
                                       {.row = 66, .y = 59},
                                       {.row = 67, .y = 63.5},
                                       {.row = 68, .y = 68},
                                       {.row = 69, .y = 62.75},
                                       {.row = 70, .y = 59},
                                       {.row = 71, .y = 56.75},
                                       {.row = 72, .y = 56},
                                       {.row = 73, .y = 56.6},
                                       {.row = 74, .y = 58.5},
                                       {.row = 75, .y = 61.6},
                                       {.row = 76, .y = 66},
                                       {.row = 77, .y = 62.55},
                                       {.row = 78, .y = 59}}};

// Played on the box picture with the same row as `rewardBoxAni_wait`, whose length alone wraps the
// count, so both need 92 rows. The two lows, 0.9721 in row 68 and 0.9783 in row 76, fall where the
// hop is at its lowest.
const KeyframeTable rewardBoxAni_squat{92,
                                       {{.row = 0, .width = 1, .height = 1},
                                        {.row = 66, .height = 1},
                                        {.row = 67, .height = 0.9861},
                                        {.row = 68, .height = 0.9721},
                                        {.row = 69, .height = 0.9789},
                                        {.row = 70, .height = 0.9837},
                                        {.row = 71, .height = 0.9867},
                                        {.row = 72, .height = 0.9876},
                                        {.row = 73, .height = 0.987},
                                        {.row = 74, .height = 0.9853},
                                        {.row = 75, .height = 0.9824},
                                        {.row = 76, .height = 0.9783},
                                        {.row = 77, .height = 0.9892},
                                        {.row = 78, .height = 1}}};

// Its length sets how long a picked box shakes. It has no places, as `shake` moves x itself. The
// last key leaves the height at 0.88268, and `burst` sets the scale back to 1.
const KeyframeTable rewardBoxAni_ing{30,
                                     {{.row = 1, .width = 1, .height = 1},
                                      {.row = 2, .width = 0.99998, .height = 0.99971},
                                      {.row = 13, .width = 0.99585, .height = 0.98999},
                                      {.row = 20, .width = 0.99585, .height = 0.98999},
                                      {.row = 26, .width = 0.99319, .height = 0.88268}}};

// The alpha climbs to 1 in row 4 and is 0 in row 11, so the picture can be discarded after the
// last row without a visible cut. Width and height are equal in every row, which RewardBox relies
// on when it scales both from `scaleX`.
const KeyframeTable reward_glowEffect{12,
                                      {{.row = 0, .width = 1.3472, .height = 1.3472, .alpha = 0.66015625},
                                       {.row = 1, .width = 1.5555, .height = 1.5555, .alpha = 0.83984375},
                                       {.row = 2, .width = 1.625, .height = 1.625, .alpha = 0.8984375},
                                       {.row = 3, .width = 1.6845, .height = 1.6845, .alpha = 0.94921875},
                                       {.row = 4, .width = 1.744, .height = 1.744, .alpha = 1},
                                       {.row = 5, .width = 2.0913, .height = 2.0913, .alpha = 0.73828125},
                                       {.row = 6, .width = 2.207, .height = 2.207, .alpha = 0.6484375},
                                       {.row = 7, .width = 2.3659, .height = 2.3659, .alpha = 0.4140625},
                                       {.row = 8, .width = 2.4894, .height = 2.4894, .alpha = 0.234375},
                                       {.row = 9, .width = 2.5777, .height = 2.5777, .alpha = 0.10546875},
                                       {.row = 10, .width = 2.6306, .height = 2.6306, .alpha = 0.02734375},
                                       {.row = 11, .width = 2.6483, .height = 2.6483, .alpha = 0}}};

} // namespace RewardBoxAniInfo
