#include "game/shell/splashmanager.h"
#include "engine/display/stage.h"
#include "engine/system/files.h"
#include "game/base/gameinfo.h"

constexpr uint32_t BackdropColour = 0x202020;
constexpr auto BrandFile = "assets/brand.png";

// Read on the spot: it is the first frame.
static Texture brandPicture()
{
    const auto file = engine::readFile(engine::Files::getInstance().application / BrandFile);
    if (auto picture = engine::decodePicture(file.value_or(""))) return engine::makeTexture(std::move(*picture));
    logWarning("SplashManager", BrandFile, " is missing or damaged");
    return {};
}

void SplashManager::init()
{
    remove();
    auto& stage = engine::stage();
    backdrop_ = stage.overlay->add(make<Quad>(1, 1, BackdropColour));
    brand_ = stage.overlay->add(centred(make<Image>(brandPicture())));
    stage.resized.on(this, &SplashManager::fit);
    fit();
}

void SplashManager::fit()
{
    const Point screen = engine::stage().screenSize();
    sized(screen.x, screen.y, backdrop_);
    at(screen.x / 2, screen.y / 2, brand_)->scale(screen.x / GameInfo::GAME_WIDTH);
}

void SplashManager::nextSplash()
{
    if (brand_) std::exchange(complete_, {})();
}

void SplashManager::remove()
{
    engine::stage().resized.off(this);
    discard(brand_);
    discard(backdrop_);
}
