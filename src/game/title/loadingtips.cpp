/*
 * Stacks seven full-screen pictures in a random order and cross-fades through them, round and
 * round, one step a frame.
 */
#include "game/title/loadingtips.h"
#include "engine/core/random.h"
#include "game/base/gameinfo.h"
#include "game/resources/pictures.h"

constexpr int TipCount = 7, HoldFrames = 150;
constexpr double FadeStep = 0.02;

LoadingTips::LoadingTips()
{
    touchable = false;
    for (int number = 1; number <= TipCount; ++number) {
        const auto tip = sized(GameInfo::GAME_WIDTH, GameInfo::GAME_HEIGHT, image(concat("loading0", number)));
        // With `number` - 1 pictures in place, an index below `number` can mean any gap or the
        // end, which shuffles them as they are added.
        addAt(engine::randomBelow(number), tip)->alpha = 0;
    }
    children().front()->alpha = 1;
    onFrame({this, &LoadingTips::step});
}

void LoadingTips::step()
{
    // A picture rests for 150 frames, then fades for about 50 at 0.02 each. The count runs on
    // through the fade and starts again once the next picture is fully shown.
    if (heldFrames_++ < HoldFrames) return;

    const size_t next = (shown_ + 1) % TipCount;
    children()[shown_]->alpha -= FadeStep;
    children()[next]->alpha += FadeStep;
    if (children()[next]->alpha < 1) return;
    shown_ = next;
    heldFrames_ = 0;
}
