/*
 * Checks what belongs to a logged-in account: its names, locks, experience, tickets, attendance
 * and stored choices. The tests change the shared managers, step the loop where something has to
 * be delivered, and read the result back. Several turn on PlayerDataManager::resetData, which must
 * end cards, items and waiting callbacks but leave what LocalMemory has stored. The ticket tests
 * set the server clock themselves, in seconds, while periods are in milliseconds.
 */
#include "game/base/localmemory.h"
#include "game/player/chapterrun.h"
#include "game/player/newmarkmanager.h"
#include "game/server/tsmanager.h"
#include "tests/player/playertest.h"

namespace {

using Player = PlayerTest;
constexpr int Minute = 60'000;

TEST(LoginName, IsAnEmailAddressWithAnAtAndOneOrTwoDots)
{
    for (const char* id : {"a@b.c", "a.b@c.d", "@."}) EXPECT_TRUE(checkEmailId(id)) << id;
    for (const char* id : {"", "a@b", "a.b", "a.b@c.d.e"}) EXPECT_FALSE(checkEmailId(id)) << id;
}

TEST(LoginName, OfAGuestIsNeverShownWhole)
{
    // What stays visible shrinks with the length: 37 characters keep five and three, ten keep two
    // and two, four one and one, two none. Lengths are in characters, not bytes, so no Korean
    // letter is cut.
    for (const auto& [id, shown] : {std::pair{"guest0f1e2d3c4b5a69788796a5b4c3d26e29", "guest…e29"},
                                    {"등불12345678", "등불…78"},
                                    {"lost", "l…t"},
                                    {"42", "…"},
                                    {"wren@example.com", "wren@example.com"}})
        EXPECT_EQ(maskGuestId(id), shown);
}

TEST_F(Player, ResetLeavesNothingOfTheAccount)
{
    const Card ann = player().equipCharData = owned(card(10));
    const Item lamp = item(0);
    player().itemInventory.insertItem(lamp);
    player().yappoId("42");
    player().serverToken = "token";
    player().userData.gold(900);
    player().lock(TopBarLock::preventGold, true);
    run().nowRecallChapterToken = "recall";
    newMarks().set(NewMark::bMailButton, true);
    EXPECT_EQ(transport().yappoId, "42");
    const int& badgeChanges = count(newMarks().change);

    PlayerDataManager::resetData();
    step();

    // The test's own references keep both objects alive, so the flag can still be read after the
    // reset.
    EXPECT_TRUE(ann->gone && lamp->gone);
    EXPECT_EQ(player().yappoId() + player().serverToken + run().nowRecallChapterToken, "");
    EXPECT_EQ(player().userData.gold() + player().charInventory.invenCount() + player().itemInventory.invenCount(), 0);
    EXPECT_FALSE(player().equipCharData || player().locked(TopBarLock::preventGold) || newMarks().has(NewMark::bMailButton));
    EXPECT_EQ(badgeChanges, 1);
    EXPECT_EQ(owned(card(10))->index, 0);
}

TEST_F(Player, WhatWaitsInAnAccountsNameEndsWithItEveryTime)
{
    struct Diary : AccountRecord<Diary> {
        int pages = 0;
    };
    // Repeats the login, since a record or owner renewed only the first time would pass a single
    // round.
    for (int login = 0; login < 3; ++login) {
        EXPECT_EQ(Diary::getInstance().pages++, 0);
        engine::later({&player(), [] { ADD_FAILURE() << "a reply for the last account"; }});
        engine::later({&Diary::getInstance(), [] { ADD_FAILURE() << "a reply for its diary"; }});
        PlayerDataManager::resetData();
        step();
    }
}

TEST_F(Player, MayBeResetFromInsideItsOwnAnnouncement)
{
    // The reset runs while the inventory is still announcing its change, so it must not pull the
    // signal away beneath the running call.
    player().charInventory.change.on(this, &PlayerDataManager::resetData);
    const Card ann = owned(card(10));
    step();
    EXPECT_TRUE(ann->gone);
    EXPECT_EQ(player().charInventory.invenCount(), 0);
}

TEST_F(Player, TellsTheTopBarOfEachLock)
{
    std::vector<std::pair<TopBarLock, bool>> told;
    player().lockChanged.on(this, [&](TopBarLock control, bool on) { told.emplace_back(control, on); });
    player().lock(TopBarLock::preventTicket, true);
    player().lock(TopBarLock::preventBack, false);

    EXPECT_THAT(told, ElementsAre(std::pair(TopBarLock::preventTicket, true), std::pair(TopBarLock::preventBack, false)));
    EXPECT_TRUE(player().locked(TopBarLock::preventTicket));
}

TEST_F(Player, ALevelNeedsTheExperienceOfTheNextRow)
{
    std::vector<std::string> rows;
    for (int level = 1; level <= 36; ++level) rows.push_back(concat("2:", level, ",", 10 * level));
    installSheet("User_Level", rows);
    UserData& user = player().userData;

    // Level 1 reads row 2 and so needs 20, level 29 reads row 30 and needs 300. Levels 30 and 35
    // give 0 and 100 instead of the 310 and 360 of their next rows.
    for (const auto& [level, total] : {std::pair(1, 20), {29, 300}, {30, 0}, {35, 100}}) {
        user.level(level);
        EXPECT_EQ(user.totalExp(), total) << level;
        EXPECT_TRUE(std::exchange(user.bLevelUp, false));
    }
    const int& changes = count(user.change);
    user.level(35);
    gameInfo().keysReset.emit(3);
    EXPECT_EQ(std::tuple(user.bLevelUp, user.key(), changes), std::tuple(false, 3, 2));
}

TEST_F(Player, TheChoicesOnTheMapOutliveTheLoginButNotTheAccount)
{
    EXPECT_EQ(player().userData.lastChapter(), -1);
    player().userData.nextChapter = 4;
    EXPECT_EQ(player().userData.lastChapter(), 4);
    player().userData.lastChapter(12);
    player().userData.chapterLevel(7);

    const auto afterLogin = [] {
        PlayerDataManager::resetData();
        player().userData.nextChapter = 5;
        return std::pair(player().userData.lastChapter(), player().userData.chapterLevel());
    };
    // The chosen 12 wins over nextChapter's 5, and the level of 7 was held to 2.
    EXPECT_EQ(afterLogin(), std::pair(12, 2));
    LocalMemory::resetGameUserData();
    EXPECT_EQ(afterLogin(), std::pair(5, 0));

    // A chapter of 0 counts as no choice, so nextChapter's 5 is used; a level of 3 found in the
    // record is read as 0, not lowered to 2.
    player().userData.lastChapter(0);
    LocalRecord(LocalMemory::KEY_CHAPTER_LEVEL).save({{"chapterLevel", 3}});
    EXPECT_EQ(afterLogin(), std::pair(5, 0));
}

TEST_F(Player, TicketsComeBackOneACallUntilTheNextLiesAhead)
{
    gameInfo().TICKET_RESET_TIME = 30 * Minute;
    gameInfo().setGameSertverTime(70 * 60);
    TicketData& tickets = player().ticketData;
    tickets.currentTicket(1);
    tickets.checkFlowTicketTime();
    EXPECT_EQ(tickets.getRemainTime(), 0);
    EXPECT_EQ(tickets.currentTicket(), 1) << "no reply has told when the period began";

    // As the top bar does.
    tickets.change.on(this, [&] {
        if (tickets.isTicketCount) tickets.getRemainTime();
    });
    tickets.useTicketRecentTime = 0;
    // At minute 70, with periods of 30, two tickets are due. The first two calls grant one each,
    // move the start to 30 and then 60, and return 0; the third finds the next ticket at 90 and
    // returns 20 minutes.
    for (const int left : {0, 0, 20 * Minute}) EXPECT_EQ(tickets.getRemainTime(), left);
    EXPECT_EQ(std::tuple(tickets.currentTicket(), tickets.useTicketRecentTime, tickets.isTicketCount), std::tuple(3, 60 * Minute, true));
}

TEST_F(Player, TheRefillStopsAtTheCapacityButGiftsDoNot)
{
    gameInfo().TICKET_RESET_TIME = Minute;
    gameInfo().setGameSertverTime(3600);
    TicketData& tickets = player().ticketData;
    tickets.useTicketRecentTime = 0;

    // An hour at one ticket a minute would bring 60, yet 4 grows to 5 and 12 stays; in both cases
    // the countdown is off afterwards.
    for (const auto& [held, then] : {std::pair(4, 5), {12, 12}}) {
        tickets.currentTicket(held);
        tickets.isTicketCount = true;
        tickets.getRemainTime();
        EXPECT_EQ(std::tuple(tickets.currentTicket(), tickets.useTicketRecentTime, tickets.isTicketCount), std::tuple(then, 0, false));
    }
    tickets.currentTicket(-3);
    EXPECT_EQ(tickets.currentTicket(), 0);
}

TEST(Attendance, KeepsEachDayInItsPlace)
{
    AttendanceDataList calendar;
    // The first field is the place in the list: the second entry for 2 replaces the first, 1 is
    // filled with zeros, and a negative or huge place is dropped, so the list cannot grow to it.
    for (const AttendanceData day : {AttendanceData{2, 0, 10}, {2, 0, 20}, {0, 0, 5}, {-1, 0, 99}, {INT_MAX - 1, 0, 99}})
        calendar.insertAttendanceData(day);
    EXPECT_THAT(calendar.getAttendanceList(),
                ElementsAre(testing::FieldsAre(0, 0, 5), testing::FieldsAre(1, 0, 0), testing::FieldsAre(2, 0, 20)));
}

TEST_F(Player, ARecallEndsWhenItsChaptersTimeHasPassed)
{
    const auto times = [] { return std::pair(run().recallChapterEndTime(), run().recallTotalTime()); };
    run().nowRecallChapterInfo = make<ChapterInfoModel>(ChapterInfoModel{.recallTime = 30});
    run().recallChapterStartTime(1'000'000);
    // 30 minutes are 1,800,000 ms, added to the start of 1,000,000. Without a chapter a new start
    // of 5 changes nothing, but 0 clears both.
    EXPECT_EQ(times(), std::pair(2'800'000., 1'800'000.));

    run().nowRecallChapterInfo = nullptr;
    run().recallChapterStartTime(5);
    EXPECT_EQ(times(), std::pair(2'800'000., 1'800'000.));
    run().recallChapterStartTime(0);
    EXPECT_EQ(times(), std::pair(0., 0.));
}

} // namespace
