// Uses: downloads devserver content
#include "benchmarks/figure.h"
#include "devserver/devserver.h"
#include "devserver/world.h"
#include "engine/display/stage.h"
#include "engine/net/filefetch.h"
#include "game/base/gameinfo.h"
#include "game/base/layers.h"
#include "game/base/settings.h"
#include "game/downloads/filedownloader.h"
#include "game/guide/guidemanager.h"
#include "game/ui/popupmanager.h"
#include "game/ui/registration.h"
#include <thread>
#include <unistd.h>

using namespace engine;
using namespace std::chrono_literals;

constexpr double FixedWait = 1000; // behind the full bar
constexpr Point OkButton{812, 509};

static const Path scratch = std::filesystem::temp_directory_path() / concat("morvane-bench-", getpid());

// On the real clock, as in play.
static void playUntil(const std::function<bool()>& holds)
{
    for (auto next = std::chrono::steady_clock::now(); Loop::getInstance().step(), !holds();)
        std::this_thread::sleep_until(next += 1'000'000us / 30);
}

// Milliseconds from the version check, or from the player's OK if there is a question, to the title's callback, less the fixed wait.
static double start(const DevServer& server)
{
    const Services services;
    Settings::getInstance().server = server.address();
    gameInfo().CONNECT_NETWORK = true;
    GuideManager::getInstance().loadLocalGuideData();
    registerUi();

    bool done = false;
    double began = now();
    downloader().checkDownloadAseets(*layers().sceneSprite, {&downloader(), [&] { done = true; }});
    playUntil([&] { return done || popups().isActivePopup(); });
    if (!done) {
        began = now();
        for (const auto phase : {Touch::Began, Touch::Ended}) stage().touch(0, phase, OkButton);
        playUntil([&] { return done; });
    }
    return now() - began - FixedWait;
}

// The same files, ten at a time, with no frames and no records.
static double fetchAlone(DevServer& server)
{
    const Services services;
    AssetList list;
    server.edit([&](devserver::World& world) { list = readAssetList(world.files, world.address + "assets/1/"); });
    std::vector<FileFetch::File> files;
    for (const AssetListEntry& file : list)
        if (!file.isChapterFile()) files.push_back({file.from, Files::getInstance().storage / "assets" / file.saveFileName});
    return timed([&] {
        const FileFetch fetch(files, 10, {});
        Loop::getInstance().settle(60s);
    });
}

// Both in turn, each on a new device. Nothing is deleted meanwhile: that would keep the disk busy.
static void compare(DevServer& server, const char* suffix)
{
    auto newDevice = [count = 0, suffix]() mutable { setenv("MORVANE_STORAGE", (scratch / concat(count++, suffix)).c_str(), 1); };
    std::vector<double> bare, whole;
    while (bare.size() < 5) {
        newDevice();
        bare.push_back(fetchAlone(server));
        newDevice();
        whole.push_back(start(server));
    }
    figure(concat("bare_fetch", suffix), median(bare), "ms");
    figure(concat("first_download", suffix), median(whole), "ms");
}

// A start with nothing to fetch should take under 100 ms, and the first download at most two frames more than the bare fetch.
int main()
{
    setenv("MORVANE_LOG", "error", 0); // no pictures are loaded
    DevServer server({});
    compare(server, "");
    figure("nothing_to_fetch", median({start(server), start(server), start(server)}), "ms");

    // Ten times as many files, each of them tiny: the bookkeeping must keep pace.
    const Path many = scratch / "server";
    Json files = Json::array();
    for (int i = 0; i < 3000; ++i) {
        writeFile(many / concat(i), "x");
        files.push_back({{"fileName", concat(i)}, {"fileVer", 1}});
    }
    DevServer crowded({.content = many});
    crowded.edit([&](devserver::World& world) { world.files = files; });
    compare(crowded, "_3000");
    std::filesystem::remove_all(scratch);
}
