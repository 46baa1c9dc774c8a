/*
 * Writes guide files into temporary folders, lets the guide manager load them and reads the
 * resulting sheets and texts. One folder plays the application's package, the other the downloaded
 * files, and the language in gameInfo decides which text files are looked for. Downloaded files
 * are loaded asynchronously, so those tests wait in the loop for the answer, while packaged texts
 * are there as soon as the call returns. The manager is a single shared instance, so a later load
 * in a test works on what an earlier one left.
 */
#include "game/guide/chapterrecords.h"
#include "game/guide/textids.h"
#include "tests/guide/guidefile.h"
#include "tests/support/guide.h"
#include "tests/support/looptest.h"
#include "tests/support/tempfolder.h"

using testing::ElementsAre;

namespace {

// A base of its own, listed before LoopTest: bases are built in order and destroyed in reverse, so
// the folders exist before LoopTest is set up and until it is gone.
struct Folders {
    TempFolder application, storage;
};

class Guide : protected Folders, public LoopTest {
protected:
    Guide()
    {
        Services::start<engine::Files>(application.path, storage.path);
        gameInfo().language = "ko";
        // Every test starts with this sheet; downloading "guideData" again replaces the file.
        download("guideData", {{"Item", {"No,code,Name,Price", "0,lamp,Lamp,5", "1,key,Key,7"}}});
        guide.damaged.on(this, [this](const engine::Path& file) { damaged.push_back(file); });
    }

    engine::Path downloaded(const std::string& name) { return storage.path / "assets/data" / (name + ".zkd"); }
    void download(const std::string& name, const std::vector<Written>& sheets) { engine::writeFile(downloaded(name), guideFile(sheets)); }
    void package(const std::string& name, const std::vector<Written>& sheets)
    {
        engine::writeFile(application.path / "assets/data" / (name + ".zkd"), guideFile(sheets));
    }
    // One byte is enough, because each text is preceded by its length and the last one then runs
    // past the end of the file.
    void cutOff(const std::string& name) { std::filesystem::resize_file(downloaded(name), file_size(downloaded(name)) - 1); }

    // Passes a callback to the call and runs the loop until it is answered. An answer from within
    // the call itself counts as a failure, and if none comes the result is false besides the
    // failed expectation.
    bool answer(const std::function<void(Callback<bool>)>& ask)
    {
        std::optional<bool> ok;
        ask({this, [&](bool result) { ok = result; }});
        EXPECT_FALSE(ok) << "answered before the call had returned";
        EXPECT_TRUE(until([&] { return ok.has_value(); }));
        return ok.value_or(false);
    }
    bool load()
    {
        return answer([&](Callback<bool> done) { guide.loadGuide(done); });
    }
    bool loadDialogue(const std::string& code)
    {
        return answer([&](Callback<bool> done) { guide.loadChapterData(GuideManager::ChapterData::Sctipts, code, done); });
    }

    // Each embedded text is the prefix and its number.
    static Written embedded(const std::string& language)
    {
        Written sheet{"Embed_" + language, {"No,code,Text"}};
        for (int id = 0; id <= 21; ++id) sheet.rows.push_back(concat(id, ",,", language, id));
        return sheet;
    }

