/*
 * Plays short films through MovieManager, and through its controllers alone, and checks time,
 * controls, subtitles, sound and layout. While a managed movie runs, the game behind it is held:
 * the stage root, the scheduler, the back key and the background flag. Both the end of a movie and
 * reset() must give all of these back, which gameRuns() tests in one go. Most checks compare the
 * playing time with the time waited, so they allow a small tolerance.
 */
#include "game/base/adbrixmanager.h"
#include "game/resources/assetcache.h"
#include "game/resources/resourceloader.h"
#include "game/services/moviecontroller.h"
#include "game/services/moviemanager.h"
#include "game/services/movieplayer.h"
#include "game/services/registration.h"
#include "game/services/subtitleview.h"
#include "tests/media/hearing.h"
#include "tests/support/gametest.h"
#include "tests/ui/uitest.h"

using testing::DoubleNear;

namespace {

// The prologue lasts 15 seconds.
class MovieTest : public GameTest {
protected:
    MovieTest()
    {
        installContent();
        loadCommon();
        // The check sits inside the handler because the listener may start the next scene at once:
        // every hold must be released before the end is announced, not after.
        movies.completeMovie.on(this, [this] {
            ++completions;
            EXPECT_TRUE(gameRuns());
        });
    }

    void play()
    {
        movies.init("video/prologue.mp4");
        step(3);
    }
    // Opens the controls first, since a button can only be tapped while they are up. The button is
    // a pointer to member because the player is looked up in the overlay at the moment of the tap.
    void click(Ref<BaseButton> MoviePlayer::*button)
    {
        movies.openPlayer();
        step();
        tap(*(controls().*button));
    }
    // Writes a single cue that lasts from the start to second 14, so it is on view during nearly
    // the whole prologue.
    void writeSubtitles(const std::string& name, const std::string& words)
    {
        engine::writeFile(*AssetCache::resolve("video/" + name), "1\n00:00:00,000 --> 00:00:14,000\n" + words + "\n");
    }

    // True only if every hold is released and the overlay is empty; one forgotten hold is enough
    // to make it false.
    bool gameRuns() const
    {
        return !stage.hideRoot.held() && !engine::Scheduler::getInstance().stop.held() && stage.overlay->children().empty()
            && !gameInfo().IS_SEND_TO_BACKGROUND && !gameInfo().IS_BLOCK_HARDWARE_BACK.held();
    }
    double time() const { return movies.movieController()->getTime(); }
    MoviePlayer& controls() const { return *allOf<MoviePlayer>(stage.overlay).at(0); }
    Text& subtitleText() const { return *allOf<Text>(allOf<SubtitleView>(stage.overlay).at(0)).at(1); }
    std::string subtitle() const
    {
        // The test for an empty list has to come first, as subtitleText() throws when there is no
        // subtitle view.
        return allOf<SubtitleView>(stage.overlay).empty() || !subtitleText().shown() ? "" : subtitleText().text();
    }

