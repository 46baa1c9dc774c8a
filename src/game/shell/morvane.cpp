#include "game/shell/morvane.h"
#include "engine/app/application.h"
#include "engine/system/device.h"
#include "engine/text/fonts.h"
#include "game/base/gameinfo.h"
#include "game/downloads/registration.h"
#include "game/home/registration.h"
#include "game/resources/assetcache.h"
#include "game/services/registration.h"
#include "game/shell/features.h"
#include "game/shell/splashmanager.h"
#include "game/shell/zkstage.h"
#include "game/title/registration.h"
#include "game/ui/registration.h"

namespace {

// The splash gets its first frames to itself, before the loading begins. Milliseconds.
constexpr double GpuStageDelay = 200;

// The window has asked for a context already. A game that nobody looks at has no window, and is refused nothing.
std::string probeGpu()
{
    const auto* application = Services::find<engine::Application>();
    return !application || application->renderer() ? "baselineExtended" : "baseline";
}

} // namespace

Morvane::Morvane() : profile(probeGpu())
{
    engine::Fonts::getInstance().language = gameInfo().language;
    engine::Device::getInstance().keepOutOfBackups(AssetCache::folder());
    SplashManager::getInstance().init();
    engine::setTimer(GpuStageDelay, {this, &Morvane::startGpuStage});
}

void Morvane::startGpuStage()
{
    logDebug("Morvane", "the stage starts with the profile ", profile);
    registerUi();
    registerServices();
    registerDownloads();
    registerTitle();
    registerHome();
    registerFeatures();
    ZKStage::getInstance().start();
}
