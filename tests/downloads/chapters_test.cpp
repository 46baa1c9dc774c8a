/*
 * Tests how the files of single chapters and of whole parts are asked for, fetched, counted and
 * deleted, against a server that delays or breaks its answers on command. The fixture serves nine
 * files, downloads menu.png at the start as the one that belongs to no chapter, and chooses
 * chapter A01A00 with four files. A file is stored without its chapter's folder, so chapters that
 * list the same name share one copy. The shared callbacks belong to the fixture, which outlives
 * the runs of the game that restart() begins.
 */
#include "game/api/loginnews.h"
#include "game/downloads/filedownloadselectpopup.h"
#include "game/downloads/partdownloadcontent.h"
#include "game/player/chapterrun.h"
#include "game/resources/resourcemanager.h"
#include "game/services/advertisementmanager.h"
#include "game/ui/loadingprograssbar.h"
#include "tests/downloads/downloadtest.h"
#include "tests/support/guide.h"
#include "tests/support/places.h"

using namespace std::chrono_literals;
using testing::ElementsAre, testing::IsEmpty;

namespace {

// The settings stand above this room: here, a dialog with nothing but the download tab.
struct DownloadTab : GpuPopupTypeA {
    // Carries the type of the settings, so code that opens option_popup gets this dialog.
    static constexpr auto type = PopupType::OPTION_POPUP;
    void init() override
    {
        setBg(825, 630);
        attachContainer(make<PartDownLoadContent>(), 0, 0);
    }
};

class Chapters : public DownloadTest, public Owner {
protected:
    Chapters()
    {
        serve({"menu.png", "scene/A01A00/hall", "scene/A01A00/street", "video/A01A00/film", "video/A01A00/logo", "scene/A02A00/street",
               "scene/A02A00/yard", "scene/B01B00/ward", "video/dontDelete/logo"});
        restart();
    }
    void restart()
    {
        EXPECT_TRUE(start().finishDownload());
        // What follows belongs to a single run and has to be set up again after each start.
        loadSampleGuide();
        choose("A01", "A00");
        popups().add<DownloadTab>();
    }
    void choose(const std::string& chapter, const std::string& subChapter)
    {
        const auto info = make<ChapterInfoModel>();
        info->chapter = chapter;
        info->subChapter = subChapter;
        run().nowChapterInfo = info;
    }
    // As the main menu does.
    void routeClicks()
    {
        // The order matters: closing afterwards would take away the progress dialog just opened.
        ButtonBus::getInstance().button_click.on(this, [](const ButtonClickData& click) {
            popups().removeCurrentPopup();
            if (click.buttonType == "part_download") popups().getPopup("part_prograss_popup");
        });
        InvestigationEvent::getInstance().CompleteSeasonDownload.on(this, [this] { ++completions; });
    }
    void startChapter() { downloader().startChapterFileDownload(done, 0, 25, update); }
    std::string openPopup() const
    {
        EXPECT_FALSE(popups().isQueuePopup());
        return popups().isActivePopup() ? popups().currentPopup()->popupType : "";
    }

