#include "game/server/tsmanager.h"
#include "engine/system/crypto.h"
#include "engine/system/device.h"
#include "engine/system/lifecycle.h"
#include "game/base/dialogs.h"
#include "game/base/gameinfo.h"
#include "game/base/layers.h"
#include "game/base/localmemory.h"
#include "game/base/scenes.h"
#include "game/base/settings.h"
#include "game/guide/texts.h"
#include "game/server/aescrypto.h"
#include "game/server/spinner.h"
#include "game/server/systeminspection.h"

namespace {

constexpr ErrorText RestrictedForDays{40}, LoginExpired{62};
constexpr double TimeLimit = 30'000; // milliseconds

std::string root(Endpoint::Server server)
{
    return concat(Settings::getInstance().server, server == Endpoint::Game ? gameInfo().API_VER : gameInfo().PAPI_VER, "/");
}

std::string readHardwareAddress()
{
    std::string last;
    for (auto& interface : engine::Device::getInstance().networkInterfaces())
        if (interface.active && !interface.hardwareAddress.empty()) last = interface.hardwareAddress;
    return last;
}

// None for a text that is no JSON object. No text at all is a reply without a result, which its caller takes as a refusal.
std::optional<Reply> decode(const std::string& body)
{
    const Json envelope = json::parse(body);
    if (!body.empty() && !envelope.is_object()) return {};
    return Reply{json::field(envelope, "resultCode"), json::field(envelope, "response"), body};
}

} // namespace

TSManager::TSManager()
    : CDN_URL(Settings::getInstance().cdn), APK_URL(Settings::getInstance().storePage), hardwareAddress_(readHardwareAddress())
{
    engine::Scheduler::getInstance().tick.on(this, &TSManager::checkTime);
    // What a screen loads stands still in the background, and so does its time.
    engine::Lifecycle::getInstance().activate.on(this, [this] {
        if (queue_.empty()) waitingSince_ = engine::now();
    });
}

TSManager::~TSManager() = default;

void TSManager::excute(std::string_view serviceName, std::string url, const Json& body, Callback<const Reply&> done)
{
    if (const Endpoint* endpoint = findEndpoint(serviceName))
        return issue({endpoint, std::move(url), body.is_null() ? "{}" : json::write(body), std::move(done)});
    logError("TSManager", "there is no service ", serviceName);
    engine::answerLater(done, {});
}

void TSManager::issue(NetModel call)
{
    if (halted_) return;
    if (!connected()) return notConnection(NotOnline, {this, [this, call] { issue(call); }});

    backKey_ = blockBackKey();
    if (call.endpoint->name != ServiceName::CHECK_VERSION) showPreLoader();
    queue_.push_back(std::move(call));
    if (queue_.size() == 1) sendRequest();
}

void TSManager::sendRequest()
{
    const NetModel& call = queue_.front();
    if (call.endpoint->name == "zrCreateGuestId") {
        delUserToken();
        delSpUserToken();
    }
    waitingSince_ = engine::now();
    constexpr double Never = HUGE_VAL; // `checkTime` alone decides when a call has taken too long
    engine::Http::getInstance().send(
        {.url = address(call), .headers = headers(call.endpoint->server), .body = call.body, .idleSeconds = Never},
        {&request_, [this](const engine::HttpResponse& response) { received(response); }});
}

std::string TSManager::address(const NetModel& call) const
{
    const Endpoint& to = *call.endpoint;
    if (to.path.empty()) return root(to.server) + call.url;
    const std::string path = engine::replaceFirst(std::string(to.path), "{ASSET_VER}", gameInfo().ASSET_VER);
    return root(to.server) + engine::replaceFirst(path, "{yappoId}", engine::percentEncode(yappoId));
}

TSManager::Headers TSManager::headers(Endpoint::Server server) const
{
    const GameInfo& game = gameInfo();
    const char* platform = game.isAndroid() ? "a" : game.isIos() ? "i" : "p";
    Headers all{{"Content-type", "application/json"}, {"lang", game.language}, {"platform", platform}, {"remotemac", hardwareAddress_}};
    if (server == Endpoint::Platform)
        all.insert(all.end(), platformHeaders_.begin(), platformHeaders_.end());
    else if (userToken_)
        all.emplace_back("usertoken", *userToken_);
    return all;
}

