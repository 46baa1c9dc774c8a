/*
 * Feeds small made-up sheets to the guide's worker classes and checks the records that come back.
 * Tests install rows as text, where commas part the cells and a prefix such as 7: jumps to that
 * column, then ask a worker by code and compare fields. The workers are reached by static calls or
 * as a single instance, so a sheet has to be installed before the lookup that reads it.
 */
#include "game/guide/chapterinfo.h"
#include "game/guide/chapterrecords.h"
#include "game/guide/menurecords.h"
#include "game/guide/minigamerecords.h"
#include "game/guide/pvprecords.h"
#include "tests/support/guide.h"
#include "tests/support/looptest.h"

using testing::ElementsAre, testing::FieldsAre, testing::IsNan;

namespace {

using Records = LoopTest;

// Keeps the records' order, so that one ElementsAre can check a field of a whole list and also
// catch missing or surplus records.
template <class Model> std::vector<std::string> each(const std::vector<Model>& records, std::string Model::*field)
{
    std::vector<std::string> texts;
    for (const Model& record : records) texts.push_back(record.*field);
    return texts;
}

// One row with the code 1, whose every cell holds the number of its column.
void installCounting(std::initializer_list<const char*> sheets)
{
    // The loop ends at 84, the last column a chapter is checked for; a field from a later column
    // needs a higher bound.
    std::string row = "1";
    for (int column = 2; column < 85; ++column) row += concat(",", column);
    for (const char* name : sheets) installSheet(name, {row});
}

TEST_F(Records, AChapterTakesEachFieldFromItsColumn)
{
    installCounting({"Chapter"});
    const ChapterInfoModel c = ChapterInfoWorker::getChapter("1");
    // A field read from the wrong column shows that column's number. Fields are grouped by type
    // because std::array deduces a single element type from its arguments.
    EXPECT_THAT(
        (std::array{c.type, c.chapter, c.subChapter, c.nextChapter, c.division, c.title, c.subTitle, c.chapter_BG, c.minusActionFunc}),
        ElementsAre("2", "3", "4", "6", "7", "8", "9", "58", "60"));
    EXPECT_THAT((std::array{c.chapterLevel, c.ticket, c.recallTicket, c.chapterSell, c.trapLimit, c.continuPrice, c.keyValue, c.openPrice,
                            c.chapterType, c.chapterCrystal, c.chapterFrom, c.pos_x, c.pos_y, c.entry_card_charid, c.entry_grade}),
                ElementsAre(5, 10, 11, 13, 59, 61, 62, 63, 77, 79, 80, 81, 82, 83, 84));
    EXPECT_THAT((std::array{c.chapterPrice, c.rewardPrice, c.recallTime, c.chapterTypeBonus}), ElementsAre(14, 15, 57, 78));
    EXPECT_THAT(c.rateRewards, ElementsAre(FieldsAre(64, 65, 66, "67"), FieldsAre(68, 69, 70, "71"), FieldsAre(72, 73, 74, "75")));
    // Index 7 is the last of eight. The numbers fit pairs of columns that start at 16 and 32: 16 +
    // 2 * 7 = 30, and 32 + 2 * 7 = 46.
    EXPECT_THAT((std::array{c.charRewardList.at(7), c.charImpList.at(7), c.itemRewardList.at(7), c.itemImpList.at(7)}),
                ElementsAre("30", "31", "46", "47"));
}

TEST_F(Records, AChaptersLateColumnsAreOptional)
{
    // The first row goes on from column 77 to 84, with 82 and 83 empty. There -5 and -9 come back
    // as -1, and -20 and -3 as 0, while pos_x keeps its -40.
    installSheet("Chapter", {"A01A000,77:-5,-20,-3,-9,-40,,,0", "A02A000"});
    const ChapterInfoModel odd = ChapterInfoWorker::getChapter("A01A000");
    EXPECT_THAT((std::array{odd.chapterType, int(odd.chapterTypeBonus), odd.chapterCrystal, odd.chapterFrom, odd.pos_x,
                            odd.entry_card_charid, odd.entry_grade}),
                ElementsAre(-1, 0, 0, -1, -40, -1, 0));
    EXPECT_EQ(ChapterInfoWorker::getChapter("A02A000").idx, 1);

    // A code without a row still gives a record that carries the code. Its idx is 0 like that of
    // the first row, so idx cannot tell whether the chapter was found.
    const ChapterInfoModel unknown = ChapterInfoWorker::getChapter("Z01Z000");
    EXPECT_EQ(unknown.code, "Z01Z000");
    EXPECT_THAT((std::array{unknown.idx, unknown.keyValue, unknown.chapterFrom}), ElementsAre(0, 0, -1));
    EXPECT_THAT(unknown.chapterPrice, IsNan());
    EXPECT_EQ(unknown.itemRewardList.size(), 8u);
}

TEST(ChapterInfoModel, KnowsItsPartAndPlace)
{
    // The code's letter gives the part, 1 for A and 10 for J. The place is idx less an amount that
    // depends on letter and type: B gives 50 - 18 = 32 for type 1 and 50 - 14 = 36 for type 2.
    const std::tuple<const char*, const char*, int, int> cases[] = {
        {"A", "1", 1, 49}, {"B", "1", 2, 32}, {"B", "2", 2, 36}, {"C", "1", 3, 16}, {"C", "3", 3, 20}, {"D", "1", 4, 4},
        {"D", "2", 4, 12}, {"J", "1", 10, 0}, {"K", "1", 0, 0},  {"a", "1", 0, 0},  {"", "1", 0, 0},
    };
    for (const auto& [code, type, part, place] : cases) {
        ChapterInfoModel chapter;
        chapter.idx = 50, chapter.code = code, chapter.type = type;
        EXPECT_EQ(chapter.getPartNum(), part) << code;
        EXPECT_EQ(chapter.getPositionIndex(), place) << code << type;
    }
}

TEST(ChapterInfoModel, AppliesItsActionFormula)
{
    // The first character is the operator, the rest the operand. 7 / 2 drops the remainder and
    // gives 3; dividing by zero or an operand that is no number gives 0, while an unknown operator
    // or an empty formula leaves the 7 alone.
    for (const auto& [formula, cost] : {std::pair{"+3", 10}, {"-9", -2}, {"*2", 14}, {"/2", 3}, {"/0", 0}, {"*x", 0}, {"%2", 7}, {"", 7}}) {
        ChapterInfoModel chapter;
        chapter.minusActionFunc = formula;
        EXPECT_EQ(chapter.actionCost(7), cost) << formula;
    }
}

TEST_F(Records, TakeEachFieldFromItsColumn)
{
    installCounting({"Popup", "Object", "Mission", "Mission_Script", "Ment", "monologue", "Script_Character", "Inventory", "Chapter_Recall",
                     "Storybook", "Tutorial", "Tutorial_ko", "Fighter_Formula", "Fighter_Script", "Scramble_Party", "Continue",
                     "Investigation_Siren", "IvtGame_drag", "IvtGame_press"});
    // FieldsAre goes by the order and count of the members, so adding or moving one breaks its
    // line here. Quoted numbers are text members, bare ones numeric.
    EXPECT_THAT(IvtPopupWorker::getPopup("1"), FieldsAre("1", "2", "3", "4", 5, 6, 7, "8"));
    EXPECT_THAT(ObjectWorker::getObject("1"), FieldsAre("1", "2", "3", "4", "5", 6, "7", 8, 9));
    EXPECT_THAT(MissionWorker::getMission("1"), FieldsAre("1", "2", "3", "4", 5, 6));
    EXPECT_THAT(MissionScriptWorker::getMissionScript(1), FieldsAre(1, "2"));
    EXPECT_THAT((std::array{MentWorker::getMent("1").Script, MonologueWorker::getScript("1").Script, ScriptCharWorker::getChar("1").Name}),
                ElementsAre("5", "5", "4"));
    EXPECT_THAT(ToolsWorker::getTool("1"), FieldsAre("1", "2", "3", "4", "5", "6", "7"));
    EXPECT_THAT(RecallWorker::getRecall("1"), FieldsAre("1", "2", "3", "4", 5, "6", "7"));
    EXPECT_THAT(StorybookWorker::getStorybook("1"), FieldsAre("1", "2", 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15));
    EXPECT_THAT(TutorialWorker::getTutorial("1"), FieldsAre("1", "2", 3, 4, 5, 6, 7, 8, 9, 10, "11", "12"));
    EXPECT_THAT(TutorialWorker::getSystemTutorial("1"), FieldsAre(1, 2, 3, 4, 5, "6", "7", "8"));
    EXPECT_THAT(FighterFormulaWorker::getFormula(), FieldsAre("1", 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13));
    EXPECT_THAT(FighterScriptWorker::getScript("1"), FieldsAre("1", "2", "3", "4", "5", "6", "7"));
    EXPECT_THAT(ScramblePartyWorker::getScript("1"), FieldsAre(1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, "15", "16"));
    EXPECT_THAT(ContinueWorker::getContinue(1), FieldsAre(1, 2, 3));
    EXPECT_THAT(IvtSirenWorker::getScript("1"), FieldsAre(1, "2", 3, 4, 5, 6, 7, 8, 9, 10, 11, 12));
    EXPECT_THAT(IvtGameDragWorker::getGame(1), FieldsAre(1, "2", 3, "4"));
    EXPECT_EQ(IvtGamePressWorker::getGame(1).pressTime, 4);
    EXPECT_EQ(IvtGamePressWorker::getGame(1).ment, "5");
}

TEST_F(Records, AreEmptyWithoutTheirSheet)
{
    // Lookups fall back in their own ways: an empty optional, a blank record, NaN, 0 or an empty
    // list. An unknown mission has a blank code, whereas an unknown chapter keeps the one asked
    // for.
    EXPECT_FALSE(SceneWorker::getScene("quay", "A01A000"));
    EXPECT_THAT(MissionWorker::getMission("x"), FieldsAre("", "", "", "", 0, 0));
    EXPECT_THAT(FighterFormulaWorker::getFormula().Base_Speed, IsNan());
    EXPECT_THAT(IvtGameClearWorker::getGame(0).clear, IsNan());
    EXPECT_EQ(FontColorWorker::getFontColor(3), 0);
    EXPECT_TRUE(RecallWorker::getRecallByChapterCode("").empty());
    EXPECT_TRUE(ToolsWorker::getToolsFromChapter("A").empty());
}

TEST_F(Records, ScenesBelongToTheirChapter)
{
    // The chapter is part of the key, since quay occurs in two. In the eighth cell # parts the
    // entrances and ; sets off a number that is 0 if left out.
    installSheet("Scene", {"quay,A01A000,A01,A00,0,,Quay,pier#street;0.5,2", "quay,A02A000,7:Another", "pier,A01A000,7:Pier"});
    EXPECT_THAT(*SceneWorker::getScene("quay", "A01A000"),
                FieldsAre("quay", "A01A000", "A01", 0, "A00", "", "Quay", 2, ElementsAre(FieldsAre("pier", 0), FieldsAre("street", 0.5))));
    // Without entrances the list still holds one with an empty code, which whoever walks it must
    // pass over.
    EXPECT_THAT(SceneWorker::getScene("pier", "A01A000")->Available, ElementsAre(FieldsAre("", 0)));
    EXPECT_FALSE(SceneWorker::getScene("pier", "A02A000"));
    EXPECT_THAT(each(SceneWorker::getChapterScenes("A01A000"), &SceneModel::Name), ElementsAre("Quay", "Pier"));
}

TEST_F(Records, AChapterFindsItsStatsToolsAndRecall)
{
    installSheet("Chapter_Stat", {"A01A001,5:A,99", "A01A000,5:A,10", "A01A000,5:A,20"});
    EXPECT_EQ(ChapterStatWorker::getStat("A", "A01A000")->value, 10);
    EXPECT_FALSE(ChapterStatWorker::getStat("H", "A01A000"));

    installSheet("Inventory", {"oil,A01,A10", "key,A01,A01"});
    // A01A010 finds the row with A10, not the one with A01, so the third cell is not simply the
    // code's next three characters.
    EXPECT_THAT(each(ToolsWorker::getToolsFromChapter("A01A010"), &ToolsModel::Code), ElementsAre("oil"));
    installSheet("Inventory_Mix", {",a,b", "oil,wick,light"});
    EXPECT_THAT(ToolsMixWorker::getToolsMixList(), ElementsAre(FieldsAre("oil", "wick", "light")));

    installSheet("Chapter_Recall", {"A01A00,7:first", "A02A00,7:other", "A01A00,7:second"});
    // Recall rows carry the first six characters, which both chapters share.
    for (const char* code : {"A01A000", "A01A001"})
        EXPECT_THAT(each(RecallWorker::getRecallByChapterCode(code), &RecallModel::Script_Content), ElementsAre("first", "second"));

    installSheet("Script", {"a,A01,6:A0", "b,A02,6:B0", "c,A01,6:C0", "d,A01,6:A0"});
    EXPECT_THAT(IvtSirenWorker::getChars("A01"), ElementsAre("A0", "C0"));
}

TEST_F(Records, ListsLeaveOutRowsWithoutACode)
{
    for (const char* name : {"Keycut_Collection", "Storybook", "Scramble_Party"}) installSheet(name, {"a", "", "b"});
    EXPECT_THAT(each(StorybookWorker::getStorybooks(), &StorybookModel::Code), ElementsAre("a", "b"));
    // The index is the place in the sheet, blank row included, so b keeps 2. The count below
    // leaves that row out, though its code would pass the condition.
    EXPECT_EQ(KeycutWorker::getKeycuts().at(1).index, 2);
    EXPECT_EQ(KeycutWorker::getKeyCutObtainNum([](const std::string& code) { return code != "a"; }), 1);
    EXPECT_EQ(ScramblePartyWorker::getAll().size(), 3u) << "but for the party bonuses";
}

TEST_F(Records, TutorialStepsAndPagesShareASheet)
{
    installSheet("Tutorial", {"s1,door", "s2,door", "10,3,7:First", "11,4,7:Other", "12,3,7:Second"});
    EXPECT_EQ(TutorialWorker::getTutorialByObjectCode("door")->code, "s1");
    EXPECT_FALSE(TutorialWorker::getTutorialByObjectCode("window"));
    EXPECT_THAT(each(TutorialWorker::getSystemTutorialByType(3), &SystemTutorialModel::title), ElementsAre("First", "Second"));
}

TEST_F(Records, TheLastGhostIsRemembered)
{
    installSheet("Ghost", {"59,veil_1\\,veil_2", "73,count_1"});
    GhostWorker& ghosts = GhostWorker::getInstance();
    EXPECT_FALSE(ghosts.currentCapturedGhost());
    // The lookup itself sets the current ghost, and a later one replaces it. The escaped comma
    // keeps two file names in one cell, which FileArr splits.
    EXPECT_THAT(ghosts.getGhostByIdx(59).FileArr, ElementsAre("veil_1", "veil_2"));
    ghosts.getGhostByIdx(73);
    EXPECT_EQ(ghosts.currentCapturedGhost()->Code, "73");
}

TEST_F(Records, BattleLinesMatchTheirNumbersAsWritten)
{
    // Cells are compared as text: 01 does not match the number 1, so b is found although a comes
    // first.
    installSheet("Fighter_Script", {"a,01,2,3", "b,1,2,3"});
    EXPECT_EQ(FighterScriptWorker::getScriptByCategory(1, 2, 3)->code, "b");
    EXPECT_FALSE(FighterScriptWorker::getScriptByCategory(1, 2, 4));
}

} // namespace
