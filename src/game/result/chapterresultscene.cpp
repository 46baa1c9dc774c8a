/*
 * Leads from the boxes to the result page. `start` builds the boxes from the response, their
 * `next` fades them out, and `askForRateRewards` then asks the server and adds the result page
 * with its answer.
 */
#include "game/result/chapterresultscene.h"
#include "game/api/userdataserver.h"
#include "game/player/chapterrun.h"
#include "game/player/playerdatamanager.h"
#include "game/progress/chapterinfomanager.h"
#include "game/progress/chapterobjectivemanager.h"
#include "game/result/boxes/rewardpage1.h"
#include "game/result/summary/rewardpage2.h"

namespace {

constexpr double FadeSeconds = 0.5;

} // namespace

void ChapterResultScene::init() { chapterProgress().bLoad = false; }

void ChapterResultScene::start(const SceneChangeParams& params)
{
    response_ = params.param;
    // Must come before the page is built: its rewards and the price on its button are both taken
    // from this chapter.
    if (!run().nowChapterInfo) run().nowChapterInfo = catalogue().getChapterInfoModelByIdx(player().userData.lastChapter());
    chapter_ = run().nowChapterInfo;
    boxes_ = add(make<RewardPage1>(boxRewards(response_, *chapter_)));
    boxes_->next.on(this, [this] {
        tween(*boxes_, FadeSeconds, {{boxes_->alpha, 0}}, {.done = {this, &ChapterResultScene::askForRateRewards}});
    });
}

// Whatever the answer, the page has the chapter's end to show.
void ChapterResultScene::askForRateRewards()
{
    // The picks are read now, because the boxes are discarded before the answer is handled.
    const auto answered = [this, rewards = receivedRewards(response_, boxes_->tryCnt())](const Reply& reply) {
        add(make<RewardPage2>(chapter_, json::field(response_, "gameInfo"), rewards, reply.response));
    };
    discard(boxes_);
    api().getChapterQuest(chapter_->getChapterNum(), {this, answered});
}

void ChapterResultScene::remove()
{
    if (!ended()) run().clearCode = -1;
    IScene::remove();
}
