/*
 * Checks the notices shown after a login and the banner shown while the game loads. Both read
 * their entries from loginNews(), load the pictures from the asset cache and put their views on
 * the popup layer, so the tests write tiny pictures, step until they are loaded and look at that
 * layer. The account reset clears both away. A callback counts how often each tells its caller
 * that it is done.
 */
#include "game/api/loginnews.h"
#include "game/base/formatting.h"
#include "game/base/layers.h"
#include "game/base/localmemory.h"
#include "game/resources/assetcache.h"
#include "game/resources/resourceloader.h"
#include "game/services/advertisementmanager.h"
#include "game/services/notimanager.h"
#include "game/ui/loadingprograssbar.h"
#include "tests/support/gametest.h"
#include "tests/support/guide.h"
#include "tests/ui/uitest.h"

namespace {

// Pictures are told apart by their widths.
class NewsTest : public GameTest {
protected:
    NewsTest()
    {
        loadSampleGuide();
        loadCommon();
    }

    void writePicture(const std::string& name, int width)
    {
        engine::writeFile(*AssetCache::resolve(name), engine::encodePng(engine::Bitmap(width, 1, 0xFFFFFFFF)));
    }
    // Only pictures one pixel high count, which keeps other images on the layer out. Returns 0 if
    // none is on view.
    int shownPicture() const
    {
        for (const auto& image : allOf<Image>(layer))
            if (image->texture && image->contentBounds().height == 1) return int(image->contentBounds().width);
        return 0;
    }

    const Ref<Container> layer = layers().popupSprite;
    int calls = 0;
    const Callback<> done{this, [this] { ++calls; }};
};

class NoticeTest : public NewsTest {
protected:
    NoticeTest()
    {
        for (const int n : {1, 2, 3}) writePicture(concat("noticeImgs/n", n, ".png"), n);
        logIn("2026-1-31 9:00:00");
    }

    // The reset comes first, as it ends what the last login had open; the new time and entries
    // follow.
    void logIn(const std::string& time)
    {
        Account::getInstance().reset.emit();
        gameInfo().setGameSertverTime(TimeStringUtil::trasnTimeStamp(time) / 1000);
        // All three bodies lead to a file named by the part before the first dot, so "n2.big.jpg"
        // finds n2.png. Numbers may come as text, and an empty url counts as none.
        loginNews().noticeData = {{{"noticeNo", 1}, {"body", "n1.png"}, {"url", "https://example.com/1"}},
                                  {{"noticeNo", "2"}, {"body", "n2.big.jpg"}},
                                  {{"noticeNo", 3}, {"body", "n3"}, {"url", ""}}};
    }
    void open(bool force = false)
    {
        calls = 0;
        notices().restartNoti(force);
        notices().show(*layer, done);
    }
    // Taps through the notices and returns the widths in the order seen. The limit of 9 stops a
    // notice that never goes away from hanging the test. The caller must be told once even if
    // there is nothing to show.
    std::vector<int> readAll(bool force = false)
    {
        open(force);
        step(5);
        std::vector<int> read;
        for (; notices().needToShow() && read.size() < 9; tap(1100, 670)) read.push_back(shownPicture());
        EXPECT_EQ(calls, 1);
        EXPECT_TRUE(layer->children().empty());
        return read;
    }
};

TEST_F(NoticeTest, ComeOnceALoginAndOnceADayUnlessAskedFor)
{
    EXPECT_THAT(readAll(), ElementsAre(1, 2, 3));
    // The record holds the next day as 31 + 1 = 32, without a carry into February.
    EXPECT_EQ(json::text(LocalRecord("2n2.big.jpg").load(), "date"), "2026-1-32");
    LocalRecord("2n2.big.jpg").reset();
    // Its record is gone, but notice 2 has already been seen in this login. Only the next login,
    // still on the same day, brings it back, and it alone.
    EXPECT_THAT(readAll(), ElementsAre());

    logIn("2026-1-31 23:00:00");
    EXPECT_THAT(readAll(), ElementsAre(2));
    EXPECT_THAT(readAll(true), ElementsAre(1, 2, 3));
    logIn("2026-2-1 0:10:00");
    EXPECT_THAT(readAll(), ElementsAre(1, 2, 3));
    loginNews().noticeData.clear();
    EXPECT_THAT(readAll(true), ElementsAre());
}

TEST_F(NoticeTest, ATapOpensThePageAndTheBackKeyWaitsForThePictures)
{
    open();
    // Comes before the pictures are loaded and must be ignored, or the loop below would miss the
    // first one.
    notices().nextNoti();
    step(5);
    for (const int picture : {1, 2, 3}) {
        tap(600, 300);
        EXPECT_EQ(shownPicture(), picture);
        notices().nextNoti();
    }
    EXPECT_THAT(engine::Device::getInstance().openedPages, ElementsAre("https://example.com/1"));
    EXPECT_EQ(calls, 1);
}

TEST_F(NoticeTest, OneWithoutAPictureIsLeftOutAndOtherLoadsAreLeftAlone)
{
    auto& loader = ResourceLoader::getInstance();
    writePicture("other.png", 9);
    loader.loadResource("other.png");
    AssetCache::remove("noticeImgs/n1.png");
    // Neither a path outside the notice folder nor an entry that is no object may stop the valid
    // ones. Picture 1 is missing, so 2 is the first shown.
    loginNews().noticeData.push_back({{"body", "/etc/passwd"}});
    loginNews().noticeData.push_back(7);
    open(true);
    step(9);
    EXPECT_EQ(shownPicture(), 2);
    // The other picture stays in the shared loader, while those of the notices are not left there.
    EXPECT_TRUE(loader.getResource("other.png") && !loader.getResource("noticeImgs/n2.png"));

    loginNews().noticeData.resize(1);
    EXPECT_THAT(readAll(true), ElementsAre());
}

TEST_F(NoticeTest, EndWithTheirLayerOrTheLogin)
{
    open();
    layer->removeChildren();
    step(5);
    EXPECT_FALSE(notices().needToShow());

    open();
    step(5);
    EXPECT_EQ(shownPicture(), 1);
    // The reset in logIn() takes the open notice away without calling back, so the old caller does
    // not go on in the new login.
    logIn("2026-1-31 9:00:00");
    EXPECT_TRUE(layer->children().empty());
    EXPECT_EQ(calls, 0);
}

class BannerTest : public NewsTest {
protected:
    BannerTest()
    {
        loginNews().LoadingData = {{{"image", "b"}}};
        writePicture("advertisement/b.png", 1);
    }
    LoadingPrograssBar& gauge() const { return *allOf<LoadingPrograssBar>(layer).at(0); }

