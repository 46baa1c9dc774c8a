// Playing, recalling and buying chapters.
#include "game/api/userdataserver.h"
#include "game/base/dialogs.h"
#include "game/base/gameinfo.h"
#include "game/guide/texts.h"
#include "game/player/chapterrun.h"
#include "game/player/request.h"
#include "game/progress/chapterobjectivemanager.h"
#include "game/progress/recallmanager.h"

namespace {

constexpr ErrorText NotEnoughCubic{10}, CaseUnavailable{11}, RecallNotOver{49};

using Answer = UserDataServer::Answer;
using ChapterEnd = UserDataServer::ChapterEnd;

constexpr auto Chapter = "chapter"; // the one service of all these calls
constexpr int UnknownRun = -1, TooPoor = -7;

auto takeProfileThen(Answer done)
{
    return [done](const Reply& reply) {
        takeProfile(reply.response);
        done(reply);
    };
}

Json runBody(const std::string& recallCode = {})
{
    if (recallCode.empty()) return {{"gameToken", run().nowChapterToken}, {"gameInfo", Json::object()}};
    return {{"gameToken", run().nowRecallChapterToken}, {"gameInfo", Json::object()}, {"recall", recallCode}};
}

Json endBody(const ChapterEnd& end)
{
    Json log{{"lifeCount", end.reducedLifeCount}, {"playTime", run().nowChapterElapsedTime}};
    if (end.score != -1) log["score"] = end.score;
    if (end.clearCode != -1) log["clearCode"] = end.clearCode;
    Json body = runBody(end.recallCode);
    body["gameInfo"] = body["gameLog"] = log;
    if (!end.recallPay.empty()) body["recallPay"] = end.recallPay;
    return body;
}

void askOfRun(std::string url, Callback<bool> done)
{
    requestUnlessSignedOut(Chapter, std::move(url), {{"gameToken", run().nowChapterToken}}, [done](const Reply& reply) {
        if (!reply.ok()) {
            const std::string why = reply.code() == TooPoor ? NotEnoughCubic() : reply.code() == UnknownRun ? CaseUnavailable() : "";
            return dialogs().notice(why, {&player(), [done] { done(false); }});
        }
        takeProfile(reply.response);
        done(true);
    });
}

void dropRecall()
{
    if (const auto chapter = run().nowRecallChapterInfo) api().recallEnded.emit(chapter->idx);
    run().hasEndedRecall = false;
    RecallManager::getInstance().save();
}

void settleRecall()
{
    run().nowChapterElapsedTime = std::min(gameInfo().getGameServerTime() - run().recallChapterStartTime(), run().recallTotalTime());
    dropRecall();
}

void markCleared(const ChapterInfoModel& chapter)
{
    ChapterObjectiveManager& progress = chapterProgress();
    if (!chapter.isMainChapter())
        progress.insertSubChapter(chapter.idx, ChapterClearData::JUST_CLEARED);
    else if (run().clearCode > 1)
        progress.bLoad = false; // only the server knows where another ending leads
    else
        progress.insertMainChapter(chapter.idx, ChapterClearData::JUST_CLEARED);
}

} // namespace

void UserDataServer::startChapter(int chapterNo, bool isRecall, Answer done)
{
    request(Chapter, path("ingame/{}/start/post", chapterNo), isRecall ? Json{{"recall", "y"}} : Json(), takeProfileThen(done));
}

void UserDataServer::failChapter(const std::string& recallCode, Answer done)
{
    request(Chapter, "ingame/fail/post", runBody(recallCode), done);
}

void UserDataServer::continueChapter(Callback<bool> done) { askOfRun("ingame/continue/post", done); }

void UserDataServer::ivtGameClear(int chapterNo, Callback<bool> done) { askOfRun(path("ingame/{}/clear/post", chapterNo), done); }

void UserDataServer::clearChapter(const ChapterEnd& end, Outcome done)
{
    run().nowChapterElapsedTime = gameInfo().getGameServerTime() - run().nowChapterStartTime;
    const bool recall = !end.recallCode.empty();

    request(Chapter, "ingame/end/post", endBody(end), [done, recall, chapter = run().nowChapterInfo](const Reply& reply) {
        const Callback<> refused{&player(), [done, reply] { done(false, reply); }};
        if (!reply.ok()) {
            if (recall) dropRecall(); // if the server still has it, the next load of the progress brings it back
            return reply.signedOut() ? refused() : dialogs().notice(reply.code() == TooPoor ? NotEnoughCubic() : "", refused);
        }
        if (const double started = json::number(reply.response, "startTime"); started > 0) {
            run().recallChapterStartTime(started * 1000);
            return dialogs().message(RecallNotOver(), refused);
        }
        if (recall) settleRecall();
        if (chapter) markCleared(*chapter);
        takeProfile(reply.response);
        done(true, reply);
        takeGoods(reply.response);
    });
}

void UserDataServer::getChapterQuest(int chapterNo, Answer done)
{
    request(Chapter, path("ingame/{}/quest/post", chapterNo), {}, takeProfileThen(done));
}

void UserDataServer::secondGacha(Answer done) { request(Chapter, "ingame/reGacha/post", runBody(), done); }

void UserDataServer::getChapterObjective(Answer done)
{
    if (!run().nowChapterInfo) return engine::answerLater(done, {});
    request(Chapter, path("ingame/{}/quest/get", run().nowChapterInfo->idx), {}, done);
}

void UserDataServer::receiveChapterRateReward(int chapterNo, int rewardPart, Answer done)
{
    request(Chapter, path("ingame/{}/quest/{}/post", chapterNo, rewardPart), {}, done);
}

void UserDataServer::buySubChapter(const ChapterInfoModel& chapter, Answer done)
{
    request(Chapter, path("shop/subChapter/{}/post", chapter.idx), {}, done);
}

void UserDataServer::buyMainChapterUseKey(int chapterNo, Answer done)
{
    request(Chapter, path("ingame/chapterKey/{}/post", chapterNo), {}, done);
}

void UserDataServer::buyMainChapterUseGold(int chapterNo, Answer done)
{
    request(Chapter, path("shop/chapter/{}/post", chapterNo), {}, done);
}
