/*
 * Takes chapters through start, continue, clear, recall and purchase on the development server,
 * and checks both what the game records and what a new load or login brings. The fixture's start()
 * does the caller's share: it stores the token and start time from the reply in run(), or saves
 * them as a recall, and the later calls on the api take them from there. A clear therefore needs a
 * start before it. Refusals are followed through to the dialog, because the caller is told only
 * when that is closed.
 */
#include "game/base/localmemory.h"
#include "game/progress/chapterinfomanager.h"
#include "game/progress/chapterobjectivemanager.h"
#include "game/progress/recallmanager.h"
#include "tests/api/apitest.h"

namespace {

using testing::ElementsAre, testing::IsEmpty;
using ChapterEnd = Api::ChapterEnd;

constexpr int SideStory = 17;
// Ten minutes in milliseconds, the played time that a finished recall of chapter 0 reports.
constexpr double RecallMs = 10 * 60'000;

class Chapters : public ApiTest {
protected:
    Chapters()
    {
        // The api announces the end of a recall by its chapter number, and the reminder of that
        // chapter goes with it.
        api().recallEnded.on(this, [this](int number) { reminders.erase(number); });
    }

    // As the story map does.
    Reply start(int number, bool recall = false)
    {
        run().nowChapterInfo = catalogue().chapterNamedBy(number);
        const Reply reply = answer(&Api::startChapter, number, recall);
        const std::string token = json::text(json::field(reply.response, "gameInfo"), "gameToken");
        // A recall is kept apart from the run being played, so it does not replace that run's
        // token. A recall that is refused takes the other branch.
        if (recall && reply.ok()) {
            // Server time is in milliseconds, while the recall is saved in seconds.
            RecallManager::getInstance().save(token, number, gameInfo().getGameServerTime() / 1000);
            reminders.insert(number);
        } else {
            run().nowChapterToken = token;
            run().nowChapterStartTime = gameInfo().getGameServerTime();
        }
        return reply;
    }
    Reply clear(const ChapterEnd& end = {.score = 100}) { return outcome(&Api::clearChapter, end); }

    void startRecall()
    {
        // A recall is open only for a cleared chapter. The edit touches the server alone, and the
        // login in startWith() brings it to the game.
        editAccount([](Account& account) { account.chapters[0].cleared = 1; });
        startWith({"level 3"});
        ASSERT_TRUE(start(0, true).ok());
    }
    bool recallIsGone() const
    {
        // A recall leaves traces in the run, the reminders and local memory, where -1 means that
        // there is none. All of them must have gone.
        return !run().nowRecallChapterInfo && !run().recallChapterStartTime() && !run().hasEndedRecall && reminders.empty()
            && json::integer(LocalRecord(LocalMemory::KEY_RECALL_CHAPTERNUMBER).load(), "chapterNo") == -1;
    }

    // The call ends in this dialog, and its caller hears of the failure once that is closed.
    template <class Call> void expectTold(const std::string& dialog, Call call)
    {
        // Empty until the callback comes, which tells "not yet heard" from "heard false".
        std::optional<bool> heard;
        // Takes further arguments of whatever kind, so it fits calls that give only a bool and
        // those that add a reply.
        call([&heard](bool ok, auto&&...) { heard = ok; });
        finishCalls();
        ASSERT_THAT(shown.open, ElementsAre(dialog));
        EXPECT_FALSE(heard.has_value());
        shown.ok();
        EXPECT_EQ(heard, false);
    }
    void expectEndRefused(const ChapterEnd& end, const std::string& dialog)
    {
        expectTold(dialog, [&](auto done) { api().clearChapter(end, {this, done}); });
    }

    void loadProgress()
    {
        await([](Callback<> done) { chapterProgress().load({done.owner(), [done] { done(); }}); });
    }

