/*
 * Fills a test-owned storage folder with small files, asks for them by name through the cache, the
 * loader and the runtime atlas, and checks what comes back and what is kept. A load is asked for
 * first and answered in a later step of the loop, so the tests set up files, ask, step or wait,
 * and then look. The loader is a single shared instance that keeps resources by name, while each
 * atlas test has its own atlas with pages that fill up. Broken input is part of the material: a
 * bad file must still bring an answer.
 */
#include "game/base/display.h"
#include "game/resources/assetcache.h"
#include "game/resources/dynamictexturemanager.h"
#include "game/resources/particlemanager.h"
#include "game/resources/resourceloader.h"
#include "tests/resources/resourcestest.h"

using testing::ElementsAre;

namespace {

using Cache = ResourcesTest;

TEST_F(Cache, NoNameLeadsOutOfTheFolder)
{
    const engine::Path outside = storage.write("records/secret", "mine");
    // Three ways out: climbing at once, climbing after entering a folder ("a/../../records/secret"
    // comes down to "../records/secret"), and an absolute path.
    for (const std::string& name : {std::string("../records/secret"), std::string("a/../../records/secret"), outside.string()}) {
        std::optional<bool> loaded;
        ResourceLoader::getInstance().loadResource(name, {this, [&](const Resource& resource) { loaded = resource.isSuccess; }});
        EXPECT_FALSE(AssetCache::resolve(name) || AssetCache::exists(name));
        // Removing must refuse the name as well; the last line of the test reads the outside file
        // to prove it.
        AssetCache::remove(name);
        ASSERT_TRUE(until([&] { return loaded.has_value(); }));
        EXPECT_FALSE(*loaded) << name;
    }
    EXPECT_EQ(engine::readFile(outside), "mine");
}

TEST_F(Cache, FindsAndRemovesByStorageName)
{
    put("data/a.zkd", "rows");
    EXPECT_TRUE(AssetCache::exists("data/a.zkd"));
    EXPECT_TRUE(AssetCache::remove("data/a.zkd"));
    EXPECT_FALSE(AssetCache::exists("data/a.zkd"));
}

TEST_F(Cache, OnlyJapaneseFallsBackToTheEnglishPicture)
{
    // For "a" Japanese takes a_en.png although a.png exists, while Korean, with no a_ko.png, goes
    // to a.png and not to the English one. For "b" there is no English picture, so Japanese ends
    // on b.png.
    for (const char* name : {"a.png", "a_en.png", "b.png", "b_ko.png"}) put(name, "");
    for (const auto& [language, stem, chosen] :
         {std::tuple{"ja", "a", "a_en.png"}, {"ko", "a", "a.png"}, {"ko", "b", "b_ko.png"}, {"ja", "b", "b.png"}}) {
        gameInfo().language = language;
        EXPECT_EQ(AssetCache::localizedPicture(stem), chosen);
    }
}

class Loader : public ResourcesTest {
protected:
    void ask(const std::string& name, std::optional<int> priority = {})
    {
        loader.loadResource(name, {this, [this, name](const Resource& r) { answers.push_back(r.isSuccess ? name : "no " + name); }},
                            {priority});
    }