    engine::LogCapture log;
    GuideManager& guide = GuideManager::getInstance();
    std::vector<engine::Path> damaged;
};

TEST_F(Guide, TranslatesRowsByPositionAndColumnsByName)
{
    download("guideData",
             {{"Item", {"No,code,Name,Price,Note", "0,lamp,Lamp,5", "1,key,Key,7"}},
              {"Scene", {"No,code,ChapterCode,c,s,l,i,Name,a,x", "0,quay,A01A000,,,,,Quay"}}});
    // The numbers and codes here are wrong on purpose: the first row translates the lamp although
    // it says 5 and key. Name and Note are found by their column names, Unknown is dropped, and so
    // are the third row, for which the guide has no counterpart, and the sheet Stray.
    download("scriptData_ko",
             {{"Item", {"No,code,Note,Unknown,Name", "5,key,새 것,?,등불", "6,lamp,,?,열쇠", "7,more,,?,덤"}},
              {"Scene", {"No,code,Name", "0,,부두"}},
              {"Stray", {"No,code,Name", "0,a,b"}}});
    ASSERT_TRUE(load());

    const GuideSheet& items = guideSheet("Item");
    EXPECT_EQ(items.row(0).text(2), "등불");
    EXPECT_EQ(items.row("key").text(2), "열쇠");
    EXPECT_EQ(items.row("key").integer(3), 7);
    EXPECT_EQ(items.row("lamp").text(4), "새 것") << "also where the sheet itself had no text";
    EXPECT_EQ(items.length(), 2);
    EXPECT_EQ(SceneWorker::getScene("quay", "A01A000")->Name, "부두");
    EXPECT_FALSE(guide.guideMap().contains("Stray"));
}

TEST_F(Guide, MergesTheTextSheetsOfTheLanguage)
{
    download("guideData", {{"Tutorial", {"No,code,Text,Side", "0,a,old a,left", "1,b,old b,"}}});
    // Text sheets are merged by key and not by position. Row a gets its new text and keeps its
    // Side, row b can still be found, but length() is now that of the language's sheet, 1.
    // MenuScript is taken over although guideData has no such sheet.
    download("scriptData_ko", {{"Tutorial", {"No,code,Text", "0,a,new a"}}, {"MenuScript", {"No,code,Text", "0,,행동력"}}});
    ASSERT_TRUE(load());
    EXPECT_EQ(guideSheet("Tutorial").row("a").text(2), "new a");
    EXPECT_EQ(guideSheet("Tutorial").row("a").text(3), "left");
    EXPECT_EQ(guideSheet("Tutorial").row("b").text(2), "old b");
    EXPECT_EQ(guideSheet("Tutorial").length(), 1);
    EXPECT_EQ(guideSheet("MenuScript").row(0).text(2), "행동력");
}

TEST_F(Guide, OnlyJapaneseFallsBackToEnglish)
{
    download("scriptData_en", {{"Item", {"No,code,Name", "0,,Lantern"}}});
    for (const auto& [language, name] : {std::pair{"ja", "Lantern"}, {"ko", "Lamp"}}) {
        gameInfo().language = language;
        ASSERT_TRUE(load());
        EXPECT_EQ(guideSheet("Item").row(0).text(2), name);
    }
}

TEST_F(Guide, GameFilesReplaceSheetsInTheirOrder)
{
    download("games/ivtGames", {{"A", {"No,code,From", "0,,ivt"}}, {"B", {"No,code,From", "0,,ivt"}}});
    // miniGames comes after ivtGames, so its sheet A wins, while B stays as ivtGames gave it.
    download("games/miniGames", {{"A", {"No,code,From", "0,,mini"}}});
    int reloads = 0;
    guide.reloaded.on(this, [&] { ++reloads; });
    ASSERT_TRUE(load());
    EXPECT_EQ(reloads, 1);
    EXPECT_EQ(guideSheet("A").row(0).text(2), "mini");
    EXPECT_EQ(guideSheet("B").row(0).text(2), "ivt");
    // Price is column 3. The code column has no index here, and neither has a column of a sheet
    // that came from a game file.
    EXPECT_THAT((std::array{guide.getColNameIdx("Item", "Price"), guide.getColNameIdx("Item", "code"), guide.getColNameIdx("A", "From")}),
                ElementsAre(3, -1, -1));
}

TEST_F(Guide, GoesOnWithoutADamagedOptionalFile)
{
    download("scriptData_ko", {{"Item", {"No,code,Name", "0,,등불", "1,,열쇠"}}});
    // The cut falls in the last row, so row 0 is still whole in the file; it must stay
    // untranslated all the same.
    cutOff("scriptData_ko");
    ASSERT_TRUE(load());
    EXPECT_EQ(guideSheet("Item").row(0).text(2), "Lamp") << "nothing of it is used";
    EXPECT_THAT(damaged, ElementsAre(downloaded("scriptData_ko")));
    EXPECT_EQ(log.count("scriptData_ko.zkd is damaged"), 1);
}

TEST_F(Guide, FailsWithoutSoundGuideDataAndKeepsWhatItHad)
{
    ASSERT_TRUE(load());
    cutOff("guideData");
    EXPECT_FALSE(load());
    EXPECT_THAT(damaged, ElementsAre(downloaded("guideData")));
    EXPECT_EQ(guideSheet("Item").length(), 2);
}

TEST_F(Guide, ReadsAChaptersDialogueInEnglishIfItMust)
{
    const std::string head = "No,code,c,Picture,s,Link,Char,Align,Script";
    // The code hello is in both sheets and the later one counts. Of the pictures Z0, A0, h1, A0,
    // none and C0, the chapter's characters are A0 and C0, each named once and in the order of the
    // rows.
    download("script/script_a01a000_en",
             {{"first", {head, "1,hello,,,,,,,dropped"}},
              {"last", {head, "0,,,Z0", "1,hello,,A0,,bye,A0,L,Hello", "2,,,h1", "3,,,A0", "4,", "5,,,C0"}}});
    ASSERT_TRUE(loadDialogue("A01A000"));
    const ScriptModel line = ScriptWorker::getScript("hello", "A01A000");
    EXPECT_THAT((std::array{line.Link, line.Char, line.Align, line.Script}), ElementsAre("bye", "A0", "L", "Hello"));
    EXPECT_THAT(ScriptWorker::getChapterChars("A01A000"), ElementsAre("A0", "C0"));

    // With a file in the player's own language the English one is no longer used, and its lines
    // replace those already loaded.
    download("script/script_a01a000_ko", {{"", {head, "1,hello,,,,,,,안녕"}}});
    ASSERT_TRUE(loadDialogue("A01A000"));
    EXPECT_EQ(ScriptWorker::getScript("hello", "A01A000").Script, "안녕");

    EXPECT_FALSE(loadDialogue("A02A000"));
    EXPECT_THAT(ScriptWorker::getChapterChars("A02A000"), ElementsAre());
}

TEST_F(Guide, AChapterCodeCannotLeaveItsFolder)
{
    // Put into the file name, the code gives script/script_/../../x_en, which leads to
    // assets/data/x_en. The folder script_ has to exist for that path to resolve, otherwise the
    // load would fail for want of a folder and prove nothing.
    create_directories(storage.path / "assets/data/script/script_");
    engine::writeFile(downloaded("x_en"), "?");
    EXPECT_FALSE(loadDialogue("/../../x"));
    EXPECT_TRUE(exists(downloaded("x_en")));
}

TEST_F(Guide, PackagedTextsStandInUntilTheDownloadedOnesReachThem)
{
    package("embedScript", {embedded("ko")});
    package("loadingScript", {{"Loading_ko", {"No,code,Text", "0,,a\\nb|c"}}});
    guide.loadLocalGuideData();
    // The backslash and n in the cell become a line break, while the bar is left as it is.
    EXPECT_EQ(loadingText(0), "a\nb|c");
    EXPECT_THAT((std::array{menuText(80), menuText(81), menuText(85), menuText(87), errorText(24), buttonText(8), buttonText(16),
                            buttonText(32), buttonText(33), menuText(0), menuText(-1), menuText(MenuScript::LAST)}),
                ElementsAre("ko5", "ko6", "ko7", "ko8", "ko9", "ko10", "ko11", "ko12", "ko13", "", "", ""));
    EXPECT_EQ(popupText(12), "ko14<BR>ko15<FONT SIZE='7'><BR><BR></FONT><FONT SIZE='25' COLOR='#718486'>ko16<BR>ko17</FONT>");

    installSheet("MenuScript", {",0"});
    // Nine rows reach button texts 0 to 8, so 8 is replaced and 16 keeps its embedded text. In the
    // same way the single menu row fills text 0 and leaves 80 alone.
    installSheet("ButtonScript", std::vector<std::string>(9, ",Fine"));
    MenuScriptManager::getInstance().loadScript();
    EXPECT_THAT((std::array{menuText(0), menuText(80), buttonText(8), buttonText(16)}), ElementsAre("0", "ko5", "Fine", "ko11"));

    installSheet("MenuScript", {",later"});
    MenuScriptManager::getInstance().loadScript();
    EXPECT_EQ(menuText(0), "0") << "they are filled once";
}

TEST_F(Guide, PackagedTextsFallBackByLanguage)
{
    package("loadingScript", {{"Loading_ko", {"No,code,Text", "0,,tip"}}});
    guide.loadLocalGuideData();
    EXPECT_EQ(loadingText(0), "") << "nothing is read without the embedded texts";

    package("embedScript", {embedded("ko")});
    gameInfo().language = "en";
    guide.loadLocalGuideData();
    // With no Embed_en sheet in the package, English falls back to the Korean one; below, Japanese
    // falls back to English.
    EXPECT_EQ(embedText(0), "ko0");

    package("embedScript", {embedded("en")});
    gameInfo().language = "ja";
    guide.loadLocalGuideData();
    EXPECT_EQ(embedText(0), "en0");
}

TEST(Texts, PlaceholdersAreFilledOnceEachAndInOrder)
{
    // Each argument fills the first place with its number, so the second {0} stays. Text that was
    // put in is searched again: "{1}!" gives "{1}! {1}", and "b" then goes into the first of the
    // two.
    EXPECT_EQ(getReplaceScript("{0} of {0}, {1}, {2}", 3, 0.5), "3 of {0}, 0.5, {2}");
    EXPECT_EQ(getReplaceScript("{0} {1}", "{1}!", "b", "unused"), "b! {1}");
    EXPECT_EQ(transDesc("a||b"), "a\n\nb");
}

} // namespace
