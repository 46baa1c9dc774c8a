/*
 * Loads whole groups of textures and sounds through the shared resource manager, then checks what
 * is there, what a release takes away and how often callers are called back. Some tests install
 * the sample content, others write just the few files they need. A group is loaded with a callback
 * for its end, and released by a call that must leave pictures already on the stage intact. The
 * sound tests load two audio folders first and then follow the volume of each music through
 * options, pauses and time in the background.
 */
#include "game/resources/gamesound.h"
#include "game/resources/pictures.h"
#include "tests/resources/resourcestest.h"

namespace {

using Groups = ResourcesTest;

TEST_F(Groups, TheSampleContentLoadsWithRisingProgress)
{
    installContent();
    loadCommon();
    std::vector<double> ratios;
    await([&](Callback<> done) { resources().loadMenu(done, {this, [&](double ratio) { ratios.push_back(ratio); }}); });

    ASSERT_FALSE(ratios.empty());
    EXPECT_TRUE(std::ranges::is_sorted(ratios));
    // The menu's share of the progress stops short of 1; its end is told by the other callback.
    EXPECT_LT(ratios.back(), 1);
    for (const char* name : {"start_bg", "loading_gauge", "popup_bg1", "char_01", "keycut_01"}) EXPECT_TRUE(hasTexture(name)) << name;
    EXPECT_TRUE(resources().getLoginMainTitle());
    EXPECT_TRUE(resources().getBackground(ResourceManager::BG_CHAPTER01));
    // An index that has no background, be it 3 or -1, gives an empty result instead of reading
    // past the list.
    EXPECT_FALSE(resources().getBackground(3) || resources().getBackground(-1));
    EXPECT_EQ(log.count("warning"), 0) << testing::PrintToString(log.lines());
}

TEST_F(Groups, EachFeatureFindsItsSamplePicturesAndReleasesThemAll)
{
    using R = ResourceManager;
    // These two loaders take an argument more and no progress, so they are wrapped to fit the
    // table.
    const auto loadTools = [](R& from, Callback<> done, R::Progress) { from.loadToolsResource("A01A00", done); };
    const auto loadChase = [](R& from, Callback<> done, R::Progress) { from.loadBonusGame(3, done); };
    const struct {
        std::function<void(R&, Callback<>, R::Progress)> load;
        void (R::*release)();
        // The first number is the least that must be loaded, the second the exact total left after
        // the release. The total runs on from row to row: the tutorial leaves 5, and the recall
        // adds one, hence 6. Moving those rows changes their numbers.
        size_t count, kept = 0;
    } features[] = {
        {&R::loadLoading, &R::removeLoadingResource, 7},
        {&R::loadStoryMap, &R::removeStoryMap, 5},
        {&R::loadMaking, &R::removeMaking, 19},
        {&R::loadRewardResource, &R::removeRewardResource, 20},
        {&R::loadInvestigation, &R::removeInvestigation, 28},
        {loadTools, &R::removeInvestigation, 7},
        {&R::loadPvPTexture, &R::removePvPTexture, 8},
        {loadChase, &R::removeBonusGame, 14},
        {&R::loadTutorialResource, &R::removeTutorialResource, 12, 5}, // the boxes of the pages stay,
        {&R::loadRecall, &R::removeRecall, 28, 6},                     // and a panel of the recall
    };
    R& all = resources();
    // The features keep their textures in three managers, so the count adds them up and a texture
    // left behind in one of them shows.
    const auto loaded = [&] {
        return all.assets.getTextures("").size() + all.recall.getTextures("").size() + all.bonusGame.getTextures("").size();
    };

    installContent();
    for (const auto& feature : features) {
        SCOPED_TRACE(&feature - features);
        await([&](Callback<> done) { feature.load(all, done, {}); });
        EXPECT_GE(loaded(), feature.count);
        (all.*feature.release)();
        EXPECT_EQ(loaded(), feature.kept);
    }
    int steps = 0;
    await([&](Callback<> done) { all.loadRecall(done, {this, [&] { ++steps; }}); });
    EXPECT_GT(steps, 0) << "of the loading banner's gauge";
    EXPECT_EQ(log.count("warning"), 0) << testing::PrintToString(log.lines());
}

TEST_F(Groups, TheMenuEndsAfterItsFourStepsWithNothingDownloaded)
{
    // No files are installed, so what is measured is the menu's own pacing.
    const double start = loop.now();
    await([](Callback<> done) { resources().loadMenu(done); });
    EXPECT_THAT(loop.now() - start, testing::AllOf(testing::Ge(600), testing::Le(850)));
}

TEST_F(Groups, HalfAnAtlasOfTheLanguageGivesWayToEnglish)
{
    gameInfo().language = "ja";
    putAtlas("textures/1x/terms/termsAll_en", "english");
    // The Japanese atlas has its picture but not its xml. It must be passed over as a whole for
    // the English one, which has both.
    putPicture("textures/1x/terms/termsAll_ja.atf");
    await([](Callback<> done) { resources().loadTerms(done); });
    EXPECT_TRUE(hasTexture("english"));
    // The terms have no release of their own here; they go with the loading group.
    resources().removeLoadingResource();
    EXPECT_FALSE(hasTexture("english"));
}

TEST_F(Groups, TheTitleFallsBackByLanguage)
{
    const Texture korean = engine::makeTexture({1, 1}), english = engine::makeTexture({1, 1});
    resources().assets.addTexture("login_main_title", korean);
    resources().assets.addTexture("login_main_title_en", english);
    // Korean uses the name without a suffix. No Japanese title is registered, so Japanese shares
    // the English one.
    for (const auto& [language, title] : {std::pair{"ko", korean}, {"ja", english}, {"en", english}}) {
        gameInfo().language = language;
        EXPECT_EQ(resources().getLoginMainTitle(), title) << language;
    }
}

TEST_F(Groups, LeavingAChapterReleasesItsToolsButBlanksNothing)
{
    putAtlas("textures/1x/tools/A01A00/A01A00", "lantern");
    putPicture("textures/1x/tools/A01A00/TOOL_A01A00.png");
    putPicture("textures/1x/investigation/bg_move.png");
    await([](Callback<> done) { resources().loadInvestigation(done); });
    await([](Callback<> done) { resources().loadToolsResource("A01A00", done); });
    // The image stays on the stage through the release. Its file is plain white, so a white pixel
    // afterwards proves that the texture is still drawn though the manager no longer lists it.
    root.add(sized(100, 100, image("bg_move")));
    EXPECT_TRUE(hasTexture("lantern") && hasTexture("TOOL_A01A00"));

    // The tools were loaded by a call of their own but are released together with the
    // investigation.
    resources().removeInvestigation();
    EXPECT_FALSE(hasTexture("lantern") || hasTexture("TOOL_A01A00") || hasTexture("bg_move"));
    EXPECT_THAT(picture().pixel(50, 50), IsColour(0xFFFFFF));
}

TEST_F(Groups, EachBonusGameGetsItsOwnFolder)
{
    for (const std::string name : {"ramen", "actionarrow", "num"}) putPicture("textures/1x/bonusgame/" + name + "/" + name + ".png");
    for (const auto& [type, own] : {std::pair{2, "ramen"}, {4, "actionarrow"}, {5, "ramen"}, {6, ""}}) {
        await([type](Callback<> done) { resources().loadBonusGame(type, done); });
        // Two textures are the game's own and the shared "num". Types 2 and 5 share a folder, and
        // type 6 has none and gets nothing, not even "num".
        EXPECT_EQ(resources().bonusGame.getTextures("").size(), *own ? 2 : 0) << type;
        EXPECT_EQ(bool(resources().bonusGame.getTexture(own)), *own != 0) << type;
        resources().removeBonusGame();
    }
}

TEST_F(Groups, OverlappingLoadsAllCallBack)
{
    putPicture("textures/1x/bg/pvpBg2.png");
    int calls = 0;
    const Callback<> count{this, [&] { ++calls; }};
    resources().loadMenu(count);
    resources().loadPvPTexture(count);
    resources().initPvpBg(count);
    resources().initPvpBg(count);
    // The four loads overlap, two of them for the same background, and none may swallow the
    // callback of another.
    wait(2);
    resources().initPvpBg(count);
    // The background is already loaded, yet the fifth callback waits for the next step.
    EXPECT_EQ(calls, 4);
    step();
    EXPECT_EQ(calls, 5);
    EXPECT_TRUE(resources().getPvpBackground(1));
}

TEST_F(Groups, BigPicturesComeOnDemand)
{
    putPicture("textures/1x/char_big/a_2.png");
    putPicture("textures/1x/secret.png");
    // The second request for "a_2" can be met by the first one's texture but is still answered
    // later. The last name points to a file that does exist, one folder up.
    for (const auto& [name, there] : {std::pair{"a_2", true}, {"a_2", true}, {"missing", false}, {"../secret", false}}) {
        std::optional<Texture> answer;
        resources().getCharTexutre(name, {this, [&](Texture texture) { answer = texture; }});
        EXPECT_FALSE(answer);
        ASSERT_TRUE(until([&] { return answer.has_value(); }));
        EXPECT_EQ(bool(*answer), there) << name;
    }
    EXPECT_FALSE(hasTexture("secret"));
}

TEST_F(Groups, AMissingPictureIsLoggedOnce)
{
    // A missing picture gives an empty image, not a null one, so callers can go on using it.
    // Asking again adds no second line to the log.
    EXPECT_EQ(image("nothing")->width(), 0);
    EXPECT_FALSE(texture("nothing"));
    EXPECT_EQ(log.count("nothing"), 1);
}

class Sounds : public GameTest {
protected:
    Sounds()
    {
        for (const char* name : {"bgm", "effect"}) resources().assets.enqueue(content / "storage/assets/audio" / name);
        bool loaded = false;
        // Loading goes on after this call; a ratio of 1 marks the end.
        resources().assets.loadQueue({this, [&](double ratio) { loaded = ratio == 1; }});
        EXPECT_TRUE(until([&] { return loaded; }));
    }

