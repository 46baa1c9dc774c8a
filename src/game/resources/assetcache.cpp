/*
 * Turns storage names into paths below the assets folder, and tests or deletes the files there. A
 * refused name gives no path, so exists answers false, while remove answers true because there is
 * nothing to delete.
 */
#include "game/resources/assetcache.h"
#include "game/base/gameinfo.h"

namespace AssetCache {

engine::Path folder() { return engine::Files::getInstance().storage / "assets"; }

std::optional<engine::Path> resolve(std::string_view name)
{
    const auto path = engine::resolveName(folder(), name);
    if (!path) logWarning("AssetCache", json::write(std::string(name)), " names no place among the downloaded files");
    return path;
}

engine::Path pathOf(std::string_view name) { return resolve(name).value_or(""); }

bool exists(std::string_view name)
{
    const auto path = resolve(name);
    return path && engine::fileExists(*path);
}

bool remove(std::string_view name)
{
    auto path = resolve(name);
    if (!path) return true;
    if (!engine::removeFile(*path)) return false;
    std::error_code notEmpty;
    // Climbs from the deleted file and removes each parent folder in turn, until one still holds
    // something, where remove gives false, or until the assets folder itself, which stays.
    do *path = path->parent_path();
    while (*path != folder() && std::filesystem::remove(*path, notEmpty));
    return true;
}

std::string localizedPicture(const std::string& stem)
{
    const std::string& language = gameInfo().language;
    if (const auto own = concat(stem, "_", language, ".png"); exists(own)) return own;
    // For "ja" the order is stem_ja.png, stem_en.png, stem.png. The last is returned without a
    // look at the disk.
    if (const auto english = stem + "_en.png"; language == "ja" && exists(english)) return english;
    return stem + ".png";
}

} // namespace AssetCache
