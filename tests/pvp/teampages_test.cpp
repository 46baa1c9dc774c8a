/*
 * Checks how card types compare, how the card strip follows the team being filled, and which items
 * a card takes into a fight. The page tests drive the whole game by script and then read the slots
 * or the data behind them.
 */
#include "game/player/scramblematchingdata.h"
#include "game/pvp/battle/battleside.h"
#include "game/pvp/teams/pvpcharinfo.h"
#include "game/pvp/teams/pvpinvencharslot.h"
#include "tests/support/playtest.h"

TEST(DuelTypes, EachPlainTypeBeatsTheNextAndTheComplexOneNone)
{
    // A row for each type from -1 to 4, and in it a mark against each.
    const std::string marks[] = {"000000", "001020", "020100", "002010", "010200", "000000"};
    // A 1 means that the type beats the other, a 2 that it is beaten. 0 beats 1, 1 beats 2, 2
    // beats 3 and 3 beats 0, so each 1 has its 2 in the mirrored place; -1 and 4 have neither.
    for (int type = -1; type <= 4; ++type)
        for (int other = -1; other <= 4; ++other)
            EXPECT_EQ(checkCompareCharType(type, other), marks[type + 1][other + 1] - '0') << type << " against " << other;
}

using TeamPages = PlayTest;

TEST_F(TeamPages, TheStripMarksTheCardsOfTheTeamThatIsBeingFilled)
{
    const auto marked = [] {
        std::set<int> ids;
        for (const auto* slot : screen::all<PvpInvenCharSlot>())
            if (slot->isSelectSlot()) ids.insert(slot->charData->charInfoDataId);
        return ids;
    };
    play("member\nserver level 2\nserver card 7 main attack\nserver item 3 worn 1\nteam defence 13 - -\nserver card 23\nhome");
    play("press bonus_stance_button\nuntil text \"Corvin\"\nclick scramble_ready_button\nuntil text Menu:325");
    const auto slots = screen::all<PvpInvenCharSlot>();
    // The slots are compared by x, since their order on the screen's list need not be the order in
    // the strip.
    EXPECT_EQ((*std::ranges::min_element(slots, {}, [](auto* slot) { return slot->x; }))->charData->charInfoDataId, 13);
    play("expect text \"38\"\ntap place 2\ntap member 23"); // an Action of 30, and what it wears
    EXPECT_EQ(marked(), (std::set{7, 23}));
    // Place 4 belongs to the defence, so the marks change to that team.
    play("tap place 4");
    EXPECT_EQ(marked(), std::set{13});
}

TEST_F(TeamPages, OnTheLadderACardFightsWithoutWhatItWears)
{
    play("member\nserver level 2\nserver card 7 main attack\nserver item 3 worn 1\nhome\npress bonus_stance_button\nuntil text \"Corvin\"");
    const auto worn = [](const PvpTeam& team) { return team.getMainCharData()->itemEquipData.getItemInvenData(0); };
    // The item stays on the card in the matching data; only the team made for the fight goes
    // without it.
    EXPECT_TRUE(worn(getScrambleMatchingData().getMyData().attack));
    EXPECT_FALSE(worn(BattleSides::of(BonusGameInfo::BG_SCRAMBLE).our.team));
}
