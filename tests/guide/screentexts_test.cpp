/*
 * Checks the small texts that screens compose from numbers: spans of time, what is left of the day
 * and week, stat names and battle bonuses. The fixture loads the sample guide first, since
 * expectations and results both take their words from it.
 */
#include "game/guide/stattexts.h"
#include "game/guide/timetexts.h"
#include "tests/support/environment.h"
#include "tests/support/gametest.h"
#include "tests/support/guide.h"

namespace {

class ScreenTexts : public GameTest {
protected:
    ScreenTexts() { loadSampleGuide(); }

    // With "D", "H" and "M" for the words of the three units.
    static std::string inWords(std::string_view pattern)
    {
        std::string text;
        for (const char c : pattern)
            text += c == 'D' ? menuText(160) : c == 'H' ? menuText(161) : c == 'M' ? menuText(162) : std::string{c};
        return text;
    }
};

TEST_F(ScreenTexts, SpansOfTime)
{
    constexpr int Hour = 3600, Day = 24 * Hour;
    // If the words were missing or alike, the table below could not tell one unit from another.
    ASSERT_NE(inWords("D"), inWords("H"));
    const std::tuple<int, const char*, const char*> cases[] = {
        {59, "0M", "0M"},
        {Hour - 1, "59M", "59M"},
        {Hour, "1H", "1H 0M"},
        {Day - 1, "23H", "23H 59M"},
        {Day + Hour, "1D", "1 D"},
        {2 * Day, "2D", "2 D"},
        {2 * Day + Hour, "2D", "2 D 1 H"},
    };
    for (const auto& [seconds, elapsed, remaining] : cases) {
        EXPECT_EQ(TimeStringUtil::getTimeStringBySecond(seconds), inWords(elapsed));
        EXPECT_EQ(TimeStringUtil::getTimeStringBySecond_detailed(seconds), inWords(remaining));
    }
}

TEST_F(ScreenTexts, WhatIsLeftOfTheDayAndTheWeekGoesByTheDevicesZone)
{
    // It is five past nine on a Wednesday morning, and ten hours to the west still Tuesday.
    for (const auto& [minutes, today, week] : {std::tuple{0, "14H", "4D"}, {-600, "55M", "5D"}, {-360, "20H", "5D"}}) {
        const TimeZone zone(minutes);
        // Makes the C library read the zone again before local times are asked for.
        tzset();
        EXPECT_EQ(TimeStringUtil::getRemain_today(), inWords(today));
        // At 03:05 on Wednesday, 4 days and 20:55 hours remain to Sunday's midnight, yet 5D is
        // expected; at 09:05 it is 4D. That fits a week ending between 03:05 and 09:05 on Monday.
        EXPECT_EQ(TimeStringUtil::getRemain_week(), inWords(week));
    }
}

TEST_F(ScreenTexts, WhatIsNoStatCountsAsConversation)
{
    EXPECT_EQ(StatInfo::getstatName(StatInfo::SENSE), menuText(2));
    for (const int stat : {-1, 3, 4}) {
        EXPECT_EQ(StatInfo::getstatDesc(stat), menuText(62));
        EXPECT_EQ(StatInfo::getstatNameColor(stat), 0xEACA86);
    }
}

TEST_F(ScreenTexts, ThePointerAddsToAttackAndDefenceInABattle)
{
    using namespace BonusGameInfo;
    const BonusStat health{ST_HEALTH, menuText(0), 100};
    // The result fits 4 added to both 20 and 30. The other game shows health alone.
    EXPECT_THAT(bonusStats(BG_SCRAMBLE, {100, 15, 20, 30}),
                testing::ElementsAre(health, BonusStat{ST_ATTACK, menuText(349), 24}, BonusStat{ST_DEFENSE, menuText(321), 34}));
    EXPECT_THAT(bonusStats(BG_PASSWORD, {100, 15, 20, 30}), testing::ElementsAre(health));
}

} // namespace
