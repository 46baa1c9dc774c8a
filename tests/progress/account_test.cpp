/*
 * Checks that the stores of progress records keep accounts apart, stay quiet when the login has
 * run out and put up with replies that are empty or of the wrong types. The loads only send their
 * requests, and drain() lets the replies come in. A test can therefore reset the player before or
 * after the answers arrive.
 */
#include "game/progress/chapterobjectivemanager.h"
#include "game/progress/friendmanager.h"
#include "game/progress/gamecollectmanager.h"
#include "game/progress/maildatamanager.h"
#include "game/progress/rankingdatamanager.h"
#include "game/progress/recallmanager.h"
#include "game/progress/storybookmanager.h"
#include "tests/progress/progresstest.h"
#include "tests/support/showndialogs.h"

namespace {

struct Records : ProgressTest {
    static void loadAll()
    {
        chapterProgress().load();
        friends().loadFriend();
        friends().loadAcceptList();
        friends().loadRecommendList();
        friends().findFriend("Odile");
        MailDataManager::getInstance().loadMailData();
        StoryBookManager::getInstance().loadMissionData();
        rankings().getTotalRankList(0)->load();
        rankings().getFriendRankList(0)->load();
        GameCollectManager::getInstance().saveCollect("K01");
    }
};

TEST_F(Records, NothingOfOneAccountReachesTheNext)
{
    // In the first round the records are filled and the reset must empty them. In the second the
    // replies are still on their way, and the drain after the reset must not bring the old
    // account's data back.
    for (const bool answered : {true, false}) {
        loadAll();
        // These two are set directly, without a request, so they are filled in both rounds.
        RecallManager::getInstance().saveResultParams(Reply{});
        RankRewardDataManager::getInstance().setRankRewardItem(0, true);
        if (answered) drain();
        PlayerDataManager::resetData();
        drain();

        EXPECT_FALSE(chapterProgress().findMainChapter(0));
        EXPECT_THAT(friends().getGameFreindList().getList(), IsEmpty());
        EXPECT_EQ(friends().friendTicketCount(), 0);
        EXPECT_EQ(MailDataManager::getInstance().getGiftMailList()->getLength(), 0);
        // The missions are not emptied but return to the entries made from the guide.
        EXPECT_TRUE(StoryBookManager::getInstance().getStoryMissionList().at(0)->isGuideData);
        EXPECT_FALSE(rankings().getMyRank());
        EXPECT_TRUE(rankings().getTotalRankList(0)->isLoaded());
        EXPECT_FALSE(GameCollectManager::getInstance().checkCompleteMap("K01"));
        EXPECT_FALSE(RecallManager::getInstance().getResultParam());
        EXPECT_FALSE(RankRewardDataManager::getInstance().getRankRewardItem(0));
    }
}

TEST_F(Records, SayNothingOfALoginThatHasRunOut)
{
    ShownDialogs shown;
    const auto goOn = [] {};
    tell("expire");
    chapterProgress().load({this, goOn});
    chapterProgress().loadChapterInfoForitemCollectionPage({this, goOn});
    friends().loadFriend({this, goOn});
    friends().loadAcceptList({this, goOn});
    friends().loadRecommendList({this, goOn});
    MailDataManager::getInstance().loadMailData({this, goOn});
    StoryBookManager::getInstance().loadMissionData({this, goOn});
    drain();
    // One dialog for seven loads: a load that showed its own message for this error would raise
    // the count.
    EXPECT_EQ(shown.open.size(), 1u) << "the transport has";
}

TEST_F(Records, TakeRepliesOfTheWrongTypesAndEmptyOnes)
{
    befriend("Odile");
    for (const char* trouble : {"wrong", "empty"}) {
        // One spoilt reply for each of the ten calls in loadAll(). A call added there needs a
        // higher number here, or the last reply arrives whole.
        tell(concat(trouble, " next 10"));
        loadAll();
        drain();
        EXPECT_FALSE(chapterProgress().findMainChapter(1)) << trouble;
        EXPECT_EQ(StoryBookManager::getInstance().clearCount(), 0) << trouble;
    }
}

} // namespace
