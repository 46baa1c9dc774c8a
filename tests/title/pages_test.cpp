/*
 * Drives the login and join pages of the title and the social login against a test server, and
 * checks the words shown, the requests sent and the records left on the device. A test opens a
 * page on a fresh title, fills the fields from the top, presses the submit button and reads the
 * dialog, which closes it for the next round. Accounts are first made on the server where a login
 * has to succeed.
 */
#include "game/api/userdataserver.h"
#include "game/title/anesnsmanager.h"
#include "tests/support/fixedsocialservice.h"
#include "tests/title/titletest.h"

using enum TitleSceneEvent::Page;

TEST_F(TitleTest, TheLoginPageSendsNothingThatIsPlainlyWrong)
{
    open(PAGE_LOGIN);
    // The checks go in order: no id, an id that is no email address, then no password.
    for (const auto& [id, password, text] : {std::tuple{"", "", 60}, {"wren", "", 53}, {"wren@example.com", "", 61}}) {
        submit({id, password});
        EXPECT_THAT(readNotice(), Contains(errorText(text))) << id;
    }
    EXPECT_THAT(server.received(), IsEmpty());
}

TEST_F(TitleTest, TheLoginPageBeginsWithTheIdOfAMemberWhoIsStoredWhole)
{
    const std::string id = "wren@example.com";
    // The id appears only if the record also has an index and the id is not a guest's.
    for (const auto& [saved, index, shown] : {std::tuple{id, "7", id}, {id, "", ""}, {"guest7f", "7", ""}}) {
        UserInfoRecord{.guestId = saved, .guestIdx = index}.save();
        enter();
        titleEvents().movePage.emit(PAGE_LOGIN, true);
        EXPECT_EQ(allOf<engine::TextInput>(title).at(0)->text(), shown) << saved << ' ' << index;
    }
}

TEST_F(TitleTest, TheJoinPageSendsNothingThatIsPlainlyWrong)
{
    const std::string id = "wren@example.com";
    // Passwords take 8 to 16 letters: "lanter1" has 7 and "lanternlantern123" has 17. A shorter
    // list leaves the lower fields as they were, so the repeated password stays empty until the
    // last row, where only the case differs.
    const std::pair<std::vector<std::string>, int> cases[] = {
        {{"", "", ""}, 379},       {{"wren"}, 380},
        {{id, "lanter1"}, 377},    {{id, "lanternlantern123"}, 377},
        {{id, "lantern_12"}, 377}, {{id, "등불lamp12"}, 377},
        {{id, "lanterns"}, 378},   {{id, "12345678"}, 378},
        {{id, "lantern1"}, 381},   {{id, "LANTERNLANTERN12", "lanternlantern12"}, 381},
    };
    open(PAGE_JOIN);
    for (const auto& [texts, text] : cases) {
        submit(texts);
        EXPECT_THAT(readNotice(), Contains(menuText(text))) << texts.back();
    }
    EXPECT_THAT(server.received(), IsEmpty());
}

TEST_F(TitleTest, EachRefusalOfALoginHasItsWordsAndStoresNothing)
{
    open(PAGE_LOGIN);
    for (const auto& [code, text] : {std::pair{-1, 52}, {-1001, 55}, {-1004, 54}, {-1005, 53}, {-1006, 52}, {-1007, 56}, {-1008, 57}}) {
        // The server answers the next request with this code, so the password itself does not
        // matter.
        tell(concat("code ", code));
        submit({"wren@example.com", "x"});
        EXPECT_THAT(readNotice(), Contains(errorText(text))) << code;
    }
    EXPECT_FALSE(UserInfoRecord::load().isSaved());
    EXPECT_FALSE(transport().zrLogined);
}

TEST_F(TitleTest, AnEmailLoginTakesThePlaceOfAFacebookAccount)
{
    ask("zrJoin", {}, {{"userid", "wren@example.com"}, {"passwd", "lantern12"}});
    socialLogin().use(make<FixedSocialService>("ada"));
    enter();
    titleEvents().facebookLogin.emit();
    // The record must already be a Facebook one, or the login below would have nothing to replace.
    ASSERT_TRUE(until([] { return UserInfoRecord::load().facebook; }));

    const LocalRecord rankReset(LocalMemory::KEY_RANK_RESET);
    for (int logins = 0; logins < 2; ++logins) {
        // Saved again before each login, so the second round shows that a returning member's
        // record is cleared too.
        rankReset.save({{"time", 5}});
        open(PAGE_LOGIN);
        submit({"wren@example.com", "lantern12"});
        EXPECT_EQ(json::number(rankReset.load(), "time"), 0) << "also for the same member";
    }
    EXPECT_EQ(UserInfoRecord::load().guestId, "wren@example.com");
    EXPECT_FALSE(UserInfoRecord::load().facebook);
    EXPECT_FALSE(socialLogin().checkSessionFacebook());
    EXPECT_FALSE(api().isGuestMode);
}

TEST_F(TitleTest, ADeviceForgetsAnotherPlayerButAGuestWhoJoinsIsTheSame)
{
    const LocalRecord map(LocalMemory::KEY_LASTCHAPTER), mails(LocalMemory::KEY_USER_DATA);
    const auto kept = [&] { return std::pair(json::integer(map.load(), "lastChapter"), json::integer(mails.load(), "lastMsg")); };
    ask("zrJoin", {}, {{"userid", "pip@example.com"}, {"passwd", "lantern12"}});
    enter();
    titleEvents().startLogin.emit();
    awaitServer();
    // Progress made as a guest: joining must keep it, and logging in as someone else must drop it.
    map.save({{"lastChapter", 3}});
    mails.save({{"lastMsg", 9}});
    LocalMemory::saveToken("bell");

    open(PAGE_JOIN);
    submit({"wren@example.com", "lantern12", "lantern12"});
    EXPECT_EQ(UserInfoRecord::load().guestId, "wren@example.com");
    EXPECT_EQ(kept(), std::pair(3, 9));

    open(PAGE_LOGIN);
    submit({"pip@example.com", "lantern12"});
    EXPECT_EQ(kept(), std::pair(0, 0));
    EXPECT_EQ(LocalMemory::getToken(), "bell") << "the device's own";
}

TEST_F(TitleTest, TheSocialServiceSignsNobodyInUnasked)
{
    const auto service = make<FixedSocialService>("ada");
    socialLogin().use(service);
    enter();
    titleEvents().facebookLogin.emit();
    ASSERT_TRUE(until([] { return transport().zrLogined; }));
    // The login is already done, so this further answer must not start another.
    service->answer();

    titleEvents().facebookLogin.emit();
    enter(); // the title that asked has gone
    service->answer();
    awaitServer();
    // One login in all: neither the extra answer nor the one for the departed title led to a
    // second.
    EXPECT_EQ(server.received("login").size(), 1u);

    transport().facebookLogout();
    EXPECT_FALSE(socialLogin().checkSessionFacebook());
}