    std::set<int> reminders; // of the recalls, by chapter
};

TEST_F(Chapters, AClearPaysAndOpensTheNextChapter)
{
    ASSERT_TRUE(start(0).ok());
    EXPECT_EQ(lastRequest().body, Json::object());
    // Lets some time pass, so that the play time sent is not zero.
    wait(3);
    const double played = gameInfo().getGameServerTime() - run().nowChapterStartTime;
    ASSERT_TRUE(clear().ok());
    // The same record is sent twice, as gameInfo and as gameLog.
    const Json log{{"lifeCount", 0}, {"score", 100}, {"playTime", int64_t(played)}};
    EXPECT_EQ(lastRequest().body, Json({{"gameToken", run().nowChapterToken}, {"gameInfo", log}, {"gameLog", log}}));
    EXPECT_EQ(run().nowChapterElapsedTime, played);
    // A mark in place of a real date, which only the server knows.
    EXPECT_EQ(chapterProgress().findMainChapter(0)->clearDate, ChapterClearData::JUST_CLEARED);
    // One of five tickets was spent, and chapter 1 is the next.
    EXPECT_EQ(std::tuple(player().userData.nextChapter, player().ticketData.currentTicket()), std::tuple(1, 4));
    EXPECT_GT(player().userData.gold(), 5000);
    EXPECT_GT(player().userData.exp(), 0);

    EXPECT_THAT(json::list(answer(&Api::getChapterQuest, 0).response, "RewardData"), testing::Contains("rewardDate1"));
    EXPECT_FALSE(chapterProgress().findMainChapter(0)->rewardDate1) << "the next load says so";
    // The clear has already earned this reward and it was given, so it cannot be claimed again.
    EXPECT_EQ(answer(&Api::receiveChapterRateReward, 0, 1).code(), -4);
    loadProgress();
    EXPECT_EQ(chapterProgress().findMainChapter(1), nullptr) << "its record comes with its start";
    EXPECT_GT(chapterProgress().findMainChapter(0)->rewardDate1, 0);
    expectEndRefused({}, "notice: "); // no run is paid twice

    EXPECT_EQ(start(2).code(), -2) << "still ahead";
    EXPECT_EQ(start(5).code(), -2) << "a number that is kept free";
    ASSERT_TRUE(start(1).ok());
    loadProgress();
    EXPECT_NE(chapterProgress().findMainChapter(1), nullptr);
}

TEST_F(Chapters, WhatTheBoxHeldArrivesAfterTheCallerHasHeard)
{
    // Cards and items are counted together; a new guest has one card and no item.
    const auto owned = [] { return player().charInventory.invenCount() + player().itemInventory.invenCount(); };
    startWith({"tickets 50"});
    // Not each clear brings something, so the test plays on until one does. The 50 tickets bound
    // the loop: when they run out, start() fails and the assertion ends the test.
    while (owned() == 1) {
        ASSERT_TRUE(start(0).ok());
        // The callback still sees one thing owned; what was won is added after it returns.
        api().clearChapter({}, {this, [&] { EXPECT_EQ(owned(), 1); }});
        finishCalls();
    }
    logIn();
    EXPECT_EQ(owned(), 2);
}

TEST_F(Chapters, AnotherEndingIsLeftToTheNextLoad)
{
    start(0);
    // Set as if progress were loaded. An ending with code 2 must take this back and write no clear
    // of its own into the records.
    chapterProgress().bLoad = true;
    run().clearCode = 2;
    ASSERT_TRUE(clear({.clearCode = 2}).ok());
    EXPECT_EQ(json::integer(json::field(lastRequest().body, "gameLog"), "clearCode"), 2);
    EXPECT_EQ(std::tuple(chapterProgress().bLoad, chapterProgress().findMainChapter(0)), std::tuple(false, nullptr));
}

TEST_F(Chapters, AStartNeedsAnOpenChapterTicketsAndRoom)
{
    expectNoChange([&] { EXPECT_EQ(start(1).code(), -2); });
    expectNoChange([&] { EXPECT_EQ(start(0, true).code(), -1) << "a recall of what was never cleared"; });
    startWith({"tickets 0"});
    expectNoChange([&] { EXPECT_EQ(start(0).code(), -7); });
    // One slot, filled by the first card, leaves no room for a prize: -11, though a ticket is
    // there.
    editAccount([](Account& account) { account.cardSlots = 1; });
    startWith({"tickets 1"});
    expectNoChange([&] { EXPECT_EQ(start(0).code(), -11); });
}

TEST_F(Chapters, AContinueCostsCubicAndEachRefusalHasItsWords)
{
    const auto goOn = [this](auto done) { api().continueChapter({this, done}); };
    // There is no run yet, so this fails however much cash there is. After the start the first
    // continue costs 5, 9 to 4, and the second is too dear.
    startWith({"cash 9"});
    expectTold("notice: " + errorText(11), goOn);
    start(0);
    EXPECT_TRUE(succeeds(&Api::continueChapter));
    EXPECT_EQ(player().userData.cash(), 4);
    expectTold("notice: " + errorText(10), goOn);
    // A code without words of its own gives an empty notice.
    tell("code -5 next");
    expectTold("notice: ", goOn);
    expectInStep();
}

TEST_F(Chapters, ThePlainClearEndsTheRunOnce)
{
    start(0);
    EXPECT_TRUE(succeeds(&Api::ivtGameClear, 0));
    editAccount([](Account& account) { EXPECT_TRUE(account.chapters[0].cleared); });
    // The first clear has closed the run on the server, so the second finds none.
    expectTold("notice: " + errorText(11), [this](auto done) { api().ivtGameClear(0, {this, done}); });
    expectInStep();
}

TEST_F(Chapters, EachContinueCostsMoreAndThereIsNoFourth)
{
    startWith({"cash 100"});
    start(0);
    // The prices are 5, 10 and 15. After the third 70 are left, so the fourth is refused for its
    // number and not for money.
    for (const int left : {95, 85, 70}) {
        EXPECT_TRUE(succeeds(&Api::continueChapter));
        EXPECT_EQ(player().userData.cash(), left);
    }
    expectTold("notice: " + errorText(11), [this](auto done) { api().continueChapter({this, done}); });
    expectInStep();
}

TEST_F(Chapters, AnEndThatFailedMayBeTriedAgain)
{
    start(0);
    tell("code -9 next");
    expectEndRefused({}, "notice: ");
    // The refused end wrote nothing and the run stayed open, so the same clear succeeds next.
    EXPECT_EQ(chapterProgress().findMainChapter(0), nullptr);
    EXPECT_TRUE(clear().ok());

    tell("code -3 next");
    api().clearChapter({}, {this, [] {}});
    finishCalls();
    EXPECT_THAT(shown.open, ElementsAre("demand: " + errorText(62), "notice: " + errorText(11)));
}

TEST_F(Chapters, ARecallEndsWhenTheServerSaysThatItsTimeIsUp)
{
    startRecall();
    const ChapterEnd done{1, 0, -1, ChapterEnd::RECALL_DONE};
    const double started = run().recallChapterStartTime();
    // Makes the recall look finished to the game alone. The server disagrees, and the refusal puts
    // the start time back to within a second of the true one.
    run().recallChapterStartTime(started - RecallMs);
    expectEndRefused(done, "message: " + errorText(49));
    EXPECT_NEAR(run().recallChapterStartTime(), started, 1000);

    // Now the server's own start lies a day back, so it agrees that the time is up.
    editAccount([](Account& account) { account.recall.started -= devserver::Day; });
    loadProgress();
    run().hasEndedRecall = true;
    run().nowChapterInfo = nullptr; // as after a restart
    ASSERT_TRUE(clear(done).ok());
    // The recall's full length is reported and not the day that has gone by.
    EXPECT_EQ(run().nowChapterElapsedTime, RecallMs);
    EXPECT_TRUE(recallIsGone());
    logIn();
    EXPECT_FALSE(card(0)->bRecall);
}

TEST_F(Chapters, ARecallEndsEarlyForTicketsOrForCubic)
{
    startRecall();
    // Kept before the end, which wipes it from the run.
    const std::string token = run().nowRecallChapterToken;
    ASSERT_TRUE(clear({1, 0, -1, ChapterEnd::RECALL_EARLY, "cash"}).ok());
    const Json body = lastRequest().body;
    EXPECT_EQ(std::tuple(json::text(body, "gameToken"), json::text(body, "recall"), json::text(body, "recallPay")),
              std::tuple(token, "e", "cash"));
    // The start took one ticket, 5 to 4, and the early end cost 3 cubic, 50 to 47.
    EXPECT_EQ(std::tuple(player().userData.cash(), player().ticketData.currentTicket()), std::tuple(47, 4));

    tell("tickets 5");
    start(0, true);
    // With no payment named, tickets are used: 5 less 1 for the start and 4 for the early end
    // leave 0, and the cash stays.
    ASSERT_TRUE(clear({1, 0, -1, ChapterEnd::RECALL_EARLY}).ok());
    EXPECT_EQ(std::tuple(player().userData.cash(), player().ticketData.currentTicket()), std::tuple(47, 0));
    EXPECT_TRUE(recallIsGone());
}

TEST_F(Chapters, ARefusedRecallRunsOnUntilItIsGivenUpOrTheServerHasLostIt)
{
    // One short of the 3 that an early end costs.
    tell("cash 2");
    startRecall();
    card(0)->bRecall = true;
    expectEndRefused({1, 0, -1, ChapterEnd::RECALL_EARLY, "cash"}, "notice: " + errorText(10));
    tell("code -9 next");
    EXPECT_FALSE(answer(&Api::failChapter, ChapterEnd::RECALL_DONE).ok());
    // Neither the refused end nor the refused surrender may drop any part of the recall, which
    // still runs on the server.
    EXPECT_TRUE(run().nowRecallChapterInfo && reminders.contains(0) && card(0)->bRecall);
    EXPECT_EQ(start(0, true).code(), -1) << "one at a time";

    EXPECT_TRUE(answer(&Api::failChapter, ChapterEnd::RECALL_DONE).ok());
    EXPECT_TRUE(recallIsGone());
    EXPECT_FALSE(card(0)->bRecall);

    ASSERT_TRUE(start(0, true).ok());
    card(0)->bRecall = chapterProgress().bLoad = true;
    // The server forgets the recall while the game still shows it. The end is refused, and once
    // progress has been loaded again the game has let go of both the recall and the card's mark.
    editAccount([](Account& account) { account.recall = {}; });
    expectEndRefused({1, 0, -1, ChapterEnd::RECALL_DONE}, "notice: ");
    chapterProgress().load();
    finishCalls();
    EXPECT_FALSE(run().nowRecallChapterInfo || card(0)->bRecall);
}

TEST_F(Chapters, OneMorePickIsWhatTheEndHasNamedAndIsGivenOnce)
{
    // Nothing has been named yet, so there is nothing to buy.
    EXPECT_EQ(answer(&Api::secondGacha).code(), -2);
    start(0);
    ASSERT_TRUE(clear().ok());
    // Fixes the pick, which would otherwise vary: item 7 at a price of 5.
    editAccount([](Account& account) { account.secondPick = {"item", 7, 5}; });
    // The second number is the room for items. With none the pick is refused, but it is not lost.
    tell("slots 20 0");
    EXPECT_EQ(answer(&Api::secondGacha).code(), -2);
    tell("slots 20 20");
    tell("cash 4");
    EXPECT_EQ(answer(&Api::secondGacha).code(), -7);

    tell("cash 5");
    ASSERT_TRUE(answer(&Api::secondGacha).ok());
    const Item won = player().itemInventory.getItemInvenDataList().back();
    EXPECT_EQ(std::tuple(won->itemId, won->statData, player().userData.cash()), std::tuple(7, won->getItemData().statData, 0));
    EXPECT_EQ(answer(&Api::secondGacha).code(), -2);
    expectInStep();
}

TEST_F(Chapters, ChaptersAreBoughtOnceAndEachMainOneCostsMore)
{
    startWith({"gold 7000", "keys 1"});
    const auto sideStory = catalogue().chapterNamedBy(SideStory);
    EXPECT_TRUE(answer(&Api::buyMainChapterUseGold, 2).ok());
    // A chapter already bought is refused and costs nothing more, as the sum of gold below shows.
    EXPECT_EQ(answer(&Api::buyMainChapterUseGold, 2).code(), -4);
    EXPECT_TRUE(answer(&Api::buyMainChapterUseKey, 3).ok());
    EXPECT_EQ(answer(&Api::buyMainChapterUseKey, 4).code(), -7);
    EXPECT_TRUE(answer(&Api::buySubChapter, *sideStory).ok());
    logIn();
    const UserData& user = player().userData;
    const double left = 7000 - 1000 - sideStory->chapterPrice;
    // The first chapter cost 1000. After one bought with gold and one with a key, the next costs
    // 2000.
    EXPECT_EQ(std::tuple(user.gold(), user.key(), user.chapterOpenPrice * user.openMultiple()), std::tuple(left, 0, 2000));
    // One gold short of the new price.
    startWith({"gold 1999"});
    expectNoChange([&] { EXPECT_EQ(answer(&Api::buyMainChapterUseGold, 4).code(), -7); });

    ASSERT_TRUE(start(SideStory).ok());
    ASSERT_TRUE(clear().ok());
    EXPECT_EQ(chapterProgress().findSubChapter(SideStory)->clearDate, ChapterClearData::JUST_CLEARED);
    loadProgress();
    // Chapter 2 was bought but never played: it has a record with no clear date.
    EXPECT_EQ(chapterProgress().findMainChapter(2)->clearDate, 0);
    EXPECT_THAT(shown.open, IsEmpty());
}

} // namespace
