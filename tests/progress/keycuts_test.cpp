/*
 * Reports found keycuts to the server and claims the reward for the full set, checking that
 * repeats and refusals leave the right mark behind.
 */
#include "game/progress/gamecollectmanager.h"
#include "tests/progress/progresstest.h"

namespace {

struct Keycuts : ProgressTest {
    GameCollectManager& found = GameCollectManager::getInstance();
};

TEST_F(Keycuts, AFindIsSentOnce)
{
    std::vector<bool> replied;
    // The callback gets a null reply when nothing was sent, which is recorded as false.
    for (int i = 0; i < 2; ++i) found.saveCollect("K01", {this, [&](const Reply* reply) { replied.push_back(reply); }});
    // Marked before the server has answered; this is what holds back the second send.
    EXPECT_TRUE(found.checkCompleteMap("K01"));
    drain();
    EXPECT_THAT(replied, testing::UnorderedElementsAre(true, false));
    EXPECT_EQ(server.received("gameCollec").size(), 1u);
    onServer([](World&, ServerAccount& own) { EXPECT_THAT(own.keycuts, ElementsAre("K01")); });
}

TEST_F(Keycuts, ARefusedFindCanBeMadeAgain)
{
    tell("code -9");
    // The first code meets the prepared refusal, the second is refused for itself. Both must lose
    // their mark.
    for (const char* code : {"K01", "nowhere?"}) {
        found.saveCollect(code);
        drain();
        EXPECT_FALSE(found.checkCompleteMap(code)) << code;
    }
}

TEST_F(Keycuts, TheRewardIsGivenOnceForAllOfThem)
{
    EXPECT_EQ(resultOf("event/Reward_gameCollec/post"), -2);
    // Column 1 holds the code. The reward is asked for only after every find has been sent.
    for (const GuideRow row : guideSheet("Keycut_Collection").rows()) found.saveCollect(row.text(1));
    EXPECT_EQ(resultOf("event/Reward_gameCollec/post"), 0);
    EXPECT_EQ(resultOf("event/Reward_gameCollec/post"), -4);
}

} // namespace