    int completions = 0;
    std::vector<double> progress;
    const Callback<> done{this, [this] { ++completions; }};
    const Callback<double> update{this, [this](double value) { progress.push_back(value); }};
};

TEST_F(Chapters, AsksOnlyWhileFilesAreMissing)
{
    std::vector<bool> answers;
    const Callback<bool> answer{this, [&](bool goOn) { answers.push_back(goOn); }};
    for (const char* button : {"cancle_button", "ok_button"}) {
        downloader().checkChapterFileDownload(answer);
        ASSERT_TRUE(game->shows(embedText(2)));
        game->press(button);
    }
    EXPECT_THAT(game->reports, ElementsAre("chapter_download_no", "chapter_download_try"));
    EXPECT_THAT(stored(), ElementsAre("menu.png"));

    startChapter();
    game->step(2);
    restart();
    downloader().checkChapterFileDownload(answer);
    downloader().checkMiniGameFileDownload("Z99Z99", answer);
    // With nothing missing both checks say yes, but with the next step and not from inside the
    // call.
    EXPECT_THAT(answers, ElementsAre(false, true));
    game->step();
    EXPECT_THAT(answers, ElementsAre(false, true, true, true));

    // A change on the server reaches the game at its next start, and the stored film then counts
    // as missing.
    tell("bump film");
    restart();
    EXPECT_TRUE(downloader().justCheckChapterFileDownload());
}

TEST_F(Chapters, WhatWasFoundDamagedIsFetchedAgainAtOnceOrWithTheNextCase)
{
    const engine::Path picture = storage / "assets/menu.png";
    // A download is given up after four failed tries, so this spends one whole attempt and the
    // next download succeeds.
    tell("fail next 4 on menu");
    ASSERT_TRUE(resources().dropDamaged(picture));
    ASSERT_TRUE(game->shows(embedText(22)));
    game->press("ok_button");
    game->wait(5);
    EXPECT_FALSE(popups().isActivePopup()) << "nobody waits for it";
    EXPECT_FALSE(engine::fileExists(picture));
    startChapter();
    game->step(3);
    EXPECT_EQ(engine::readFile(picture), "menu.png");

    ASSERT_TRUE(resources().dropDamaged(picture));
    game->press("ok_button");
    game->step(3);
    EXPECT_EQ(engine::readFile(picture), "menu.png");
}

TEST_F(Chapters, EveryFileIsAStepOfTheProgressFetchedOrNot)
{
    // menu.png and four files make 5 requests. The film is then deleted, which costs a sixth, and
    // the last round finds everything in place. Each file is 25 / 4 = 6.25 of the progress,
    // whether it is fetched or not.
    for (const size_t requestsAfter : {5, 6, 6}) {
        progress.clear();
        const int before = completions;
        startChapter();
        EXPECT_EQ(completions, before);
        game->step(3);
        EXPECT_EQ(completions, before + 1);
        EXPECT_THAT(progress, ElementsAre(6.25, 12.5, 18.75, 25));
        EXPECT_EQ(requests(), requestsAfter);
        EXPECT_THAT(stored(), ElementsAre("menu.png", "scene/hall", "scene/street", "video/film", "video/logo"));
        if (requestsAfter == 5) engine::removeFile(storage / "assets/video/film");
    }
}

TEST_F(Chapters, TheBannerTellsOfARealDownloadOnly)
{
    storage.write("assets/advertisement/lantern.png", *engine::readFile(packedContent() / "storage/assets/advertisement/lantern_en.png"));
    loginNews().LoadingData = {{{"image", "lantern"}}};
    loadingBanner().show();
    game->step(3);
    const auto* gauge = screen::all<LoadingPrograssBar>().at(0);

    downloader().startChpaterFileDownloadFromFileCode("A01A00", done, 0, 98);
    EXPECT_TRUE(screen::showsText(menuText(299)));
    ASSERT_TRUE(game->shows(menuText(300)));
    EXPECT_EQ(gauge->getValue(), 98);

    downloader().startChpaterFileDownloadFromFileCode("Z99Z99", done, 0, 50);
    game->step();
    EXPECT_TRUE(screen::showsText(menuText(300))) << "a chapter without files leaves the banner alone";

    // All files are here now: the gauge moves to 25, but the text of the real download goes and
    // nothing more is reported.
    downloader().startChapterFileDownload(done, 0, 25);
    game->step();
    EXPECT_FALSE(screen::showsText(menuText(300)));
    EXPECT_EQ(gauge->getValue(), 25);
    EXPECT_EQ(completions, 3);
    EXPECT_THAT(game->reports, ElementsAre("chapter_download_complete"));
}

TEST_F(Chapters, AFailureWithoutANetworkIsTriedAgainAndAnyOtherEndsTheGame)
{
    // This flag decides between the two dialogs; in both cases it is the server that spoils the
    // answers.
    gameInfo().CONNECT_NETWORK = false;
    tell("half next 4 on street");
    startChapter();
    ASSERT_TRUE(game->shows(menuText(81)));
    // The broken street leaves nothing behind and hall is kept; the retry takes up from there
    // without repeating any progress.
    EXPECT_THAT(stored(), ElementsAre("menu.png", "scene/hall"));
    game->press("ok_button");
    game->step(2);
    EXPECT_THAT(progress, ElementsAre(6.25, 12.5, 18.75, 25));
    EXPECT_EQ(completions, 1);

    gameInfo().CONNECT_NETWORK = true;
    tell("fail next 4 on ward");
    choose("B01", "B00");
    startChapter();
    ASSERT_TRUE(game->shows(menuText(80)));
    game->press("ok_button");
    EXPECT_EQ(game->loop.exitCode(), 0);
    EXPECT_EQ(completions, 1);
}

TEST_F(Chapters, ADownloadEndsWithItsOwnerOrWithTheNext)
{
    tell("delay 3600 next 2 on hall");
    // A short patience lets the steps go on while a request hangs; it is raised again once ward
    // has to arrive.
    game->patience = 1ms;
    Owner scene;
    downloader().startChapterFileDownload({&scene, [] { ADD_FAILURE(); }}, 0, 25, update);
    ASSERT_TRUE(game->until([this] { return requests() == 2; }, 600));
    scene.end();
    game->step();
    EXPECT_TRUE(game->loop.settle(5s)) << "its request is broken off";

    startChapter();
    ASSERT_TRUE(game->until([this] { return requests() == 3; }, 600));
    choose("B01", "B00");
    // Starting anew drops the download that hangs, along with its callbacks: what remains is one
    // completion and one step of 25 for ward.
    startChapter();
    game->step();
    game->patience = 5s;
    game->step(3);
    EXPECT_EQ(completions, 1);
    EXPECT_THAT(progress, ElementsAre(25));
    EXPECT_THAT(stored(), ElementsAre("menu.png", "scene/ward"));
}

TEST_F(Chapters, APartIsDownloadedAndDeletedFromTheSettings)
{
    routeClicks();
    downloader().startChpaterFileDownloadFromFileCode("B01B00", {}, 0, 100);
    game->step(2);
    popups().getPopup<DownloadTab>();
    game->press("part_download");
    ASSERT_TRUE(game->shows(menuText(337, 1)));
    game->press("ok_button");
    game->step(3);
    EXPECT_EQ(openPopup(), "option_popup");
    EXPECT_EQ(completions, 1);
    EXPECT_EQ(server->received("street").size(), 1u) << "two chapters share it";
    // Part A gives hall, street, yard, film and logo; with menu.png and ward that makes 7.
    EXPECT_EQ(stored().size(), 7u);
    EXPECT_FALSE(screen::reachButton("part_download"));

    game->press("part_delete"); // of the last row
    game->press("cancle_button");
    EXPECT_EQ(stored().size(), 7u);
    for (const int part : {2, 1}) {
        game->press("part_delete");
        ASSERT_TRUE(game->shows(menuText(338, part)));
        game->press("ok_button");
        EXPECT_EQ(openPopup(), "option_popup");
    }
    // The logo stays because it is also listed under video/dontDelete.
    EXPECT_THAT(stored(), ElementsAre("menu.png", "video/logo"));
    EXPECT_FALSE(screen::showsText(menuText(306)));
}

TEST_F(Chapters, ARangeOfAPartLeavesItsOtherChaptersAlone)
{
    // Part 1, chapters 2 to 5: only A02 exists in that range, so hall of A01 isn't fetched. street
    // belongs to both chapters, yard to A02 alone.
    downloader().startChapterFileDownloadFromPart(done, 1, 2, 5, 0, 100, update);
    game->wait(1);
    EXPECT_THAT(stored(), ElementsAre("menu.png", "scene/street", "scene/yard"));
    EXPECT_TRUE(downloader().checkHasAnotherChapter("scene/street"));
    EXPECT_FALSE(downloader().checkHasAnotherChapter("scene/yard"));
}

TEST_F(Chapters, CancellingKeepsWhatHasArrived)
{
    routeClicks();
    tell("delay 3600 on film");
    game->patience = 1ms;
    downloader().episodeCode = "A";
    popups().getPopup("part_prograss_popup");
    // street counts once for each chapter, so the part has 4 + 2 = 6 steps; with hall and street
    // done and film hanging, 2 / 6 gives 33.
    ASSERT_TRUE(game->until([] { return screen::showsText(menuText(369, 33)); }, 600));
    game->press("ok_button");
    game->wait(1);
    // A cancelled download still ends with the event that is counted here, and the settings come
    // up; a part that lacks files offers no deletion.
    EXPECT_EQ(completions, 1);
    EXPECT_EQ(openPopup(), "option_popup");
    EXPECT_THAT(stored(), ElementsAre("menu.png", "scene/hall", "scene/street"));
    EXPECT_FALSE(screen::reachButton("part_delete"));
}

TEST_F(Chapters, TheProgressDialogOfAChapterWithoutFilesClosesOnce)
{
    InvestigationEvent::getInstance().CompleteChapterDownload.on(done);
    choose("Z99", "Z99");
    downloader().downType = FileDownloader::Chapter;
    const auto dialog = popups().getPopup("part_prograss_popup");
    game->step();
    // By now it has closed itself; closing it again must not tell a second end.
    dialog->close();
    EXPECT_EQ(completions, 1);
    EXPECT_EQ(openPopup(), "option_popup");
}

TEST_F(Chapters, InsideAChapterNobodyAnswersTheDownloadButton)
{
    // Without routeClicks() nothing answers the button, and agreeing just closes the dialogs.
    popups().getPopup<DownloadTab>();
    game->press("part_download");
    game->press("cancle_button");
    game->press("part_download");
    game->press("ok_button");
    EXPECT_EQ(openPopup(), "");
    EXPECT_THAT(stored(), ElementsAre("menu.png"));
}

TEST_F(Chapters, DeletingClosesTheSettingsAndNoDialogThatWaitsBehindThem)
{
    routeClicks();
    downloader().startChpaterFileDownloadFromFileCode("B01B00", {}, 0, 100);
    game->step(2);
    popups().getPopup<DownloadTab>();
    const auto waiting = popups().getPopup<FileDownLoadSelectPopup>();
    // Unseen, it takes no touches, and the click reaches the settings.
    waiting->visible = false;
    game->press("part_delete");
    EXPECT_EQ(popups().currentPopup(), waiting);
}

TEST_F(Chapters, TheChoiceDialogTellsWhatWasChosen)
{
    resources().loadCommon(done); // the close button is as large as its picture
    ASSERT_TRUE(game->until([this] { return completions > 0; }));
    Names chosen;
    const auto noting = [&](const char* choice) { return Callback<>(this, [&chosen, choice] { chosen.push_back(choice); }); };
    for (const char* button : {"cancle_button", "ok_button", "close_button"}) {
        // cancle_button stands for all, ok_button for each and close_button for neither; the three
        // callbacks are given in that order.
        popups().getPopup<FileDownLoadSelectPopup>()->setFunction(noting("all"), noting("each"), noting("neither"));
        game->press(button);
        EXPECT_EQ(openPopup(), "");
    }
    EXPECT_THAT(chosen, ElementsAre("all", "each", "neither"));
    EXPECT_THAT(game->reports, ElementsAre("all_download_try", "chapter_first_download_try", "download_x"));
}

} // namespace
