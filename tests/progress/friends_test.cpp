/*
 * Checks friends, requests, searches, ticket gifts and invitation steps against a test server. A
 * case arranges accounts with befriend or onServer, or posts an action through act, and then calls
 * load so that the game's own list takes up what the server holds. Calls made through act go past
 * the friend manager and give the bare reply code. The fixture signs the player in as Wren at
 * level 3, which fixes their place among the residents.
 */
#include "game/progress/friendmanager.h"
#include "game/progress/yappoinviteinfo.h"
#include "tests/progress/progresstest.h"

namespace {

// Keeps the order of the list, so an ElementsAre on the result checks the ranking as well as the
// members.
std::vector<std::string> names(const FriendDataList& list)
{
    std::vector<std::string> all;
    for (auto& person : list.getList()) all.push_back(person->nick);
    return all;
}

struct Friends : ProgressTest {
    Friends()
    {
        player().userData.nickName = "Wren";
        player().userData.level(3);
    }

    void load()
    {
        await([](Callback<> done) { friends().loadFriend(done); });
    }
    void find(const std::string& nickname)
    {
        await([&](Callback<> done) { friends().findFriend(nickname, done); });
    }
    // The id is the account's idx as text. The nickname must belong to an account on the server,
    // since resident dereferences whatever the search returns.
    std::string idOf(std::string_view nickname)
    {
        std::string id;
        onServer([&](World& world, ServerAccount&) { id = concat(resident(world, nickname).idx); });
        return id;
    }
    int act(std::string_view nickname, const char* action) { return resultOf(concat("friend/", idOf(nickname), "/", action)); }

