/*
 * Checks the packed sample guide in Korean, English and Japanese by following the references
 * between its sheets. Rows name others either by code or by a number, which is the other row's
 * position, with -1 for none. Inserting or moving a row therefore shifts what later numbers point
 * to. Art files that rows name are checked for existence as well.
 */
#include "game/base/chapterinfo.h"
#include "game/guide/chapterinfo.h"
#include "game/guide/chapterrecords.h"
#include "game/guide/menurecords.h"
#include "game/guide/pvprecords.h"
#include "tests/support/guide.h"
#include "tests/support/looptest.h"
#include "tests/support/places.h"

namespace {

// The sample's sheets name each other's rows; a slip in one of them would otherwise show only in play.
class SampleContent : public LoopTest, public testing::WithParamInterface<const char*> {
protected:
    SampleContent()
    {
        // Files and language have to be set before the guide is loaded, since it is read from the
        // one and its texts depend on the other. content is ready here because members are
        // initialised before the body runs.
        Services::start<engine::Files>(content / "app", content / "storage");
        gameInfo().language = GetParam();
        loadSampleGuide();
    }

    const engine::Path content = packedContent();
};
INSTANTIATE_TEST_SUITE_P(, SampleContent, testing::Values("ko", "en", "ja"));

void expectRow(const char* sheet, int id) { EXPECT_TRUE(id == -1 || guideSheet(sheet).row(id)) << sheet << " has no row " << id; }

TEST_P(SampleContent, HasEveryChapterWithAllThatItNames)
{
    // The constants are row positions, so moving a chapter in the sheet breaks them.
    EXPECT_EQ(ChapterInfoWorker::getChapter("A05A000").idx, ChapterInfo::A05A000);
    EXPECT_EQ(ChapterInfoWorker::getChapter("A01A020").idx, ChapterInfo::A01A020);
    for (const ChapterInfoModel& chapter : readRows("Chapter", ChapterInfoWorker::read, withColumn(1))) {
        SCOPED_TRACE(chapter.code);
        EXPECT_EQ(chapter.code, concat(chapter.chapter, chapter.subChapter, chapter.chapterLevel));
        EXPECT_NE(chapter.title, "");
        EXPECT_TRUE(exists(content / "storage/assets/chapterThumbnail" / (chapter.chapter_BG + ".png")));
        // The kind of chapter decides which sheet must hold its row, and that row must have its
        // sixth cell.
        EXPECT_TRUE(guideSheet(chapter.isMainChapter() ? "Chapter_Key" : "Chapter_Sell").row(chapter.code).has(6));
        EXPECT_EQ(chapter.type == "2", chapter.chapterFrom >= 0);
        EXPECT_EQ(chapter.rateRewards[2].rate, 100);
        expectRow("Chapter", engine::toInt(chapter.nextChapter));
        for (const std::string& id : chapter.charRewardList) expectRow("Char", engine::toInt(id));
        for (const std::string& id : chapter.itemRewardList) expectRow("Item", engine::toInt(id));
    }
}

// The server keeps a player's progress under that number.
TEST_P(SampleContent, EveryObjectiveHasANumberOfItsOwn)
{
    std::set<int> numbers;
    for (const GuideRow objective : guideSheet("Chapter_Objective").rows())
        EXPECT_TRUE(numbers.insert(objective.integer(11)).second) << objective.text(9);
}

TEST_P(SampleContent, EveryCardCanEvolveToItsTopGrade)
{
    for (const GuideRow card : guideSheet("Char").rows()) {
        SCOPED_TRACE(card.text(1));
        EXPECT_TRUE(exists(content / "storage/assets/textures/1x/char_big" / (card.text(2) + "_2.png")));
        for (int column = 9; column <= 12; ++column) expectRow("Skill", card.integer(column));
        // An unknown code gives a row whose first cell is not that code, so the comparison says
        // whether a ghost exists. Numbers from 100 up must have one and lower ones must not.
        EXPECT_EQ(card.integer(5) >= 100, guideSheet("Ghost").row(card.text(1)).text(1) == card.text(1)) << "demons have ghosts";
        // Column 7 is the grade and column 8 the highest. Evolving means moving to the next row,
        // so the grades of one card must stand together in rising order; a card at the top needs
        // no successor.
        if (card.integer(7) == card.integer(8)) continue;
        const GuideRow next = guideSheet("Char").row(card.position() + 1);
        EXPECT_EQ(next.integer(5), card.integer(5));
        EXPECT_EQ(next.integer(7), card.integer(7) + 1);
    }
    EXPECT_EQ(guideSheet("Character_Level").length(), 30);
    EXPECT_EQ(guideSheet("User_Level").length(), 30);
}

TEST_P(SampleContent, SpeaksThePlayersLanguage)
{
    const std::map<std::string, std::string> firstItem{{"ko", "부두의 랜턴"}, {"en", "Quay Lantern"}, {"ja", "波止場のランタン"}};
    EXPECT_EQ(guideSheet("Item").row(0).text(3), firstItem.at(GetParam()));
    for (int id = 0; id <= 21; ++id) EXPECT_NE(embedText(id), "") << id;
    for (const std::string& text : {menuText(80), menuText(85), buttonText(8), buttonText(33), popupText(12), loadingText(0)})
        EXPECT_NE(text, "");
    EXPECT_TRUE(FighterScriptWorker::getScript("0").Result_Script.starts_with(gameInfo().language == "ja" ? "の" : " "))
        << "it follows a name";
}

TEST_P(SampleContent, TheFirstChaptersDialogueLeadsSomewhere)
{
    bool loaded = false;
    GuideManager::getInstance().loadChapterData(GuideManager::ChapterData::Sctipts, "A01A000", {this, [&](bool ok) { loaded = ok; }});
    // The scripts arrive by callback. The assertion ends the test if they do not, as the lines
    // below need them.
    ASSERT_TRUE(until([&] { return loaded; }));
    int lines = 0;
    // Follows Link from line to line until a lookup gives an empty code. A link back to an earlier
    // line would keep this loop from ending.
    for (ScriptModel line = ScriptWorker::getScript("rumour", "A01A000"); !line.code.empty();
         line = ScriptWorker::getScript(line.Link, "A01A000")) {
        EXPECT_NE(ScriptCharWorker::getChar(line.Char).Name, "");
        ++lines;
    }
    EXPECT_EQ(lines, 4);
    for (const SceneModel& scene : SceneWorker::getChapterScenes("A01A000"))
        EXPECT_TRUE(exists(content / "storage/assets/scene" / (scene.code + ".skel"))) << scene.code;
}

TEST_P(SampleContent, EveryWalkCostsAPoint)
{
    for (const GuideRow row : guideSheet("Scene").rows()) {
        const SceneModel scene = SceneWorker::getScene(row.text(1), row.text(2)).value();
        // The cost stands with the scene walked to, in the same chapter. An empty code is that of
        // a scene without entrances.
        for (const Entrance& way : scene.Available)
            if (!way.code.empty()) EXPECT_EQ(SceneWorker::getScene(way.code, row.text(2))->Action, 1) << scene.code << " to " << way.code;
    }
}

TEST_P(SampleContent, TheTutorialsStepsLeadToTheirEnd)
{
    TutorialModel step = TutorialWorker::getTutorialByObjectCode("A01A00_0").value();
    // ASSERT rather than EXPECT, so that a step without text ends the walk instead of being
    // followed further.
    for (; step.link != "none"; step = TutorialWorker::getTutorial(step.link)) ASSERT_NE(step.text, "") << step.code;
    EXPECT_EQ(step.textX, 440) << "a number in a translated column";
    EXPECT_TRUE(exists(content / "storage/assets/tutorialBg" / (TutorialWorker::getSystemTutorialByType(13).at(0).image + ".png")));
}

} // namespace
