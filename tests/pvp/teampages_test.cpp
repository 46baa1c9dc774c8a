#include "game/pvp/teams/pvpcharinfo.h"
#include <gtest/gtest.h>

TEST(DuelTypes, EachPlainTypeBeatsTheNextAndTheComplexOneNone)
{
    // A row for each type from -1 to 4, and in it a mark against each.
    const std::string marks[] = {"000000", "001020", "020100", "002010", "010200", "000000"};
    for (int type = -1; type <= 4; ++type)
        for (int other = -1; other <= 4; ++other)
            EXPECT_EQ(checkCompareCharType(type, other), marks[type + 1][other + 1] - '0') << type << " against " << other;
}
