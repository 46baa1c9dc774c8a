/*
 * Runs the two ways into a chapter. Both post a start to the server and go on with the token in
 * its answer: a normal start may first ask about a download, then shows the tickets if requested
 * and changes the screen; a recall is noted locally, pays with a second request and then does the
 * same. The steps are chained as callbacks, and a refused start ends the chain in `refuse`.
 */
#include "game/storymap/start/starthandlers.h"
#include "game/api/userdataserver.h"
#include "game/base/adbrixmanager.h"
#include "game/base/gameinfo.h"
#include "game/base/scenes.h"
#include "game/downloads/filedownloader.h"
#include "game/guide/texts.h"
#include "game/menu/menupagecontroller.h"
#include "game/menu/menuquestions.h"
#include "game/player/chapterrun.h"
#include "game/player/playerdatamanager.h"
#include "game/progress/recallmanager.h"
#include "game/services/localpushmanager.h"
#include "game/storymap/chapterrules.h"

namespace {

constexpr ErrorText DidNotWork{2}, CaseUnavailable{11}, CardsFull{12}, ItemsFull{13}, CannotRecall{14}, RecallFinished{22};

constexpr int NoTickets = -7;

void refuse(const Reply& reply, bool recall)
{
    // A shortage of tickets has a dialog of its own, so it is taken out before the table of
    // messages.
    if (reply.code() == NoTickets) return ticketPopup();
    notiRefusal(reply,
                {{-1, recall ? CannotRecall() : DidNotWork()},
                 {-2, CaseUnavailable()},
                 {-11, CardsFull()},
                 {-12, ItemsFull()},
                 {AnyOther, DidNotWork()}});
}

void postStart(const Chapter& chapter, bool recall, std::function<void(const std::string& token)> started)
{
    const auto answered = [recall, started](const Reply& reply) {
        if (!reply.ok()) return refuse(reply, recall);
        // An accepted reply can still lack a body, and then nothing starts. The token may come out
        // empty; both callers check for that themselves.
        if (!reply.response.is_null()) started(json::text(json::field(reply.response, "gameInfo"), "gameToken"));
    };
    api().startChapter(chapter->idx, recall, {menu().visit(), answered});
}

void showTicketsThen(int tickets, std::function<void()> enter) { menu().useTicketMotion(tickets, {menu().visit(), std::move(enter)}); }

// Without a token the player stays on the start page.
void enterChapter(const std::string& token)
{
    if (!token.empty()) {
        // Set before the screen changes, so that the token is there when the chapter's screen
        // comes up.
        run().nowChapterToken = token;
        changeScreen({.id = SceneInfo::SCENE_STORYMODE});
    }
    retention("start_enter");
    run().nowChapterStartTime = gameInfo().getGameServerTime();
}

void noteRecall(const ChapterInfoModel& chapter, const std::string& token)
{
    RecallManager::getInstance().save(token, chapter.idx, gameInfo().getGameServerTime() / 1000);
    if (const Card& card = player().equipCharData) card->bRecall = true;
    LocalPushManager::getInstance().sendRecallLocalPush(engine::toInt(chapter.recallTime * 60), RecallFinished(), chapter.idx);
    chapterProgress().bLoad = false;
}

void watchRecall(const Reply& paid)
{
    takeTickets(json::field(paid.response, "UserInfo"));
    retention("past_enter");
    changeScreen({.id = SceneInfo::SCENE_STORYMODE});
}

} // namespace

void StartChapterHandler::run()
{
    // The global `run()` needs its `::`, as the bare name would find this method.
    const Chapter chapter = ::run().nowChapterInfo;
    if (!chapter) return;
    // Copies the chapter and the flag, because the answer comes after this method has returned,
    // when another chapter may have been chosen.
    const auto started = [chapter, withMotion = request_.withTicketMotion](const std::string& token) {
        withMotion ? showTicketsThen(chapter->ticket, [token] { enterChapter(token); }) : enterChapter(token);
    };
    const auto start = [chapter, started](bool goOn) {
        // A no to the download ends it here, before anything is posted.
        if (goOn) postStart(chapter, false, started);
    };
    // At once if it can: the answer comes a frame later, and meanwhile nothing would cover the other buttons.
    downloader().justCheckChapterFileDownload() ? downloader().checkChapterFileDownload({menu().visit(), start}) : start(true);
}

void StartRecallChapterHandler::run()
{
    const Chapter chapter = ::run().nowChapterInfo;
    if (!chapter) return;
    // The recall runs whether or not the server has taken the tickets yet.
    const auto paid = [chapter](const Reply& reply) {
        if (!reply.signedOut()) showTicketsThen(chapter->recallTicket, [reply] { watchRecall(reply); });
    };
    postStart(chapter, true, [chapter, paid](const std::string& token) {
        if (token.empty()) return; // there is no recall to watch
        // Recorded before the tickets are paid: the recall already runs at the server, so a failed
        // payment must not lose it.
        noteRecall(*chapter, token);
        api().useTicket(true, {menu().visit(), paid});
    });
}