    MovieManager& movies = MovieManager::getInstance();
    int completions = 0;
};

TEST_F(MovieTest, TheGameStandsStillUntilTheMovieHasEnded)
{
    bool wentOn = false;
    // Due after one second, but the scheduler is stopped during the movie, so it must not fire in
    // the 14.5 seconds waited below.
    engine::after(1, {this, [&] { wentOn = true; }});
    play();
    wait(14.5);
    EXPECT_TRUE(movies.isPlay() && gameInfo().IS_SEND_TO_BACKGROUND && !wentOn);
    wait(2);
    EXPECT_EQ(completions, 1);
    EXPECT_TRUE(wentOn);
}

TEST_F(MovieTest, OneThatCannotBePlayedEndsAtOnce)
{
    engine::writeFile(*AssetCache::resolve("video/damaged.mp4"), "no film");
    // A file that does not exist, one that is no film, and a path with ".." that would lead to a
    // real film: the third is refused as well. The end is told in a later step, not from within
    // init().
    for (const char* name : {"video/missing.mp4", "video/damaged.mp4", "video/../video/prologue.mp4"}) {
        completions = 0;
        movies.init(name);
        EXPECT_EQ(completions, 0);
        step(2);
        EXPECT_EQ(completions, 1) << name;
    }
}

TEST_F(MovieTest, ResetLeavesNothingBehindAndSaysNothing)
{
    // Resets before the first step, right after it, and with the movie well under way. The first
    // init() names a missing file, whose end must not be reported once the second has replaced it.
    for (const int frames : {0, 1, 30}) {
        movies.init("video/missing.mp4");
        movies.init("video/prologue.mp4");
        step(frames);
        movies.reset();
        step(5);
        EXPECT_TRUE(gameRuns());
    }
    EXPECT_EQ(completions, 0);
}

TEST_F(MovieTest, ATapFadesTheControlsInAndIdlenessFadesThemOut)
{
    play();
    tap(640, 300);
    EXPECT_DOUBLE_EQ(controls().alpha, 0.1);
    tap(640, 300); // during the fade
    step(7);
    EXPECT_EQ(controls().alpha, 1);
    // The controls are still open after 2.5 idle seconds, and closed and faded out after 3.2.
    wait(2.5);
    EXPECT_TRUE(movies.isOpenPlayer());
    wait(0.7);
    EXPECT_FALSE(movies.isOpenPlayer() || controls().visible);

    tap(640, 300);
    wait(0.5);
    tap(300, 700); // on the bar, beside its buttons
    EXPECT_FALSE(movies.isOpenPlayer());
}

TEST_F(MovieTest, JumpsStayWithinTheMovieAndPlayOn)
{
    play();
    click(&MoviePlayer::prev_btn);
    click(&MoviePlayer::btn_pause);
    const double paused = time();
    // The film stands still, and the controls stay open longer than the idle time that closes them
    // during play.
    wait(5);
    EXPECT_EQ(time(), paused);
    EXPECT_TRUE(paused > 0.15 && movies.isOpenPlayer());

    click(&MoviePlayer::next_btn);
    wait(1);
    // The jump is 7 seconds. It also ends the pause, and the second waited makes it 8.
    EXPECT_THAT(time(), DoubleNear(paused + 8, 0.2));
    EXPECT_THAT(wordsIn(controls().shared_from_this()), ElementsAre("00:08", "00:15"));
    // Another 7 seconds from about 8 would pass the end at 15, so the time stays where it is.
    click(&MoviePlayer::next_btn);
    EXPECT_LT(time(), 9);
    click(&MoviePlayer::prev_btn);
    wait(5);
    // Back 7 and on 5 from about 8 seconds after the pause gives 6.
    EXPECT_THAT(time(), DoubleNear(paused + 6, 0.3));
    EXPECT_TRUE(movies.isOpenPlayer());
}

TEST_F(MovieTest, SkipEndsTheMovieOrLeavesItsLastThreeSeconds)
{
    std::vector<std::string> reports;
    AdbrixManager::getInstance().reported.on(this, [&](const AdbrixManager::Report& report) { reports.push_back(report.name); });
    play();
    click(&MoviePlayer::skip_btn);
    EXPECT_EQ(completions, 1);
    EXPECT_THAT(reports, ElementsAre("video_start", "video_skip"));

    // Skipping now jumps to 15 - 3 = 12, and a second later the time is 13. The second skip falls
    // within the last three seconds and must not jump back to 12.
    gameInfo().isSkipExit = false;
    play();
    click(&MoviePlayer::skip_btn);
    wait(1);
    click(&MoviePlayer::skip_btn);
    EXPECT_THAT(time(), DoubleNear(13, 0.2));
    wait(2.2);
    EXPECT_EQ(completions, 2);
}

TEST_F(MovieTest, IsHeardOnlyWithItsOptionOn)
{
    for (const bool on : {true, false}) {
        Ear ear;
        gameInfo().isMovieSound = on;
        play();
        wait(3);
        EXPECT_EQ(ear.heard().seconds() > 0, on);
    }
}

TEST_F(MovieTest, SubtitlesFallBackToThoseWithoutALanguageAndObeyTheirOption)
{
    gameInfo().language = "ja";
    writeSubtitles("prologue_ja.srt", "霧");
    writeSubtitles("prologue.srt", "Fog");
    // Each round deletes the file it has just used, so the next play() has to fall back: first the
    // Japanese file, then the one without a language, then none, and the movie still plays.
    for (const auto& [file, words] : {std::pair("video/prologue_ja.srt", "霧"), {"video/prologue.srt", "Fog"}}) {
        play();
        step(2);
        EXPECT_EQ(subtitle(), words);
        // The font follows the language of the game, so it is the same for the English words.
        EXPECT_EQ(subtitleText().style.font, "NotoSansCJKjp");
        gameInfo().isViewCaption = false;
        step();
        EXPECT_EQ(subtitle(), "");
        gameInfo().isViewCaption = true;
        AssetCache::remove(file);
    }
    play();
    wait(1);
    EXPECT_TRUE(movies.isPlay() && subtitle().empty());
}

TEST_F(MovieTest, AnEnglishCutTakesItsJapaneseSubtitlesFromTheJapaneseCut)
{
    std::filesystem::copy_file(*AssetCache::resolve("video/prologue.mp4"), *AssetCache::resolve("video/fog_en.mp4"));
    writeSubtitles("fog_ja_ja.srt", "霧");
    writeSubtitles("fog_ja_ko.srt", "안개");
    writeSubtitles("fog_en.srt", "Fog");
    // In Japanese, fog_en looks for fog_ja_ja.srt. Korean has a matching fog_ja_ko.srt, but that
    // one is not used and the subtitles of the film itself are shown.
    for (const auto& [language, words] : {std::pair("ja", "霧"), {"ko", "Fog"}}) {
        gameInfo().language = language;
        movies.init("video/fog_en.mp4");
        step(5);
        EXPECT_EQ(subtitle(), words);
    }
}

TEST_F(MovieTest, ItsViewsCanBeAskedForByName)
{
    registerServices();
    EXPECT_TRUE(std::dynamic_pointer_cast<MoviePlayer>(ResourceLoader::getInstance().getLibClass("MoviePlayer")));
    EXPECT_TRUE(std::dynamic_pointer_cast<SubtitleView>(ResourceLoader::getInstance().getLibClass("SubtitleViewMc")));
}

TEST_F(MovieTest, PictureControlsAndSubtitlesFitTheScreen)
{
    // A 1280 by 720 picture has its one-line subtitle 85 above its lower edge, and another 35
    // higher for a second line; both grow with the picture. At 1920 by 1080 the scale is 1.5, so
    // one line starts at 1080 - 127.5 = 952.5 and two at 900. Without full size the picture keeps
    // its shape and is centred: on 1280 by 800 it leaves 40 above and below.
    const struct {
        Point screen;
        bool fullSize;
        // Two lines are shown as they are, while of three only the first is shown.
        const char *cue, *shown;
        Rect picture;
        Point subtitle; // the middle of its upper edge
    } cases[] = {
        {{1920, 1080}, false, "one", "one", {0, 0, 1920, 1080}, {960, 952.5}},
        {{1920, 1080}, false, "one\ntwo", "one\ntwo", {0, 0, 1920, 1080}, {960, 900}},
        {{1280, 800}, false, "one\ntwo\nthree", "one", {0, 40, 1280, 720}, {640, 675}},
        {{1280, 800}, true, "one", "one", {0, 0, 1280, 800}, {640, 715}},
        {{2560, 1600}, true, "one", "one", {0, 0, 2560, 1600}, {1280, 1430}},
        {{2960, 1440}, false, "one", "one", {200, 0, 2560, 1440}, {1480, 1270}},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(concat(each.screen.x, " ", each.fullSize, " ", each.cue));
        gameInfo().isMovieFullSize = each.fullSize;
        writeSubtitles("prologue_en.srt", each.cue);
        play();
        // The size changes while the movie plays, so the layout must follow and not only be right
        // at the start.
        stage.resize(each.screen);
        step(2);
        EXPECT_EQ(movies.movieController()->boundsIn(nullptr).rounded(), each.picture);
        EXPECT_EQ(controls().toStage({0, MoviePlayer::Height}).y, each.picture.bottom());
        EXPECT_EQ(subtitle(), each.shown);
        const Rect low = subtitleText().boundsIn(nullptr);
        EXPECT_EQ((Point{low.centre().x, low.y}), each.subtitle);

        movies.openPlayer();
        step();
        // Open controls push the subtitle up by 120 at a width of 1280, so by 180 at 1920.
        EXPECT_EQ(subtitleText().boundsIn(nullptr).y, low.y - 120 * each.picture.width / 1280);
    }
}

TEST_F(MovieTest, TheOpeningShowsAfterHalfASecondAndCanBeSteered)
{
    const auto player = root.add(make<MovieController>());
    player->finished.on(this, [this] { ++completions; });
    player->initPlayVideo(MovieController::openingMovie());
    EXPECT_EQ(player->getDuration(), 0);
    wait(0.4);
    EXPECT_FALSE(player->shown());
    wait(3);
    EXPECT_TRUE(player->shown());
    EXPECT_EQ(player->boundsIn(nullptr), (Rect{0, 0, 1280, 720}));

    // Goes on from the present place, about 3.4 seconds, and not from the start, which only
    // beginVideo() does.
    player->restartVideo();
    wait(1);
    EXPECT_THAT(player->getTime(), DoubleNear(4.2, 0.3));
    player->seekingVideo(player->getDuration() - 1);
    wait(2);
    EXPECT_TRUE(completions == 1 && player->isPuase());
    player->beginVideo();
    wait(1);
    EXPECT_THAT(player->getTime(), DoubleNear(0.9, 0.1));

    player->remove();
    EXPECT_TRUE(player->getTime() == 0 && player->getDuration() == 0 && !gameInfo().IS_SEND_TO_BACKGROUND);
}

TEST_F(MovieTest, APlayerPausesOnceAtACuePointAndTakesItsSettingsToTheNextFile)
{
    Ear ear;
    gameInfo().isMovieFullSize = true;
    stage.resize({1280, 800});
    const auto player = root.add(make<MovieControllerv>());
    player->cuePoints = {1};
    player->initPlayVideo(MovieController::openingMovie(), false);
    player->mute();
    wait(2);
    EXPECT_THAT(player->getTime(), DoubleNear(1, 0.1));
    // The cue point at second 1 has held the film there during the two seconds waited. It must not
    // hold it again, so one second later the time is 2.
    player->resumeVideo();
    wait(1);
    EXPECT_THAT(player->getTime(), DoubleNear(2, 0.1));

    player->playVideo(*AssetCache::resolve("video/prologue.mp4"));
    wait(3);
    EXPECT_THAT(player->getDuration(), DoubleNear(15, 0.1));
    // The option for full size is on, yet the picture keeps its shape: (800 - 720) / 2 = 40.
    EXPECT_EQ(player->screenArea(), (Rect{0, 40, 1280, 720}));
    EXPECT_EQ(ear.heard().seconds(), 0);
}

TEST_F(MovieTest, AMissingOpeningIsNotTriedAgain)
{
    const auto player = root.add(make<MovieController>());
    player->finished.on(this, [this] { ++completions; });
    player->initPlayVideo(storage / "missing.mp4");
    wait(5);
    EXPECT_EQ(completions, 1);
}

} // namespace
