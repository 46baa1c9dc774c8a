/*
 * Checks the rules behind the result screens without showing any: which rewards a server reply
 * puts into the boxes, how the experience gauge runs to its end, and what a recall costs. Replies
 * are parsed from text and turned into reward entries. The gauge is stepped frame by frame from an
 * old card to a new one. Nearly everything is a table of cases.
 */
#include "game/guide/chapterinfo.h"
#include "game/player/recallprice.h"
#include "game/result/rewardentry.h"
#include "game/result/summary/expfill.h"
#include "tests/support/guide.h"
#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;

class ResultRules : public testing::Test {
protected:
    // The rules look things up in the guide, so it has to be loaded before a test begins.
    ResultRules() { loadSampleGuide(); }

    static CharData cardAt(int level, double exp)
    {
        CharData card;
        card.level(level);
        card.experience(exp);
        return card;
    }

    Services services;
};

TEST_F(ResultRules, TheFirstBoxHoldsTheItemOrElseTheCardOrElseWhatTheTextSays)
{
    // The prize text needs three parts, so "item:15" alone gives an empty entry. A separate item
    // wins over a card even with code 0, and a card wins over gold. Fields of the wrong type count
    // as absent.
    const std::pair<const char*, RewardEntry> cases[] = {
        {R"({"gameInfo": {"gacha": "item:15:0"}})", {"item", 15}},
        {R"({"gameInfo": {"gacha": "item:15"}})", {}},
        {R"({"gameInfo": {"gacha": "gold:9"}, "userCharInfo": {"charCode": "4", "Grade": 1, "Upgradeable": 3}})", {"char", 4, 1, 3}},
        {R"({"gameInfo": {"gacha": "gold:9:0"}, "userCharInfo": {"charCode": 4}, "userItemInfo": {"itemCode": 0}})", {"item", 0}},
        {R"({"gameInfo": [], "userItemInfo": 3})", {}},
    };
    for (const auto& [reply, first] : cases) EXPECT_EQ(boxRewards(json::parse(reply), {})[0], first) << reply;
}

TEST_F(ResultRules, OnlyWhatWasPickedIsReceived)
{
    // Gold and the first prize are received after one pick, the second prize only after two.
    // Unlike the first, it is read from a text of two parts.
    const Json reply = json::parse(R"({"gameInfo": {"userGold": 250, "gacha": "char:4:0", "secGacha": "item:7"}})");
    const RewardEntry gold{"gold", 250}, first{"char", 4}, second{"item", 7};
    EXPECT_THAT(receivedRewards(reply, 1), ElementsAre(gold, first));
    EXPECT_THAT(receivedRewards(reply, 2), ElementsAre(gold, first, second));
}

TEST_F(ResultRules, TheThirdBoxShowsWhatTheChapterCouldHaveGiven)
{
    const auto shown = [](std::vector<std::string> items, std::vector<std::string> cards) {
        ChapterInfoModel chapter;
        std::tie(chapter.itemRewardList, chapter.charRewardList) = std::tie(items, cards);
        std::set<std::string> seen;
        // The third box is drawn at random, so it is drawn often enough to see every kind that can
        // turn up.
        for (int i = 0; i < 500; ++i) {
            const RewardEntry entry = boxRewards({{"gameInfo", {{"userGold", 300}}}}, chapter)[2];
            // A won sum of 300 allows gold from 200 to 399. Other sums would keep their number and
            // break the comparison.
            seen.insert(entry.itemType == "gold" && entry.code >= 200 && entry.code < 400 ? "gold" : concat(entry.itemType, entry.code));
        }
        return seen;
    };
    // A -1 also shuts out the codes after it: card 5 never turns up here, nor item 2 in the next
    // case. The unknown 9999 is left out too.
    EXPECT_THAT(shown({"1", "2"}, {"4", "-1", "5"}), ElementsAre("char4", "gold", "item1", "item2"));
    EXPECT_THAT(shown({"-1", "2"}, {"4"}), ElementsAre("char4", "gold"));
    EXPECT_THAT(shown({"9999"}, {}), ElementsAre("gold"));
}

TEST_F(ResultRules, TheGaugeEndsOnWhatTheServerSaidAndNeverPassesIt)
{
    const struct {
        int level, exp, gain, endLevel, endExp;
    } cases[] = {
        {1, 0, 40, 1, 40},   {2, 18, 200, 3, 128}, {1, 0, 500, 5, 40},  {5, 20, 0, 5, 20},
        {2, -10, 40, 2, 30}, {3, 50, -5, 4, 0},    {2, 10, 900, 2, 30}, {29, 4670, 40, 30, 30},
    };
    for (const auto& one : cases) {
        // The gain may disagree with the new card, and the card wins: from level 2 with 10, a gain
        // of 900 still stops at level 2 with 30. Negative values must end on the target as well.
        ExpFill fill(cardAt(one.level, one.exp), cardAt(one.endLevel, one.endExp), one.gain);
        // The end has to be reached within 61 steps, and no step on the way may show a level above
        // the last.
        for (int frame = 0; frame < 61; ++frame) {
            fill.step();
            ASSERT_LE(fill.level(), one.endLevel);
        }
        EXPECT_EQ(std::pair(fill.level(), fill.exp()), std::pair(one.endLevel, double(one.endExp))) << "from level " << one.level;
    }
}

TEST_F(ResultRules, TheGaugeTicksEverySixPercent)
{
    // A gain of 13 percent passes 6 and 12, which makes two ticks; 3 percent passes none.
    for (const auto& [percent, ticks] : {std::pair(0, 0), {3, 0}, {13, 2}}) {
        const int gain = int(std::ceil(cardAt(20, 0).totalExp() * percent / 100));
        ExpFill fill(cardAt(20, 0), cardAt(20, gain), gain);
        int heard = 0;
        for (int frame = 0; frame < 90; ++frame) heard += fill.step();
        EXPECT_EQ(heard, ticks) << percent;
    }
}

TEST(RecallPrice, RisesJustAfterEachStep)
{
    // A limit still belongs to the lower price: 60 seconds cost 1 ticket and 61 cost 2, 21600 cost
    // 9 and 21601 cost 10.
    for (const auto& [seconds, tickets] : {std::pair(0, 1), {60, 1}, {61, 2}, {600, 4}, {21600, 9}, {21601, 10}})
        EXPECT_EQ(recallTicketPrice(seconds), tickets) << seconds;
}

} // namespace
