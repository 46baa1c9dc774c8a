/*
 * Makes the development server misbehave and checks that each call ends in a reply, in one dialog,
 * or in the end of the game. A test tells the server what to do next, sends calls that queue up
 * behind one another, and moves the loop's clock on. Unanswered calls run into a limit of thirty
 * seconds. The replies, open dialogs and scene changes collected on the way are then compared.
 * Further tests cover expired logins, refusals, the server clock and announced maintenance.
 */
#include "game/server/systeminspection.h"
#include "tests/server/transporttest.h"

namespace {

class Misbehaviour : public TransportTest {
protected:
    // One dialog is up, nothing covers it, and its OK ends the game.
    void expectTheEnd()
    {
        // One more call is made after the failure. It must not reach the server, so the number
        // received stays the same.
        const size_t calls = server.received().size();
        send();
        step(2);
        EXPECT_EQ(server.received().size(), calls);
        EXPECT_FALSE(transport().preLoaderShown());
        ASSERT_THAT(shown.open, ElementsAre("warning: " + menuText(80)));
        shown.ok();
        EXPECT_EQ(loop.exitCode(), 0);
    }
};

class BrokenReply : public Misbehaviour, public testing::WithParamInterface<const char*> { };
// The parameter is also the name of the test, so it must be made of letters, digits or
// underscores.
INSTANTIATE_TEST_SUITE_P(, BrokenReply, testing::Values("fail", "drop", "half"), [](auto& one) { return one.param; });

TEST_P(BrokenReply, EndsInTheNetworkDialogAtOnce)
{
    tell(GetParam());
    send();
    // This one waits behind the first. When the first fails it is not sent either, so the server
    // has seen one call.
    send();
    step();
    EXPECT_THAT(replies, IsEmpty());
    EXPECT_EQ(server.received("goods").size(), 1u) << "never sent twice";
    expectTheEnd();
}

TEST_F(Misbehaviour, WhatCannotBeReadIsNoAnswer)
{
    tell("html");
    send();
    // Unlike a broken connection this shows no dialog at once: it is still quiet at 29 seconds and
    // told by 31, as if nothing had come.
    wait(29);
    EXPECT_THAT(shown.open, IsEmpty());
    wait(2);
    EXPECT_THAT(replies, IsEmpty());
    expectTheEnd();
}

TEST_F(Misbehaviour, NobodyIsListening)
{
    // The server lives only until the end of this statement, so the address is left with nobody
    // behind it.
    Settings::getInstance().server = DevServer({}).address();
    send();
    step();
    expectTheEnd();
}

TEST_F(Misbehaviour, AReadableReplyReachesItsCallerAndTheQueueMovesOn)
{
    // One trouble for each call, in the order they are sent; none of them may hold up the queue.
    for (auto trouble : {"empty", "code -7", "wrong", "text"}) {
        tell(trouble);
        send();
    }
    step(4);
    ASSERT_EQ(replies.size(), 4u);
    const auto gold = [this](int i) { return json::integer(json::field(replies[i].response, "userGoodsInfoData"), "userGold"); };
    EXPECT_FALSE(replies[0].ok());
    EXPECT_EQ(replies[1].code(), -7);
    EXPECT_EQ(gold(2), 0);
    // The code comes as text here and still counts as success.
    EXPECT_EQ(replies[3].resultCode["errorCode"], "0");
    EXPECT_TRUE(replies[3].ok());
    EXPECT_EQ(gold(3), 5000);
    EXPECT_THAT(shown.open, IsEmpty());
}

TEST_F(Misbehaviour, ALateReplyIsGivenThirtySecondsFromTheLastCall)
{
    tell("delay 45");
    send();
    wait(20);
    // The second call starts the thirty seconds again: the limit moves from 30 to 50, and the
    // reply at 45 is in time.
    send();
    ASSERT_TRUE(until([this] { return replies.size() == 2; }));

    tell("delay 31");
    send();
    wait(29.9);
    EXPECT_THAT(shown.open, IsEmpty());
    wait(2);
    // The reply due at 31 came too late and is not delivered.
    EXPECT_EQ(replies.size(), 2u);
    expectTheEnd();
}

TEST_F(Misbehaviour, AQueuedCallDoesNotInheritTheWaitOfTheOneBefore)
{
    tell("delay 20 next 2");
    send();
    send();
    // Each reply takes 20 seconds, so the second comes 40 after it was asked for. That is past the
    // limit unless its time starts when it is sent.
    wait(41);
    EXPECT_EQ(replies.size(), 2u);
    EXPECT_THAT(shown.open, IsEmpty());
}

TEST_F(Misbehaviour, ACallWithoutASpinnerTimesOutToo)
{
    tell("delay 100 on version");
    send();
    send("checkVersion");
    wait(31);
    expectTheEnd();
}

TEST_F(Misbehaviour, SoDoesTheSpinnerOfAScreen)
{
    // No call is under way; the spinner alone must run out.
    transport().showPreLoader();
    wait(31);
    expectTheEnd();
}

TEST_F(Misbehaviour, TimeInTheBackgroundCountsButAReplyThatCameMeanwhileIsTaken)
{
    const auto away = [this](double seconds) {
        // The game counts as stopped until the lambda returns, and no dialog may open in that
        // time.
        const Hold background = engine::Scheduler::getInstance().stop.hold();
        wait(seconds);
        EXPECT_THAT(shown.open, IsEmpty());
    };
    tell("delay 40 next 2");
    send();
    send();
    // The first reply is ready after 40 seconds, past the limit but before the return, so it is
    // taken. The second is not ready after another 31, and the game ends.
    away(45);
    step(2);
    EXPECT_EQ(replies.size(), 1u);
    EXPECT_THAT(shown.open, IsEmpty());
    away(31);
    step(2);
    expectTheEnd();
}

TEST_F(Misbehaviour, AFailureInTheBackgroundWaitsForTheReturn)
{
    tell("drop");
    send();
    Hold background = engine::Scheduler::getInstance().stop.hold();
    wait(5);
    EXPECT_THAT(shown.open, IsEmpty());
    // Letting go of the hold brings the game back, and only now may the dialog open.
    background = {};
    step(2);
    expectTheEnd();
}

TEST_F(Misbehaviour, AnExpiredLoginIsToldOnceAndLeadsToTheTitle)
{
    tell("expire");
    send();
    send();
    step(2);
    EXPECT_TRUE(replies.at(1).signedOut());
    ASSERT_THAT(shown.open, ElementsAre("demand: " + errorText(62)));
    // The login is dropped when the dialog is closed, not when the reply comes.
    EXPECT_TRUE(transport().zrLogined);

    shown.ok();
    step();
    EXPECT_THAT(scenes, ElementsAre(SceneInfo::SCENE_TITLE));
    EXPECT_FALSE(transport().zrLogined);
    // A call from the title carries no token any more. It is told of again, as the first dialog
    // has been dealt with.
    ask("updateGoods");
    EXPECT_FALSE(server.received().back().headers.contains("usertoken"));
    EXPECT_EQ(shown.open.size(), 1u) << "a later time is told again";
}

TEST_F(Misbehaviour, ARestrictionRestartsTheGameSignedOut)
{
    // 3.9 is shown as 3: the fraction is cut off, not rounded.
    tell("code -51 3.9");
    EXPECT_TRUE(ask("updateGoods").signedOut());
    EXPECT_THAT(shown.open, ElementsAre("notice: " + errorText(40, 3)));
    EXPECT_THAT(scenes, ElementsAre(SceneInfo::SCENE_RESTART));
    EXPECT_FALSE(transport().zrLogined);
}

TEST_F(Misbehaviour, ARefusalIsToldInTheCallersWordsOrNotAtAll)
{
    int closed = 0;
    const RefusalWords words{{-4, "Friends already."}}, more{{-4, "Friends already."}, {AnyOther, "Not now."}};
    const auto told = [&](int code, const RefusalWords& known) {
        // With a dialog the callback waits until it is closed, and no test line closes one, so the
        // count stays 0. With no words for the code it runs without a dialog. A missing result is
        // never told, not even by the words for any other code.
        notiRefusal({.resultCode = {{"errorCode", code}}}, known, {this, [&] { ++closed; }});
        step();
        return std::exchange(shown.open, {});
    };
    EXPECT_THAT(told(-4, words), ElementsAre("notice: Friends already."));
    EXPECT_THAT(told(-9, more), ElementsAre("notice: Not now."));
    EXPECT_EQ(closed, 0);
    EXPECT_THAT(told(-9, words), IsEmpty());
    EXPECT_THAT(told(ERROR_NO_RESULT, more), IsEmpty());
    EXPECT_EQ(closed, 2) << "the caller goes on all the same";
}

TEST_F(Misbehaviour, EveryResultSetsTheServerClockAndAnEmptyReplyLeavesIt)
{
    gameInfo().setGameSertverTime(5);
    tell("empty");
    ask("updateGoods");
    // An empty reply leaves the clock at 5, moved on by the time passed.
    EXPECT_LT(gameInfo().getGameServerTime(), 6000);
    tell("code -7");
    ask("updateGoods");
    // A refusal also carries the server's time and sets the clock.
    EXPECT_NEAR(gameInfo().getGameServerTime(), loop.unixTime(), 1100);
}

class Maintenance : public TransportTest {
protected:
    static std::string notice(int minutes) { return "notice: " + embedText(20, concat(minutes, " ", menuText(162))); }
};

TEST_F(Maintenance, IsCountedDownAndThenEndsTheGame)
{
    loop.frameRate = 1;
    tell("maintenance 23.5");
    // 46 waits of 29 seconds and the calls between them make over 22 of the 23.5 minutes, enough
    // for the last notice but not for the end. Each mark is told once, however often the time is
    // announced.
    for (int halves = 0; halves < 46; ++halves) {
        EXPECT_TRUE(ask("updateGoods").ok());
        wait(29);
    }
    EXPECT_THAT(shown.open, ElementsAre(notice(23), notice(20), notice(15), notice(10), notice(5), notice(1)));

    shown.open.clear();
    wait(40);
    // Calls made this close to the end get no reply, and they must not leave the spinner standing.
    send();
    send("checkVersion");
    wait(60);
    EXPECT_THAT(shown.open, ElementsAre(testing::StartsWith("shutDown: The lamps")));
    EXPECT_THAT(replies, IsEmpty());
    EXPECT_THAT(server.received("version"), IsEmpty());
    EXPECT_FALSE(transport().preLoaderShown());
}

TEST_F(Maintenance, MayBeCalledOffOrAnnouncedWithoutATime)
{
    // A time that cannot be read opens no notice, and the call itself still succeeds.
    tell("code -202 soon");
    EXPECT_TRUE(ask("updateGoods").ok());
    tell("maintenance 7.5");
    ask("updateGoods");
    tell("maintenance off");
    ask("updateGoods");
    EXPECT_FALSE(SystemInspection::getInstance().isInspectionPopup());
    tell("maintenance 7.5");
    ask("updateGoods");
    // The same time was announced twice, with a cancellation between, yet one notice is in the
    // list.
    EXPECT_THAT(shown.open, ElementsAre(notice(7)));
}

} // namespace
