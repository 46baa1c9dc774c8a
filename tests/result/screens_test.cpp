/*
 * Plays the screens after a chapter in the running game: the three boxes, the page of rewards, the
 * recall feed and the small panels. A test opens the result scene with a made-up server reply, or
 * puts one page on top of the stage, then drives it with short scripts of taps and waits. Between
 * scripts it reads the objects on the stage directly. The chapter run, the catalogue and the
 * player's data are shared with the game, so they are set before the screen that reads them is
 * built.
 */
#include "game/base/scenes.h"
#include "game/cards/chapterrewardslots.h"
#include "game/cards/iteminbox.h"
#include "game/guide/texts.h"
#include "game/menu/menupagecontroller.h"
#include "game/player/chapterrun.h"
#include "game/player/playerdatamanager.h"
#include "game/progress/chapterinfomanager.h"
#include "game/result/boxes/rewardbox.h"
#include "game/result/recall/recallfeed.h"
#include "game/result/summary/resultpanels.h"
#include "game/result/summary/rewardpage2.h"
#include "tests/support/playtest.h"

namespace {

using testing::ElementsAre;

class ResultScreens : public PlayTest {
protected:
    ResultScreens() { play("member\nserver level 10\nhome"); }

    void openBoxes(const char* reply)
    {
        // The reply does not name the chapter, so the run must hold it before the scene opens.
        run().nowChapterInfo = catalogue().getChapterInfoModelByIdx(0);
        changeScreen({.id = SceneInfo::SCENE_CHAPTER_RESULT, .param = json::parse(reply), .bRefresh = true});
        game.step();
    }
    // Sorted by the place on the stage, so that index 0 is the leftmost whatever order the search
    // gives.
    template <class T> static std::vector<T*> fromTheLeft()
    {
        auto found = screen::all<T>();
        std::ranges::sort(found, {}, [](const T* one) { return one->toStage({}).x; });
        return found;
    }
    static std::vector<std::string> rewardsShown()
    {
        std::vector<std::string> types;
        for (const ItemInBox* reward : fromTheLeft<ItemInBox>()) types.push_back(reward->type);
        return types;
    }
    template <class T> static Ref<T> onTop(Ref<T> object) { return engine::stage().root->add(std::move(object)); }
};

TEST_F(ResultScreens, WhicheverBoxIsPickedHoldsThePrize)
{
    play("clear 0"); // so that the server has one more pick to sell
    openBoxes(R"({"gameInfo": {"userGold": 300, "gacha": "char:55:0", "secGacha": "item:27"}})");
    game.wait(1);
    // The touch begins on the third box and is cancelled before it ends, which must not count as a
    // pick.
    engine::stage().touch(0, Touch::Began, {1030, 400});
    engine::stage().cancelTouches();
    game.wait(2);
    EXPECT_THAT(rewardsShown(), ElementsAre()) << "a touch that was taken away picks nothing";

    // The tap on the left box comes after the pick and must change nothing. The first prize lies
    // in the third box, the one picked, and the other two are opened beside it.
    play("tap box 3\ntap 250 400\nuntil text Button:64\nshot rare.png");
    EXPECT_THAT(rewardsShown(), ElementsAre("item", testing::_, "char"));
    // The middle one is drawn at random, so its kind is noted to be found again after the second
    // pick.
    const std::string unwon = rewardsShown()[1];
    EXPECT_EQ(fromTheLeft<RewardBox>()[2]->x, 1020);

    play("press resultSecondGacha\nuntil no button resultSecondGacha\nwait 1");
    EXPECT_THAT(rewardsShown(), ElementsAre());
    play("tap 800 400\nuntil text Button:8");
    // The middle box is picked this time and holds the second prize, while the reward that was not
    // won has moved to the left.
    EXPECT_THAT(rewardsShown(), ElementsAre(unwon, "item"));
    play("tap Button:8\nuntil text Button:79\nshot three.png");
    // The last page shows what was received: the gold and both prizes, without the one that was
    // not won.
    EXPECT_THAT(rewardsShown(), ElementsAre("gold", "char", "item"));

    std::string described;
    Owner listener;
    const auto slot = screen::all<ChapterRewardItemSlot_forResult>().at(0);
    slot->described.on(&listener, [&](const auto& tap) { described = tap.rewardName; });
    game.tap(slot->toStage({65, 65}));
    EXPECT_EQ(described, ItemDataManager::getInstance().getItemName(27));
}

TEST_F(ResultScreens, AReplyThatTellsLittleGivesAPageWithLessOnIt)
{
    // One reply has nothing at all. The other has negative gold, a card that does not exist and
    // experience of the wrong type.
    for (const char* reply : {"null", R"({"gameInfo": {"userGold": -50, "gacha": "char:9999:0", "charExp": []}})"}) {
        openBoxes(reply);
        play("tap box 1\ntap Button:8\nuntil text Button:79\nexpect no text Menu:335\nshot empty.png");
        EXPECT_EQ(fromTheLeft<ItemInBox>().at(1)->children().size(), 1) << "its light alone";
    }
    // Even when the server's answer to the finished quest is wrong, the player gets through to the
    // next scene.
    play("server wrong next on quest/post\nclear 0\ntap box 1\ntap Button:8\ntap Button:79\nuntil scene 1");
}

TEST_F(ResultScreens, TheWaysOnDependOnTheChapterAndItsEnding)
{
    std::optional<SceneChangeParams> asked;
    Owner listener;
    Navigation::getInstance().changeScreen.on(&listener, [&](const SceneChangeParams& params) { asked = params; });
    const auto mayGoOn = [&](int number, int ending) {
        run().clearCode = ending;
        // Four entries with one of them twice give three notices.
        const Json rates = json::parse(R"({"RewardData": ["rewardDate1", "rewardDate2", "rewardDate3", "rewardDate1"]})");
        const auto page = onTop(make<RewardPage2>(catalogue().getChapterInfoModelByIdx(number), Json(), receivedRewards({}, 1), rates));
        EXPECT_EQ(screen::all<ChapterObjectiveAchievementNoti>().size(), 3);
        play("shot notices.png");
        const bool live = screen::reachText(buttonText(80)).has_value();
        // Taken away again, or the next call would count this page's notices too.
        page->remove();
        return live;
    };
    EXPECT_TRUE(mayGoOn(0, 1));
    EXPECT_FALSE(mayGoOn(0, 2));
    EXPECT_FALSE(mayGoOn(4, -1)) << "the last";

    // The catalogue hands out read-only chapters, so the const is cast away to give the next one a
    // price. With a price, the way on leads to the story map.
    const auto priced = std::const_pointer_cast<ChapterInfoModel>(catalogue().getChapterInfoModelByIdx(1));
    priced->openPrice = 1000;
    play("clear 0\ntap box 1\ntap Button:8\ntap Button:80\nuntil scene 1");
    ASSERT_TRUE(asked && asked->menuPageData);
    EXPECT_EQ(asked->menuPage, MenuPageInfo::STORYMAP_PAGE);
    // The popup can be awaited only if the menu has that page.
    if (menu().factory.knows(MenuPageInfo::STORYMAP_PAGE)) play("until popup mainchapter_open_popup");
}

TEST_F(ResultScreens, TheFeedTypesTicksOffAndStartsOver)
{
    // The line of type 7 is dropped, so three lines give two children.
    const auto line = [](int type, const char* content) { return RecallModel{"", "", "", "", type, "nobody", content}; };
    const auto feed = onTop(make<RecallFeed>(std::vector{line(1, "안개 <b>!</b>"), line(7, "skipped"), line(0, "one|two")}));
    const auto first = feed->children().at(0), last = feed->children().at(1);
    ASSERT_EQ(feed->children().size(), 2);

    // The text is typed letter by letter: the first one is there and the second is not yet.
    play("until text \"안\"\nexpect no text \"안개\"");
    EXPECT_EQ(first->y + first->height() / 2, 185);
    game.step(2);
    play("expect text \"안개\"");
    ASSERT_TRUE(game.until([&] { return last->alpha == 1; }, 5));
    EXPECT_NEAR(last->y + last->height() / 2, 185, 1);
    // When the next line is fully shown in the middle, at 185, the one before has dimmed to 0.3.
    EXPECT_NEAR(first->alpha, 0.3, 1e-9);
    ASSERT_TRUE(game.until([&] { return last->ended(); }, 5));
    // Starting over must not add lines to those already there.
    EXPECT_EQ(feed->children().size(), 2);
}

TEST_F(ResultScreens, TimesAndLevelsReadAsTheyShould)
{
    const auto words = [](const Container& panel) {
        std::string all;
        for (const auto& child : panel.children())
            if (const auto* text = dynamic_cast<const Text*>(child.get())) all += text->text();
        return all;
    };
    // Minutes appear from 60 seconds on and never turn into hours: 6005 is 100 times 60 and 5.
    for (const auto& [seconds, shown] : {std::pair(59, "59sec"), {60, "01min00sec"}, {6005, "100min05sec"}})
        EXPECT_EQ(words(*make<PlayTimePanel>(seconds)), shown);

    player().userData.level(UserData::USER_MAX_LEVEL);
    const auto panel = make<UserInfoPanel_forResult>();
    // The panel's texts are joined without a gap, here "Lv.35" and "0%". The word MAX comes only
    // with the next update of the player's data.
    EXPECT_EQ(words(*panel), "Lv.350%");
    player().userData.update();
    EXPECT_EQ(words(*panel), "Lv.MAX0%");
}

} // namespace
