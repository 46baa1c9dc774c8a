/*
 * Looks up textures in the shared asset manager by name or by prefix, and reports the ones that
 * are not there. hasTexture asks without reporting, for callers that can do without the picture.
 */
#include "game/resources/pictures.h"
#include "game/resources/resourcemanager.h"
#include <set>

namespace {

struct MissedPictures : Service<MissedPictures> {
    std::set<std::string> names;
};

void reportMissing(const std::string& name)
{
    // The insertion succeeds only the first time, so a name that is asked for repeatedly is logged
    // once.
    if (MissedPictures::getInstance().names.insert(name).second) logWarning("Pictures", "no loaded group has \"", name, "\"");
}

} // namespace

Texture texture(const std::string& name)
{
    const Texture found = resources().assets.getTexture(name);
    if (!found) reportMissing(name);
    return found;
}

bool hasTexture(const std::string& name) { return bool(resources().assets.getTexture(name)); }

std::vector<Texture> textures(const std::string& prefix)
{
    const auto found = resources().assets.getTextures(prefix);
    if (found.empty()) reportMissing(prefix + "*");
    return found;
}
