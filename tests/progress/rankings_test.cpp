/*
 * Checks when the total and the friends' rankings are fetched and how the player's own row is
 * placed in them. The score is set on the server, then fetches loads a list and tells whether the
 * server was asked: true for a fetch, false when the kept list served, and nothing when no answer
 * came. A kept list serves for sixty hours unless the player's row no longer fits its place. Both
 * kinds of list can also be examined or sorted afterwards without a new load.
 */
#include "game/progress/rankingdatamanager.h"
#include "tests/progress/progresstest.h"

namespace {

std::vector<std::string> standings(const RankingDataList& list)
{
    std::vector<std::string> all;
    for (auto& row : list.getRankingList()) all.push_back(concat(row->rank, " ", row->nick));
    return all;
}

// In the first game the residents have 21900, 15330 (Odile), 10220, 5840 (Barnaby) and 2190.
struct Rankings : ProgressTest {
    std::optional<bool> fetches(auto& list)
    {
        return answerOf([&list](auto done) { list.load(done); });
    }
    // Changes the server only; the game learns of the score at its next fetch.
    void score(int points)
    {
        onServer([points](World&, ServerAccount& own) {
            own.nickname = "Wren";
            own.scores[0] = points;
        });
    }

    TotalRankingDataList& total = *rankings().getTotalRankList(0);
    FriendRankingDataList& amongFriends = *rankings().getFriendRankList(0);
};

TEST_F(Rankings, ServeForSixtyHours)
{
    EXPECT_FALSE(rankings().getMyRank());
    EXPECT_FALSE(rankings().getTotalRankList(5));
    EXPECT_EQ(fetches(total), true);
    EXPECT_EQ(fetches(*rankings().getTotalRankList(1)), true);
    passHours(59.9);
    EXPECT_EQ(fetches(total), false);
    // List 1 was loaded in between, yet the current row has to be the one of the list asked for
    // last, even when it was served from memory.
    EXPECT_EQ(rankings().getMyRank(), total.getMyRank());
    // Together 60.1 hours, just past the limit.
    passHours(0.2);
    EXPECT_EQ(fetches(total), true);
}

TEST_F(Rankings, AreFetchedAgainWhenThePlayerNoLongerFitsTheirPlace)
{
    score(11000);
    fetches(total);
    EXPECT_EQ(rankings().getMyRank(), total.getRankingList().at(2));
    // Third of six: 11000 lies behind 21900 and 15330, and 3 / 6 gives 50.
    EXPECT_EQ(rankings().getMyRank()->rate, 50);
    EXPECT_EQ(fetches(total), false);

    score(16000);
    // The row claims rank 2 while it still stands third with 11000 points, below Odile's 15330.
    // This forces the fetch long before the sixty hours are over.
    rankings().getMyRank()->rank = 2;
    EXPECT_EQ(fetches(total), true);
    EXPECT_THAT(standings(total), ElementsAre("1 안개꽃", "2 Wren", "3 Odile", "4 夜鷹", "5 Barnaby", "6 Corvin"));
}

TEST_F(Rankings, ThoseWhoHaveLeftAreDropped)
{
    score(11000);
    befriend("Odile");
    fetches(total);
    fetches(amongFriends);
    onServer([](World&, ServerAccount& own) { own.scores.clear(), own.friends.clear(); });
    // Past the sixty hours, so both lists are really fetched and cannot answer from memory.
    passHours(61);
    fetches(total);
    fetches(amongFriends);
    EXPECT_THAT(standings(total), ElementsAre("1 안개꽃", "2 Odile", "3 夜鷹", "4 Barnaby", "5 Corvin"));
    // The player's row still exists, with rank 0 for no place, although it is gone from the list.
    EXPECT_EQ(total.getMyRank()->rank, 0);
    EXPECT_THAT(amongFriends.getRankingList(), ElementsAre(amongFriends.getMyRank()));
}

TEST_F(Rankings, APlayerWithoutAScoreJoinsTheFriendsAtTheEnd)
{
    player().userData.name = "guest0f1e2d3c4b5a6978";
    for (const char* nickname : {"Odile", "Barnaby"}) befriend(nickname);
    fetches(amongFriends);
    EXPECT_EQ(amongFriends.getRank(), 0);
    // The first load left the rank at 0, so the list is fetched again. Now the player comes third
    // behind the two friends, and from then on the kept list serves.
    EXPECT_EQ(fetches(amongFriends), true);
    EXPECT_EQ(amongFriends.getRank(), 3);
    // Without a nickname the long name is shown by its first five and last three characters.
    EXPECT_EQ(amongFriends.getMyRank()->nick, "guest…978");
    EXPECT_EQ(amongFriends.getRate(), 0);
    EXPECT_EQ(fetches(amongFriends), false);
}

TEST_F(Rankings, FriendsAreSortedAnewAfterAGame)
{
    for (const char* nickname : {"Odile", "Barnaby"}) befriend(nickname);
    score(6000);
    player().userData.nickName = "Wren";
    fetches(amongFriends);
    // Second of three, between 15330 and 5840: 200 / 3 is cut down to 66.
    EXPECT_EQ(amongFriends.getRate(), 66);
    EXPECT_EQ(amongFriends.getMyRank()->name, "Wren");
    amongFriends.getMyRank()->score = 20000;
    // Sorts by the new score without asking the server, and rank and rate follow: first of three
    // gives 33.
    amongFriends.sortRank();
    EXPECT_THAT(standings(amongFriends), ElementsAre("1 Wren", "2 Odile", "3 Barnaby"));
    EXPECT_EQ(amongFriends.getRate(), 33);
}

TEST_F(Rankings, ARefusalChangesNothingAndTheNextLoadTriesAgain)
{
    int changes = 0;
    rankings().change.on(this, [&] { ++changes; });
    tell("code -9");
    // A refused load never calls back, and it must not start the sixty hours either, or the next
    // load would answer false.
    EXPECT_EQ(fetches(total), std::nullopt);
    EXPECT_EQ(fetches(total), true);
    EXPECT_EQ(changes, 1);
}

} // namespace