    GameSound& sound() { return GameSound::getInstance(); }
    double clickVolume() { return sound().effectSound(GameSound::SOUND_CLICK)->volume(); }
};

TEST_F(Sounds, TheSameMusicGoesOnAndAnotherReplacesIt)
{
    const auto menu = sound().playGameBgm("menu");
    EXPECT_EQ(sound().playGameBgm("menu"), menu);
    const auto ready = sound().playGameBgm("readyChapter");
    EXPECT_FALSE(menu->playing());
    EXPECT_TRUE(ready->playing());

    // An unknown name gives nothing, but the music that was playing stops all the same.
    EXPECT_FALSE(sound().playGameBgm("unknown") || sound().effectSound("unknown"));
    EXPECT_FALSE(ready->playing());
}

TEST_F(Sounds, MusicComesBackSofterAfterAPause)
{
    const auto music = sound().playGameBgm("menu");
    EXPECT_DOUBLE_EQ(music->volume(), 0.76);
    gameBgmSoundVolume(0);
    EXPECT_EQ(music->volume(), 0);
    gameBgmSoundResume();
    gameInfo().isBgmSound(true); // no change
    // 0.438976 is 0.76 three times multiplied, while the start was at 0.76 alone. Setting the
    // option to the value it already has must not bring back the louder start.
    EXPECT_DOUBLE_EQ(music->volume(), 0.438976);
}

TEST_F(Sounds, OptionsCountFromBeforeTheFirstSound)
{
    gameInfo().isBgmSound(false);
    gameInfo().isEffectSound(false);
    const auto music = sound().playGameBgm("menu");
    // Neither resuming nor returning to the game may override an option that is off.
    gameBgmSoundResume();
    sound().returnGame();
    EXPECT_EQ(music->volume(), 0);
    EXPECT_EQ(clickVolume(), 0);

    gameInfo().isBgmSound(true);
    gameInfo().isEffectSound(true);
    EXPECT_DOUBLE_EQ(music->volume(), 0.76);
    EXPECT_EQ(clickVolume(), 1);
}

TEST_F(Sounds, TheBackgroundIsSilent)
{
    const auto music = sound().playGameBgm("menu"), second = sound().playMenuOst("readyChapter", 0, 3);
    // While one piece is playing here, a second request gives back that piece, and the index stays
    // at 3.
    EXPECT_EQ(sound().playMenuOst("menu", 0, 4), second);
    EXPECT_EQ(sound().ostIndex, 3);
    gameBgmSoundVolume(0.5);
    sound().exitGame();
    EXPECT_EQ(music->volume() + second->volume(), 0);
    EXPECT_EQ(clickVolume(), 0);
    const auto startedThere = sound().playGameBgm("readyChapter");
    EXPECT_EQ(startedThere->volume(), 0);
    // In the background a new volume is remembered but not heard. On return it counts: 0.5 times
    // 0.76 is 0.38.
    gameBgmSoundVolume(0.5);
    EXPECT_EQ(startedThere->volume(), 0);
    sound().returnGame();
    EXPECT_DOUBLE_EQ(second->volume(), 0.76);
    EXPECT_DOUBLE_EQ(startedThere->volume(), 0.38);
    // The click was at full volume before; a return to the game leaves it at 0.76.
    EXPECT_DOUBLE_EQ(clickVolume(), 0.76);
}

} // namespace
