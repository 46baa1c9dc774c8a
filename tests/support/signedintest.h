#pragma once
#include "devserver/world.h"
#include "game/api/userdataserver.h"
#include "game/player/playerdatamanager.h"
#include "tests/support/guide.h"
#include "tests/support/servertest.h"

// The game with its guide loaded and a new guest logged in, who owns one card. To start with more, arrange it and log in again:
//     tell("card 4");
//     logIn();
class SignedInTest : public ServerTest {
protected:
    SignedInTest()
    {
        loadSampleGuide();
        signIn();
        logIn();
    }

    // The same account into fresh records, as after a restart.
    void logIn()
    {
        const std::string id = player().yappoId();
        PlayerDataManager::resetData();
        player().yappoId(id);
        await([this](Callback<> done) {
            api().login({this, [done](bool ok, const Reply& reply) {
                             EXPECT_TRUE(ok) << reply.body;
                             done();
                         }});
        });
    }

    // Looks at the player's account on the server, or arranges it.
    void editAccount(const std::function<void(devserver::Account&)>& edit)
    {
        const devserver::Serial idx = json::integer64(player().yappoId());
        server.edit([&](devserver::World& world) { edit(world.accounts.at(idx)); });
    }
};
