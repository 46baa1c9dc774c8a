/*
 * Checks how chapters are found in the guide and how the player's progress opens, clears and
 * announces them. Progress comes either from direct inserts, as after a purchase or a win, or from
 * a load that takes over what the test has put on the server. The last tests follow a recall,
 * which a full load can start or end and which is also noted on the device with its end.
 */
#include "game/player/chapterrun.h"
#include "game/progress/chapterinfomanager.h"
#include "game/progress/chapterobjectivemanager.h"
#include "game/progress/recallmanager.h"
#include "tests/progress/progresstest.h"

namespace {

constexpr int Keep = ChapterObjectiveManager::KEEP, Cleared = ChapterClearData::JUST_CLEARED;

auto dates(const Ref<ChapterClearData>& r)
{
    // The tests compare by position: clear date, key date, then the three rewards.
    return std::vector{r->clearDate, r->chapterKeyDate, r->rewardDate1, r->rewardDate2, r->rewardDate3};
}

struct Chapters : ProgressTest {
    auto load()
    {
        return answerOf([](auto done) { chapterProgress().load(done); });
    }
    auto loadForItems()
    {
        return answerOf([](auto done) { chapterProgress().loadChapterInfoForitemCollectionPage(done); });
    }
};

TEST_F(Chapters, AreFoundByNumberPartAndLevel)
{
    // The index is the row's number, so the row without a code still takes up 1 and A02A000 is 2.
    // Column 5 is the level and column 6 the index of the chapter that follows.
    installSheet("Chapter",
                 {"A01A000,1,A01,A00,0,2", ",1,6:-1", "A02A000,1,A02,A00,0,-1", "A02A001,1,A02,A00,1,-1", "Z01Z010,2,Z01,Z01,0,-1"});
    EXPECT_EQ(catalogue().getPartLeng(1), 3);
    // The chapter with 2 in its second column is listed under part 0.
    EXPECT_EQ(catalogue().getChapterInfoModelsByPart(0).at(0)->idx, 4);
    EXPECT_EQ(catalogue().getChapterInfoModelByIdx(2)->code, "A02A000");
    EXPECT_EQ(catalogue().getChapterInfoModelByIdx(1)->code, "A01A000") << "the row without a code is no chapter";
    EXPECT_EQ(catalogue().getChapterInfoModelToLevel("A02", "A00", 1)->idx, 3);
    // A01 exists at level 0 only, and no other level is offered in its place.
    EXPECT_FALSE(catalogue().getChapterInfoModelToLevel("A01", "A00", 1));
    EXPECT_THAT(catalogue().getChapterInfoModelListByLevel(1, 1), ElementsAre(catalogue().getChapterInfoModelByLevel(2, 1)));
    chapterProgress().insertMainChapter(3);
    // Starting from chapter 2, the same chapter at level 1 is row 3, which is open. Level 0 of it
    // is not.
    EXPECT_TRUE(catalogue().isChapterLevelOpen(2, 1));
    EXPECT_FALSE(catalogue().isChapterLevelOpen(3, 0));
    EXPECT_EQ(catalogue().getPrevMainChapter(2), 0);
    EXPECT_EQ(catalogue().getMainChapterCountBelow(3), 2);

    installSheet("Chapter", {});
    // Without any chapters there is no first one to fall back on, so the answer is a blank record
    // and not null.
    EXPECT_EQ(catalogue().getChapterInfoModelByIdx(7)->code, "");
    EXPECT_EQ(catalogue().getPrevMainChapter(7), 0);
}

TEST_F(Chapters, TheRateCountsEachObjectiveUpToItsTarget)
{
    installSheet("Chapter_Objective", {"2:A01,A00,0,8:2,11:10", "2:A01,A00,0,8:3,11:11", "2:A01,A00,0,8:5,11:12", "2:A01,A00,1,8:4,11:13"});
    // Far above the target of 2, so it counts as 2. The rate is then (2 + 1 + 0) / (2 + 3 + 5) =
    // 0.3, and objective 12 counts as 0 because it has no progress.
    chapterProgress().insertChapterObjective(10, 99);
    chapterProgress().insertChapterObjective(11, 1);
    chapterProgress().insertChapterObjective(13, 4);
    std::vector<int> values;
    for (auto& objective : catalogue().getObjectiveList("A01A000", 0)) values.push_back(objective->currentValue);
    EXPECT_THAT(values, ElementsAre(2, 1, 0));
    EXPECT_EQ(catalogue().getChapterObjectiveRate("A01A000", 0), 0.3);
    EXPECT_EQ(catalogue().getChapterObjectiveRate("A01A000", 1), 1) << "the level decides, not the code";
    // A chapter without objectives has a rate of 0, though its targets add up to 0 as well.
    EXPECT_EQ(catalogue().getChapterObjectiveRate("A02A000", 0), 0);
}

TEST_F(Chapters, OneJustBoughtIsOpenButNotCleared)
{
    installLongStory();
    auto& progress = chapterProgress();
    int changes = 0;
    progress.changed.on(this, [&] { ++changes; });
    // Keep gives a new chapter no clear date, and the 7 is its key date. The part's level
    // therefore does not rise yet.
    progress.insertMainChapter(16, Keep, 7);
    EXPECT_THAT(dates(progress.findMainChapter(16)), ElementsAre(0, 7, 0, 0, 0));
    EXPECT_EQ(progress.getPartLevel(1), 0);
    EXPECT_EQ(progress.getLatestChapterIdx(1, 0), 16);

    progress.findMainChapter(16)->rewardDate2 = 5;
    // A second insert keeps the rewards already taken but sets the key date anew, to 0 when none
    // is given.
    progress.insertMainChapter(16, Cleared);
    EXPECT_THAT(dates(progress.findMainChapter(16)), ElementsAre(Cleared, 0, 0, 5, 0));
    EXPECT_EQ(progress.getPartLevel(1), 1);
    EXPECT_EQ(progress.getPartLevel(2), 0);
    progress.insertMainChapter(46, Cleared);
    EXPECT_EQ(progress.getPartLevel(2), 1);
    // One signal for each of the three inserts; setting the reward date directly sends none.
    EXPECT_EQ(changes, 3);
}

TEST_F(Chapters, TheMapLooksAtTheOneAfterTheLastCleared)
{
    installLongStory();
    for (const int idx : {0, 1, 30}) chapterProgress().insertMainChapter(idx, Cleared);
    EXPECT_EQ(chapterProgress().getLatestChapterIdx(1, 0), 2);
    EXPECT_EQ(chapterProgress().getLatestChapterIdx(1, 1), 31);
    // Nothing of this part has been cleared, and the answer is 0.
    EXPECT_EQ(chapterProgress().getLatestChapterIdx(2, 0), 0);

    chapterProgress().insertMainChapter(46, Cleared);
    EXPECT_EQ(chapterProgress().getLatestChapterIdx(1, 1), 46) << "after the last of a part it stays there";
}

TEST_F(Chapters, OneWithinReachIsAnnouncedOnce)
{
    auto& progress = chapterProgress();
    progress.insertMainChapter(0, Cleared);
    EXPECT_FALSE(progress.isNewChapter(1)) << "the second never is";
    // Open but not cleared, which does not bring the next chapter within reach.
    progress.insertMainChapter(1);
    EXPECT_FALSE(progress.isNewChapter(2));
    progress.insertMainChapter(1, Cleared);
    EXPECT_TRUE(progress.isNewChapter(2));
    EXPECT_TRUE(progress.isNewChapter(2, true));
    EXPECT_FALSE(progress.isNewChapter(2));
    // Forgets what has been announced, so the same chapter counts as new again.
    progress.deleteNewChapter();
    EXPECT_TRUE(progress.isNewChapter(2));
    progress.insertMainChapter(2);
    EXPECT_FALSE(progress.isNewChapter(2)) << "it is open already";

    // A sub chapter works the other way round from a main one: it is new once it is open and stays
    // so until it is cleared.
    EXPECT_FALSE(progress.isNewChapter(17));
    progress.insertSubChapter(17);
    EXPECT_TRUE(progress.isNewChapter(17));
    progress.insertSubChapter(17, Cleared);
    EXPECT_FALSE(progress.isNewChapter(17));
}

TEST_F(Chapters, ALoadReplacesThePlaceholdersAndFollowsTheRecall)
{
    onServer([](World&, ServerAccount& own) {
        own.chapters[0] = {100, 0, {200, 0, 0}};
        own.subChapters[17] = {300};
        own.objectives[1] = 4;
        own.recall = {"lantern", 0, own.mainCard, 1000};
    });
    // Stands in until the server's own date arrives; the load must replace it with 100.
    chapterProgress().insertMainChapter(0, Cleared);
    tell("text");
    EXPECT_EQ(load(), true);
    EXPECT_THAT(dates(chapterProgress().findMainChapter(0)), ElementsAre(100, 0, 200, 0, 0));
    EXPECT_EQ(chapterProgress().findSubChapter(17)->clearDate, 300);
    EXPECT_EQ(chapterProgress().getChapterObjByNo(1).value().objValue, 4);
    EXPECT_EQ(run().nowRecallChapterToken, "lantern");

    // The server has no recall any more. The item page's load leaves the player's recall alone,
    // and only the full load ends it.
    onServer([](World&, ServerAccount& own) { own.recall = {}; });
    EXPECT_EQ(loadForItems(), true);
    EXPECT_TRUE(run().nowRecallChapterInfo);
    EXPECT_EQ(load(), true);
    EXPECT_FALSE(run().nowRecallChapterInfo);
}

TEST_F(Chapters, AFailedLoadChangesNothingAndSaysSo)
{
    // Gives the failed loads something to lose: a reply taken for an empty account would end this
    // recall.
    RecallManager::getInstance().save("lantern", 0, 1000);
    for (const char* trouble : {"code -9", "code -3", "empty"}) {
        // One spoilt reply for each of the two loads below.
        tell(concat(trouble, " next 2"));
        EXPECT_EQ(load(), false) << trouble;
        EXPECT_EQ(loadForItems(), false) << trouble;
    }
    EXPECT_FALSE(chapterProgress().findMainChapter(0));
    EXPECT_TRUE(run().nowRecallChapterInfo);
}

TEST_F(Chapters, TheItemPageIgnoresMainChaptersAmongTheSubChapters)
{
    // Chapter 16 is a main chapter and must not be opened as a sub chapter.
    onServer([](World&, ServerAccount& own) { own.subChapters = {{16, {}}, {17, {}}}; });
    loadForItems();
    EXPECT_FALSE(chapterProgress().isOpenSubChapter(16));
    EXPECT_TRUE(chapterProgress().isOpenSubChapter(17));
}

TEST_F(Chapters, ARecallIsNotedWithItsEnd)
{
    // Column 57 is the length of the recall in minutes.
    installSheet("Chapter", {"A01A000,1,57:30"});
    auto& recall = RecallManager::getInstance();
    // Refers to the record itself, so it shows what later saves write.
    const Json& noted = LocalRecord(LocalMemory::KEY_RECALL_CHAPTERNUMBER).load();
    recall.saveResultParams(Reply{});
    // Without a token there is no recall: the note gets chapter -1 and end 0, and the saved result
    // stays.
    recall.save("", 0, 1000);
    EXPECT_EQ(noted, Json({{"endtime", 0}, {"chapterNo", -1}}));
    EXPECT_TRUE(recall.getResultParam());

    recall.save("lantern", 0, 1000);
    EXPECT_EQ(run().recallChapterStartTime(), 1'000'000);
    // The start is given in seconds and kept in milliseconds: 1,000,000 plus 30 minutes, or
    // 1,800,000, is 2,800,000. A real recall also drops the result of the one before.
    EXPECT_EQ(noted, Json({{"endtime", 2'800'000}, {"chapterNo", 0}}));
    EXPECT_FALSE(recall.getResultParam());

    // A chapter of -1 counts as no recall even with a token, so the token is cleared too.
    recall.save("lantern", -1, 1000);
    EXPECT_EQ(run().nowRecallChapterToken, "");
    EXPECT_EQ(run().recallChapterEndTime(), 0);
}

} // namespace