    // Bound once to the manager's list, so it shows the effect of each load without being asked
    // for again.
    FriendDataList& game = friends().getGameFreindList();
};

TEST_F(Friends, AreRankedWithThePlayerWhoNeedsNoMainCharacter)
{
    for (const char* nickname : {"Corvin", "Barnaby", "Odile"}) befriend(nickname);
    onServer([](World& world, ServerAccount&) {
        resident(world, "Corvin").level = 2; // as Barnaby, and further in the story
        resident(world, "Corvin").nextChapter = 9;
    });
    // Subscribed before the load, so that an announcement made during the call itself would be
    // caught too.
    friends().updated.on(this, [] { ADD_FAILURE() << "a load announces no count"; });
    friends().loadFriend();
    // The player is listed at once, before any reply has come.
    EXPECT_THAT(names(game), ElementsAre("Wren"));
    drain();
    // Level decides first: Odile has 5, Wren 3, the other two 2. Between those two the further
    // story wins, so Corvin with chapter 9 precedes Barnaby.
    EXPECT_THAT(names(game), ElementsAre("Odile", "Wren", "Corvin", "Barnaby"));
    const auto own = game.getFriendData(player().yappoId());
    EXPECT_EQ(own->rank, 2);
    EXPECT_EQ(own->equipCharId, 0);
    EXPECT_EQ(friends().friendTicketCount(), 20);
}

TEST_F(Friends, AReloadOnlyAddsAndARefusalStillGoesOn)
{
    befriend("Odile");
    load();
    const auto odile = game.getList().front();
    // The server now says 1 while the game has already read 5. The reload must keep both the same
    // object and its old level, so a friend already listed is not overwritten.
    onServer([](World& world, ServerAccount&) { resident(world, "Odile").level = 1; });
    load();
    tell("code -9");
    load();
    EXPECT_THAT(game.getList(), ElementsAre(odile, testing::_));
    EXPECT_EQ(odile->level, 5);
    EXPECT_EQ(friends().friendTicketCount(), 20);
}

TEST_F(Friends, ProgressIsTheLastMainChapterBehindThem)
{
    installLongStory();
    // The chapter still to be played goes in, and the last main chapter before it comes out.
    // Chapters 17 to 29 are not main ones, so 30 gives 16, while 31 gives 30 from the hard level.
    // Nothing lies before INT_MIN, which gives 0, and beyond the end the answer stays at 153.
    for (const auto& [toPlay, shown] : std::map<int, int>{{INT_MIN, 0}, {1, 0}, {5, 4}, {30, 16}, {31, 30}, {INT_MAX, 153}}) {
        FriendData person;
        person.nextChapter(toPlay);
        EXPECT_EQ(person.nextChapter(), shown) << toPlay;
    }
}

TEST_F(Friends, RequestsGoBothWays)
{
    EXPECT_EQ(act("Barnaby", "invite/post"), 0);
    await([](Callback<> done) { friends().loadAcceptList(done); });
    await([](Callback<> done) { friends().loadRecommendList(done); });
    EXPECT_THAT(names(friends().getAcceptFriendList()), ElementsAre("Odile"));
    EXPECT_THAT(names(friends().getMyRequestList()), ElementsAre("Barnaby"));
    // The residents left over once Odile, who has asked, and Barnaby, who was asked, are taken
    // out.
    EXPECT_THAT(names(friends().getRequestFriendList()), ElementsAre("안개꽃", "夜鷹", "Corvin"));

    // The order matters, as each step builds on the ones before. Barnaby cannot be accepted
    // because he has not asked (-6). Odile's request is used up by accepting it, so accepting or
    // inviting her again gives -4 and declining gives -6. Corvin's invitation can be withdrawn
    // once, and Odile can be removed once.
    const std::tuple<const char*, const char*, int> steps[] = {
        {"Barnaby", "invite/post", -6},     {"Barnaby", "post", -6},        {"Odile", "post", 0},         {"Odile", "post", -4},
        {"Odile", "invite/post", -4},       {"Odile", "invite/delete", -6}, {"Corvin", "invite/post", 0}, {"Corvin", "invite/me/delete", 0},
        {"Corvin", "invite/me/delete", -6}, {"Odile", "delete", 0},         {"Odile", "delete", -2},
    };
    for (const auto& [nickname, action, code] : steps) EXPECT_EQ(act(nickname, action), code) << nickname << ' ' << action;
    EXPECT_EQ(resultOf("friend/" + player().yappoId() + "/invite/post"), -2);
    load();
    // Barnaby's invitation from the start has become a friendship by now, whereas Corvin's was
    // withdrawn and Odile was removed again.
    EXPECT_THAT(names(game), ElementsAre("Wren", "Barnaby"));
}

TEST_F(Friends, ASearchReplacesTheLastOne)
{
    FriendDataList& found = friends().getFindFriendList();
    find("corvin");
    // The lower-case spelling has to find somebody, since at throws on an empty list.
    EXPECT_EQ(found.getList().at(0)->state, 0);
    find("Odile");
    EXPECT_THAT(names(found), ElementsAre("Odile"));
    EXPECT_NE(found.getList().at(0)->state, 0) << "she has asked already";
    find("Nobody");
    // A search without a match empties the list instead of leaving Odile in it.
    EXPECT_THAT(names(found), IsEmpty());
}

TEST_F(Friends, EachMayBeSentOneTicketADay)
{
    EXPECT_EQ(act("Odile", "ticket/game/post"), -2);
    befriend("Odile");
    EXPECT_EQ(act("Odile", "ticket/game/post"), 0);
    EXPECT_EQ(act("Odile", "ticket/game/post"), -4);
    load();
    const auto odile = game.getList().front();
    EXPECT_EQ(friends().friendTicketCount(), 19);
    // True means that a ticket may be sent now, so it is false while the day is running.
    EXPECT_FALSE(odile->isSendTicket());
    // One day in milliseconds, with two seconds allowed for the time the calls take.
    EXPECT_NEAR(odile->remainTime(), 86'400'000, 2000);

    // 36 seconds past the full day. There is no reload afterwards, so the game must work out from
    // its clock that the ticket is free again.
    passHours(24.01);
    EXPECT_TRUE(odile->isSendTicket());
    EXPECT_EQ(odile->ticketExpireTime(), 0);
    EXPECT_EQ(act("Odile", "ticket/game/post"), 0);
}

TEST_F(Friends, TheDeviceRemembersTodaysGiftsOnly)
{
    for (const char* nickname : {"Odile", "Corvin"}) befriend(nickname);
    const double now = gameInfo().getGameServerTime();
    const LocalRecord record(LocalMemory::KEY_TICKETSEND_TIME);
    // The record maps a friend's id to the time of the gift and has to be saved before the load
    // that judges it. Corvin's entry is two days old, so it no longer blocks him and is set to 0
    // rather than erased.
    record.save({{idOf("Odile"), now}, {idOf("Corvin"), now - 2 * 86'400'000}});
    load();
    EXPECT_FALSE(game.getFriendData(idOf("Odile"))->isInviteMessage());
    EXPECT_TRUE(game.getFriendData(idOf("Corvin"))->isInviteMessage());
    EXPECT_EQ(record.load(), Json({{idOf("Odile"), now}, {idOf("Corvin"), 0}}));
}

TEST_F(Friends, TheListAnnouncesOnlyWhatHasChanged)
{
    std::string heard;
    game.change.on(this, [&] { heard += '+'; });
    game.removed.on(this, [&] { heard += '-'; });
    FriendData person;
    person.id = "7";
    // Two separate objects with the same id: the second is a duplicate by id, not by pointer, and
    // stays silent.
    for (int i = 0; i < 2; ++i) game.inserFriendData(make<FriendData>(person));
    game.removeFriendData(*game.getList().front());
    // Already removed by the line above, so nothing more is announced.
    game.removeFriendData(person);
    EXPECT_EQ(heard, "+-");
}

TEST_F(Friends, EveryTenthInvitationReachesAStep)
{
    YappoInviteInfoManager::getInstance().list = {{.inviteValue = 10}};
    load();
    // 20 is a tenth invitation too, but the only step stands at 10 and is matched exactly, so it
    // reaches nothing.
    for (const auto& [count, reached] : std::vector<std::pair<int, bool>>{{9, false}, {20, false}, {10, true}}) {
        friends().inviteCount(count);
        EXPECT_EQ(friends().getRewardToIndex(0), reached) << count;
    }
}

} // namespace
