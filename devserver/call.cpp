/*
 * Takes a request from its path to the finished reply: it finds the route, checks headers and
 * body, turns calls away during maintenance, signs the player in and runs the route's handler.
 * Handlers fill the Call, and carryOut wraps that in an envelope. A handler gives up by throwing
 * through refuse or reject, and answer catches both and puts back the copy it took of the player's
 * account.
 */
#include "devserver/call.h"
#include "engine/core/log.h"

namespace devserver {
namespace {

// The tables are searched in this order and the first fitting route wins, so a pattern with open
// steps can hide a later one.
constexpr const std::vector<Route>* Tables[] = {&AccountRoutes, &StartRoutes,   &ProfileRoutes, &GrowthRoutes,
                                                &ShopRoutes,    &ChapterRoutes, &BattleRoutes,  &FriendRoutes,
                                                &MailRoutes,    &MissionRoutes, &RankingRoutes, &KeycutRoutes};
constexpr std::string_view PlatformRoot = "v1";
constexpr int MaintenanceNotice = -202;

// Becomes an ordinary reply with status 200 whose envelope carries the code, whereas a Rejection
// sets the HTTP status itself.
struct Refusal {
    int code;
};
struct Rejection {
    int status;
    std::string why;
};

bool fits(const std::string& pattern, const std::string& step)
{
    if (pattern == "#") return !step.empty() && step.find_first_not_of("0123456789") == step.npos;
    return pattern == "*" || pattern == step;
}

const Route& route(Call& call, std::string_view root)
{
    const auto steps = engine::split(call.request.path, "/");
    for (auto* table : Tables) {
        for (auto& route : *table) {
            const auto pattern = engine::split(route.path, "/");
            // The comparison also fails on different lengths. A platform route is passed over
            // unless the root is v1, and the search goes on.
            if (!std::ranges::equal(pattern, steps, fits) || (route.access == Route::Platform && root != PlatformRoot)) continue;
            for (size_t i = 0; i < steps.size(); ++i)
                if (pattern[i] == "#" || pattern[i] == "*") call.captures.push_back(steps[i]);
            return route;
        }
    }
    throw Rejection{404, "there is no such call"};
}

void checkHeaders(const Call& call)
{
    const auto check = [&call](const char* name, std::set<std::string> allowed) {
        // A missing header reads as an empty string, which is in none of the sets, so it is
        // rejected like a wrong one.
        if (!allowed.contains(call.header(name))) reject(concat("the header ", name, " is missing or wrong"));
    };
    check("content-type", {"application/json"});
    check("lang", {"ko", "ja", "en"});
    check("platform", {"a", "i", "p"});
    // It may be empty, and then never arrives here.
    if (call.header("remotemac").find_first_not_of("0123456789abcdefABCDEF:-.") != std::string::npos)
        reject("remotemac is no hardware address");
}

Json maintenanceNotice(const World& world)
{
    Json notice = envelope(world, MaintenanceNotice, concat(world.maintenance));
    notice["resultCode"]["errorMsg2"] = "The lamps are being tended. We will be back within the hour.";
    return notice;
}

Json carryOut(Call& call, const Route& route)
{
    // Must run first: the handler sets the code, the response and the fields beside it that are
    // read below.
    route.answer(call);
    // The account server announces nothing: its callers know no success but 0.
    const bool announce = call.world.maintenance && call.code == 0 && route.access != Route::Platform;
    Json all = announce ? maintenanceNotice(call.world) : envelope(call.world, call.code);
    all["response"] = std::move(call.response);
    all.update(call.beside);
    return all;
}

// A fall in any one of the four counts, even if another has risen in the same call. Chapter keys
// are not looked at.
bool hasPaid(const Account& before, const Account& now)
{
    return now.gold < before.gold || now.cash < before.cash || now.tickets < before.tickets || now.pvpPoints < before.pvpPoints;
}

} // namespace

void refuse(int code) { throw Refusal{code}; }

void reject(std::string why) { throw Rejection{400, std::move(why)}; }

std::string Call::header(const std::string& name) const
{
    const auto found = request.headers.find(name);
    return found == request.headers.end() ? "" : found->second;
}

std::string Call::text(std::string_view field) const
{
    if (!has(field)) reject(concat("the body lacks ", field));
    return json::text(request.body, field);
}

const Json::array_t& Call::list(std::string_view field) const
{
    if (!json::field(request.body, field).is_array()) reject(concat("the body lacks the list ", field));
    return json::list(request.body, field);
}

Json envelope(const World& world, int code, const std::string& message)
{
    return {{"resultCode", {{"errorCode", code}, {"errorMsg", message}, {"errorMsg2", ""}, {"serverTime", world.now}}}};
}

Answer answer(World& world, std::string_view root, const DevServer::Received& request)
{
    Call call{world, request};
    // Declared outside the try block so that the end of the function can still restore from it.
    Account before;
    Answer failure;
    try {
        const Route& found = route(call, root);
        if (found.access != Route::Bare) checkHeaders(call);
        if (!request.body.is_object()) reject("the body is no JSON object");
        // A maintenance time of 0 means none is planned. Until that time comes calls are carried
        // out and carryOut adds the notice; from then on nothing is carried out.
        if (world.maintenance && world.now >= world.maintenance) return {.envelope = maintenanceNotice(world)};
        if (found.access == Route::Player) {
            call.signedIn = world.holderOf(call.header("usertoken"));
            require(call.signedIn, SessionInvalid);
            call.player().refillTickets(world.now);
            call.player().refillKeys(world.now);
            // Copied after the refills, so that a refused call keeps them and a ticket gained by
            // waiting cannot hide one spent from hasPaid.
            before = call.player();
        }
        const Answer success{.envelope = carryOut(call, found)};
        // A handler that sets a nonzero code without throwing also gets here, so what it has spent
        // is kept and counted.
        if (call.signedIn && hasPaid(before, call.player())) ++world.payments;
        return success;
    } catch (const Refusal& refusal) {
        failure.envelope = envelope(world, refusal.code);
        world.refused = concat(request.path, " with ", refusal.code);
    } catch (const Rejection& rejection) {
        engine::logWarning("DevServer", request.path, ": ", rejection.why);
        failure = {rejection.status, {{"error", rejection.why}}};
    }
    // Puts back the caller's own account alone, so a handler should finish its checks before it
    // changes anything else in the world. Without a sign-in there is no copy to restore.
    if (call.signedIn) call.player() = std::move(before);
    return failure;
}

} // namespace devserver
