/*
 * Checks how accounts are made, entered, changed and kept by the development server. Requests go
 * through ClientTest, which holds the token, userid and idx of the latest successful sign-in, and
 * the tests swap these to play another device or another player. Time is the fixture's own clock,
 * so lockouts pass without waiting. The last test restarts the server on a state file to see what
 * is kept.
 */
#include "engine/core/log.h"
#include "engine/system/files.h"
#include "tests/devserver/clienttest.h"
#include "tests/support/tempfolder.h"

using namespace devserver;
using testing::HasSubstr, testing::Not;

namespace {

class Accounts : public ClientTest {
protected:
    int join(const std::string& id, const std::string& password) { return post("v1/user/post", {{"userid", id}, {"passwd", password}}); }
    int signInAs(const std::string& id, const std::string& password) { return signIn({{"userid", id}, {"passwd", password}}); }
    // Joins and then signs in, because joining by itself does not update the fixture's userid and
    // token. A token already held is sent along, which turns that guest into the member.
    void becomeMember()
    {
        ASSERT_EQ(join("ada@fog.example", "lantern42"), 0);
        ASSERT_EQ(signInAs("ada@fog.example", "lantern42"), 0);
    }
};

TEST_F(Accounts, ANewGuestHasOneMainCharacterAndComesBackByItsId)
{
    ASSERT_EQ(signIn(), 0);
    ASSERT_EQ(gameLogin(), 0);
    EXPECT_EQ(user("nickName"), "");
    ASSERT_EQ(response["UserCharInfo"].size(), 1u);
    EXPECT_EQ(response["UserCharInfo"][0]["isSelected"], 1);
    EXPECT_GT(response["UserCharInfo"][0]["Action"], 0);

    const std::string firstIdx = idx, firstToken = token;
    ASSERT_EQ(signIn({{"userid", userid}}), 0);
    EXPECT_EQ(idx, firstIdx);
    // The second sign-in issued a new token for the same account; going back to the first must
    // fail.
    token = firstToken;
    EXPECT_EQ(gameLogin(), -3) << "the older device is signed out";
}

TEST_F(Accounts, ATokenOpensItsOwnAccountOnly)
{
    signIn();
    const std::string other = idx;
    signIn();
    // Pairs the first guest's idx with the second guest's token.
    idx = other;
    EXPECT_EQ(gameLogin(), -3);
    // With an empty token, post sends no usertoken header.
    token.clear();
    EXPECT_EQ(call("user/goods/get"), -3);
}

TEST_F(Accounts, AGuestWhoJoinsKeepsEverythingAndNeedsASecretFromThenOn)
{
    signIn();
    call("user/nickname/post", {{"nickname", "Ada"}});
    const std::string guest = userid, guestIdx = idx;
    becomeMember();
    EXPECT_EQ(idx, guestIdx);
    gameLogin();
    EXPECT_EQ(user("nickName"), "Ada");

    EXPECT_EQ(signIn({{"userid", userid}, {"userToken", token}}), 0);
    // A refused signIn leaves token and userid as they were, so the following lines still speak as
    // the member.
    EXPECT_EQ(signIn({{"userid", userid}, {"userToken", "stolen"}}), -3);
    EXPECT_EQ(signIn({{"userid", userid}}), -3);
    // The guest's former id is now as unknown as an empty one.
    EXPECT_EQ(signIn({{"userid", guest}}), -1001);
    EXPECT_EQ(signIn({{"userid", ""}}), -1001);
    EXPECT_EQ(join("other@fog.example", "lantern42"), -3) << "a member's token cannot rename the account";
}

TEST_F(Accounts, RefusesJoinsAndLogins)
{
    becomeMember();
    // Otherwise the joins below would be refused for carrying a member's token, before their own
    // faults count.
    token.clear();
    // The address is compared without regard to case.
    EXPECT_EQ(join("ADA@fog.example", "lantern42"), -4);
    EXPECT_EQ(join("ada", "lantern42"), -1005);
    // Each breaks one rule: six characters are too few, no digit, no letter, a blank, and
    // seventeen characters are too many.
    for (auto password : {"short1", "nodigitshere", "12345678", "with blank 1", "seventeenletters1"})
        EXPECT_EQ(join("bo@fog.example", password), -1006) << password;

    EXPECT_EQ(signInAs("ada", "lantern42"), -1005);
    EXPECT_EQ(signInAs("bo@fog.example", "lantern42"), -1001);
    EXPECT_EQ(call("user/passSearch/post", {{"email", "bo@fog.example"}}), -1001);
    EXPECT_EQ(call("user/passSearch/post", {{"email", "ada@fog.example"}}), 0);

    for (int i = 0; i < 5; ++i) EXPECT_EQ(signInAs("ada@fog.example", "guess"), -1);
    // After five wrong guesses even the right password is refused, until ten minutes have passed.
    EXPECT_EQ(signInAs("ada@fog.example", "lantern42"), -1007);
    seconds += 10 * Minute;
    EXPECT_EQ(signInAs("ada@fog.example", "lantern42"), 0);
}

TEST_F(Accounts, ASocialTokenIsOneAccountWithoutAPassword)
{
    EXPECT_EQ(signIn({{"access_token", ""}}), -1004);
    ASSERT_EQ(signIn({{"access_token", "abc"}}), 0);
    const std::string first = idx;
    ASSERT_EQ(signIn({{"access_token", "abc"}}), 0);
    EXPECT_EQ(idx, first);
    EXPECT_EQ(signIn({{"userid", userid}, {"userToken", token}}), 0);
    // An account made by a social token has no password to sign in with, though its userToken
    // works.
    EXPECT_EQ(signInAs(userid, ""), -1004);
}

TEST_F(Accounts, ChangesThePasswordAndWithdraws)
{
    becomeMember();
    const auto change = [this](auto old, auto next, auto again) {
        return call("user/pass/put", {{"oldPasswd", old}, {"newPasswd", next}, {"rePasswd", again}});
    };
    EXPECT_EQ(change("wrong", "candle123", "candle123"), -1);
    EXPECT_EQ(change("lantern42", "candle123", "candle124"), -5);
    EXPECT_EQ(change("lantern42", "candle123", "candle123"), 0);
    EXPECT_EQ(signInAs(userid, "lantern42"), -1);
    EXPECT_EQ(signInAs(userid, "candle123"), 0);

    EXPECT_EQ(call("user/out/delete"), 0);
    EXPECT_EQ(gameLogin(), -3);
    // A withdrawn account answers with a code of its own, unlike an unknown id, which gives -1001.
    EXPECT_EQ(signInAs(userid, "candle123"), -1008);
}

TEST_F(Accounts, OutliveTheServerInAFileThatHoldsNoSecret)
{
    const TempFolder folder;
    const auto state = folder.path / "state.json";
    start(state);
    becomeMember();
    call("coupon/WELCOME/post");
    gameLogin();
    const Json before = response;

    // Replaces the server by one that reads the same file. The fixture keeps its token and idx, so
    // the login below proves that the session was kept too.
    start(state);
    ASSERT_EQ(gameLogin(), 0);
    for (auto key : {"UserInfo", "UserCharInfo", "lastMsgNo"}) EXPECT_EQ(response[key], before[key]) << key;
    EXPECT_EQ(call("coupon/WELCOME/post"), -4);
    // The old token has just been accepted, yet the file must not contain it as it stands, nor the
    // password.
    EXPECT_THAT(*engine::readFile(state), testing::AllOf(Not(HasSubstr(token)), Not(HasSubstr("lantern42"))));

    // The first is cut off; the others are complete JSON with a value that the server must refuse.
    for (const engine::Bytes damaged : {"{\"accounts\": [[1, ", R"({"accounts": [[1, {"gold": 1e18}]], "lastSerial": 1})",
                                        R"({"accounts": [[1, {"login": {"kind": 9}}]], "lastSerial": 1})",
                                        R"({"accounts": [[1, {"mails": [{"type": 9}]}]], "lastSerial": 1})"}) {
        engine::writeFile(state, damaged);
        const engine::LogCapture log;
        start(state);
        // An empty address means that the server did not start. The file must stay as it is, so
        // that it can still be repaired.
        EXPECT_EQ(server->address(), "");
        EXPECT_EQ(log.count("damaged"), 1);
        EXPECT_EQ(engine::readFile(state), damaged);
    }
}

} // namespace
