/*
 * Runs the client's API calls against a development server and checks both ends: the requests that
 * arrive there and the player state, popups and stored records that the replies leave behind. The
 * fixture has already logged in when a test begins, so many tests change the account on the
 * server, or order trouble with tell, and then log in again to see what comes through. Calls are
 * asynchronous: a test must wait for the reply, through a helper such as outcome or by
 * finishCalls, before it looks at the result.
 */
#include "game/api/loginnews.h"
#include "game/base/localmemory.h"
#include "game/base/scenes.h"
#include "game/player/collections.h"
#include "game/player/scramblematchingdata.h"
#include "game/progress/friendmanager.h"
#include "game/progress/maildatamanager.h"
#include "game/progress/rankingdatamanager.h"
#include "tests/api/apitest.h"

namespace {

using testing::ElementsAre, testing::IsEmpty;

class Session : public ApiTest {
protected:
    static const Json& stored() { return LocalRecord(LocalMemory::KEY_USER_DATA).load(); }
};

TEST_F(Session, TheLoginFillsTheRecordsAndEndsWithTheFriends)
{
    EXPECT_EQ(lastRequest().path, "friend/game/get");
    EXPECT_EQ(player().equipCharData, card(0));
    EXPECT_EQ(std::tuple(player().userData.gold(), player().userData.level(), player().userData.bLevelUp), std::tuple(5000, 1, false));
    EXPECT_EQ(std::tuple(gameInfo().TICKET_RESET_TIME, gameInfo().TICKET_MAX_SLOT_COUNT), std::tuple(600'000, 20));
    EXPECT_GT(RankRewardDataManager::getInstance().getResetTime(), 0);
    EXPECT_EQ(std::tuple(loginNews().noticeData.size(), loginNews().LoadingData.size()), std::tuple(0u, 1u));
    EXPECT_EQ(std::tuple(player().bWriteReview, player().bKeycutReward, run().hasEndedRecall), std::tuple(true, false, false));

    // The account is changed behind the client's back, so these differences can reach it only
    // through the next login.
    editAccount([](Account& account) {
        account.reviewed = account.keycutRewardTaken = true;
        account.recall = {.token = "long ago", .card = account.mainCard, .started = 1};
    });
    tell("notices on");
    tell("text next on login");
    // Zeroed so that the 5 checked below can't be left over from the first login.
    gameInfo().TICKET_DEFAULT_COUNT = 0;
    logIn();
    EXPECT_EQ(player().ticketData.maxTicket(), 5) << "the server's number";
    EXPECT_EQ(loginNews().noticeData.size(), 1u);
    EXPECT_EQ(std::tuple(player().bWriteReview, player().bKeycutReward, run().hasEndedRecall), std::tuple(false, true, true));
    EXPECT_TRUE(card(0)->bRecall);
}

TEST_F(Session, TheFirstLoginOfADayBringsItsGift)
{
    // Attendance gifts are the mails with code 3. editAccount is used here only to read them.
    const auto gifts = [this] {
        std::vector<std::string> values;
        editAccount([&](Account& account) {
            for (auto& mail : account.mails)
                if (mail.code == 3) values.push_back(mail.value);
        });
        return values;
    };
    const auto calendar = [] { return std::tuple(player().attendanceList.attendanceDay, player().attendanceList.isViewPopup()); };
    const auto& days = player().attendanceList.getAttendanceList();
    // Entries count from 0, so days[1] is the gift of the second day: the three tickets that turn
    // up as "3" at the end, after the first day's gold.
    EXPECT_EQ(std::tuple(days.size(), days[1].day, days[1].reawrdType, days[1].rewardValue), std::tuple(28u, 1, RewardInfo::TICKET, 3));
    EXPECT_EQ(calendar(), std::tuple(1, true));
    EXPECT_TRUE(newMarks().has(NewMark::bMailButton));

    // Loading the mail puts out the mail button's mark. The login after it falls on the same day
    // and brings no gift, so the mark must stay out.
    await([](Callback<> done) { MailDataManager::getInstance().loadMailData(done); });
    logIn();
    EXPECT_EQ(calendar(), std::tuple(1, false));
    EXPECT_FALSE(newMarks().has(NewMark::bMailButton));

    // Moving the last login back by a day has the same effect as waiting until tomorrow.
    editAccount([](Account& account) { account.lastLogin -= devserver::Day; });
    logIn();
    EXPECT_EQ(calendar(), std::tuple(2, true));
    EXPECT_THAT(gifts(), ElementsAre("gold:1000", "3"));
}

TEST_F(Session, ThePushTokenIsSentOnlyIfThereIsOne)
{
    // The whole body is compared, so a device_token field sent along without a token would fail
    // here.
    EXPECT_EQ(server.received("/login/").back().body, Json({{"access_token", "lamplite"}}));
    EXPECT_EQ(json::field(stored(), "deviceToken"), "");
    LocalMemory::saveToken("bell");
    logIn();
    EXPECT_EQ(json::text(server.received("/login/").back().body, "device_token"), "bell");
    EXPECT_EQ(json::text(stored(), "deviceToken"), "bell");
}

TEST_F(Session, ALoginThatFailsTellsItsCallerWhoMayTryAgain)
{
    // A refusal by code and an empty reply must both come back to the caller as a failure. A call
    // that just fell silent would leave it waiting.
    for (const char* trouble : {"code -9 next", "empty next"}) {
        tell(trouble);
        EXPECT_FALSE(outcome(&Api::login).ok()) << trouble;
    }
    tell("wrong next");
    EXPECT_FALSE(std::get<0>(hear<bool, const Reply&>(&Api::login))) << "the title would take them for a new player";
    tell("maintenance 30");
    EXPECT_EQ(outcome(&Api::login).code(), ERROR_MAINTENANCE_NOTICE);
}

TEST_F(Session, ALoginWithoutAMainCharacterGetsThrough)
{
    // With no cards on the account there is nothing to make the main character, so the login has
    // to cope with a null equipCharData and still finish.
    editAccount([](Account& account) { account.cards.clear(); });
    logIn();
    EXPECT_EQ(player().equipCharData, nullptr);
}

TEST_F(Session, ASecondAccountSeesNothingOfTheFirst)
{
    editAccount([](Account& account) { account.tutorials = {"charEquip"}; });
    startWith({"card 4", "item 1"});
    ASSERT_TRUE(succeeds(&Api::loadCollectionData));
    ASSERT_TRUE(succeeds(&Api::loadScrambleMatchingData));
    // Held across the reset, so that the test can see the first account's card marked as gone
    // while a reference to it still exists.
    const Card old = card(1);
    // Started but not finished before the reset. finishCalls then lets the reply come in, and the
    // callback must stay silent because the account it was meant for has been dropped.
    api().buyShopItem(0, "", {this, [] { ADD_FAILURE() << "the reply belongs to the first account"; }});

    PlayerDataManager::resetData();
    finishCalls();
    EXPECT_EQ(player().charInventory.invenCount(), 0);
    signIn();
    logIn();
    EXPECT_TRUE(old->gone);
    EXPECT_EQ(std::tuple(player().charInventory.invenCount(), player().itemInventory.invenCount()), std::tuple(1, 0));
    EXPECT_THAT(loginNews().completedTutorials, testing::Not(testing::Contains("charEquip")));
    EXPECT_EQ(getScrambleMatchingData().opponents[0].name, "");
    // Loaded anew for the second account. A list kept from the first would still count its extra
    // card and give more than 1.
    ASSERT_TRUE(succeeds(&Api::loadCollectionData));
    EXPECT_EQ(CollectionCharManager::getInstance().getObtainCount(), 1);
}

TEST_F(Session, AGuestWhoAgreesToJoinIsSignedOut)
{
    std::vector<int> scenes;
    Navigation::getInstance().changeScreen.on(this, [&](const SceneChangeParams& params) { scenes.push_back(params.id); });
    const LocalRecord map(LocalMemory::KEY_LASTCHAPTER);
    map.save({{"lastChapter", 3}});
    // Outside guest mode the invitation must do nothing, so this call comes first and no popup may
    // open.
    api().isGuestMode = false;
    api().induceJoin();
    EXPECT_THAT(shown.open, IsEmpty());

    api().isGuestMode = true;
    api().induceJoin();
    EXPECT_THAT(shown.open, ElementsAre("induceJoin: " + popupText(83)));
    // Showing the popup changes nothing yet: the sign-out waits for OK. Only then are the stored
    // map emptied and the restart scene asked for.
    EXPECT_TRUE(transport().zrLogined);
    shown.ok();
    step();
    EXPECT_EQ(std::tuple(transport().zrLogined, Navigation::getInstance().induceJoin, map.load().empty()), std::tuple(false, true, true));
    EXPECT_THAT(scenes, ElementsAre(SceneInfo::SCENE_RESTART));
}

TEST_F(Session, OptionsKeepTheirDefaultsUntilSomeAreStored)
{
    GameInfo& game = gameInfo();
    const auto options = [&] { return std::tuple(game.isBgmSound(), game.isIntroView, game.isViewCaption); };
    api().loadLocalUserData();
    EXPECT_EQ(options(), std::tuple(true, false, true));

    game.isBgmSound(false);
    game.isIntroView = true;
    api().saveLocalUserData();
    // The values in memory now differ from the saved ones, so the load below has to bring them
    // back from the record.
    game.isBgmSound(true);
    game.isIntroView = game.isViewCaption = false;
    api().loadLocalUserData();
    EXPECT_EQ(options(), std::tuple(false, true, true));

    // Once a record exists, the defaults no longer fill its gaps: options it leaves out read as
    // false. That turns isViewCaption off here, although it is true when nothing is stored.
    LocalRecord(LocalMemory::KEY_USER_DATA).save({{"userdata", {{"isBgmSound", true}}}});
    api().loadLocalUserData();
    EXPECT_EQ(options(), std::tuple(true, false, false));
}

TEST_F(Session, ClaimedRankRewardsAreRememberedUntilTheirPeriodEnds)
{
    const auto claimed = [] { return RankRewardDataManager::getInstance().getRankRewardItemList(); };
    RankRewardDataManager::getInstance().setRankRewardItem(1, true);
    api().saveRankReward();
    logIn();
    EXPECT_THAT(claimed(), ElementsAre(false, true, false));

    // Puts the end of the period 5000 before the server's time. The next login must then forget
    // the claim, and the stored resetTime must agree with the manager's.
    RankRewardDataManager::getInstance().resetTime = gameInfo().getGameServerTime() - 5000;
    api().saveRankReward();
    logIn();
    EXPECT_THAT(claimed(), ElementsAre(false, false, false));
    EXPECT_EQ(json::number(json::field(stored(), "rank"), "resetTime"), RankRewardDataManager::getInstance().resetTime);
}

TEST_F(Session, NamesAndCouponsAreRefusedWithTheirCodes)
{
    // The codes have a meaning for each call: -4 is a name that another account bears, but below
    // it is a coupon already redeemed, while -2 is a coupon that doesn't exist.
    EXPECT_EQ(outcome(&Api::saveNickName, "Odile").code(), -4);
    EXPECT_TRUE(outcome(&Api::saveNickName, "Pip").ok());
    EXPECT_TRUE(outcome(&Api::saveCoupon, "WELCOME").ok());
    EXPECT_EQ(outcome(&Api::saveCoupon, "WELCOME").code(), -4);
    EXPECT_EQ(outcome(&Api::saveCoupon, "NOSUCH").code(), -2);

    // The login reply sets the push option again, so the change lasts only if the server was told
    // of it.
    api().changePushMessage(false);
    logIn();
    EXPECT_EQ(std::tuple(player().userData.nickName, gameInfo().isPushMessage), std::tuple("Pip", false));
}

TEST_F(Session, AnExpiredLoginIsToldOnceAndEveryCallerHearsOfIt)
{
    tell("expire");
    // This call is still open when the next one goes out, so both meet the expired login. Each
    // caller must get its answer, yet only one popup may open.
    api().sellChar({}, {this, [](bool sold) { EXPECT_FALSE(sold); }});
    EXPECT_TRUE(outcome(&Api::saveCoupon, "WELCOME").signedOut());
    EXPECT_THAT(shown.open, ElementsAre("demand: " + errorText(62)));
}

// The calls that only carry something there and back.
TEST_F(Session, PlainCallsGoWhereTheyShould)
{
    run().nowChapterInfo = make<ChapterInfoModel>(ChapterInfoModel{.idx = 17});
    run().nowChapterToken = "run";
    // Being on the platform's list is what sends friend 8's ticket by the yappo route below.
    // Friend 7 isn't on it and gets the ticket by the game route.
    const auto onPlatform = make<FriendData>();
    onPlatform->id = "8";
    friends().getYappoFriendList().inserFriendData(onPlatform);
    // Expects the -9 that is ordered before each call, which checks the reply's way back as well.
    // Rows that pass {} instead are checked by their request alone.
    const Api::Answer done{this, [](const Reply& reply) { EXPECT_EQ(reply.code(), -9); }};
    // A row that gives no body expects an empty object to be sent. Where a path or body holds 17
    // or "run", the row relies on the chapter set up above, except that ivtGameClear is given its
    // 17 directly.
    const struct {
        std::function<void()> call;
        const char *path, *body = "{}";
    } cases[] = {
        {[&] { api().changePassword("a", "b", "c", done); }, "user/pass/put", R"({"oldPasswd": "a", "newPasswd": "b", "rePasswd": "c"})"},
        {[&] { api().findPassword("pip@quay", done); }, "user/passSearch/post", R"({"email": "pip@quay"})"},
        {[&] { api().dropOut(done); }, "user/out/delete"},
        {[&] { api().mainNoti(done); }, "etc/maindisp/get"},
        {[&] { api().viewReview(done); }, "event/review/post"},
        {[&] { api().secondGacha(done); }, "ingame/reGacha/post", R"({"gameToken": "run", "gameInfo": {}})"},
        {[&] { api().failChapter("", done); }, "ingame/fail/post", R"({"gameToken": "run", "gameInfo": {}})"},
        {[&] { api().getChapterObjective(done); }, "ingame/17/quest/get"},
        {[&] { api().sendTicket("7", done); }, "friend/7/ticket/game/post"},
        {[&] { api().sendTicket("8", done); }, "friend/8/ticket/yappo/post"},
        {[&] { api().myRequestFriends(done); }, "friend/invite/me/get"},
        {[&] { api().inviteData("8", done); }, "friend/yappo/8/invite/post"},
        {[&] { api().reuqestFriend("7", done); }, "friend/7/invite/post"},
        {[&] { api().acceptFriend("7", done); }, "friend/7/post"},
        {[&] { api().rejectFriend("7", done); }, "friend/7/invite/delete"},
        {[&] { api().cancelRequestFriend("7", done); }, "friend/7/invite/me/delete"},
        {[&] { api().removeFriend("7", done); }, "friend/7/delete"},
        {[&] { api().removeFriend("7?x#y", done); }, "friend/7?x#y/delete"},
        {[&] {
             // getAllMail hands over goods along with the reply, so this wrapper drops them and
             // passes the reply on under the same owner.
             api().getAllMail({12, 15}, {done.owner(), [done](const Reply& reply, const MailGoods&) { done(reply); }});
         },
         "message/accept/post", R"({"msgNo": [12, 15]})"},
        {[&] { api().miniGameRankReward(2, {}); }, "rank/2/reward/get"},
        {[&] { api().getKeycutReward(done); }, "event/Reward_gameCollec/post"},
        {[&] { api().previewEnemyData(1, done); }, "mini/1/targetView/get"},
        {[&] { api().reloadMatchingData(1, true, done); }, "mini/1/matching/get", R"({"reload": "y"})"},
        {[&] { api().loadItemCollectionData({}); }, "user/items/all/get"},
        {[&] { api().ivtGameClear(17, {}); }, "ingame/17/clear/post", R"({"gameToken": "run"})"},
        {[&] { api().winning(done); }, "mini/1/loseClear/post"},
    };
    for (const auto& [call, path, body] : cases) {
        // Ordered afresh for each row, since it covers the next reply only. finishCalls has to
        // come before lastRequest is read, or the row could be compared with the request before
        // it.
        tell("code -9 next");
        call();
        finishCalls();
        EXPECT_EQ(lastRequest().path, path);
        EXPECT_EQ(lastRequest().body, json::parse(body)) << path;
    }
}

TEST_F(Session, TheKeycutRewardIsNotedThoughNobodyWaitsForIt)
{
    // The refusal goes first, while the flag is still false from the login. After an accepted
    // claim it would already be true, and the -1 round would no longer show that a refusal leaves
    // it alone.
    for (const int code : {-1, 0}) {
        tell(concat("code ", code, " next"));
        api().getKeycutReward({});
        finishCalls();
        EXPECT_EQ(player().bKeycutReward, code == 0);
    }
}

TEST_F(Session, FriendsOnTheSocialPlatformAreInvitedAndSentTickets)
{
    const auto person = make<FriendData>();
    // The id to invite is the other account's idx written as text, so it has to be looked up in
    // the server's world.
    server.edit([&](devserver::World& world) {
        Account& odile = *world.find([](auto& other) { return other.nickname == "Odile"; });
        odile.invited.clear();
        person->id = concat(odile.idx);
    });
    EXPECT_TRUE(answer(&Api::inviteData, person->id).ok());
    ASSERT_TRUE(answer(&Api::reuqestFriend, person->id).ok());
    EXPECT_EQ(json::text(json::list(answer(&Api::myRequestFriends).response, "friendData").at(0), "userid"), person->id);

    logIn(); // by now they have said yes
    // The route for a ticket depends on this list, so the friend is put there by hand. Otherwise
    // the ticket could go by the game route.
    friends().getYappoFriendList().inserFriendData(person);
    EXPECT_TRUE(answer(&Api::sendTicket, person->id).ok());
    EXPECT_EQ(lastRequest().path, "friend/" + person->id + "/ticket/yappo/post");
}

} // namespace
