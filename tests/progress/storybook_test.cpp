/*
 * Checks the story book: how missions are ordered, claimed, chained and started over. Deeds are
 * counted on the server by perform, which then loads so that the game sees them. A claim is made
 * by emitting the same event that a page would, and drain waits for the reply. What follows a
 * claim shows in the recorded gifts, the new marks, the mails on the server and the reports.
 * Missions are looked up by their storyNo, while the server is told their myStoryNo.
 */
#include "game/base/adbrixmanager.h"
#include "game/base/dialogs.h"
#include "game/base/events.h"
#include "game/progress/storybookmanager.h"
#include "tests/progress/progresstest.h"

namespace {

using devserver::Deed;

std::vector<int> rows(const StoryBookMissionList& list)
{
    std::vector<int> all;
    for (int i = 0; i < list.getLength(); ++i) all.push_back(list.getMissionData(i)->storyNo);
    return all;
}

// In the sample content, rows 0 to 5 are daily (0 and 1 count cases), and 15 to 17 and 18 to 20 are chains of cases and of upgrades.
struct Storybook : ProgressTest {
    Storybook()
    {
        // Catches the gift dialog, so that a claim's reward can be compared as a kind and an
        // amount.
        dialogs().gift = {this, [this](const Dialogs::Gift& gift) { gifts.emplace_back(gift.rewardKind, gift.amount); }};
    }

    static StoryBookManager& book() { return StoryBookManager::getInstance(); }
    static StoryBookMissionData& mission(int storyNo) { return *book().getStoryMissionList().at(storyNo); }
    void load()
    {
        await([](Callback<> done) { book().loadMissionData(done); });
    }
    void perform(Deed deed, int times = 1)
    {
        onServer([=](World& world, ServerAccount& own) {
            for (int i = 0; i < times; ++i) countDeed(world, own, deed);
        });
        load();
    }
    void claim(int storyNo, Callback<> makeComplete = {})
    {
        StorybookEvent::getInstance().getStorybookReward.emit(mission(storyNo).myStoryNo, makeComplete);
        drain();
    }

    std::vector<std::pair<int, int>> gifts;
};

TEST_F(Storybook, ReadyComesFirstDoneLastAndFinishingAllAtTheEnd)
{
    perform(Deed::Case);
    claim(0);
    perform(Deed::Upgrade);
    // Row 3 is ready, 1, 2 and 4 are still open, 0 has been claimed, and 5, which counts the
    // others, stays at the end.
    EXPECT_THAT(rows(book().getDailyMissionList()), ElementsAre(3, 1, 2, 4, 0, 5));
    EXPECT_EQ(mission(0).currentMissionCount, 0);
    EXPECT_EQ(mission(1).currentMissionCount, 1);
    // Row 5 counts finished rows whether claimed or not, here 0 and 3. The count of ready ones
    // below is 1, as row 0 has been claimed.
    EXPECT_EQ(mission(5).currentMissionCount, 2);
    EXPECT_EQ(book().clearCount(), 1);
    EXPECT_FALSE(book().getWeeklyMissionList().isClearMission());
}

TEST_F(Storybook, AClaimIsShownAndMailedOnce)
{
    perform(Deed::Case);
    EXPECT_TRUE(newMarks().has(NewMark::bStoryBookButton));
    std::string heard;
    book().setUpdateFunction({this, [&] { heard += " tabs "; }});
    AdbrixManager::getInstance().reported.on(this, [&](auto& report) { heard += report.name; });
    // The second claim must leave no trace: no text in heard, no gift and no second mail.
    for (int i = 0; i < 2; ++i) claim(0, {this, [&] { heard += "row"; }});

    EXPECT_EQ(heard, "row tabs playbook_reward_1st");
    EXPECT_THAT(gifts, ElementsAre(std::pair(RewardInfo::GOLD, 500)));
    EXPECT_FALSE(newMarks().has(NewMark::bStoryBookButton));
    EXPECT_TRUE(newMarks().has(NewMark::bMailButton));
    // The log is sent on its own and may arrive after the claim's reply, so it is waited for.
    EXPECT_TRUE(until([this] { return server.received("log/client").size() == 1; }));
    onServer([](World&, ServerAccount& own) { EXPECT_EQ(std::ranges::count(own.mails, "gold:500", &devserver::Mail::value), 1); });
    EXPECT_EQ(resultOf(concat("user/storybook/", mission(1).myStoryNo, "/post")), -2) << "it is not reached";
}

TEST_F(Storybook, AClaimCountsWhenGrantedWhateverBecameOfThePage)
{
    perform(Deed::Case, 3);
    tell("code -9");
    // Row 0 is still open after this refusal, which is why it can be claimed again below.
    claim(0);
    tell("empty");
    claim(1);
    EXPECT_EQ(book().clearCount(), 2);

    Owner page;
    StorybookEvent::getInstance().getStorybookReward.emit(mission(0).myStoryNo, {&page, [] { ADD_FAILURE(); }});
    // The page ends before the reply arrives, so its callback must not run, but the mission still
    // has to be marked as complete.
    page.end();
    drain();
    EXPECT_TRUE(mission(0).bComplete);
}

TEST_F(Storybook, AChainMovesOnAtTheNextLoadAndEndsWithItsLastLink)
{
    auto& chains = book().getContinueMissionList();
    // Enough for all three links at once, so only claims and loads decide which one is shown.
    perform(Deed::Case, 100);
    for (const int link : {15, 16, 17}) {
        EXPECT_THAT(rows(chains), ElementsAre(link, 18));
        // Each link names the first row of its chain.
        EXPECT_EQ(mission(link).storyInfoId, 15);
        claim(link);
        EXPECT_THAT(rows(chains), ElementsAre(link, 18));
        load();
    }
    // After the last link nothing follows, so 17 stays and moves behind the open chain as done.
    EXPECT_THAT(rows(chains), ElementsAre(18, 17));

    PlayerDataManager::resetData();
    // Asked for anew, because chains was taken before the reset. Without a load each chain stands
    // at its first link.
    EXPECT_THAT(rows(book().getContinueMissionList()), ElementsAre(15, 18));
    load();
    EXPECT_THAT(rows(book().getContinueMissionList()), ElementsAre(18, 17)) << "one reply moves it on by several";
}

TEST_F(Storybook, DaysAndWeeksStartOverButChainsDoNot)
{
    perform(Deed::Case, 10);
    passHours(24);
    load();
    EXPECT_FALSE(mission(0).bClear);
    passHours(7 * 24);
    load();
    EXPECT_FALSE(mission(6).bClear);
    EXPECT_TRUE(mission(15).bClear);
    // The daily and weekly rows have started over, so only the finished chain link is still
    // waiting to be claimed.
    EXPECT_EQ(json::integer(ask("mainDisplay", "etc/maindisp/get").response, "storyBookCount"), 1);
}

TEST_F(Storybook, SurvivesRowsItDoesNotKnowAndRefusals)
{
    // The server goes on reporting its other rows, which this sheet lacks; they must be passed
    // over.
    installSheet("Storybook", {"0,Solve a case,0"});
    perform(Deed::Case, 3);
    EXPECT_EQ(book().clearCount(), 1);
    tell("code -9");
    load();
    EXPECT_TRUE(mission(0).isClaimable());
    // The refused load leaves the row claimable but the button without a mark.
    EXPECT_FALSE(newMarks().has(NewMark::bStoryBookButton));
}

} // namespace