void TSManager::received(const engine::HttpResponse& response)
{
    if (!response.ok()) {
        logWarning("TSManager", queue_.front().endpoint->name, ": ", response.error);
        // The start-up download begins with this call. It changes nothing on the server, so a single lost connection need not end the game.
        if (queue_.front().endpoint->name == ServiceName::CHECK_VERSION && versionChecks_.another())
            return engine::Retries::afterPause({&request_, [this] { sendRequest(); }});
        return networkError();
    }
    const auto reply = decode(response.body);
    // What cannot be read is no answer: the call waits on until its time is up.
    if (!reply) return logWarning("TSManager", queue_.front().endpoint->name, ": the reply is no JSON object");
    versionChecks_.reset();

    // Nobody is signed in at the version check, and a new title in its middle would take the game for loaded.
    if (reply->signedOut() && queue_.front().endpoint->name == ServiceName::CHECK_VERSION) return networkError();

    backKey_ = {};
    if (reply->resultCode.is_object()) analysisResultCode(*reply);
    if (const auto& inspection = SystemInspection::getInstance(); inspection.isInspection()) {
        halt();
        return inspection.showSystemShutDownPopup(reply->resultCode);
    }

    queue_.front().done(*reply); // while it still heads the queue, so that what it asks for goes behind those that wait
    queue_.pop_front();
    if (!queue_.empty() && !halted_) sendRequest();
    hidePreLoader();
}

void TSManager::analysisResultCode(const Reply& reply)
{
    switch (reply.code()) {
    case ERROR_NONE: SystemInspection::getInstance().resetInspection(); break;
    case ERROR_MAINTENANCE_NOTICE:
        SystemInspection::getInstance().setInspectionTime(json::number(reply.resultCode, "errorMsg") * 1000);
        break;
    case ERROR_SESSION_INVALID: askToSignInAgain(); break;
    case ERROR_ACCOUNT_RESTRICTED:
        dialogs().notice(engine::replaceAll(RestrictedForDays(), "{0}", concat(json::integer(reply.resultCode, "errorMsg"))), {});
        zrLogined = false;
        changeScreen({.id = SceneInfo::SCENE_RESTART});
        break;
    }
    if (const double seconds = json::number(reply.resultCode, "serverTime"); seconds > 0) gameInfo().setGameSertverTime(seconds);
}

void TSManager::askToSignInAgain()
{
    if (signInQuestion_.held()) return; // every call in the queue gets the same answer; the player needs it once
    const auto toTitle = [this, open = signInQuestion_.hold()]() mutable {
        open = {};
        logout();
        changeScreen({.id = SceneInfo::SCENE_TITLE});
    };
    dialogs().ask(LoginExpired(), {this, toTitle}, false);
}

void TSManager::log(std::string_view className, std::string_view message)
{
    engine::Http::getInstance().send(
        {.url = root(Endpoint::Game) + "log/client/post", .body = json::write({{"className", className}, {"message", message}})});
}

void TSManager::showPreLoader()
{
    if (!spinner_ && !halted_) spinner_ = layers().spinnerSprite->add(make<Spinner>());
    waitingSince_ = engine::now();
}

void TSManager::hidePreLoader() { discard(spinner_); }

// A call's time in the background counts, but only the first frame after it ends one: a reply that came meanwhile has been taken by then.
void TSManager::checkTime()
{
    if (halted_ || (!spinner_ && queue_.empty()) || engine::now() - waitingSince_ <= TimeLimit) return;
    logWarning("TSManager", queue_.empty() ? "a screen's load" : queue_.front().endpoint->name, ": no answer in time");
    networkError();
}

bool TSManager::connected()
{
    engine::Device::getInstance().checkNetwork();
    return gameInfo().CONNECT_NETWORK;
}

void TSManager::networkError()
{
    if (halted_) return;
    halt();
    notConnection(ServerUnreachable, {this, [] { engine::exitGame(); }});
}

void TSManager::halt()
{
    halted_ = true;
    request_.end();
    hidePreLoader();
}

void TSManager::notConnection(GameText text, Callback<> ok)
{
    if (engine::Scheduler::getInstance().stop.held()) // in the background: the dialog waits for the player's return
        return engine::afterFrames(1, {this, [=, this] { notConnection(text, ok); }});

    dialogs().warning(text(), std::move(ok));
}

void TSManager::setPlatformHeader(const char* name, std::string value)
{
    dropPlatformHeader(name);
    platformHeaders_.emplace_back(name, std::move(value));
}

void TSManager::dropPlatformHeader(std::string_view name)
{
    std::erase_if(platformHeaders_, [name](auto& header) { return header.first == name; });
}

void TSManager::reset()
{
    userToken_.reset();
    platformHeaders_.clear();
}

void TSManager::logout()
{
    reset();
    zrLogined = false;
}

void TSManager::facebookLogout()
{
    if (!endFacebookSession) return;
    std::exchange(endFacebookSession, {})();
    LocalRecord(LocalMemory::KEY_USER_INFO).save({{"facebook", false}});
}

std::string TSManager::setGameKey(const Json& response)
{
    std::string source = json::text(json::field(response, "gameInfo"), "gameToken");
    for (const char* key : {"nickName", "firstLoginDate", "lastLoginDate", "ticket_update"})
        source += json::text(json::field(response, "UserInfo"), key);
    return gameKey_ = engine::md5Hex(source);
}

std::string TSManager::getAesEncryptData(const Json& data) const { return AesCrypto::encrypt(json::write(data), gameKey_).value_or(""); }
