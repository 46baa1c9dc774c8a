#pragma once
#include "engine/net/http.h"
#include "game/guide/texts.h"
#include "game/server/reply.h"
#include "game/server/servicename.h"

namespace engine {
class DisplayObject;
}

// The one channel to the game server and the account ("platform") server. One request is under way at a time and the others wait in
// their order, behind a spinner. What goes wrong on the way, and what a reply means for the whole game, it tells the player itself.
class TSManager : public Service<TSManager> {
public:
    static constexpr MenuText ServerUnreachable{80}, NotOnline{81};

    TSManager();
    ~TSManager() override;

    // `url` is the path below the server's root, for the services that have none of their own. `done` hears successes and refusals
    // alike. It hears nothing if the game is about to end: after a broken connection, a time-out, or once maintenance has begun.
    void excute(std::string_view serviceName, std::string url = {}, const Json& body = {}, Callback<const Reply&> done = {});
    bool busy() const { return !queue_.empty(); }

    // A line for the server's log. It passes the queue, and nobody waits for it.
    void log(std::string_view className, std::string_view message);

    // The spinner, also for a screen that loads something of its own. After 30 seconds it gives up like a call, but those of a screen begin
    // anew when the player comes back to the game.
    void showPreLoader();
    void hidePreLoader();
    bool preLoaderShown() const { return spinner_ != nullptr; }

    // The network as it is at this moment.
    static bool connected();
    // Tells the player that the connection is lost; the dialog's OK ends the game.
    void networkError();
    // Shows that text, which must be answered.
    void notConnection(GameText text, Callback<> ok);

    std::string yappoId;    // the account index, for the path of the game login
    bool zrLogined = false; // the account server has signed the player in, so the title may go straight to the game login

    // The game server's token.
    void setAccessTokenHearder(std::string token) { userToken_ = std::move(token); }
    void delUserToken() { userToken_.reset(); }
    // The account server's.
    void setSpUserToken(std::string token) { setPlatformHeader("userToken", std::move(token)); }
    void delSpUserToken() { dropPlatformHeader("userToken"); }
    void setSpAppToken(std::string token) { setPlatformHeader("appToken", std::move(token)); }
    void delSpAppToken() { dropPlatformHeader("appToken"); }
    void setAuthorization(std::string_view value) { platformHeaders_.emplace_back("Authorization", concat("Basic ", value)); }

    void reset();  // forgets every token
    void logout(); // and that the player was signed in

    // Ends the Facebook session, if there is one, and notes that in the stored login.
    void facebookLogout();
    Callback<> endFacebookSession; // set by the social login for as long as its session is open

    std::string CDN_URL;       // the root of the downloads, until the version check names another
    const std::string APK_URL; // the game's page in the store

    // Makes the key of a bonus game from the `response` of its start, and keeps it.
    std::string setGameKey(const Json& response);
    std::string getAesEncryptData(const Json&) const; // under that key
    void setServerGuidDataMd5(std::string checksum) { guideDataMd5_ = std::move(checksum); }

private:
    using Headers = std::vector<std::pair<std::string, std::string>>;
    struct NetModel {
        const Endpoint* endpoint;
        std::string url, body;
        Callback<const Reply&> done;
    };

    void issue(NetModel);
    void sendRequest();
    std::string address(const NetModel&) const;
    Headers headers(Endpoint::Server) const;
    void received(const engine::HttpResponse&);
    void analysisResultCode(const Reply&);
    void askToSignInAgain();
    void checkTime();
    void halt();
    void setPlatformHeader(const char* name, std::string value);
    void dropPlatformHeader(std::string_view name);

    std::deque<NetModel> queue_; // the first is under way
    Owner request_;              // waits for its reply
    bool halted_ = false;        // a dialog that ends the game is up: nothing is sent, and no spinner covers it
    double waitingSince_ = 0;    // by the game's clock
    engine::Retries versionChecks_;
    Ref<engine::DisplayObject> spinner_;
    Hold backKey_;
    Latch signInQuestion_;

    const std::string hardwareAddress_;
    std::optional<std::string> userToken_;
    Headers platformHeaders_;
    std::string gameKey_, guideDataMd5_;
};

inline TSManager& transport() { return TSManager::getInstance(); }