    ResourceLoader& loader = ResourceLoader::getInstance();
    std::vector<std::string> answers;
};

TEST_F(Loader, OptionsRenameWhatIsKeptShowItAndStandInForAProfilePicture)
{
    putPicture("a.png", 7, 3);
    put("face.png", "<html>");
    loader.loadResource("a.png", {}, {.cdnIndex = "mine"});
    loader.loadResource("face.png", {}, {.type = LoadOptions::TYPE_PROFILE_IMAGE});
    ASSERT_TRUE(until([this] { return loader.getResource("mine") && loader.getResource("face.png"); }));
    EXPECT_FALSE(loader.getResource("a.png"));
    EXPECT_EQ(loader.getResource("face.png")->picture->width(), 32);
    EXPECT_FALSE(AssetCache::exists("face.png")) << "the next download brings it again";

    const auto frame = make<Container>();
    // No file is called "mine", so the picture can only come from the resource kept under that
    // name. It is in the container before the call returns, without a step.
    loader.loadResource("mine", {}, {.container = frame});
    EXPECT_EQ(frame->width(), 7);
}

TEST_F(Loader, KeepsWhatItLoadedAndStillAnswersLater)
{
    // The extension is in capitals and must still be read as a picture, while "rules" has none and
    // is kept as plain bytes.
    putPicture("a.PNG", 7, 3);
    put("rules", "text");
    ask("a.PNG");
    ask("rules");
    step();
    EXPECT_EQ(loader.getResource("a.PNG")->picture->width(), 7);
    EXPECT_EQ(loader.getResource("rules")->bytes, "text");

    // With the file gone, a success can only come from the kept resource. Even then the caller is
    // not answered inside its own call but in the next step.
    AssetCache::remove("rules");
    answers.clear();
    ask("rules");
    EXPECT_TRUE(answers.empty());
    step();
    EXPECT_THAT(answers, ElementsAre("rules"));
}

TEST_F(Loader, GivesUpOnMissingAndDamagedFiles)
{
    put("damaged.png", "no picture");
    ask("missing.png");
    ask("damaged.png");
    step();
    // A missing file is given up in the first step. A damaged one is tried again first, so its
    // answer comes later, and its several tries leave one line in the log.
    EXPECT_THAT(answers, ElementsAre("no missing.png"));
    wait(1);
    EXPECT_THAT(answers, ElementsAre("no missing.png", "no damaged.png"));
    EXPECT_FALSE(loader.getResource("damaged.png"));
    EXPECT_EQ(log.count("damaged.png"), 1);
}

TEST_F(Loader, TriesAnUnreadableFileAgain)
{
    put("a.png", "half");
    ask("a.png");
    // The first try has to meet the half file before the good one replaces it, or no second try
    // would be tested.
    loop.settle(patience);
    putPicture("a.png");
    wait(1);
    EXPECT_THAT(answers, ElementsAre("a.png"));
}

TEST_F(Loader, StartsOverOnceForAFileThatMayGoToItsOrigin)
{
    for (const bool toOrigin : {false, true}) {
        put("a.png", "half");
        loader.loadResource("a.png", {}, {.toOrigin = toOrigin});
        int steps = 0;
        // The condition counts its own calls until the loader has given up and removed the file.
        // Three tries make 6 and five make 10, and the integer division forgives one call more.
        ASSERT_TRUE(until([&] { return ++steps, !AssetCache::exists("a.png"); }));
        EXPECT_EQ(steps / 2, toOrigin ? 5 : 3) << "a try takes two steps";
    }
}

TEST_F(Loader, LoadsFiveAtATimeAndTheUrgentOnesFirst)
{
    // Four places stay taken by files that are tried again and again, so the rest pass through the fifth one by one.
    for (const char* name : {"1.png", "2.png", "3.png", "4.png"}) {
        put(name, "damaged");
        loader.loadResource(name);
    }
    for (const char* name : {"first", "plain", "a.xml", "b.xml", "c.mp3"}) put(name, "");
    // "first" gets the free fifth place because it is asked for first. The others wait and are
    // taken by kind, not by order of asking: the two xml files, then the mp3, then the plain name.
    for (const char* name : {"first", "plain", "a.xml", "c.mp3", "b.xml"}) ask(name);
    int completions = 0, failures = 0;
    std::vector<double> shares;
    loader.failed.on(this, [&] { ++failures; });
    loader.mainQueueProgress.on(this, [&](double share) { shares.push_back(share); });
    loader.mainQueueComplete.on(this, [&] { ++completions; });
    wait(1);
    EXPECT_THAT(answers, ElementsAre("first", "a.xml", "b.xml", "c.mp3", "plain"));
    EXPECT_EQ(completions, 1);
    EXPECT_EQ(failures, 4);
    // Four failures and five successes each report a share, so a failed file also moves the
    // progress on and the last share is still 1.
    ASSERT_EQ(shares.size(), 9);
    EXPECT_TRUE(std::ranges::is_sorted(shares) && shares.back() == 1);
}

TEST_F(Loader, ReleasingLeavesNobodyWaitingAndOtherFoldersAlone)
{
    for (const char* name : {"a/same", "b/same", "later"}) put(name, "alike");
    ask("a/same");
    ask("b/same");
    // The removal comes while the file is on its way. Its caller is still told of success, but
    // nothing is kept, and the file of the same name in the other folder stays.
    loader.removeResource("a/same");
    step();
    EXPECT_FALSE(loader.getResource("a/same"));
    EXPECT_TRUE(loader.getResource("b/same"));

    ask("later");
    loader.removeAllResource();
    step();
    EXPECT_THAT(answers, testing::UnorderedElementsAre("a/same", "b/same", "later"));
    EXPECT_FALSE(loader.getResource("b/same") || loader.getResource("later"));
}

class RuntimeAtlas : public ResourcesTest {
protected:
    void draw(const std::string& name)
    {
        await([&](Callback<> done) { atlas->draw(name, done); });
    }

