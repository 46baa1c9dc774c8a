/*
 * Plays the download at start-up against a test server and judges it by the files left on the
 * device, the number of file requests and the notices on screen. A test arranges what the server
 * holds and which troubles it makes, calls start(), answers the dialogs, and then compares
 * stored() with the sample or with the served names. Storage and the request count carry over from
 * one start to the next within a test, so later starts are measured against a count taken before
 * them. A trouble lasts until its number is used up or until "heal".
 */
#include "game/base/localmemory.h"
#include "game/server/tsmanager.h"
#include "game/ui/commonpopups.h"
#include "game/ui/loadingprograssbar.h"
#include "tests/downloads/downloadtest.h"
#include "tests/support/fulldisk.h"
#include "tests/support/places.h"
#include <sys/wait.h>
#include <thread>

using namespace std::chrono_literals;
using testing::ElementsAre, testing::IsEmpty;

namespace {

class StartUp : public DownloadTest {
protected:
    const engine::Path sample = packedContent() / "storage/assets";

    // Of the sample content: all but the chapters' own.
    size_t startUpFiles() const
    {
        // Under scene only the .skel files are left out and the rest still counts, while
        // everything under video is left out.
        const auto isScene = [](const std::filesystem::path& file) { return file.extension() == ".skel"; };
        const size_t scenes = std::ranges::count_if(engine::listFiles(sample / "scene"), isScene);
        return engine::listFiles(sample).size() - scenes - engine::listFiles(sample / "video").size();
    }
    // Looks only at files that are there: a missing one passes, a half-written one under its final
    // name does not.
    void expectNothingDamaged()
    {
        for (const auto& name : stored())
            EXPECT_TRUE(engine::readFile(storage / "assets" / name) == engine::readFile(sample / name)) << name;
    }
    // The next start gets what is missing, and at most so many files a second time. The one after it gets nothing.
    void expectCarriesOn(size_t again = 10)
    {
        game.reset();
        expectNothingDamaged();
        // Both are taken before the new start, as it changes them. With 260 files wanted and 100
        // stored, 160 are missing, and the default lets the server see at most 170 requests.
        const size_t missing = startUpFiles() - stored().size(), before = requests();
        ASSERT_TRUE(start().finishDownload());
        EXPECT_LE(requests() - before, missing + again);
        EXPECT_EQ(stored().size(), startUpFiles());
        expectNothingDamaged();

        const size_t all = requests();
        ASSERT_TRUE(start().finishDownload());
        EXPECT_EQ(requests(), all);
    }
    // The exit code must still be unset after two seconds, so it is the button that ends the game
    // and not the notice itself.
    void expectGameEndsWith(const std::string& text, const std::string& button = "ok_button")
    {
        // A failed ASSERT leaves only this helper; the test that called it goes on.
        ASSERT_TRUE(game->shows(text)) << screen::describe();
        game->wait(2);
        EXPECT_FALSE(popups().isQueuePopup());
        EXPECT_FALSE(game->loop.exitCode());
        game->press(button);
        EXPECT_EQ(game->loop.exitCode(), 0);
        EXPECT_FALSE(game->downloaded);
    }
};

TEST_F(StartUp, TheFirstFetchesEverythingAndTheSecondNothing)
{
    start();
    EXPECT_TRUE(screen::showsText(embedText(3)));
    ASSERT_TRUE(game->shows(embedText(1)));
    EXPECT_TRUE(screen::showsText(embedText(4) + " (0%)"));
    // The file list has been read by now, yet the count is 0: requests() counts files alone, and
    // none may be fetched before the player agrees.
    EXPECT_EQ(requests(), 0u);

    ASSERT_TRUE(game->finishDownload());
    // Guards the equalities below, which an empty sample would also fulfil.
    EXPECT_GT(startUpFiles(), 250u);
    EXPECT_EQ(requests(), startUpFiles());
    EXPECT_EQ(stored().size(), startUpFiles());
    expectNothingDamaged();
    EXPECT_THAT(game->title->children(), IsEmpty());
    EXPECT_GT(engine::toInt(gameInfo().GUIDE_VER), 0);
    EXPECT_EQ(downloader().termsPnUrl, server->address() + "pages/privacy");

    ASSERT_TRUE(start().shows(embedText(4) + " (100%)"));
    // With nothing to fetch, the full bar stays for about a second: not done after 0.9 seconds,
    // done after 1.1.
    game->wait(0.9);
    EXPECT_FALSE(game->downloaded || popups().isActivePopup());
    game->wait(0.2);
    EXPECT_TRUE(game->downloaded);
    EXPECT_EQ(requests(), startUpFiles());
}

TEST_F(StartUp, CarriesOnAfterTheGameIsEndedAtAnyMoment)
{
    // Each round lets the game get three requests further before it is ended: 0, then 3, 6, 9.
    // What the rounds store adds up, and the loop stops at three quarters of the files.
    for (size_t moment = 0; stored().size() < startUpFiles() * 3 / 4; moment += 3) {
        ASSERT_TRUE(start().shows(embedText(1)));
        game->patience = 0ms;
        const size_t before = requests();
        game->press("ok_button");
        while (requests() < before + moment && stored().size() < startUpFiles()) game->step();
        game.reset();
        expectNothingDamaged();
    }
    // Missing plus stored is the whole set, so the bound here is no more than one complete
    // download.
    expectCarriesOn(stored().size());
}

TEST_F(StartUp, CarriesOnAfterTheProcessIsKilled)
{
    tell("delay 3600 on guideData"); // so that it cannot finish first
    // The child plays the game while the parent watches the request count and the storage folder,
    // which both can see.
    const pid_t child = fork();
    ASSERT_GE(child, 0);
    if (child == 0) {
        start().shows(embedText(1));
        game->patience = 1ms;
        game->press("ok_button");
        game->wait(3000);
        // Leaves without returning into the test, which would otherwise run a second time in the
        // child. It also makes WIFSIGNALED false below if the kill came too late.
        _exit(1);
    }
    const auto halfWay = [this] { return requests() > startUpFiles() / 2 && engine::listFiles(storage / "records").size() == 2; };
    // Gives up after some 20 seconds, so a child that gets nowhere cannot hang the test.
    for (int i = 0; i < 20'000 && !halfWay(); ++i) std::this_thread::sleep_for(1ms);
    // SIGKILL cannot be caught: no destructor runs and nothing more is saved.
    kill(child, SIGKILL);
    int status = 0;
    // Only when the child is gone do its files stop changing.
    waitpid(child, &status, 0);
    ASSERT_TRUE(WIFSIGNALED(status));
    tell("heal");
    // Ten less than the stored files are allowed again, so at least ten of them must be recognised
    // and not fetched twice.
    expectCarriesOn(stored().size() - 10);
}

TEST_F(StartUp, ALineThatLosesManyConnectionsStillBringsEverythingAndTheBarNeverGoesBack)
{
    Names names;
    // The dot at the end keeps a trouble for "file1." from also matching "file10." to "file19.".
    for (int i = 0; i < 40; ++i) names.push_back(concat("file", i, "."));
    serve(names);
    // Every third file has trouble, one to five times: "file3." is dropped 4 times, "file6." comes
    // by half 2 times.
    for (size_t i = 0; i < names.size(); i += 3) tell(concat(i % 2 ? "drop" : "half", " next ", 1 + i % 5, " on ", names[i]));
    start().press("ok_button");
    const auto* gauge = screen::all<LoadingPrograssBar>().at(0);
    // A popup also ends the loop, or a download that gives up would keep it running for ever.
    for (int shown = 0; !game->downloaded && !popups().isActivePopup(); game->step()) {
        EXPECT_GE(gauge->getValue(), shown);
        shown = gauge->getValue();
    }
    EXPECT_TRUE(game->downloaded) << screen::describe();
    EXPECT_EQ(stored().size(), names.size());
}

TEST_F(StartUp, ABrokenTransferEndsTheGameWithOneNotice)
{
    // With 999 failures no try gets through, so the game has to give up, whichever way the
    // transfer breaks.
    for (const char* trouble : {"half next 999 on audio/", "drop next 999 on char_big/", "fail next 999 on keycut_big/"}) {
        SCOPED_TRACE(trouble);
        tell(trouble);
        start().press("ok_button");
        ASSERT_TRUE(game->shows(menuText(80)));
        EXPECT_TRUE(gameInfo().IS_BLOCK_HARDWARE_BACK.held());
        expectGameEndsWith(menuText(80));
        expectNothingDamaged();
        tell("heal");
    }
    expectCarriesOn();
}

TEST_F(StartUp, AFullDiskIsNamedOnceAndTheDownloadGoesOnWhenThereIsRoom)
{
    for (const rlim_t largestFile : {0, 60'000}) {
        // Lives for one round of the loop. The press after the loop is therefore the first answer
        // given while there is room, and the same run must then finish.
        const FullDisk full(largestFile);
        start().press("ok_button");
        ASSERT_TRUE(game->shows(embedText(23)));
        game->wait(1);
        EXPECT_FALSE(popups().isQueuePopup());
        EXPECT_TRUE(game->shows(embedText(18))) << "its title, before the tables have come";
        game->press("ok_button");
        ASSERT_TRUE(game->shows(embedText(23))) << "there is still no room";
    }
    game->press("ok_button");
    EXPECT_TRUE(game->until([this] { return game->downloaded; }, 5));
    expectCarriesOn();
}

TEST_F(StartUp, AnUpdateThatBreaksOffLeavesTheOldFileAndIsTriedAgain)
{
    serve({"a.png"});
    ASSERT_TRUE(start().finishDownload());
    served.write("a.png", "the second edition");
    list({"a.png"}, 2);
    // Four broken tries end this start. They are not healed, only used up, so the next start can
    // bring the file whole.
    tell("half next 4 on a.png");
    EXPECT_FALSE(start().finishDownload());
    // Until the new edition is complete the old content must stay readable under its name; served
    // files hold their own name as content.
    EXPECT_EQ(engine::readFile(storage / "assets/a.png"), "a.png");
    EXPECT_TRUE(start().finishDownload());
    EXPECT_EQ(engine::readFile(storage / "assets/a.png"), "the second edition");
}

TEST_F(StartUp, WithoutANetworkItGoesOnAfterTheNotice)
{
    ASSERT_TRUE(start().shows(embedText(1)));
    gameInfo().CONNECT_NETWORK = false;
    tell("drop next 999 on char_big/");
    game->press("ok_button");
    ASSERT_TRUE(game->shows(menuText(81)));
    EXPECT_FALSE(popups().isQueuePopup());
    // The line is healed while the notice is still open, so that the press lets the same run go
    // on, without a new start.
    tell("heal");
    game->press("ok_button");
    ASSERT_TRUE(game->finishDownload());
    EXPECT_FALSE(gameInfo().IS_BLOCK_HARDWARE_BACK.held() || game->loop.exitCode());
    // Only this folder may be asked for more than once. With 260 files, 20 of them here and 35
    // requests for those, the total must be 275, as 275 - 35 = 260 - 20.
    const size_t hindered = server->received("char_big/").size(), afterAll = engine::listFiles(sample / "textures/1x/char_big").size();
    EXPECT_EQ(requests() - hindered, startUpFiles() - afterAll) << "nothing else was asked for twice";
    expectCarriesOn();
}

TEST_F(StartUp, FetchesWhatIsNewerOrGoneAndDeletesWhatIsNoLongerListed)
{
    // The last name has a space, # and ?, which have a meaning of their own in a URL and must be
    // escaped to reach the server.
    serve({"kept", "lost", "stale", "a b#?.png"});
    list({"kept", "lost", "stale", "a b#?.png"}, "10");
    ASSERT_TRUE(start().finishDownload());

    engine::removeFile(storage / "assets/lost");
    // 9 is older than "10", though as text it would sort after it. A comparison by text would
    // fetch "kept" again and make six requests instead of five.
    list({"kept", "lost"}, 9);
    ASSERT_TRUE(start().shows(embedText(1)));
    ASSERT_TRUE(game->finishDownload());
    EXPECT_THAT(stored(), ElementsAre("kept", "lost"));
    EXPECT_EQ(requests(), 5u);

    // An empty list must not be read as "nothing is listed any more", which would delete
    // everything.
    list({});
    start().step(2);
    EXPECT_TRUE(game->downloaded) << "an empty list does not wait";
    EXPECT_THAT(stored(), ElementsAre("kept", "lost"));
}

TEST_F(StartUp, NamesThatLeaveTheFolderAreNeitherWrittenNorDeleted)
{
    // Lies beside the assets folder, just where "../diary" leads from there.
    const engine::Path diary = storage.write("diary", "mine");
    // The length 3 keeps the zero byte inside the last name; without it the string would end after
    // "a".
    const Names evil{"../diary", diary, "a/../../diary", "scene/../x", "..\\diary", "C:diary", "", {"a\0b", 3}};
    serve({"good"});
    Names names = evil;
    names.push_back("good");
    list(names);
    launch();
    // Claims that the game itself once downloaded these names, so that its clearing up meets them
    // too.
    LocalRecord(LocalMemory::KEY_DOWNLOADED_LIST).save({{"fileList", evil}});
    ASSERT_TRUE(start().finishDownload());
    // One request, for "good": the other names are not even asked for.
    EXPECT_EQ(requests(), 1u);
    EXPECT_THAT(stored(), ElementsAre("good"));
    EXPECT_EQ(engine::readFile(diary), "mine");
}

// Of two names that exclude each other, the one listed first wins: in the third list "voice" beats
// "voice/a.ogg", and "song/b.ogg" beats "song". A name of 300 characters, more than common file
// systems take, is passed over, and "last" after it still arrives.
TEST_F(StartUp, AFolderMayBecomeAFileButNoNameIsBothOrTooLong)
{
    const std::string tooLong(300, 'n');
    const struct {
        Names listed, kept;
    } lists[] = {
        {{"voice/deep/a.ogg", "song"}, {"song", "voice/deep/a.ogg"}},
        {{"voice", "song/b.ogg"}, {"song/b.ogg", "voice"}},
        {{"voice", "voice/a.ogg", "song/b.ogg", "song", tooLong, "last"}, {"last", "song/b.ogg", "voice"}},
    };
    serve({});
    for (const auto& [listed, kept] : lists) {
        // The served tree has the same conflict: "voice" cannot be written as a file while the
        // folder of the list before is there. The device is not cleared, as its change is what is
        // tested.
        for (const char* former : {"voice", "song"}) std::filesystem::remove_all(served / former);
        for (const auto& name : kept) served.write(name, name);
        list(listed);
        ASSERT_TRUE(start().finishDownload()) << screen::describe();
        EXPECT_EQ(stored(), kept);
    }
}

TEST_F(StartUp, AReplyThatIsNoListLosesNothing)
{
    serve({"kept"});
    ASSERT_TRUE(start().finishDownload());
    for (const char* trouble : {"garbage", "html", "empty", "wrong", "half", "fail", "code -7"}) {
        SCOPED_TRACE(trouble);
        tell(concat(trouble, " next 4"));
        start();
        game->wait(30); // what cannot be read is no answer
        expectGameEndsWith(menuText(80));
        EXPECT_THAT(stored(), ElementsAre("kept"));
        tell("heal");
    }
    // These two the game must get over by itself, without a notice.
    for (const char* spared : {"text", "drop next 3"}) tell(spared);
    EXPECT_TRUE(start().finishDownload());
    // Still the one request of the first start: neither the bad replies nor the last start made it
    // fetch "kept" again.
    EXPECT_EQ(requests(), 1u);
}

TEST_F(StartUp, DecliningTheDownloadEndsTheGame)
{
    start();
    expectGameEndsWith(embedText(1), "cancle_button");
    EXPECT_EQ(requests(), 0u);
}

TEST_F(StartUp, ARequiredUpdateEndsTheGameOnEitherAnswer)
{
    tell("build 99999");
    for (const bool toStore : {true, false}) {
        start();
        Settings::getInstance().downloadPage = "https://example.com/desktop";
        expectGameEndsWith(embedText(0), toStore ? "ok_button" : "cancle_button");
        // Empty in the second round although the first opened a page, so each start has to begin
        // with a fresh list.
        EXPECT_EQ(engine::Device::getInstance().openedPages, toStore ? Names{"https://example.com/desktop"} : Names{});
        EXPECT_EQ(json::integer(LocalRecord(LocalMemory::KEY_VERSION).load(), "version"), 99999);
    }
    start();
    // The server still demands 99999, but with no number to compare, the game goes on to the
    // download question.
    gameInfo().BUILD_VER = "build=";
    EXPECT_TRUE(game->shows(embedText(1))) << "a build without a number is not checked";
}

TEST_F(StartUp, AnEmergencyNoticeStopsEverythingElse)
{
    tell("build 99999");
    // Told together with a required build: the notice alone may appear, with its tags taken out of
    // the text.
    tell("alert The <b>harbour</b> is flooded.");
    start();
    expectGameEndsWith("The harbour is flooded.");
    EXPECT_EQ(transport().CDN_URL, server->address() + "assets/");
    EXPECT_EQ(requests(), 0u);
}

TEST_F(StartUp, NamesOnTheServerAndOnTheDevice)
{
    // An .atf is fetched with _pc_ before its file name, unless that name has a second dot. A
    // chapter's folder is dropped from the saved name, so scene/A01A00/hall.atf is saved as
    // scene/hall.atf. In data/games the chapter comes from the start of the file name, which stays
    // as it is; "MiniGames" and "monster" show that an M alone makes no chapter.
    const struct {
        const char *listed, *fetched, *saved, *chapter;
    } cases[] = {
        {"menu/ui.atf", "menu/_pc_ui.atf", "menu/ui.atf", ""},
        {"menu/ui.old.atf", "menu/ui.old.atf", "menu/ui.old.atf", ""},
        {"scene/A01A00/hall.atf", "scene/A01A00/_pc_hall.atf", "scene/hall.atf", "A01A00"},
        {"video/B02B00/cut/a.mp4", "video/B02B00/cut/a.mp4", "video/cut/a.mp4", "B02B00"},
        {"video/opening.mp4", "video/opening.mp4", "video/opening.mp4", ""},
        {"data/games/M01A00_bus.zkd", "data/games/M01A00_bus.zkd", "data/games/M01A00_bus.zkd", "M01A00"},
        {"data/games/MiniGames.zkd", "data/games/MiniGames.zkd", "data/games/MiniGames.zkd", ""},
        {"data/games/monster.zkd", "data/games/monster.zkd", "data/games/monster.zkd", ""},
        {"games", "games", "games", ""},
    };
    launch();
    for (const auto& one : cases) {
        const AssetListEntry file = readAssetList(Json::array({{{"fileName", one.listed}}}), "").at(0);
        EXPECT_THAT((Names{file.from, file.saveFileName, file.fileChapterCode}), ElementsAre(one.fetched, one.saved, one.chapter));
    }
}

} // namespace
