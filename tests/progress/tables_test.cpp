/*
 * Reads small installed sheets into the tables for chapter offers, bonus games and fighters'
 * lines, and checks what a missing or short row gives. The shown helps are kept in a local record
 * instead.
 */
#include "game/base/localmemory.h"
#include "game/progress/chaptergamehelpmanager.h"
#include "game/progress/chapteroffers.h"
#include "game/progress/minigamedata.h"
#include "tests/support/gametest.h"
#include "tests/support/guide.h"

namespace {

using Tables = GameTest;

TEST_F(Tables, AnOfferNeedsItsChapterCell)
{
    installSheet("Chapter_Sell", {"A01A010,A01,6:story,hint,3,4", "A01A020"});
    installSheet("Chapter_Key", {"A02A000,A02,6:story,first,second|third"});
    EXPECT_EQ(ChapterSellInfoManager::getInstance().getSellChapter("A01A010")->hint_chr, 4);
    // The row exists but has no chapter cell, so it counts as no offer.
    EXPECT_FALSE(ChapterSellInfoManager::getInstance().getSellChapter("A01A020"));
    EXPECT_EQ(ChapterKeyInfoManager::getInstance().getKeyChapter("A02A000")->hint_content02, "second|third");
    // This id stands in the selling sheet only; the two tables do not share rows.
    EXPECT_FALSE(ChapterKeyInfoManager::getInstance().getKeyChapter("A01A010"));
}

TEST_F(Tables, ThereIsAlwaysABonusGame)
{
    // Without any sheet there is still an entry to point to, with an empty title.
    EXPECT_EQ(MiniGameInfoManager::getInstance().getMiniGameData(0)->title, "");
    installSheet("Minigame_List", {"0,touch", "1", "2,duel,12:3/7,19:300"});
    auto& games = MiniGameInfoManager::getInstance();
    // Row 1 has no name and is left out, so index 1 is the duel from row 2: the index counts kept
    // rows and is not the number in the sheet.
    EXPECT_THAT(games.getMiniGameData(1)->useSkillList, testing::ElementsAre("3", "7"));
    EXPECT_EQ(games.getMiniGameData(1)->previewPrice, 300);
    // Below or beyond the list, the first game answers.
    for (const int unknown : {-1, 2}) EXPECT_EQ(games.getMiniGameData(unknown)->name, "touch");
}

TEST_F(Tables, AFamilySaysItsFirstLines)
{
    installSheet("Fighter_Win_Script", {"0,4,won,lost", "1,4,again", "2,,nobody's"});
    auto& lines = ZovuvEradMentManager::getInstance();
    // The family has two rows and the first one wins; the second has no losing line.
    EXPECT_EQ(lines.getMentByCharId(4)->loseMent, "lost");
    // The empty family cell is read as 0.
    EXPECT_EQ(lines.getMentByCharId(0)->winMent, "nobody's");
    EXPECT_FALSE(lines.getMentByCharId(5));
}

TEST_F(Tables, AHelpThatWasShownIsRemembered)
{
    using Help = ChapterGameHelpManager;
    for (const int type : {-1, 0, 4, 8, 11}) Help::viewHelp(type);
    // The record of helps has to survive this reset.
    LocalMemory::resetGameUserData();
    std::vector<int> seen;
    for (int type = -1; type <= 11; ++type)
        if (Help::isHelpView(type)) seen.push_back(type);
    EXPECT_THAT(seen, testing::ElementsAre(Help::HELP_SIREN, Help::HELP_SIREN01, Help::HELP_DUCK));
    const Json& record = LocalRecord(LocalMemory::KEY_CHAPTER_HELP).load();
    // Flags of helps not yet seen are stored as well, so the size is nine though only three are
    // set.
    EXPECT_EQ(record.size(), 9u);
    EXPECT_TRUE(json::flag(record, "bSiren"));
}

} // namespace
