/*
 * Runs the loading screen on files that were really downloaded, up to the callback that sets
 * booted. The constructor fetches the files, boot() starts the loading in the title, and
 * finishes() waits for its end. Since the storage outlives a run, a test can damage or delete a
 * file in between.
 */
#include "game/downloads/mainloader.h"
#include "game/resources/pictures.h"
#include "tests/downloads/downloadtest.h"

namespace {

class Boot : public DownloadTest {
protected:
    Boot() { EXPECT_TRUE(start().finishDownload()); }
    void boot()
    {
        MainLoader::startLoading(*game->title, {&*game, [this] { booted = true; }});
    }
    bool finishes()
    {
        return game->until([this] { return booted; }, 10);
    }
    bool booted = false;
};

TEST_F(Boot, LoadsTheTablesAndTheMenuFromWhatWasDownloaded)
{
    boot();
    EXPECT_EQ(menuText(307), "");
    ASSERT_TRUE(game->until([] { return !menuText(307).empty(); }));
    EXPECT_TRUE(hasTexture("menu_icon_gold"));
    EXPECT_EQ(screen::all<LoadingPrograssBar>().at(0)->getValue(), 11);
    game->wait(1.3);
    EXPECT_FALSE(booted);
    game->wait(0.2);
    EXPECT_TRUE(booted);
    EXPECT_TRUE(game->title->children().empty());
}

TEST_F(Boot, TipsTakeTurnsAndRepeat)
{
    // Only 0, 40 and 80 get a text; the empty tips have to be skipped.
    for (int id = 0; id < 100; ++id) MenuScriptManager::getInstance().set(ScriptTable::LoadingScript, id, id % 40 ? "" : concat(id));
    engine::removeFile(storage / "assets/data/guideData.zkd"); // so that the screen stays
    boot();
    const Text* tip = screen::all<Text>().at(0);
    Names shown;
    for (int i = 0; i < 4; ++i) {
        shown.push_back(tip->text());
        // A tip stays for 45 steps and changes with the 46th.
        game->step(45);
        EXPECT_EQ(tip->text(), shown.back());
        game->step();
    }
    EXPECT_THAT(shown, testing::UnorderedElementsAre("0", "40", "80", shown[0]));
    EXPECT_EQ(shown[3], shown[0]);
}

TEST_F(Boot, DamagedTablesEndTheGameAndAreFetchedAgain)
{
    storage.write("assets/data/guideData.zkd", "\x09\x09 cut off");
    boot();
    ASSERT_TRUE(game->shows(embedText(22)));
    game->press("ok_button");
    EXPECT_EQ(game->loop.exitCode(), 0);
    EXPECT_FALSE(booted);

    // The new run can boot only if the damaged file was replaced by this download.
    ASSERT_TRUE(start().finishDownload());
    boot();
    EXPECT_TRUE(finishes());
}

TEST_F(Boot, StopsWithItsScene)
{
    boot();
    game->step(3);
    // The loading is bound to the title, so its callback doesn't come any more.
    game->title->remove();
    EXPECT_FALSE(finishes());
}

} // namespace
