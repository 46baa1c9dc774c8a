/*
 * Pins down the helpers that turn numbers, names and times into text and back, mostly by tables of
 * input and expected result. The tests share nothing and may run in any order. Expected strings
 * are exact, uneven spaces included, so a change in spacing fails as well. Only the date test
 * depends on the zone, and it sets its own.
 */
#include "game/base/formatting.h"
#include "tests/support/environment.h"
#include <gmock/gmock.h>

TEST(Formatting, GroupsOnlyTheWholePartOfANumber)
{
    // The sign is not a digit: -999 gets no comma, although it is four characters long. Digits
    // after the point are left ungrouped.
    const std::pair<double, const char*> cases[] = {{0, "0"},
                                                    {999, "999"},
                                                    {-999, "-999"},
                                                    {1000, "1,000"},
                                                    {1e6, "1,000,000"},
                                                    {-1e6, "-1,000,000"},
                                                    {5000.25, "5,000.25"},
                                                    {0.0625, "0.0625"},
                                                    {INFINITY, "Infinity"}};
    for (const auto& [number, text] : cases) EXPECT_EQ(insertComma(number), text);
    EXPECT_EQ(CNumberPlus::stripComma("-1,234.5"), -1234.5);
    EXPECT_EQ(CNumberPlus::getRefinedNumber("Lv. 0-12"), 12);
}

TEST(Formatting, PadsButNeverCuts)
{
    EXPECT_EQ(insertZero(0), "00");
    EXPECT_EQ(insertZero(10), "10");
    // The width is a minimum: 42 is filled up to five places, while 12345 below keeps all its
    // digits in a width of 3.
    EXPECT_EQ(CNumberPlus::zeroFilledStr(42, 5), "00042");
    EXPECT_EQ(CNumberPlus::spaceFilledStr(12345, 3), "12345");
    EXPECT_EQ(Numberic::digitNumber(7, 3), "007");
}

TEST(Formatting, RoundsHalvesUpAndCutsTowardsZero)
{
    EXPECT_EQ(CNumberPlus::round(1.25, 1), 1.3);
    // Up means towards plus infinity: -12.5 tenths become -12, not -13. numPoint() just drops the
    // rest, so -12.9 tenths become -12 as well.
    EXPECT_EQ(CNumberPlus::round(-1.25, 1), -1.2);
    EXPECT_EQ(Numberic::numPoint(-1.29, 1), -1.2);
}

TEST(Formatting, SmallSums)
{
    for (const double number : {0., 0.5, -0.5, 100.}) EXPECT_EQ(CNumberPlus::checkZero(number), number);
    for (const auto& [number, text] : {std::pair{2.5, "+2.5"}, {0., "0"}, {-3., "-3"}}) EXPECT_EQ(StringUtil::addPlus(number), text);
    EXPECT_EQ(Numberic::aa(9), 1'000'000'000);
    EXPECT_EQ(Numberic::timePos(2, 6, 100, 0, 3), 75);
    EXPECT_EQ(Numberic::sumArray({0.5, 0.25}), 0.75);
    // The upper bound is excluded. The range is negative, where cutting towards zero would give
    // numbers outside it.
    for (int i = 0; i < 100; ++i) EXPECT_THAT(CNumberPlus::randomPos(-3, -2), testing::AllOf(testing::Ge(-3), testing::Lt(-2)));
}

TEST(Formatting, AScoreSurvivesItsDigitList)
{
    // The lowest digit comes first. A number below zero loses its sign and gets a closing 0.
    EXPECT_THAT(Numberic::intToArray(305), testing::ElementsAre(5, 0, 3));
    EXPECT_THAT(Numberic::intToArray(-12), testing::ElementsAre(2, 1, 0));
    EXPECT_EQ(Numberic::arrayToInt({}), 0);
    // INT_MAX shows that ten digits come back without overflow.
    for (const int score : {0, 7, 1000, INT_MAX}) EXPECT_EQ(Numberic::arrayToInt(Numberic::intToArray(score)), score);
}

TEST(Formatting, ShortensNamesByCharactersNotBytes)
{
    EXPECT_EQ(StringUtil::deleteLength("lamplight", 9), "lamplight");
    EXPECT_EQ(StringUtil::deleteLength("lamplights", 9), "lamplight...");
    // Each of these characters takes three bytes, so counting bytes would cut after the first.
    EXPECT_EQ(StringUtil::deleteLength("가나다라", 3), "가나다...");
    // The emoji counts as two, as in UTF-16, which makes four in all. The cut at 3 would fall
    // inside it, so it is left out whole.
    EXPECT_EQ(StringUtil::deleteLength("ab😀", 3), "ab...");
}

TEST(Formatting, Trims)
{
    // trim() takes out spaces, even inner ones, and keeps the tab; trimBoth() clears the ends of
    // every kind of blank and leaves the middle alone.
    EXPECT_EQ(StringUtil::trim(" a b\t"), "ab\t");
    EXPECT_EQ(StringUtil::trimBoth("\r\n a b\f\t"), "a b");
    EXPECT_EQ(StringUtil::trimBoth(" \n"), "");
    EXPECT_TRUE(StringUtil::isWhitespace('\f') && !StringUtil::isWhitespace('\v'));
}

TEST(Formatting, ClockTexts)
{
    // 3725 seconds are 1 * 3600 + 2 * 60 + 5. Hours are not wrapped into days, so 360000 gives
    // 100, and an unknown kind gives an empty text.
    const std::tuple<const char*, int, const char*> cases[] = {
        {"type1", 0, "00:00:00"},
        {"type1", 3725, "01:02:05"},
        {"type1", 360000, "100:00:00"},
        {"normal", 3725, "1Hr2 Mins 5 Secs "},
        {"normal", 3605, "1Hr0 Mins5 Secs "},
        {"normal", 7200, "2Hrs"},
        {"hour", 4000, "1.11 hour(s)"},
        {"hour", 36000, "10 hour(s)"},
        {"other", 5, ""},
    };
    for (const auto& [kind, seconds, text] : cases) EXPECT_EQ(getTimeStringConvert(kind, seconds), text);
}

TEST(Formatting, ReadsDatesInTheDevicesZone)
{
    const TimeZone seoul(9 * 60);
    // Midnight in Seoul comes nine hours before midnight in UTC, hence the subtraction. The result
    // is in milliseconds.
    EXPECT_EQ(TimeStringUtil::trasnTimeStamp("2015-3-1 0:00:08"), (1425168000 - 9 * 3600 + 8) * 1000.);
    // A date without a time counts as unreadable, and so does a year too large to hold.
    for (const char* unreadable : {"", "2015-03-01", "soon", "99999999999-1-1 0:0:0"})
        EXPECT_EQ(TimeStringUtil::trasnTimeStamp(unreadable), 0);
}
