/*
 * Drives the development server call by call and checks its result codes, its limits and the state
 * it reports. Each test starts with a new server and a signed-in guest; server->command and
 * server->edit prepare the world, and moving seconds lets days go by. Every call replaces
 * response, so values needed later are copied first. Transport is covered as well: downloads,
 * failures made on purpose, and shutdown.
 */
#include "engine/core/log.h"
#include "tests/devserver/clienttest.h"

using namespace devserver;

namespace {

class Calls : public ClientTest {
protected:
    // Signs in at the account server only; tests that look at the game login call gameLogin
    // themselves.
    void SetUp() override
    {
        start();
        ASSERT_EQ(signIn(), 0);
    }
    engine::HttpResponse download(const std::string& name) { return fetch({.url = server->address() + "assets/1/" + name}); }

    engine::LogCapture log;
};

TEST_F(Calls, WhatNoSoundClientSendsIsRejected)
{
    EXPECT_EQ(call("no/such/get"), 404);
    EXPECT_EQ(call("user/login/post"), 404) << "that one is the account server's";
    EXPECT_EQ(call("user//login/post"), 404);
    EXPECT_EQ(call("user/nickname/post"), 400);
    // The body must be an object.
    EXPECT_EQ(call("user/goods/get", Json::array()), 400);
    EXPECT_EQ(call("user/" + idx + "/login/post", {{"access_token", "lampoils"}}), 400);
    headers.emplace_back("remotemac", "my phone");
    EXPECT_EQ(call("user/goods/get"), 400);
    // The remotemac header may be absent, but if sent it has to have the form of a hardware
    // address.
    headers.back().second = "02:42:ac:11:00:02";
    EXPECT_EQ(call("user/goods/get"), 0);
    // The second of the fixture's headers is lang.
    headers[1].second = "fr";
    EXPECT_EQ(call("user/goods/get"), 400);
    // The client log is accepted without the usual headers and with a very long message.
    headers.clear();
    EXPECT_EQ(call("log/client/post", {{"className", "Tutorial"}, {"message", std::string(20'000, 'x')}}), 0);
}

TEST_F(Calls, Nicknames)
{
    // Seven Hangul syllables pass and eight are too long. The last name comes twice, since players
    // may choose again the name they already have.
    const std::pair<const char*, int> cases[] = {
        {"A", -5},         {"FifteenLetters1", -5}, {"가나다라마바사아", -5}, {"a<b>", -7},     {"two words", -7},
        {"TheAdmin", -52}, {"odile", -4},           {"가나다라마바사", 0},    {"ともしび7", 0}, {"ともしび7", 0},
    };
    for (auto [name, code] : cases) EXPECT_EQ(call("user/nickname/post", {{"nickname", name}}), code) << name;
}

TEST_F(Calls, AMailOutlivesTheAccountOfItsSender)
{
    // The accounts are ordered by key, so the last is the one added latest, which must be the
    // player's for message/get to meet this mail.
    server->edit([](World& world) { world.sendMail(world.accounts.rbegin()->second, {.sender = 1}); });
    EXPECT_EQ(call("message/get"), 0);
}

TEST_F(Calls, GiftsAreGivenOnce)
{
    // Case does not matter: welcome redeems the coupon, so WELCOME finds it used.
    const std::pair<const char*, int> cases[] = {{"NOSUCH", -2}, {"BYGONE", -5}, {"SOLDOUT", -14}, {"welcome", 0}, {"WELCOME", -4}};
    for (auto [coupon, code] : cases) EXPECT_EQ(call(concat("coupon/", coupon, "/post")), code) << coupon;

    server->command("cash 1");
    EXPECT_EQ(call("event/review/post"), 0);
    EXPECT_EQ(call("event/review/post"), -4);
    gameLogin();
    // 1 from the command and 10 from the review; a second grant would have made it 21.
    EXPECT_EQ(user("userCash"), 11);
    EXPECT_EQ(response["reviewEvent"], "1");
    EXPECT_GT(response["lastMsgNo"], 0);
}

TEST_F(Calls, ARefusalUndoesWhatTheCallHadDone)
{
    for (auto command : {"card 4", "gold 0"}) server->command(command);
    gameLogin();
    // A copy, since each call replaces response. main and spare refer into it and stay valid
    // throughout.
    const Json before = response;
    const Json &main = before["UserCharInfo"][0]["charNo"], &spare = before["UserCharInfo"][1]["charNo"];

    // The spare card can be sold and the main one cannot, so the failure comes midway and the
    // spare has to be back at the end.
    EXPECT_EQ(call("user/chars/sell/post", {{"charNo", {spare, main}}}), -1) << "after the first was sold";
    EXPECT_EQ(call(concat("shop/char/", main.dump(), "/up/", spare.dump(), "/post")), -7) << "after the material was taken";
    EXPECT_EQ(call("shop/chapter/4/post"), -7) << "after it was opened";
    EXPECT_EQ(call("pvp/chars/post", {{"defenceChars", {{{"charNo", spare}, {"pvpOrder", "1"}}}}}), 400) << "after one team was saved";
    gameLogin();
    for (auto key : {"UserInfo", "UserCharInfo"}) EXPECT_EQ(response[key], before[key]);
}

TEST_F(Calls, FiftyFriendsAndTwentyGiftsADayAreTheMost)
{
    std::vector<std::string> others; // who have all asked the player
    // Two more than the limit: others[50] meets the full list, and others[51] has its invitation
    // declined.
    server->edit([&](World& world) {
        while (others.size() < 52) {
            Account& other = world.addAccount(Login::Guest);
            other.invited.insert(json::integer64(idx));
            others.push_back(concat("friend/", other.idx));
        }
    });
    // Indices 0 to 49 become friends; the 51st attempt is refused.
    for (int i = 0; i <= 50; ++i) ASSERT_EQ(call(others[i] + "/post"), i < 50 ? 0 : -10) << i;
    EXPECT_EQ(call(others[51] + "/invite/delete"), 0);
    EXPECT_EQ(call(others[51] + "/invite/post"), -10);
    // Frees one place, which others[50] takes with the invitation that is still open.
    EXPECT_EQ(call(others[49] + "/delete"), 0);
    EXPECT_EQ(call(others[50] + "/post"), 0) << "the request has outlasted its refusal";

    // Twenty gifts pass and the 21st is refused; others[20] gets it the next day, when the count
    // starts anew.
    for (int i = 0; i <= 20; ++i) ASSERT_EQ(call(others[i] + "/ticket/game/post"), i < 20 ? 0 : -6) << i;
    seconds += Day;
    EXPECT_EQ(call(others[20] + "/ticket/game/post"), 0);
}

TEST_F(Calls, EachNoonBringsTwoKeys)
{
    gameLogin();
    EXPECT_EQ(user("chapterKey"), 0);
    // The two keys come with the time alone, without another login, and the third use finds none
    // left.
    seconds += Day;
    EXPECT_EQ(call("ingame/chapterKey/2/post"), 0);
    EXPECT_EQ(call("ingame/chapterKey/3/post"), 0);
    EXPECT_EQ(call("ingame/chapterKey/4/post"), -7);
}

TEST_F(Calls, ASubChapterCountsOnceItIsOwned)
{
    for (auto command : {"gold 100000", "cash 1000"}) server->command(command);
    EXPECT_EQ(call("shop/subChapter/17/post"), 0);
    // Read from the purchase's own reply, which carries UserInfo too.
    EXPECT_EQ(user("subChapterCount"), 1);
}

TEST_F(Calls, TheNextLoginTellsWhatWasSet)
{
    call("push/false/put");
    // A step sent twice is listed once, and the list is sorted rather than in order of arrival.
    for (auto code : {"st13", "st1", "st13"}) call(concat("user/tutorial/", code, "/post"));
    server->command("notices on");
    gameLogin();
    EXPECT_EQ(user("pushEnabled"), "f");
    EXPECT_EQ(user("tutorial"), "st1|st13");
    EXPECT_EQ(response["noticeData"].size(), 1u);
    EXPECT_EQ(response["LoadingData"].size(), 1u);
}

TEST_F(Calls, TicketsAndDaysComeWithTime)
{
    gameLogin();
    EXPECT_EQ(response["attend_event"], (Json{{"dayCount", 1}, {"viewCheck", 1}}));
    server->command("tickets 1");
    // One ticket comes every ten minutes: 25 minutes add two to the one, and the five left over
    // count towards the next. That is why ticket_update lies five minutes back.
    seconds += 25 * Minute;
    gameLogin();
    EXPECT_EQ(user("ticket"), 3);
    EXPECT_EQ(user("ticket_update"), seconds - 5 * Minute);
    EXPECT_EQ(response["attend_event"], (Json{{"dayCount", 1}, {"viewCheck", 0}}));
    seconds += 3 * Day;
    gameLogin();
    // Three days would bring far more, but tickets fill up to 5. dayCount goes to 2 and not to 4,
    // since it counts days with a login.
    EXPECT_EQ(user("ticket"), 5);
    EXPECT_EQ(response["attend_event"], (Json{{"dayCount", 2}, {"viewCheck", 1}}));
}

TEST_F(Calls, OthersShowInTheTickerAndAmongFriends)
{
    EXPECT_EQ(call("etc/maindisp/get"), 0);
    ASSERT_FALSE(response["getMainDisp"].empty());
    const Json other = response["getMainDisp"][0];
    server->edit([&](World& world) { world.holderOf(token)->friends.insert(json::integer64(other, "userid")); });
    EXPECT_EQ(call("friend/game/get"), 0);
    EXPECT_EQ(response["friendData"][0]["nickName"], other["nickName"]);
}

TEST_F(Calls, TheVersionCheckListsWhatCanBeDownloaded)
{
    // Leaves the whole version reply in response, which the checks after the second use read.
    // Gives -1 if the file is not listed.
    const auto guideVersion = [this] {
        call("etc/version/1/get");
        for (auto& file : json::list(response, "AssetsData"))
            if (file["fileName"] == "data/guideData.zkd") return json::integer64(file, "fileVer");
        return int64_t(-1);
    };
    const auto before = guideVersion();
    EXPECT_FALSE(response.contains("AlertNotice"));
    for (auto command : {"bump guideData", "build 99", "alert Back at noon", "file ../escape"}) EXPECT_TRUE(server->command(command));
    EXPECT_EQ(guideVersion(), before + 1);
    EXPECT_EQ(response["VersionData"]["buildVersion"], 99);
    EXPECT_EQ(response["AlertNotice"], "Back at noon");
    EXPECT_EQ(response["AssetsData"].back()["fileName"], "../escape");

    EXPECT_FALSE(download("data/guideData.zkd").body.empty());
    EXPECT_EQ(download("data/nothing.zkd").status, 404);
    // %2E%2E is an encoded "..", which must not lead out of the assets.
    EXPECT_EQ(download("%2E%2E/app/apiVer").status, 404);
    for (auto trouble : {"fail", "drop", "half"}) {
        // Spoils just the next request, so each trouble is set anew.
        server->command(trouble);
        EXPECT_FALSE(download("data/guideData.zkd").ok()) << trouble;
    }
}

TEST_F(Calls, TroubleBefallsWhatItWasMeantFor)
{
    ASSERT_TRUE(server->command("code -7 next 2 on goods"));
    // A call that the filter does not match neither fails nor uses up one of the two.
    EXPECT_EQ(call("push/true/put"), 0);
    for (int code : {-7, -7, 0}) EXPECT_EQ(call("user/goods/get"), code);

    server->command("fail");
    // The client log is exempt and leaves the failure for the coupon call.
    EXPECT_EQ(call("log/client/post", {{"className", ""}, {"message", ""}}), 0);
    EXPECT_EQ(call("coupon/WELCOME/post"), 500);
    server->command("drop");
    // The server redeems the coupon and then loses the reply, so a client that tries again is told
    // -4.
    EXPECT_NE(call("coupon/WELCOME/post"), 0);
    EXPECT_EQ(call("coupon/WELCOME/post"), -4) << "only the reply was lost";

    for (auto nonsense : {"", "gold", "gold much", "code", "fail next 0", "fail soon", "bump nothing", "card 9999", "banner maybe"})
        EXPECT_FALSE(server->command(nonsense)) << nonsense;
}

TEST_F(Calls, IsToldOverHttpToo)
{
    EXPECT_TRUE(fetch({.url = server->address() + "control", .body = "gold 7"}).ok());
    EXPECT_EQ(fetch({.url = server->address() + "control", .body = "dance"}).status, 400);
    call("user/goods/get");
    EXPECT_EQ(response["userGoodsInfoData"]["userGold"], 7);
}

TEST_F(Calls, StopsAtOnceEvenWhileItHoldsAReply)
{
    server->command("delay 1000");
    // Sent without a callback, as no reply is awaited. The loop below runs until the server holds
    // the reply back, so that the reset falls within the delay.
    engine::Http::getInstance().send({.url = server->address() + "assets/1/data/guideData.zkd"});
    while (!server->holding()) loop.settle(std::chrono::milliseconds(1));
    const auto began = std::chrono::steady_clock::now();
    server.reset();
    // Half the delay, so a server that waited it out would fail.
    EXPECT_LT(std::chrono::steady_clock::now() - began, std::chrono::milliseconds(500));
}

} // namespace
