/*
 * Plays the offers for locked chapters from the popup to the server's account, with too little
 * gold, the exact price, refusals and keys. The cases set the server's gold or keys through home,
 * open an offer from a map node or with the offer command, and then compare the popups, the shop
 * tab reached and the balance left.
 */
#include "game/base/formatting.h"
#include "game/base/gameinfo.h"
#include "game/storymap/offers/mainchapteropenpopup.h"
#include "game/ui/popupmanager.h"
#include "tests/storymap/storymaptest.h"

namespace {

using Offers = StoryMapTest;

TEST_F(Offers, ASideStoryIsPaidOnceAndAnnouncesItselfOnce)
{
    home("server gold 2999");
    play("press story_stance_button\ntap chapter 17\npress resultSecondGacha\nexpect text Menu:52\npress cancle_button");
    play("press resultSecondGacha\npress ok_button\nexpect no popup\nexpect no call subChapter");
    EXPECT_EQ(shopTab(), ShopType::COIN_SHOP);
    play("back\nuntil chapter 0 open\nexpect no popup");

    home("server gold 3000");
    // The first press meets a refusal and leaves the offer standing, so a second press can pay;
    // the title appears only 0.5 to 1.2 seconds after the announcement is confirmed.
    play("press story_stance_button\ntap chapter 17\nserver code -9\npress resultSecondGacha\nwait 1\nexpect popups 1");
    play("press resultSecondGacha\nuntil text \"has opened\"\nexpect no button cancle_button\nwait 2\npress ok_button");
    play("wait 0.5\nexpect no text \"Late Edition\"\nwait 0.7\nexpect text \"Late Edition\"\nexpect account gold 0\nexpect in step");
    play("tap chapter 17\nexpect page 16\nback\nuntil chapter 17 open\nexpect no text \"has opened\"");

    play("tap chapter 18\nserver code -2\npress resultSecondGacha\nuntil text Error:8\nexpect popups 1\nback");
    play("tap chapter 18\nserver code -7\npress resultSecondGacha\nuntil text Menu:76\npress ok_button");
    EXPECT_EQ(shopTab(), ShopType::CUBIC_SHOP);
    EXPECT_EQ(game.account().subChapters.size(), 1u);

    installSheet("Chapter_Sell", {});
    play("back\ntap chapter 18\nexpect no popup");
}

TEST_F(Offers, AMainChapterIsOfferedAgainAfterTheShopAndOpenedForGoldOrAKey)
{
    home("server gold 999");
    play("offer 2\nexpect text \"A stronger card sees more.\"\npress resultSecondGacha\nexpect popups 1\npress ok_button");
    EXPECT_EQ(shopTab(), ShopType::COIN_SHOP);
    EXPECT_THAT(events, Contains("chapter_gold_enter"));
    // The offer returns from the shop by itself, but once closed it must not come back after a
    // visit to another page.
    play("back\nexpect popup mainchapter_open_popup\npress close_button\nopen page 7\nback\nwait 0.5\nexpect no popup");

    home("server gold 1000");
    play("offer 2\nuntil chapter 0 open\nserver code -4\npress resultSecondGacha\nwait 1\nexpect popups 1");
    EXPECT_FALSE(chapterProgress().findMainChapter(2));
    play("press resultSecondGacha\nuntil page 16\nexpect no popup\nexpect account gold 0\nexpect in step");
    EXPECT_TRUE(chapterProgress().findMainChapterFromKey(2) && game.account().chapters.at(2).keyUsed);
    play("offer 3\nexpect text \"1,500\"");

    home("server keys 1");
    play("offer 3\nexpect text \"1 held\"\npress chapter_buy_key\nuntil page 16");
    EXPECT_EQ(std::pair(run().nowChapterInfo->idx, player().userData.key()), std::pair(3, 0));
    play("offer 17\nexpect no popup");
}

TEST_F(Offers, ThePriceIsShownCutButAskedInFullAndNoonBringsKeys)
{
    home("server gold 151");
    installChapters({"A01A000,1,63:101"});
    UserData& user = player().userData;
    user.chapterOpenPrice = 0;
    user.openMultiple(1);
    // The multiple raises 101 to 151.5, which is shown cut as 151, so 151 gold seems enough and
    // yet falls short.
    play("offer 0\nexpect text \"151\"\npress resultSecondGacha\nexpect text Menu:52\nexpect no call shop/chapter\nback");

    // The last reply came at eleven, and it is two seconds to noon.
    auto& loop = engine::Loop::getInstance();
    std::tm noon = localDate(loop.unixTime());
    noon.tm_mday += 1;
    noon.tm_hour = 12;
    noon.tm_min = noon.tm_sec = 0;
    // One step at this rate lasts the milliseconds from now to two seconds before noon, so the
    // clock jumps there without playing the hours; the former rate returns afterwards.
    const double rate = std::exchange(loop.frameRate, 1000 / (localTime(noon) - 2000 - loop.unixTime()));
    loop.step();
    loop.frameRate = rate;
    gameInfo().setGameSertverTime(localTime(noon) / 1000 - 3600);
    // After 1.2 seconds it is still before noon and gold is asked; past noon the key's button
    // replaces it while the offer stays open.
    play("offer 0\nwait 1.2\nexpect button resultSecondGacha\nuntil button chapter_buy_key 2\nexpect no button resultSecondGacha");
}

} // namespace
