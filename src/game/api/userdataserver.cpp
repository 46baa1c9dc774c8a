// The session: the game login, and a guest's way to an account.
#include "game/api/userdataserver.h"
#include "game/api/loginnews.h"
#include "game/base/dialogs.h"
#include "game/base/localmemory.h"
#include "game/base/scenes.h"
#include "game/base/settings.h"
#include "game/guide/texts.h"
#include "game/player/chapterrun.h"
#include "game/player/newmarkmanager.h"
#include "game/player/request.h"
#include "game/progress/friendmanager.h"
#include "game/progress/maildatamanager.h"
#include "game/progress/rankingdatamanager.h"

namespace {

constexpr PopupText GuestShouldJoin{83};

namespace AttendanceColumn {
// Columns of the "Attendance" guide sheet, as readAttendance uses them.
constexpr int Day = 2, Kind = 3, Amount = 4;
}

void readLimits(const Json& response)
{
    GameInfo& game = gameInfo();
    // Minutes into milliseconds: 10 gives 600000. The product is formed as a double, because 40000
    // minutes would already exceed a 32-bit int.
    game.TICKET_RESET_TIME = engine::toInt(60'000.0 * json::integer(response, "ticketCycle"));
    game.TICKET_DEFAULT_COUNT = json::integer(response, "ticketCount");
    game.CHAR_MAX_SLOT_COUNT = json::integer(response, "charSlotMax");
    game.ITEM_MAX_SLOT_COUNT = json::integer(response, "itemSlotMax");
    game.TICKET_MAX_SLOT_COUNT = json::integer(response, "ticketSlotMax");
    // Both reset times are sent in seconds and kept in milliseconds.
    game.rankResetMiniGame1 = 1000 * json::number(response, "rankResetMiniGame1");
    RankRewardDataManager::getInstance().resetTime = 1000 * json::number(response, "rankReset");
}

// The rewards come from the guide sheet; the reply adds only the day reached and whether to show
// the calendar. The sheet counts days from one and the calendar from zero, so day 1 is stored as
// 0.
void readAttendance(AttendanceDataList& calendar, const Json& event)
{
    using namespace AttendanceColumn;
    for (const GuideRow row : guideSheet("Attendance").rows())
        calendar.insertAttendanceData({row.integer(Day) - 1, row.integer(Kind), double(row.integer(Amount))});
    calendar.attendanceDay = json::integer(event, "dayCount");
    calendar.setViewPopuup(json::integer(event, "viewCheck") != 0);
}

void readNews(const Json& response)
{
    LoginNews& news = loginNews();
    news.noticeData = json::list(response, "noticeData");
    news.userMsg = json::list(response, "userMsg");
    news.LoadingData = json::list(response, "LoadingData");

    const Json& recall = json::field(response, "recallChapter");
    // The type of this field isn't fixed, so it is tested against several empty forms. The flag is
    // only raised here: an empty field doesn't clear one that is already set.
    if (!recall.empty() && recall != "" && recall != 0 && recall != false) run().hasEndedRecall = true;
    // The mail button is marked only if the server's last message number is higher than the one
    // kept here.
    if (MailDataManager::getLastMsg() < json::integer(response, "lastMsgNo")) newMarks().set(NewMark::bMailButton, true);
}

void readLogin(const Json& response)
{
    PlayerDataManager& records = player();
    readLimits(response); // first: the profile adds to the number of tickets
    records.userData.bLevelUpAble = true;
    takeGoods(response);
    records.userData.bLevelUp = false; // the login itself is no level-up
    // Compared as a string, so a number 0 would not match.
    records.bWriteReview = json::field(response, "reviewEvent") == "0";
    records.bKeycutReward = json::number(response, "Reward_gameCollec") == 1;
    readAttendance(records.attendanceList, json::field(response, "attend_event"));
    readNews(response);
    // Without a stored choice the chapter level stays as it is.
    const Json& chosen = json::field(LocalRecord(LocalMemory::KEY_CHAPTER_LEVEL).load(), "chapterLevel");
    if (!chosen.is_null()) records.userData.chapterLevel(json::integer(chosen)); // brings it within bounds
}

} // namespace

// The push token is kept in the player's records and in local memory before the call, and is sent
// only if there is one. The login succeeds only if the reply also has a `UserInfo` record;
// otherwise nothing of it is read.
void UserDataServer::login(Outcome done)
{
    const std::string pushToken = player().deviceToken = LocalMemory::getToken();
    LocalRecord(LocalMemory::KEY_USER_DATA).save({{"deviceToken", pushToken}});
    Json body{{"access_token", Settings::getInstance().accessToken}};
    if (!pushToken.empty()) body["device_token"] = pushToken;

    request("login", {}, body, [this, done](const Reply& reply) {
        if (!reply.ok() || !isRecord(json::field(reply.response, "UserInfo"))) return done(false, reply);
        readLogin(reply.response);
        loadRankRewardItem();
        // The caller hears of the success only through loadFriend's callback, after the login data
        // has been written. The reply is captured by copy, since the reference ends with this
        // handler.
        friends().loadFriend({&player(), [done, reply] { done(true, reply); }});
    });
}

// Local user data is reset first, then the transport is logged out, and the next scene is opened
// last, so it starts without the old session.
void UserDataServer::signOut(int nextScene) const
{
    LocalMemory::resetGameUserData();
    transport().logout();
    changeScreen({.id = nextScene});
}

// Does nothing for a player who isn't a guest.
void UserDataServer::induceJoin()
{
    if (!isGuestMode) return;
    const auto toJoinPage = [this] {
        // Set before signOut, which changes the scene, so that the flag is in place when the
        // restart begins.
        Navigation::getInstance().induceJoin = true;
        signOut(SceneInfo::SCENE_RESTART);
    };
    dialogs().induceJoin(GuestShouldJoin(), {this, toJoinPage});
}
