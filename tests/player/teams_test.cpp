/*
 * Checks teams of three cards, from the server's rows to their worth in a fight. Rows are seated
 * by their order fields, worn items are handed to their cards, and another player's cards are
 * grown from the guide's numbers. The later tests match a team against the party rules, apply the
 * bonus to the fight value and check the price of a streak.
 */
#include "game/player/scramblemanager.h"
#include "tests/player/playertest.h"

namespace {

using TeamPosition::ATTACK, TeamPosition::DEFENCE;

class Teams : public PlayerTest {
protected:
    static Json::array_t rows(const char* text) { return json::list(json::parse(text)); }

    // The cards' numbers by their places, "-" for none.
    static std::string numbers(const PvpTeam& team)
    {
        std::string text;
        for (const Card& card : team) text += card ? card->charNo : "-";
        return text;
    }
};

TEST_F(Teams, RowsFindTheirPlacesByTheFieldOfTheirOwnListFirst)
{
    using enum TeamRows;
    // Places count from 1, and a row without a valid place is left out. If two rows claim one
    // place, the later one has it. Where a list's own field is 0, the other list's may decide, as
    // for card 3 in the third case, but a duel looks at pvpOrder alone. An opponent's row that has
    // just an apvpOrder of 0 gets the first place.
    const struct {
        TeamRows list;
        const char *orders, *expected; // of the cards numbered 1, 2, 3
    } cases[] = {
        {Defence, R"([{"dpvpOrder": 2}, {"dpvpOrder": "1"}, {"dpvpOrder": 3}])", "213"},
        {Defence, R"([{"dpvpOrder": 2}, {"dpvpOrder": 2}, {"dpvpOrder": 0}])", "-2-"},
        {Defence, R"([{"dpvpOrder": 3, "apvpOrder": 1}, {"dpvpOrder": 1}, {"dpvpOrder": 0, "apvpOrder": 2}])", "231"},
        {Attack, R"([{"dpvpOrder": 1, "apvpOrder": 3}, {"apvpOrder": 1}])", "2-1"},
        {OpponentDefence, R"([{"dpvpOrder": 1, "apvpOrder": 0}, {"dpvpOrder": 2, "apvpOrder": 0}, {"dpvpOrder": 3, "apvpOrder": 0}])",
         "123"},
        {OpponentDefence, R"([{"apvpOrder": 0}, {}, {"dpvpOrder": 4}])", "1--"},
        {Duel, R"([{"pvpOrder": 0, "dpvpOrder": 1}, {"pvpOrder": "2"}, {"pvpOrder": 4}])", "-2-"},
    };
    for (const auto& [list, orders, expected] : cases) {
        Json::array_t cards = rows(orders);
        for (size_t i = 0; i < cards.size(); ++i) cards[i]["charNo"] = i + 1;
        EXPECT_EQ(numbers(readTeam(list, cards)), expected) << orders;
    }
}

TEST_F(Teams, AnOpponentsItemsGoToTheCardsThatWearThem)
{
    installSheet("Item", {"0,lamp,Lamp,0,10,20,4990,0,12:1,2,30,4"});
    ScrambleData opponent;
    opponent.setPvpData(
        json::parse(R"({"userid": 77, "nickName": "Pip", "userLevel": "9", "lost": 2.9, "totalWin": 4, "rank": 3})"),
        rows(R"([{"charNo": "005", "charLevel": 99, "charUp": 99, "dpvpOrder": 3}, {"charNo": 0, "dpvpOrder": 2}])"),
        rows(R"([null, {"charNo": 5, "slotNo": 4, "itemUp": 2}, {"charNo": "0", "slotNo": 1}, {"charNo": 6, "slotNo": 1}])"));

    EXPECT_EQ(std::tuple(opponent.id, opponent.name, opponent.level, opponent.lose, opponent.straightWin, opponent.rank),
              std::tuple("77", "Pip", 9, 2, 4, 3));
    const CharData& wearer = *opponent.defence[2];
    // Level and upgrades are cut to their limits of 30 and 5.
    EXPECT_EQ(std::tuple(wearer.level(), wearer.enchant(), wearer.itemEquipData.count()), std::tuple(30, 5, 1));
    // Two upgrades add 2, 4, 60 and 8, and the third stat stops at 5000.
    EXPECT_EQ(wearer.itemEquipData.getItemInvenData(3)->statData, StatData(12, 24, 5000, 8));
    EXPECT_EQ(opponent.defence.getMainCharData()->itemEquipData.count(), 0);
}

TEST_F(Teams, ThePlayersOwnHoldTheInventorysCardsAndFollowAnEvolution)
{
    const Card ann = owned(card(10, "1")), evolved = owned(card(11, "3"));
    ScrambleData& own = getScrambleMatchingData().getMyData();
    // Card 2 is not in the inventory but still gets its place, with a card that carries its
    // number. Card 1 must be the inventory's own object, not a copy.
    own.setPvpAtData(rows(R"([{"charNo": 1, "apvpOrder": 3}, {"charNo": 2, "apvpOrder": 1}])"));
    own.setPvpDfData(rows(R"([{"charNo": 1, "dpvpOrder": 2}])"));
    EXPECT_TRUE(own.attack[2] == ann && own.defence[1] == ann);

    // The evolved card takes over the place in both teams, so "2-1" becomes "2-3" and "-1-"
    // becomes "-3-".
    player().replaceCard(ann, evolved);
    EXPECT_EQ(numbers(own.attack) + numbers(own.defence), "2-3-3-");
}

TEST_F(Teams, AnotherPlayersCardGrowsByRatioLevelAndUpgrade)
{
    installSheet("Char", {"1,a,Ann,13:100,10,3,101,15,2.5,50,0,9,4900,10,0"});
    installSheet("Character_Level", {"1,5:50", "2,5:25"});
    // The second stat of 101 with its 15% is 116 when rounded, the level's 50% makes it 174, and
    // two upgrades of 2.5 bring it to 179. The third has no bonus, so neither level nor upgrades
    // raise it.
    EXPECT_EQ(remoteCard(1, 1, 2)->statData, StatData(171, 179, 50, 5000));
    // Level 2 adds only 25%: 116 becomes 145, and three upgrades add 7 of their 7.5.
    EXPECT_EQ(remoteCard(1, 2, 3)->statData.pointer(), 152);
    EXPECT_EQ(remoteCard(404, -1, 2)->statData, remoteCard(1, 1, 2)->statData);
}

TEST_F(Teams, APartyRuleNeedsACardOfItsOwnForEachValue)
{
    // The second number of a rule picks which of a member's three values is compared, and -1
    // accepts any card. Values 2, 2 need two cards with a 2, which are here; a third 2 finds none.
    // Kind 3 does not exist, and an empty party fulfils no rule, not even one of three -1.
    const std::vector<PartyMember> party{{5, 2, 10}, {5, 0, 11}, {4, 2, 12}};
    const struct {
        ScramblePartyModel rule;
        bool holds;
    } cases[] = {
        {{0, 1, 2, 2, -1}, true},   {{0, 1, 2, 2, 2}, false},    {{0, 0, 5, 5, 4}, true},    {{0, 0, 5, 5, 5}, false},
        {{0, 2, -1, 12, 10}, true}, {{0, 2, 13, -1, -1}, false}, {{0, 0, -1, -1, -1}, true}, {{0, 3, -1, -1, -1}, false},
    };
    for (const auto& [rule, holds] : cases) {
        EXPECT_EQ(partyBonus(party, {rule}).effects.size(), holds) << &rule - &cases[0].rule;
        EXPECT_THAT(partyBonus({}, {rule}).effects, IsEmpty());
    }
}

TEST_F(Teams, TheFirstThreeRulesThatHoldWeighTheFightValue)
{
    installSheet("Char", {"1,a,Ann", "2,b,Bo,27:5", "3,c,Cy,27:2147483647"});
    const Card ann = card(1, "", {100, 100, 100, 100}), bo = card(2, "", {100, 100, 100, 100}), unknown = card(404, "", ann->statData);
    ScrambleManager& manager = scramble();
    const auto values = [&](const Card& card) {
        return std::pair(manager.getFightValue(ATTACK, card), manager.getFightValue(DEFENCE, card));
    };
    EXPECT_EQ(values(ann), std::pair(291, 283));
    // A character the guide does not know counts like Ann, who has no knacks.
    EXPECT_EQ(values(unknown), values(ann));
    EXPECT_EQ(values(bo).second, 297);
    EXPECT_EQ(manager.getFightValue(3, ann) + manager.getFightValue(ATTACK, nullptr), 0);
    values(card(3, "", ann->statData)); // no sum overflows

    installSheet("Scramble_Party",
                 {"0,2,1,-1,-1,0,10,15:First", "1,2,2,-1,-1,4,10,3", "2,2,2,-1,-1,9,10,14:4", "3,2,2,-1,-1,1,50,15:Fourth"});
    // Only the first rule holds without card 2, and the empty places add nothing.
    EXPECT_EQ(manager.teamFightValue(ATTACK, {{nullptr, ann, nullptr}}), 296);
    manager.setPartyValue({{ann, nullptr, bo}});
    // The values are percentages, with 100 for no change. The first rule adds 10 to the first stat
    // and the second adds 10 to all four, which makes 120 and 110. The fourth rule holds as well,
    // but its 50 for the second stat must not appear.
    EXPECT_THAT(manager.bonus.stats, ElementsAre(120, 110, 110, 110));
    EXPECT_THAT(manager.bonus.knacks, ElementsAre(103, 100, 100, 100, 100, 100, 104));
    ASSERT_EQ(manager.speSlotList().size(), 3u);
    EXPECT_EQ(manager.speSlotList()[0].List_Name, "First");
    manager.resetBonus();
    EXPECT_EQ(values(ann), std::pair(291, 283));
}

TEST_F(Teams, AStreakCostsMoreTheLongerItIs)
{
    // The pairs 2 and 3, and 900 and 901, lie on either side of a step in the price.
    for (const auto& [wins, price] : {std::pair(0, 2), {2, 2}, {3, 4}, {120, 45}, {900, 200}, {901, 300}})
        EXPECT_EQ(streakPrice(wins), price);
}

} // namespace
