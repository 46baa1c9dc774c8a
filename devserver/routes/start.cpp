// From the start of the game to its home page.
#include "devserver/rewards.h"
#include "devserver/rules.h"
#include "devserver/story.h"
#include "engine/core/log.h"
#include "game/player/itemdata.h"

namespace devserver {
namespace {

void checkVersion(Call& call)
{
    const World& world = call.world;
    // This replaces the whole reply, so the alert has to be added after it. The address is joined
    // to the page names as it is and must end in a slash.
    call.response = {
        {"cdnBaseUrl", world.address},
        {"AssetsData", world.files},
        {"VersionData", {{"buildVersion", world.build}}},
        {"termsMsUrl", world.address + "pages/terms"},
        {"termsPnUrl", world.address + "pages/privacy"},
        {"termsMbUrl", world.address + "pages/membership"},
    };
    if (world.alert) call.response["AlertNotice"] = *world.alert;
}

// The game gets a list either way, with the entry or empty.
Json oneIf(bool wanted, Json entry) { return wanted ? Json::array({std::move(entry)}) : Json::array(); }

void sendAttendanceGift(Call& call, int day)
{
    constexpr int KindColumn = 3, AmountColumn = 4;
    // The day counts from 0, as the rows do. A day without a row brings no gift.
    if (const GuideRow row = call.world.sheet("Attendance").row(day))
        mailReward(call.world, call.player(), AttendanceMail, row.integer(KindColumn), row.integer(AmountColumn));
}

Json takeMessages(Account& player)
{
    Json list = Json::array();
    // The exchange empties the player's list while it is read, so each message is shown at one
    // login only.
    for (const auto& [title, body] : std::exchange(player.messages, {})) list.push_back({{"title", title}, {"body", body}});
    return list;
}

// Settles what is due since the last login first, then describes the account as it stands after
// that. The order matters, because several steps read lastLogin or change what the reply reports.
void login(Call& call)
{
    const World& world = call.world;
    Account& player = call.player();
    // The number in the path must be that of the player whose session this is.
    require(call.number(0) == player.idx, SessionInvalid);
    if (call.text("access_token") != world.accessToken) reject("access_token names another application");

    returnTickets(world, player);
    // Has to come before the next line, which overwrites lastLogin: a 0 there marks the first
    // login.
    const bool notices = world.notices.value_or(player.lastLogin != 0);
    // Compares whole days, not 24 hours: a login just before the day changes and one just after it
    // count as two days.
    const bool firstToday = std::exchange(player.lastLogin, world.now) / Day != world.now / Day;
    player.daysAttended += firstToday;
    // At least 1, since the next line divides by it and the table may be empty.
    const int calendarDays = std::max(world.sheet("Attendance").length(), 1);
    // Starts over when the calendar ends: with 28 rows, the 28th day attended gives row 27 and the
    // 29th gives row 0. The reply counts from 1 again.
    const int day = (player.daysAttended - 1) % calendarDays;
    // Comes before the reply is built, which reads the player's mails for lastMsgNo.
    if (firstToday) sendAttendanceGift(call, day);
    const std::string picture = concat("welcome_", call.header("lang"), ".png");
    // The start of the next whole week, the same division that rankReward goes by, so the date
    // shown is the one when a new reward can be had.
    const Time nextWeek = (world.now / Week + 1) * Week;

    call.response = {
        {"ticketCycle", TicketMinutes},
        {"ticketCount", BaseTickets},
        {"ticketSlotMax", MostTickets},
        {"charSlotMax", MostSlots},
        {"itemSlotMax", MostSlots},
        {"rankReset", nextWeek},
        {"rankResetMiniGame1", nextWeek},
        {"UserInfo", userInfo(player)},
        {"UserCharInfo", charList(player)},
        {"UserItemInfo", itemList(player)},
        {"noticeData", oneIf(notices, {{"noticeNo", 1}, {"body", picture}, {"url", world.address + "pages/news"}})},
        {"LoadingData", oneIf(world.banner, {{"image", "lantern"}})},
        {"userMsg", takeMessages(player)},
        {"attend_event", {{"dayCount", day + 1}, {"viewCheck", int(firstToday && world.calendar)}}},
        {"lastMsgNo", player.mails.empty() ? 0 : player.mails.back().no},
        {"reviewEvent", player.reviewed ? "1" : "0"},
        {"Reward_gameCollec", int(player.keycutRewardTaken)},
    };
    // Added last, since the reply was set as a whole above.
    if (world.recallIsOver(player)) call.response["recallChapter"] = 1;
}

// What the others have come by lately, for the ticker.
void mainDisplay(Call& call)
{
    // Each other player with a name and a main character of grade 2 or higher gives one line for
    // the character, and a second one for the newest item if there is one.
    Json& news = call.response["getMainDisp"] = Json::array();
    for (auto& [idx, other] : call.world.accounts) {
        const int code = other.mainCharacter(), grade = call.world.grade(code);
        if (idx == call.player().idx || other.nickname.empty() || grade < 2) continue;
        constexpr int Means = 5; // two kinds of draw, evolution, a case, the camera
        // How the card was come by is not recorded. It is worked out from the account's number, so
        // it stays the same at each visit: 1003 gives 3 + 1 = 4.
        news.push_back(
            {{"userid", concat(idx)}, {"nickName", other.nickname}, {"charCode", code}, {"isGet", idx % Means + 1}, {"Grade", grade}});
        if (!other.items.empty())
            news.push_back({{"userid", concat(idx)},
                            {"nickName", other.nickname},
                            {"itemCode", other.items.back().code},
                            {"isGet", 2},
                            {"Grade", ItemData::read(call.world.sheet("Item").row(other.items.back().code)).value_or(ItemData()).grade}});
    }
    // Sent for the player who asks, unlike the news above.
    call.response["storyBookCount"] = missionsToClaim(call.world, call.player());
}

void clientLog(Call& call) { engine::logInfo("DevServer", "the game reports from ", call.text("className"), ": ", call.text("message")); }

} // namespace

const std::vector<Route> StartRoutes{
    {"etc/version/*/get", checkVersion, Route::Anyone},
    {"user/#/login/post", login},
    {"etc/maindisp/get", mainDisplay},
    {"log/client/post", clientLog, Route::Bare},
};

} // namespace devserver
