#pragma once
#include "game/base/scenes.h"
#include "tests/support/guide.h"
#include "tests/support/servertest.h"
#include "tests/support/showndialogs.h"

using testing::ElementsAre, testing::IsEmpty;

// A signed-in guest, and a record of all that the transport does to the rest of the game.
class TransportTest : public ServerTest {
protected:
    TransportTest()
    {
        loadSampleGuide();
        Navigation::getInstance().changeScreen.on(this, [this](const SceneChangeParams& change) { scenes.push_back(change.id); });
        signIn();
    }

    // A call that nobody waits for; its reply is kept.
    void send(std::string_view service = "updateGoods", std::string url = {}, const Json& body = {})
    {
        transport().excute(service, std::move(url), body, {this, [this](const Reply& reply) { replies.push_back(reply); }});
    }
    static bool backKeyBlocked() { return gameInfo().IS_BLOCK_HARDWARE_BACK.held(); }

    ShownDialogs shown;
    std::vector<Reply> replies;
    std::vector<int> scenes;
    engine::LogCapture log;
};
