/*
 * Puts two pictures into the stage's overlay and fits them to the screen at once and after each
 * resize. `remove` ends both the pictures and the resize listener, and `init` begins with it, so a
 * repeated start does not stack a second splash.
 */
#include "game/shell/splashmanager.h"
#include "engine/display/stage.h"
#include "engine/system/files.h"
#include "game/base/gameinfo.h"

namespace {

constexpr uint32_t BackdropColour = 0x202020;
constexpr auto BrandFile = "assets/brand.png", MakerFile = "assets/maker.png";

// Read on the spot: it is the first frame.
Ref<Image> installedPicture(const char* name)
{
    const auto file = engine::readFile(engine::Files::getInstance().application / name);
    if (auto picture = engine::decodePicture(file.value_or(""))) return make<Image>(engine::makeTexture(std::move(*picture)));
    logWarning("SplashManager", name, " is missing or damaged");
    return make<Image>(Texture());
}

} // namespace

Ref<Image> SplashManager::makerLogo() { return installedPicture(MakerFile); }

void SplashManager::init()
{
    remove();
    auto& stage = engine::stage();
    backdrop_ = stage.overlay->add(make<Quad>(1, 1, BackdropColour));
    brand_ = stage.overlay->add(centred(installedPicture(BrandFile)));
    stage.resized.on(this, &SplashManager::fit);
    fit();
}

void SplashManager::fit()
{
    const Point screen = engine::stage().screenSize();
    sized(screen.x, screen.y, backdrop_);
    // The mark scales by width alone: with a game width of 1280, a screen 1920 wide gives 1.5.
    at(screen.x / 2, screen.y / 2, brand_)->scale(screen.x / GameInfo::GAME_WIDTH);
}

void SplashManager::nextSplash()
{
    // The member is emptied before the callback runs, so a successor set from inside it is not
    // wiped.
    if (brand_) std::exchange(complete_, {})();
}

void SplashManager::remove()
{
    engine::stage().resized.off(this);
    discard(brand_);
    discard(backdrop_);
}