    // Optional, so that a test can destroy the atlas from inside one of its own callbacks.
    std::optional<DynamicTextureManager> atlas{"pages/"};
};

TEST_F(RuntimeAtlas, PacksPicturesSideBySideAndKeepsThemThroughALostContext)
{
    putPicture("pages/red.png", 100, 50, 0xFFFF0000);
    putPicture("pages/green_en.png", 100, 50, 0xFF00FF00);
    draw("red");
    draw("green");
    // Each picture takes one pixel more on every side: 100 by 50 becomes 102 by 52, and the second
    // starts at x 102.
    EXPECT_EQ(atlas->getTextureRect("red"), (Rect{0, 0, 102, 52}));
    EXPECT_EQ(atlas->getTextureRect("green"), (Rect{102, 0, 102, 52}));

    root.add(make<Image>(atlas->picture("green")));
    const engine::Bitmap shown = picture();
    EXPECT_THAT(shown.pixel(50, 25), IsColour(0x00FF00));
    // The shown picture is 100 wide without the border, so the pixel at 101 must be background.
    EXPECT_THAT(shown.pixel(101, 25), IsColour(0x000000));

    // The listener destroys the atlas while it is reporting the restored context. The image on the
    // stage has to keep its texture and colour after that.
    atlas->context_restore.on(this, [this] { atlas.reset(); });
    engine::Application::getInstance().recreateContext();
    EXPECT_FALSE(atlas);
    EXPECT_THAT(picture().pixel(50, 25), IsColour(0x00FF00));
}

TEST_F(RuntimeAtlas, OpensANewPageWhenTheLastIsFull)
{
    // 62 and the border make 64, which fills the page exactly, so even a picture of one pixel
    // needs a new page and starts at its corner.
    atlas.emplace("pages/", 64, 64);
    EXPECT_TRUE(atlas->drawTexture("full", {62, 62}));
    EXPECT_TRUE(atlas->drawTexture("tiny", {1, 1}));
    EXPECT_NE(atlas->getTexture("full"), atlas->getTexture("tiny"));
    EXPECT_EQ(atlas->getTextureRect("tiny"), (Rect{0, 0, 3, 3}));
}

TEST_F(RuntimeAtlas, AnswersForPicturesThatItCannotTake)
{
    // With its border this one would need 2049 pixels, more than a page of the default size takes.
    putPicture("pages/wide.png", 2047, 1);
    put("pages/damaged.png", "<html>");
    for (const char* name : {"wide", "missing", "damaged"}) {
        draw(name);
        EXPECT_FALSE(atlas->picture(name));
        EXPECT_EQ(log.count(name), 1);
    }
    EXPECT_FALSE(AssetCache::exists("pages/damaged.png")) << "the next download brings it again";
}

TEST_F(RuntimeAtlas, ASecondRequestWaitsForTheFirstAndMayEndTheAtlas)
{
    putPicture("pages/a.png");
    std::vector<bool> there;
    atlas->draw("a", {this, [&] { there.push_back(atlas->contain("a")); }});
    // The second request comes while the first is still loading. Both are answered in the same
    // step, and the atlas must not be used after the second callback has destroyed it.
    atlas->draw("a", {this, [&] {
                          there.push_back(atlas->contain("a"));
                          atlas.reset();
                      }});
    step();
    EXPECT_THAT(there, ElementsAre(true, true));
}

using Particles = ResourcesTest;

TEST_F(Particles, LeaveTheScreenAsItIs)
{
    ParticleManager& particles = ParticleManager::getInstance();
    particles.view = make<Container>();
    particles.startParticleSystem(1, {10, 10}, 0.1, {this, [] { ADD_FAILURE(); }});
    particles.moveParticle({20, 20});
    // Twice the 0.1 passed in, so a callback due after that time would have failed the test by
    // now.
    wait(0.2);
    EXPECT_FALSE(particles.isWorking());
    EXPECT_TRUE(particles.view->children().empty());
    particles.removeView();
}

} // namespace
