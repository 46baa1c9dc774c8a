// Ways to a chapter's result and to a recall that pass by the map and the case itself.
#include "game/api/userdataserver.h"
#include "game/base/gameinfo.h"
#include "game/base/scenes.h"
#include "game/player/chapterrun.h"
#include "game/player/playerdatamanager.h"
#include "game/progress/chapterinfomanager.h"
#include "game/progress/recallmanager.h"
#include "game/resources/resourceloader.h"
#include "game/result/boxes/rewardbox.h"
#include "tests/drive/scenario.h"
#include "tests/drive/screen.h"

namespace {

// Reaches a chapter's result or a recall by making the server calls directly, filling in the
// shared run() and player() state and then changing the scene. Here a call that reports through a
// callback becomes one that returns its reply: the game runs until the reply is there, and a
// refusal or a timeout is a failure. Both clear and recall begin with start, which uses this to
// open the chapter and obtain its token.
template <class Ask> Reply answer(Game& game, Ask ask)
{
    // The callback gets this owner and a closure that refers to the local reply, so the function
    // stays here until the reply has come or the limit is over.
    Owner waiting;
    std::optional<Reply> reply;
    ask(Callback<const Reply&>{&waiting, [&](const Reply& given) { reply = given; }});
    // The wait is tested first, so reply is read only once it holds a value.
    if (!game.until([&] { return reply.has_value(); }, Scenario::DefaultLimit) || !reply->ok()) throw Failure("the server has refused");
    return *reply;
}

// Gives the run's token.
std::string start(Game& game, int number, bool recall)
{
    const auto chapter = run().nowChapterInfo = catalogue().getChapterInfoModelByIdx(number);
    // The picture is stored whenever it arrives; nothing here waits for it.
    ResourceLoader::getInstance().loadResource(concat("chapterThumbnail/", chapter->chapter_BG, ".png"),
                                               {&run(), [](const Resource& file) { run().nowChapterBg = file.picture; }});
    const Reply reply = answer(game, [&](auto done) { api().startChapter(number, recall, done); });
    return json::text(json::field(reply.response, "gameInfo"), "gameToken");
}

void clear(Scenario& scenario, Words& words)
{
    run().nowChapterToken = start(scenario.game, words.integer(), false);
    // With "in 90" the start is put 90000 before the server's present time, as if the chapter had
    // been running that long; otherwise it begins now.
    run().nowChapterStartTime = gameInfo().getGameServerTime() - (words.take("in") ? words.number() * 1000 : 0);
    const Reply reply = answer(scenario.game, [](auto done) {
        // This callback also brings a bool, which the inner closure drops so that answer gets the
        // reply alone.
        api().clearChapter({0, 100}, {&run(), [done](bool, const Reply& ended) { done(ended); }});
    });
    changeScreen({.id = SceneInfo::SCENE_CHAPTER_RESULT, .param = reply.response, .bRefresh = true});
    scenario.game.step();
}

void recall(Scenario& scenario, Words& words)
{
    const int number = words.integer();
    const std::string token = start(scenario.game, number, true);
    // Saved with the server's time divided by 1000, unlike the undivided start time in clear.
    RecallManager::getInstance().save(token, number, gameInfo().getGameServerTime() / 1000);
    player().equipCharData->bRecall = true;
    // The ticket is spent on the server, and the UserInfo it returns is taken over before the
    // scene changes.
    takeTickets(json::field(answer(scenario.game, [](auto done) { api().useTicket(true, done); }).response, "UserInfo"));
    changeScreen({.id = SceneInfo::SCENE_STORYMODE});
    scenario.game.step();
}

void tapBox(Scenario& scenario, Words& words)
{
    scenario.tapOnce([place = size_t(words.integer() - 1)]() -> std::optional<Point> {
        auto boxes = screen::all<RewardBox>();
        // Sorted by x, so box 1 is the leftmost, whatever order the screen lists them in.
        std::ranges::sort(boxes, {}, &RewardBox::x);
        return place < boxes.size() ? screen::reach(*boxes[place]) : std::nullopt;
    });
}

const Topic Result{{{"clear", clear}, {"recall", recall}, {"tap box", tapBox}}};

} // namespace
