/*
 * Checks who still gets called when owners, signals, timers and services end or are replaced.
 * Callbacks are bound to an Owner, and each test drives the loop by step or wait and then looks at
 * what was heard or counted. Together they fix the order of work within a frame and the moment at
 * which a binding lapses.
 */
#include "tests/support/looptest.h"

using namespace engine;
using testing::ElementsAre;

namespace {

struct Listener : Owner {
    void hear(int value) { heard.push_back(value); }
    std::vector<int> heard;
};

struct Account : Service<Account> {
    int gold = 0;
};

using Lifetimes = LoopTest;

TEST_F(Lifetimes, TheSameMethodOfTheSameOwnerCountsOnce)
{
    Signal<int> signal;
    Listener a, b;
    signal.on(&a, &Listener::hear);
    // Adds nothing, since owner and method are the same; b is another owner and is called as well.
    signal.on(&a, &Listener::hear);
    signal.on(&b, &Listener::hear);
    signal.emit(7);
    EXPECT_THAT(a.heard, ElementsAre(7));
    EXPECT_THAT(b.heard, ElementsAre(7));
}

TEST_F(Lifetimes, ListenersOwnersAndTheSenderMayGoDuringDispatch)
{
    auto signal = std::make_unique<Signal<int>>();
    auto doomed = std::make_unique<Listener>();
    Listener dropped, late, last;
    // Runs first and, while the value is still being sent, destroys one listener, detaches
    // another, adds fifty and finally destroys the signal itself. Only last, attached beforehand
    // and left alone, may still hear the 1.
    signal->on(this, [&] {
        doomed = nullptr;
        signal->off(&dropped);
        for (int i = 0; i < 50; ++i) signal->on(&late, [&](int value) { late.hear(value); });
        signal = nullptr;
    });
    signal->on(doomed.get(), &Listener::hear);
    signal->on(&dropped, &Listener::hear);
    signal->on(&last, &Listener::hear);
    signal->emit(1);
    EXPECT_TRUE(dropped.heard.empty() && late.heard.empty());
    EXPECT_THAT(last.heard, ElementsAre(1));
}

TEST_F(Lifetimes, RenewingAnOwnerCancelsAllThatItWaitedFor)
{
    Listener session;
    after(0.1, {&session, [&] { session.hear(1); }});
    repeatTimer(50, {&session, [&] { session.hear(2); }});
    inBackground([] { return 3; }, Callback<int>{&session, &Listener::hear});
    // Timers and background work bound before this are dropped. The answer bound on the next line
    // belongs to the renewed owner, so 4 alone arrives, though wait(1) outlasts both timers.
    session.renew();
    answerLater(Callback<int>{&session, &Listener::hear}, 4);
    EXPECT_TRUE(session.heard.empty());
    wait(1);
    EXPECT_THAT(session.heard, ElementsAre(4));
}

TEST_F(Lifetimes, AStepAnswersThenTicksThenChangesScenesThenFrees)
{
    std::vector<std::string> order;
    const auto note = [&](const char* what) { return Callback<>{this, [&order, what] { order.push_back(what); }}; };
    // The pointer is null, but its deleter still runs on release and so records when that happens.
    // The four are registered in the reverse of the order they must run in.
    retire(Ref<void>(nullptr, [&](void*) { order.push_back("freed"); }));
    betweenFrames(note("scene"));
    afterFrames(1, note("tick"));
    later(note("answer"));
    step();
    EXPECT_THAT(order, ElementsAre("answer", "tick", "scene", "freed"));
}

TEST_F(Lifetimes, AStoppedSchedulerStandsStillUntilEveryReasonIsGoneWhileTimersGoOn)
{
    int delayed = 0, beats = 0;
    after(0.1, {this, [&] { ++delayed; }});
    repeatTimer(500, {this, [&] { ++beats; }});
    // Each Hold is one reason to stand still, and dropping one leaves the other in force.
    // Meanwhile the 500 ms timer beats four times in the two seconds waited.
    Hold movie = Scheduler::getInstance().stop.hold(), background = Scheduler::getInstance().stop.hold();
    wait(1);
    background = {};
    wait(1);
    EXPECT_EQ(beats, 4);
    movie = {};
    // The 0.1 seconds begin to count only now and take three steps.
    step(2);
    EXPECT_EQ(delayed, 0);
    step();
    EXPECT_EQ(delayed, 1);
}

TEST_F(Lifetimes, ARenewedServiceEndsAtOnceButMayBeLookedAtUntilTheFrameEnds)
{
    Account& old = Account::getInstance();
    old.gold = 5;
    later({&old, [] { FAIL(); }});
    // The old reference stays readable until the step below ends the frame, but the callback bound
    // to it must not run.
    Services::renew<Account>();
    EXPECT_EQ(old.gold, 5);
    EXPECT_EQ(Account::getInstance().gold, 0);
    step();
}

} // namespace
