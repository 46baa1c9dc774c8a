/*
 * Picks the picture that lies beneath the menu's pages from a background number. A change first
 * clears the old picture, then leaves the ground bare, shows a background that the resource
 * manager hands over, or asks the loader for a file whose arrival ends in `show`. The files asked
 * for are remembered until `remove` gives them back to the loader.
 */
#include "game/home/menubackground.h"
#include "game/base/constants.h"
#include "game/base/gameinfo.h"
#include "game/player/chapterrun.h"
#include "game/player/playerdatamanager.h"
#include "game/resources/assetcache.h"
#include "game/resources/resourceloader.h"
#include "game/resources/resourcemanager.h"

namespace {

std::string chapterPicture() { return run().nowChapterInfo ? "chapterThumbnail/" + run().nowChapterInfo->chapter_BG + ".png" : ""; }

std::string miniGamePicture()
{
    switch (player().bonusType) {
    case BonusGameInfo::BG_RAMEN: return "chapterThumbnail/minigame_0.jpg";
    case BonusGameInfo::BG_PASSWORD: return "chapterThumbnail/minigame_3.jpg";
    case BonusGameInfo::BG_FIGHT_KING:
    case BonusGameInfo::BG_SCRAMBLE: return "textures/1x/bg/pvpBg2.png";
    default: return "";
    }
}

} // namespace

MenuBackGround::MenuBackGround()
{
    blend = engine::Blend::Opaque;
    touchable = false;
}

void MenuBackGround::setBg(int index)
{
    // `std::exchange` stores the new number and yields the old one, so a repeated call leaves both
    // the picture and a load in progress alone.
    if (index == std::exchange(index_, index)) return;
    loading_.renew();
    texture = nullptr;

    switch (index) {
    case PageLayout::NO_BACKGROUND:
    case MenuPageInfo::MAKING_PEOPLE: return;
    case MenuPageInfo::SELECT_CHAPTER: return load(chapterPicture());
    case MenuPageInfo::MINI_RANKING:
    case MenuPageInfo::START_MINIGAME: return load(miniGamePicture());
    default: return show(resources().getBackground(index));
    }
}

void MenuBackGround::load(const std::string& file)
{
    if (file.empty() || !AssetCache::exists(file)) return;
    const auto arrived = [this](const Resource& resource) {
        if (!resource.picture) return;
        // `index_` still names the page that the load began for, because a change of it renews
        // `loading_` first.
        if (index_ == MenuPageInfo::SELECT_CHAPTER) run().nowChapterBg = resource.picture;
        show(resource.picture);
    };
    // A set, so a file that was loaded on several visits is given back once.
    loaded_.insert(file);
    ResourceLoader::getInstance().loadResource(file, {&loading_, arrived});
}

void MenuBackGround::show(Texture picture)
{
    texture = std::move(picture);
    width(GameInfo::GAME_WIDTH);
    height(GameInfo::GAME_HEIGHT);
}

void MenuBackGround::remove()
{
    // Ended first, so that no late picture reaches `show` while the rest is taken down.
    loading_.end();
    for (const std::string& file : std::exchange(loaded_, {})) ResourceLoader::getInstance().removeResource(file);
    Image::remove();
}
