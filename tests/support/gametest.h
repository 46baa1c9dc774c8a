#pragma once
#include "engine/system/device.h"
#include "game/base/gameinfo.h"
#include "game/resources/resourcemanager.h"
#include "tests/support/content.h"
#include "tests/support/stagetest.h"
#include "tests/support/tempfolder.h"

// A base of its own, so that the folder outlives the services that write into it.
struct GameStorage {
    TempFolder storage;
};

// The game as freshly installed on an English device: the packed application folder, and nothing downloaded or saved yet.
class GameTest : protected GameStorage, public StageTest {
protected:
    GameTest()
    {
        Services::start<engine::Files>(content / "app", storage.path);
        engine::Device::getInstance().language = "en";
    }

    void installContent() { installContentIn(storage.path); }

    // The textures that the title has; and those, with all sounds, that the menu has.
    void loadCommon()
    {
        await([](Callback<> done) { resources().loadCommon(done); });
    }
    void loadMenu()
    {
        installContent();
        loadCommon();
        await([](Callback<> done) { resources().loadMenu(done); });
    }

    // Starts something and steps until it has called back.
    void await(const std::function<void(Callback<>)>& start)
    {
        Owner waiting;
        bool done = false;
        start({&waiting, [&done] { done = true; }});
        EXPECT_TRUE(until([&done] { return done; })) << "it never called back";
    }

    const engine::Path content = packedContent();
};
