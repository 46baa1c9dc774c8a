#pragma once
#include "devserver/rewards.h"
#include "game/base/constants.h"
#include "game/base/localmemory.h"
#include "game/player/newmarkmanager.h"
#include "game/player/playerdatamanager.h"
#include "game/progress/tables.h"
#include "tests/support/guide.h"
#include "tests/support/servertest.h"

using devserver::World, testing::ElementsAre, testing::IsEmpty;
using ServerAccount = devserver::Account;

// A new guest with the sample content, known to the server and holding no records yet.
class ProgressTest : public ServerTest {
protected:
    ProgressTest()
    {
        loadSampleGuide();
        loadProgressTables();
        signIn();
    }

    // A catalogue with what the sample content leaves out: a first part of seventeen chapters, its hard level, and a last main chapter.
    static void installLongStory()
    {
        std::vector<std::string> rows;
        for (int idx = 0; idx < 164; ++idx) {
            const bool hard = idx >= 30 && idx <= 46, main = idx <= 16 || hard || idx == 153;
            rows.push_back(concat(idx < 60 ? "A" : "D", idx, ",", main ? 1 : 2, ",5:", int(hard), ",", main && idx < 46 ? idx + 1 : -1));
        }
        installSheet("Chapter", rows);
        loadProgressTables();
    }

    // Looks at the player's account on the server, or arranges it.
    void onServer(const std::function<void(World&, ServerAccount&)>& change)
    {
        server.edit([&, idx = std::stoll(player().yappoId())](World& world) { change(world, world.accounts.at(idx)); });
    }
    static ServerAccount& resident(World& world, std::string_view nickname)
    {
        return *world.find([nickname](auto& account) { return account.nickname == nickname; });
    }
    void befriend(std::string_view nickname)
    {
        onServer([nickname](World& world, ServerAccount& own) {
            own.friends.insert(resident(world, nickname).idx);
            resident(world, nickname).friends.insert(own.idx);
        });
    }

    int resultOf(const std::string& path) { return ask("loadFriends", path).code(); }
    void drain()
    {
        step();
        EXPECT_TRUE(untilAnswered());
    }
    // Of the game's and the server's time, in a few steps.
    void passHours(double hours)
    {
        const double rate = std::exchange(loop.frameRate, 1 / (hours * 3600));
        step();
        loop.frameRate = rate;
        step();
    }

    // What a load has answered once the server has; nothing if it never called back.
    std::optional<bool> answerOf(const std::function<void(Callback<bool>)>& load)
    {
        std::optional<bool> answer;
        Owner waiting;
        load({&waiting, [&answer](bool value) { answer = value; }});
        EXPECT_FALSE(answer) << "it was answered before the call had returned";
        drain();
        return answer;
    }
};
