/*
 * Runs the transport against a test server and checks what goes out, in which order and with which
 * headers, and what the player sees meanwhile. Calls are put in with send(), which keeps their
 * replies, or with ask(), which hands back the reply. Nothing is answered until the loop runs, so
 * a test queues its calls, steps or waits, and only then looks at server.received(), the replies
 * and the open dialogs.
 */
#include "engine/system/crypto.h"
#include "game/base/layers.h"
#include "game/base/localmemory.h"
#include "game/server/aescrypto.h"
#include "tests/server/transporttest.h"

namespace {

using Transport = TransportTest;

TEST_F(Transport, SendsOneCallAtATimeAndWhatACallbackAsksForGoesLast)
{
    const auto clear = [this](const std::string& code) { send("updateTutorialClear", "user/tutorial/" + code + "/post", {{"of", code}}); };
    // The callback runs when a and b are already queued, so its own call c must land behind them.
    // Had a or b gone out while this call was still open, the first expectation would fail.
    transport().excute("updateGoods", "ignored", {}, {this, [&] {
                                                          EXPECT_THAT(server.received("tutorial"), IsEmpty());
                                                          clear("c");
                                                      }});
    clear("a");
    clear("b");
    ASSERT_TRUE(untilAnswered());

    EXPECT_EQ(server.received("goods").at(0).body, Json::object());
    std::string order;
    for (auto& call : server.received("tutorial")) order += json::text(call.body, "of");
    EXPECT_EQ(order, "abc");
    // The first call has a callback of its own and adds nothing here, so the three are a, b and c.
    EXPECT_EQ(replies.size(), 3u);
}

TEST_F(Transport, ACallGoesOnWhenItsCallerHasGone)
{
    Owner page;
    transport().excute("changePush", "push/false/put", {}, {&page, [] { ADD_FAILURE(); }});
    // The page ends before the loop has run: its callback must stay silent, yet the call itself
    // must still reach the server. The login queued behind it reads the changed value back.
    page.end();
    const Reply login = ask("login", {}, {{"access_token", Settings::getInstance().accessToken}});
    EXPECT_EQ(login.response["UserInfo"]["pushEnabled"], "f");
}

TEST_F(Transport, EachServerGetsItsOwnTokens)
{
    const auto headersOf = [this](const char* service) {
        ask(service);
        return server.received().back().headers;
    };
    gameInfo().language = "ja";
    transport().setAccessTokenHearder("game");
    transport().setSpUserToken("old");
    // A later token replaces the earlier one, so "old" must not turn up in any header below.
    transport().setSpUserToken("account");
    transport().setSpAppToken("app");
    transport().setAuthorization("cWs=");

    auto game = headersOf("checkVersion");
    EXPECT_EQ(game["lang"] + game["platform"] + game["usertoken"], "japgame");
    EXPECT_FALSE(game.contains("apptoken"));
    auto account = headersOf("zrLogin");
    EXPECT_EQ(account["usertoken"] + account["apptoken"] + account["authorization"], "accountappBasic cWs=");

    // checkVersion carried a usertoken above. After zrCreateGuestId it is expected to go out
    // without one.
    EXPECT_FALSE(headersOf("zrCreateGuestId").contains("usertoken"));
    EXPECT_FALSE(headersOf("checkVersion").contains("usertoken"));
    transport().reset();
    EXPECT_FALSE(headersOf("zrLogin").contains("authorization"));
    EXPECT_TRUE(transport().zrLogined);
}

TEST_F(Transport, TheAccountIndexCannotLeadToAnotherCall)
{
    // The id holds a slash and a question mark. The server must still find /login/post behind them
    // in the path, which it would not if the question mark had begun a query.
    transport().yappoId = "out/delete?";
    send("login");
    step();
    EXPECT_EQ(server.received().back().path, "user/out/delete?/login/post");
}

TEST_F(Transport, TheSpinnerTakesTouchesAndTheBackKeyWaits)
{
    loadCommon();
    int touches = 0;
    layers().popupSprite->add(make<Quad>(1280, 720, 0xFFFFFF))->touched.on(this, [&] { ++touches; });

    tell("delay 2");
    send();
    send();
    tap(100, 100);
    EXPECT_EQ(touches, 0);
    EXPECT_TRUE(backKeyBlocked());
    // The white quad is dimmed to 0.6 of its brightness: 255 * 0.6 = 153 = 0x99.
    EXPECT_THAT(picture().pixel(100, 100), IsColour(0x999999));

    ASSERT_TRUE(until([this] { return replies.size() == 1; }));
    EXPECT_FALSE(transport().preLoaderShown()) << "the second call runs without it";
    EXPECT_FALSE(backKeyBlocked());
    tap(100, 100);
    EXPECT_GT(touches, 0);

    send("checkVersion");
    EXPECT_FALSE(transport().preLoaderShown());
}

TEST_F(Transport, WithoutANetworkEachCallWaitsInItsOwnDialog)
{
    gameInfo().CONNECT_NETWORK = false;
    send("saveNickname", {}, {{"nickname", "Ada"}});
    send();
    // Confirming tries the call again. The network is still off, so the same warning comes back
    // and two are open as before.
    shown.ok();
    step();
    EXPECT_THAT(shown.open, ElementsAre("warning: " + menuText(81), "warning: " + menuText(81)));
    EXPECT_EQ(server.received().size(), 1u);

    gameInfo().CONNECT_NETWORK = true;
    // One confirmation for each waiting call. The body has been kept through the failed tries, so
    // the nickname still arrives.
    shown.ok();
    shown.ok();
    step(2);
    ASSERT_EQ(replies.size(), 2u);
    EXPECT_EQ(server.received("nickname").at(0).body["nickname"], "Ada");
    EXPECT_FALSE(backKeyBlocked());
}

TEST_F(Transport, TheClientLogPassesTheQueueWithoutHeaders)
{
    // The goods call is held up, so a log line that used the queue would still be waiting behind
    // it when the first reply comes in. Its own failure must open no dialog.
    tell("delay 5 on goods");
    tell("fail on log");
    send();
    transport().log("Tutorial", "no picture");
    ASSERT_TRUE(until([this] { return replies.size() == 1; }));
    const auto line = server.received("log/client").at(0);
    EXPECT_EQ(line.body, (Json{{"className", "Tutorial"}, {"message", "no picture"}}));
    EXPECT_FALSE(line.headers.contains("usertoken") || line.headers.contains("lang"));
    EXPECT_THAT(shown.open, IsEmpty());
}

TEST_F(Transport, AnUnknownServiceFailsLater)
{
    send("noSuchService");
    EXPECT_THAT(replies, IsEmpty());
    step();
    EXPECT_FALSE(replies.at(0).ok());
    EXPECT_EQ(log.count("noSuchService"), 1);
}

TEST_F(Transport, EndsAFacebookSessionOnlyIfThereIsOne)
{
    const LocalRecord login(LocalMemory::KEY_USER_INFO);
    login.save({{"facebook", true}});
    // No session handler is set yet, so the stored flag has to stay true. With a handler, the
    // first logout clears the flag and the second finds nothing to end.
    transport().facebookLogout();
    EXPECT_EQ(json::field(login.load(), "facebook"), true);

    int ended = 0;
    transport().endFacebookSession = {this, [&] { ++ended; }};
    transport().facebookLogout();
    transport().facebookLogout();
    EXPECT_EQ(ended, 1);
    EXPECT_EQ(json::field(login.load(), "facebook"), false);
}

TEST_F(Transport, TheGameKeyComesFromTheStartReplyAndEncrypts)
{
    // The key is the MD5 of the token and four user fields joined as text: "t" + "Ada" + 1 + "2" +
    // 3.0 gives "tAda123". Numbers and strings may be mixed, and 3.0 is written as 3.
    const Json user{{"nickName", "Ada"}, {"firstLoginDate", 1}, {"lastLoginDate", "2"}, {"ticket_update", 3.0}};
    const std::string key = transport().setGameKey({{"gameInfo", {{"gameToken", "t"}}}, {"UserInfo", user}});
    EXPECT_EQ(key, engine::md5Hex("tAda123"));
    EXPECT_EQ(AesCrypto::decrypt(transport().getAesEncryptData({{"score", 7}}), key), R"({"score":7})");
}

} // namespace
