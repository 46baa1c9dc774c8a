/*
 * Lets a test talk to a DevServer over real HTTP and read the replies as Json. call and signIn go
 * through post, which adds the token and unpacks the envelope, and post goes through fetch, which
 * runs the loop for one step. A successful signIn stores the identity that later calls use.
 */
#pragma once
#include "devserver/devserver.h"
#include "devserver/world.h"
#include "engine/net/http.h"
#include "tests/support/looptest.h"
#include <atomic>

using engine::concat, engine::Json;
namespace json = engine::json;

// Speaks to a stand-in server by hand, without the game.
class ClientTest : public LoopTest {
protected:
    engine::HttpResponse fetch(engine::HttpRequest request)
    {
        // The callback writes to this local, so the reply has to arrive within the one step.
        engine::HttpResponse got;
        engine::Http::getInstance().send(std::move(request), {this, [&](engine::HttpResponse& response) { got = response; }});
        step();
        return got;
    }

    // The result code, or the status of what is not a reply at all. What came with it is in `response`.
    int post(const std::string& path, const Json& body)
    {
        // A copy, so the token of one call does not pile up in headers for the next.
        auto all = headers;
        if (!token.empty()) all.emplace_back("usertoken", token);
        const auto got = fetch({.url = server->address() + path, .headers = all, .body = json::write(body)});
        const Json envelope = json::parse(got.body);
        response = json::field(envelope, "response");
        return got.ok() ? json::integer(json::field(envelope, "resultCode"), "errorCode") : got.status;
    }
    int call(const std::string& path, const Json& body = Json::object()) { return post("v9/" + path, body); }

    // At the account server; with no body, as a new guest.
    int signIn(const Json& body = Json::object())
    {
        const int code = post("v1/user/login/post", body);
        // A refusal keeps the former token, userid and idx.
        if (code != 0) return code;
        token = json::text(response, "userToken");
        userid = json::text(response, "userid");
        idx = json::text(response, "useridx");
        return 0;
    }
    int gameLogin() { return call("user/" + idx + "/login/post", {{"access_token", "lamplite"}}); }
    // Refers into response and so holds until the next post.
    const Json& user(std::string_view key) const { return json::field(json::field(response, "UserInfo"), key); }

    void start(const std::filesystem::path& state = {})
    {
        // Destroys a running server before building the new one. The clock is in milliseconds,
        // seconds is not.
        server.emplace(DevServer::Options{.state = state, .clock = [this] { return seconds * 1000.; }});
    }
    void SetUp() override { start(); }

    // Atomic, so a test can move it on while the server reads it. Declared before server, so it
    // outlives it.
    std::atomic<devserver::Time> seconds = 1'800'000'000;
    std::optional<DevServer> server;
    std::vector<std::pair<std::string, std::string>> headers{{"Content-type", "application/json"}, {"lang", "en"}, {"platform", "p"}};
    std::string token, userid, idx;
    Json response;
};
