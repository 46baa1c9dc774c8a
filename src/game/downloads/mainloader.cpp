#include "game/downloads/mainloader.h"
#include "engine/core/random.h"
#include "game/guide/guidemanager.h"
#include "game/guide/texts.h"
#include "game/player/tables.h"
#include "game/progress/tables.h"
#include "game/resources/resourcemanager.h"
#include "game/server/tsmanager.h"

namespace {

constexpr int MostTips = 100, TipFrames = 46;
constexpr int GuideSteps = 2, MenuSteps = 10, LoadMaxValue = 11; // of the gauge

// The records are built in batches with frames between them, so that the screen never stands still for long.
constexpr struct {
    double seconds;
    void (*build)();
} Batches[] = {
    {0.1, [] { MenuScriptManager::getInstance().loadScript(); }},
    {0.3, loadPlayerTables},
    {0.5, loadProgressTables},
};
constexpr double FinishSeconds = 1.5;

std::vector<std::string> shuffledTips()
{
    std::vector<std::string> tips;
    for (int id = 0; id < MostTips; ++id)
        if (std::string tip = loadingText(id); !tip.empty()) tips.insert(tips.begin() + engine::randomBelow(tips.size() + 1), tip);
    return tips;
}

} // namespace

void MainLoader::startLoading(Container& view, Callback<> callback) { view.add(make<MainLoader>(std::move(callback))); }

MainLoader::MainLoader(Callback<> callback) : callback_(std::move(callback)), tips_(shuffledTips())
{
    bar_->setMaxValue(LoadMaxValue);
    rotateTips();
    onFrame({this, &MainLoader::rotateTips});
    resources().damageTold.on(this, [] { engine::exitGame(); }); // a title without its buttons would be no way on
    GuideManager::getInstance().loadGuide({this, &MainLoader::guideLoaded});
}

void MainLoader::rotateTips()
{
    if (!tips_.empty()) caption_->text(tips_[frames_++ / TipFrames % tips_.size()]);
}

void MainLoader::guideLoaded(bool loaded)
{
    // After damage the menu is looked at all the same, so that the next start fetches all that must be.
    if (!loaded && !resources().foundDamage()) return transport().networkError();
    bar_->setValue(GuideSteps);
    resources().loadMenu({this, &MainLoader::menuLoaded},
                         {this, [this](double share) { bar_->setValue(GuideSteps + int(share * MenuSteps)); }});
}

void MainLoader::menuLoaded()
{
    if (resources().foundDamage()) return;
    for (const auto& batch : Batches) engine::after(batch.seconds, {this, batch.build});
    engine::after(FinishSeconds, {this, &MainLoader::finish});
}

void MainLoader::finish()
{
    remove();
    callback_();
}
