#pragma once
#include "devserver/devserver.h"
#include "devserver/world.h"
#include <span>

namespace devserver {

// The usual refusals.
constexpr int NotAllowed = -1, Unknown = -2, SessionInvalid = -3, AlreadyHad = -4, NoRoom = -6, TooPoor = -7;
constexpr int CardsFull = -11, ItemsFull = -12; // where a call tells which inventory has no room

// Ends the call with this result code. Whatever it has done to the player's account so far is undone.
[[noreturn]] void refuse(int code);
inline void require(bool holds, int orCode)
{
    if (!holds) refuse(orCode);
}
// Ends it with status 400 and a line in the log: no sound client sends this.
[[noreturn]] void reject(std::string why);

// One request while it is being answered.
struct Call {
    World& world;
    const DevServer::Received& request;
    std::vector<std::string> captures{}; // the steps of the path that the route leaves open
    Account* signedIn = nullptr;

    Json response = Json::object();
    Json beside = Json::object(); // what stands beside `response`
    int code = 0;                 // for the rare failure that keeps its changes and its response

    Account& player() const { return *signedIn; }
    Serial number(int capture) const { return json::integer64(captures[capture]); }
    std::string header(const std::string& name) const;
    bool has(std::string_view field) const { return json::has(request.body, field); }
    std::string text(std::string_view field) const;          // of the body, which must have it
    const Json::array_t& list(std::string_view field) const; // likewise

    void sendUserInfo() { response["UserInfo"] = userInfo(player()); }
};

// A line of a route table. In the path, "#" is a step of digits and "*" any step.
struct Route {
    enum Access {
        Player,   // on the game server, with a valid token
        Anyone,   // on the game server
        Platform, // on the account server
        Bare,     // without any of the headers
    };

    std::string_view path;
    void (*answer)(Call&);
    Access access = Player;
};

// One table a topic, each in its file below routes/ and listed in call.cpp.
extern const std::vector<Route> AccountRoutes, StartRoutes, ProfileRoutes, GrowthRoutes, ShopRoutes, ChapterRoutes, BattleRoutes,
    FriendRoutes, MailRoutes, MissionRoutes, RankingRoutes, KeycutRoutes;

struct Answer {
    int status = 200;
    Json envelope;
};
Answer answer(World&, std::string_view root, const DevServer::Received&);
Json envelope(const World&, int code, const std::string& message = {});

} // namespace devserver