    AdvertisementManager& banner = loadingBanner();
};

TEST_F(BannerTest, ShowsThePictureOfTheLanguage)
{
    writePicture("advertisement/b_en.png", 2);
    // Korean gets the plain picture, while Japanese, which has none of its own either, gets the
    // English one.
    for (const auto& [language, picture] : {std::pair("ko", 1), {"en", 2}, {"ja", 2}}) {
        gameInfo().language = language;
        // Counts only if the right picture is already on view when the callback comes.
        banner.show(0, true, {this, [&, picture] { calls += shownPicture() == picture; }});
        step(2);
        banner.remove();
    }
    EXPECT_EQ(calls, 3);
}

TEST_F(BannerTest, FollowsItsCallerAndIsNeverThereTwice)
{
    banner.show();
    banner.text("<b>Fetching</b>");
    banner.value(50);
    step(2);
    EXPECT_THAT(wordsIn(layer), ElementsAre("Fetching"));
    EXPECT_EQ(gauge().getValue(), 0);
    // A value above 100 simply fills the gauge.
    banner.value(130);
    wait(2);
    EXPECT_TRUE(gauge().isEnd());

    // Shown again without a remove(): the old views are replaced and the words are gone. The gauge
    // is hidden but runs for two seconds, so it is near 50 after one.
    banner.show(2, false);
    wait(1);
    EXPECT_EQ(layer->children().size(), 3u);
    EXPECT_FALSE(gauge().visible);
    EXPECT_NEAR(gauge().getValue(), 50, 5);
    EXPECT_EQ(allOf<Text>(layer).at(0)->text(), "");

    Account::getInstance().reset.emit();
    EXPECT_TRUE(layer->children().empty());
}

TEST_F(BannerTest, RemovedWhileLoadingItNeverAppears)
{
    banner.show(0, true, done);
    banner.remove();
    step(3);
    EXPECT_TRUE(layer->children().empty() && calls == 0);
}

TEST_F(BannerTest, WithoutItsFileTheWordsAndTheGaugeStandAloneAndWithoutAnEntryNothing)
{
    for (const auto* file : {"missing", "../b"}) {
        loginNews().LoadingData = {{{"image", file}}};
        banner.show(0, true, done);
        step(2);
        banner.text("Fetching");
        banner.value(10);
        EXPECT_THAT(wordsIn(layer), ElementsAre("Fetching"));
        EXPECT_EQ(gauge().getValue(), 10);
        banner.remove();
    }
    loginNews().LoadingData.clear();
    banner.show(0, true, done);
    banner.text("Fetching");
    step(2);
    EXPECT_TRUE(layer->children().empty());
    // The callback comes in all three rounds, even without an entry, so a caller waiting for the
    // banner is not held up.
    EXPECT_EQ(calls, 3);
}

} // namespace
