#pragma once
#include "devserver/devserver.h"
#include "game/base/settings.h"
#include "game/server/tsmanager.h"
#include "tests/support/gametest.h"
#include "tests/support/replies.h"
#include <atomic>

// A freshly installed game and a stand-in server of its own, which lives by the game's stepped clock.
class ServerTest : public GameTest {
protected:
    ServerTest()
    {
        Settings& settings = Settings::getInstance();
        settings.server = server.address();
        settings.cdn = server.address() + "mv/assets/";
        gameInfo().CONNECT_NETWORK = true; // in the game, the shell keeps it
    }

    // A command for the server: `tell("gold 100")`, `tell("fail next on nickname")`.
    void tell(std::string_view command) { EXPECT_TRUE(server.command(command)) << command << '\n' << DevServer::commandHelp(); }

    // Makes a call through the transport and steps until it is answered.
    Reply ask(std::string_view service, std::string url = {}, const Json& body = {})
    {
        Reply got;
        await([&](Callback<> done) {
            transport().excute(service, url, body, {done.owner(), [&got, done](const Reply& reply) { got = reply, done(); }});
        });
        return got;
    }

    // Steps until no call is under way or waiting; false if that does not come about.
    [[nodiscard]] bool untilAnswered()
    {
        return until([] { return !transport().busy(); });
    }

    // As a new guest, at the account server only: the game login can follow.
    void signIn()
    {
        const Reply reply = ask("zrCreateGuestId");
        transport().setAccessTokenHearder(json::text(reply.response, "userToken"));
        transport().yappoId = json::text(reply.response, "useridx");
        transport().zrLogined = true;
    }

    // What is under way arrives before the server's clock moves on, and what that lets go arrives before the step.
    void settle() override
    {
        awaitReplies(server, patience);
        serverClock_ = loop.unixTime();
        awaitReplies(server, patience);
    }

private:
    std::atomic<double> serverClock_ = loop.unixTime();

protected:
    DevServer server{{.clock = [this] { return serverClock_.load(); }}};
};
