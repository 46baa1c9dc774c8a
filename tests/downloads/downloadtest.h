/*
 * Gives the download tests a device and a server that persist, and runs of the game that start and
 * end upon them. start() ends the run before, builds a new GameRun on the same storage folder and
 * begins the version check; finishDownload() then agrees if asked and waits for the end. serve()
 * puts another server in place and must come before the start that is to use it, since a run takes
 * the address when it is built.
 */
#pragma once
#include "devserver/devserver.h"
#include "devserver/world.h"
#include "engine/system/device.h"
#include "engine/text/fonts.h"
#include "game/base/adbrixmanager.h"
#include "game/base/gameinfo.h"
#include "game/base/layers.h"
#include "game/base/settings.h"
#include "game/downloads/filedownloader.h"
#include "game/downloads/registration.h"
#include "game/guide/guidemanager.h"
#include "game/guide/texts.h"
#include "game/ui/popupmanager.h"
#include "game/ui/registration.h"
#include "tests/drive/screen.h"
#include "tests/support/places.h"
#include "tests/support/stagetest.h"
#include "tests/support/tempfolder.h"

// One run of the game, from the title's version check on. Ending it is killing the game.
struct GameRun : StageTest {
    GameRun(const engine::Path& storage, const std::string& server, const std::string& language)
    {
        Services::start<engine::Files>(packedContent() / "app", storage);
        engine::Fonts::getInstance().language = engine::Device::getInstance().language = language;
        Settings::getInstance().server = server;
        gameInfo().CONNECT_NETWORK = true;
        GuideManager::getInstance().loadLocalGuideData();
        registerUi();
        registerDownloads();
        AdbrixManager::getInstance().reported.on(this, [this](const AdbrixManager::Report& report) { reports.push_back(report.name); });
        title = layers().sceneSprite->add(make<Container>());
    }
    // The class is used as a plain object and not run as a test, but it can't be created without a
    // body for this pure virtual method.
    void TestBody() override { }
    using StageTest::loop, StageTest::patience, StageTest::step, StageTest::until, StageTest::wait;

    void checkVersion()
    {
        downloader().checkDownloadAseets(*title, {this, [this] { downloaded = true; }});
    }
    bool shows(const std::string& text)
    {
        // An empty text, as from a table that isn't loaded, has to fail here instead of passing as
        // found.
        return !text.empty() && until([&] { return screen::showsText(text); }, 5);
    }
    void press(const std::string& button)
    {
        // ASSERT leaves just this method: the test that called it goes on after the failure.
        ASSERT_TRUE(until([&] { return screen::reachButton(button).has_value(); }, 5)) << button << '\n' << screen::describe();
        tap(*screen::reachButton(button));
    }
    // Agrees to the download if it is asked.
    bool finishDownload()
    {
        EXPECT_TRUE(until([this] { return downloaded || popups().isActivePopup(); }));
        if (screen::showsText(embedText(1))) press("ok_button");
        return until([this] { return downloaded; }, 5);
    }

    Ref<Container> title;
    bool downloaded = false;
    std::vector<std::string> reports; // to analytics
};

// A device and a server, which both outlive the runs of the game.
class DownloadTest : public testing::Test {
protected:
    using Names = std::vector<std::string>;

    GameRun& launch(const std::string& language = "en")
    {
        // The old run ends before the next begins, since both use the same global services.
        game.reset();
        return game.emplace(storage.path, server->address(), language);
    }
    GameRun& start()
    {
        launch().checkVersion();
        return *game;
    }

    // In place of the sample content: files that hold their own names.
    void serve(const Names& names)
    {
        for (const auto& name : names) served.write(name, name);
        server.emplace(DevServer::Options{.content = served.path});
        // Has to follow the emplace, because it edits the world of the new server.
        list(names);
    }
    void list(const Names& names, const Json& version = 1)
    {
        Json files = Json::array();
        for (const auto& name : names) files.push_back({{"fileName", name}, {"fileVer", version}, {"checkSum", ""}});
        server->edit([&](devserver::World& world) { world.files = files; });
    }
    void tell(std::string_view command) { EXPECT_TRUE(server->command(command)) << command; }

    size_t requests() const { return server->received("assets/").size(); }
    Names stored() const
    {
        Names names;
        for (const auto& file : engine::listFiles(storage / "assets")) names.push_back(file.lexically_relative(storage / "assets"));
        return names;
    }

    // Members are destroyed from the bottom up: the run ends before its server, and both before
    // the folders they use.
    engine::LogCapture log;
    TempFolder storage, served;
    std::optional<DevServer> server{DevServer::Options{}};
    std::optional<GameRun> game;
};
