// Playing, recalling and buying chapters.
#include "game/api/userdataserver.h"
#include "game/base/dialogs.h"
#include "game/base/gameinfo.h"
#include "game/guide/texts.h"
#include "game/player/chapterrun.h"
#include "game/player/collections.h"
#include "game/player/request.h"
#include "game/progress/chapterobjectivemanager.h"
#include "game/progress/recallmanager.h"

namespace {

// Each constant is called, as in NotEnoughCubic(), where a refusal table or a dialog needs its
// text.
constexpr ErrorText NotEnoughCubic{10}, CaseUnavailable{11}, RecallNotOver{49};

using Answer = UserDataServer::Answer;
using ChapterEnd = UserDataServer::ChapterEnd;

constexpr auto Chapter = "chapter"; // the one service of all these calls
// Reply codes that choose the text of a refusal. Both refusal tables below list TooPoor, but
// UnknownRun counts only in askOfRun, as clearChapter matches ERROR_SESSION_INVALID instead.
constexpr int UnknownRun = -1, TooPoor = -7;

// The profile is applied whatever the reply code, and before `done`, so the caller already finds
// the new records. A response without a `UserInfo` record changes nothing.
auto takeProfileThen(Answer done)
{
    return [done](const Reply& reply) {
        takeProfile(reply.response);
        done(reply);
    };
}

// Shared by the purchases with a key and with gold. A refusal may still bring a profile, which is
// taken, but the chapter is entered in the progress only after a success. `done` comes last, so a
// page that redraws in it sees the chapter.
auto openChapterThen(int chapterNo, Answer done)
{
    return [chapterNo, done](const Reply& reply) {
        takeProfile(reply.response);
        if (reply.ok()) {
            chapterProgress().insertMainChapter(chapterNo, ChapterObjectiveManager::KEEP, ChapterClearData::JUST_NOW);
            ChapterObjectiveManager::initNewChapter(chapterNo);
        }
        done(reply);
    };
}

// An empty recall code means the ordinary run; any other code switches to the token of the
// recalled run and is sent along. `gameInfo` starts as an empty object, which endBody replaces.
Json runBody(const std::string& recallCode = {})
{
    if (recallCode.empty()) return {{"gameToken", run().nowChapterToken}, {"gameInfo", Json::object()}};
    return {{"gameToken", run().nowRecallChapterToken}, {"gameInfo", Json::object()}, {"recall", recallCode}};
}

// Must be called after `nowChapterElapsedTime` has been set, as the play time is read from the run
// and not from `end`. A score or clear code of -1 means none and is left out: score 1200 with
// clear code -1 sends `lifeCount`, `playTime` and `score` only.
Json endBody(const ChapterEnd& end)
{
    // The cast drops the fraction: 93.7 is sent as 93.
    Json log{{"lifeCount", end.reducedLifeCount}, {"playTime", int64_t(run().nowChapterElapsedTime)}};
    if (end.score != -1) log["score"] = end.score;
    if (end.clearCode != -1) log["clearCode"] = end.clearCode;
    Json body = runBody(end.recallCode);
    // The same log goes out under both keys, and under `gameInfo` it takes the place of the empty
    // object from runBody.
    body["gameInfo"] = body["gameLog"] = log;
    if (!end.recallPay.empty()) body["recallPay"] = end.recallPay;
    return body;
}

// For questions about the ordinary run only, since it sends `nowChapterToken`. After a success the
// profile is applied before `done(true)`. After a refusal `done(false)` is handed to notiRefusal
// as its callback instead of being called here, and no profile is read.
void askOfRun(std::string url, Callback<bool> done)
{
    request(Chapter, std::move(url), {{"gameToken", run().nowChapterToken}}, [done](const Reply& reply) {
        if (!reply.ok())
            return notiRefusal(reply, {{TooPoor, NotEnoughCubic()}, {UnknownRun, CaseUnavailable()}, {AnyOther, ""}},
                               {&player(), [done] { done(false); }});
        takeProfile(reply.response);
        done(true);
    });
}

void dropRecall()
{
    // Listeners get the id of the recalled chapter. Without chapter info no signal goes out, but
    // the flag below is still cleared and saved.
    if (const auto chapter = run().nowRecallChapterInfo) api().recallEnded.emit(chapter->idx);
    run().hasEndedRecall = false;
    RecallManager::getInstance().save();
}

// A recall is measured by its share of the total: progress 0.5 of a total of 600 gives 300. An
// ordinary run is the game server time minus the start, so both must be in the same unit.
double playTime(bool recall)
{
    return recall ? recallProgress() * run().recallTotalTime() : gameInfo().getGameServerTime() - run().nowChapterStartTime;
}

// The recall may well be running still. Whether it is, the map learns with the next load of the progress.
void doubtRecall()
{
    // Unlike dropRecall this neither signals nor saves, because the end of the recall has not been
    // confirmed.
    run().hasEndedRecall = false;
    chapterProgress().bLoad = false;
}

// What the run has made of the card that played it. The entry tells less than a whole card's does, and may tell nothing.
void trainCard(const Json& entry)
{
    // Cleared before the search, so that a card that isn't held leaves no copy from an earlier run
    // behind.
    run().cardBeforeClear = nullptr;
    const Card card = player().charInventory.getCharDataSearchCharNo(json::text(entry, "charNo"));
    if (!card) return;
    // Gives the sent value if it is a number or a string, else `otherwise`. Callers pass the
    // card's present value, so an entry without `Sense` leaves a Sense of 40 at 40.
    const auto told = [&entry](const char* key, double otherwise) {
        const Json& value = json::field(entry, key);
        return value.is_number() || value.is_string() ? json::number(value) : otherwise;
    };
    // The order of the keys is the index of the stat: Action 0, Pointer 1, Sense 2, Conversation
    // 3. Reordering them would write values into the wrong stats.
    for (int stat = 0; const char* key : {"Action", "Pointer", "Sense", "Conversation"}) {
        card->statData.set(stat, engine::toInt(told(key, card->statData[stat])));
        ++stat;
    }
    card->bRecall = false;
    card->bLevelUp = card->bLevelUpAble = json::text(entry, "fullLevelReward") == "y";
    if (card->bLevelUp) CollectionCharManager::getInstance().setFullLevel(card->charInfoDataId);
    // The copy is taken between two groups of changes: it has the new stats and flags but still
    // the old price, level and experience. Moving it below the next lines would lose the level
    // from before the clear.
    run().cardBeforeClear = card->clone();
    card->sell = engine::toInt(told("Sell", card->sell));
    card->level(engine::toInt(told("charLevel", card->level())));
    card->experience(told("charExp", card->experience()));
}

// Has three outcomes. A sub chapter is recorded at once; a main chapter with `run().clearCode` 1
// or less is recorded too; with 2 or more the progress is only marked as not loaded. The code
// comes from the run, so it must be set there before the reply arrives.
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

// Only an ordinary run updates the tickets from the reply. takeTickets is used rather than
// takeProfile, which would also read name, level and gold, whether they were sent or not.
void UserDataServer::useTicket(bool isRecall, Answer done)
{
    Json body{{"gameToken", isRecall ? run().nowRecallChapterToken : run().nowChapterToken}};
    if (isRecall) body["recall"] = "y";
    request("useTicket", "ingame/ticket/post", body, [isRecall, done](const Reply& reply) {
        if (!isRecall) takeTickets(json::field(reply.response, "UserInfo"));
        done(reply);
    });
}

// Whether this is a recall is noted before the call, as the code is only a reference. The recall
// is settled before `done`: dropped after a success, left in doubt after a refusal.
void UserDataServer::failChapter(const std::string& recallCode, Answer done)
{
    request(Chapter, "ingame/fail/post", runBody(recallCode), [done, recall = !recallCode.empty()](const Reply& reply) {
        if (recall) reply.ok() ? dropRecall() : doubtRecall();
        done(reply);
    });
}

void UserDataServer::continueChapter(Callback<bool> done) { askOfRun("ingame/continue/post", done); }

void UserDataServer::ivtGameClear(int chapterNo, Callback<bool> done) { askOfRun(path("ingame/{}/clear/post", chapterNo), done); }

// Sends the end of a run and applies what it brought. `done(true)` comes only after a success
// without a `startTime`; the other replies go through a notice that receives `refused`.
void UserDataServer::clearChapter(const ChapterEnd& end, Outcome done)
{
    const bool recall = !end.recallCode.empty();
    // Must precede the request, because endBody reads this field.
    run().nowChapterElapsedTime = playTime(recall);

    // The chapter is captured when the call is made, so the reply marks the chapter that was
    // played even if the run has moved on by then.
    request(Chapter, "ingame/end/post", endBody(end), [done, recall, chapter = run().nowChapterInfo](const Reply& reply) {
        // Holds its own copy of the reply, since the notice may use it after this handler has
        // returned and the reference has ended.
        const Callback<> refused{&player(), [done, reply] { done(false, reply); }};
        if (!reply.ok()) {
            if (recall) doubtRecall();
            return notiRefusal(reply, {{TooPoor, NotEnoughCubic()}, {ERROR_SESSION_INVALID, CaseUnavailable()}, {AnyOther, ""}}, refused);
        }
        // A successful reply can still say that the recall is running. Its start comes in seconds
        // and is kept in milliseconds: 1700000000 becomes 1700000000000. The caller is told false,
        // and nothing is marked as cleared.
        if (const double started = json::number(reply.response, "startTime"); started > 0) {
            run().recallChapterStartTime(started * 1000);
            return dialogs().message(RecallNotOver(), refused);
        }
        if (recall) dropRecall();
        if (chapter) markCleared(*chapter);
        takeProfile(reply.response);
        // Needed although takeGoods follows: createCharData returns a held card untouched, so the
        // growth of the card that played must be written here.
        trainCard(json::field(reply.response, "UserCharSelectInfo"));
        // The caller is answered before takeGoods, so at this moment new cards and items aren't in
        // the inventories yet and must be read from the reply.
        done(true, reply);
        takeGoods(reply.response);
    });
}

void UserDataServer::getChapterQuest(int chapterNo, Answer done)
{
    request(Chapter, path("ingame/{}/quest/post", chapterNo), {}, takeProfileThen(done));
}

// runBody without a code sends the token of the ordinary run. Tickets and goods are written before
// `done`, and only after a success.
void UserDataServer::secondGacha(Answer done)
{
    request(Chapter, "ingame/reGacha/post", runBody(), [done](const Reply& reply) {
        if (reply.ok()) {
            takeTickets(json::field(reply.response, "TicketData"));
            takeGoods(reply.response);
        }
        done(reply);
    });
}

// Without a current chapter there is no id for the path, so no request is made and `done` gets a
// default Reply through answerLater.
void UserDataServer::getChapterObjective(Answer done)
{
    if (!run().nowChapterInfo) return engine::answerLater(done, {});
    request(Chapter, path("ingame/{}/quest/get", run().nowChapterInfo->idx), {}, [done](const Reply& reply) {
        if (reply.ok())
            for (const Json& entry : json::list(reply.response, "chapterCountData"))
                chapterProgress().insertChapterObjective(json::integer(entry, "objNo"), json::integer(entry, "objValue"));
        done(reply);
    });
}

// Nothing from the reply is written into the records here; the caller receives it as it came.
void UserDataServer::receiveChapterRateReward(int chapterNo, int rewardPart, Answer done)
{
    request(Chapter, path("ingame/{}/quest/{}/post", chapterNo, rewardPart), {}, done);
}

void UserDataServer::buySubChapter(const ChapterInfoModel& chapter, Answer done)
{
    // The id is copied, because `chapter` is a reference that may be gone when the reply arrives.
    request(Chapter, path("shop/subChapter/{}/post", chapter.idx), {}, [done, chapterNo = chapter.idx](const Reply& reply) {
        takeProfile(reply.response);
        if (reply.ok()) {
            chapterProgress().bLoad = false; // its record comes with the next load
            ChapterObjectiveManager::initNewChapter(chapterNo);
        }
        done(reply);
    });
}

void UserDataServer::buyMainChapterUseKey(int chapterNo, Answer done)
{
    request(Chapter, path("ingame/chapterKey/{}/post", chapterNo), {}, openChapterThen(chapterNo, done));
}

void UserDataServer::buyMainChapterUseGold(int chapterNo, Answer done)
{
    request(Chapter, path("shop/chapter/{}/post", chapterNo), {}, openChapterThen(chapterNo, done));
}
