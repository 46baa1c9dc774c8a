/*
 * Turns the server's list of assets into entries that tell where to load each file from and under
 * which name to keep it. For each item the address is made from the listed name, the local name is
 * derived from it, and Places then refuses names that could not exist side by side on disk. Items
 * left out on the way do not stop the rest, and the order of the list is kept.
 */
#include "game/downloads/assetlist.h"
#include "engine/net/http.h"
#include "game/base/gameinfo.h"
#include "game/resources/assetcache.h"
#include <set>

namespace {

using Steps = std::vector<std::string>;

constexpr size_t ChapterCodeLength = 6;

// A chapter's scenes and movies lose their chapter's folder; its mini-games carry its code in their names.
void transferSaveFile(AssetListEntry& entry)
{
    Steps steps = engine::split(entry.fileName, "/");
    std::string code;
    // Stops before the last step, which is the file itself, so `steps[i + 1]` exists throughout.
    for (size_t i = 0; i + 1 < steps.size(); ++i) {
        // There must be a folder and a file after it: "a/scene/X1/b.png" becomes "a/scene/b.png"
        // with the code "X1", while "a/scene/b.png" stays as it is.
        if ((steps[i] == "scene" || steps[i] == "video") && i + 2 < steps.size()) {
            code = steps[i + 1];
            steps.erase(steps.begin() + i + 1);
        } else if (steps[i] == "games") {
            code = steps[i + 1].substr(0, ChapterCodeLength);
        }
    }
    entry.saveFileName = engine::joined(steps, "/");

    // The last step is left out of the search, so that `games[1]` exists wherever "games" is
    // found.
    const auto games = std::find(steps.begin(), steps.end() - 1, "games");
    const bool isChapterGame = games != steps.end() - 1 && games[1].starts_with("M") && !games[1].starts_with("MiniGame");
    // The code is kept if a folder was dropped or the game's name begins with "M" but not with
    // "MiniGame"; otherwise the entry gets none.
    if (entry.saveFileName != entry.fileName || isChapterGame) entry.fileChapterCode = code;
}

// The path on the server, which has each compressed texture once for every platform.
std::string transferFile(const std::string& fileName)
{
    Steps steps = engine::split(fileName, "/");
    // Tests what follows the first dot of the path. On Android "tex/a.atf" becomes
    // "tex/_an_a.atf".
    if (const Steps dotted = engine::split(fileName, "."); dotted.size() > 1 && dotted[1] == "atf")
        steps.back().insert(0, gameInfo().isAndroid() ? "_an_" : gameInfo().isIos() ? "_io_" : "_pc_");
    // Step by step, so that the slashes between them are not encoded.
    for (auto& step : steps) step = engine::percentEncode(step);
    return engine::joined(steps, "/");
}

// The same name cannot be a file and a folder of others. The first in the list keeps it.
class Places {
public:
    bool take(const std::string& file)
    {
        std::vector<std::string> above;
        // Collects the folders above the file: "a/b/c.png" gives "a" and "a/b".
        for (size_t end = file.find('/'); end != file.npos; end = file.find('/', end + 1)) above.push_back(file.substr(0, end));
        if (folders_.contains(file) || std::ranges::any_of(above, [this](auto& folder) { return files_.contains(folder); })) {
            logWarning("AssetList", json::write(file), " is a file and a folder, and left out");
            return false;
        }
        // Recorded only after both tests, so a refused file blocks no later one. The same file
        // listed twice passes both times.
        files_.insert(file);
        folders_.insert(above.begin(), above.end());
        return true;
    }

private:
    std::set<std::string> files_, folders_;
};

} // namespace

bool AssetListEntry::isCurrent(const Json& record) const
{
    // A record without a version is out of date. With version 5 on record, a listed 4 or 5 is
    // current and a 6 is not.
    return json::has(record, "fileVer") && json::integer(record, "fileVer") >= engine::toInt(fileVer);
}

AssetList readAssetList(const Json& assetsData, const std::string& root)
{
    AssetList list;
    Places places;
    for (const Json& listed : json::list(assetsData)) {
        AssetListEntry entry;
        entry.fileName = json::text(listed, "fileName");
        // Names that the cache cannot resolve are dropped before anything is derived from them.
        if (!AssetCache::resolve(entry.fileName)) continue;
        entry.from = root + transferFile(entry.fileName);
        entry.fileVer = json::text(listed, "fileVer");
        entry.checkSum = json::text(listed, "checkSum");
        transferSaveFile(entry);
        // The local name is tested, not the listed one, since dropping a chapter's folder can
        // bring two paths together.
        if (places.take(entry.saveFileName)) list.push_back(std::move(entry));
    }
    return list;
}
