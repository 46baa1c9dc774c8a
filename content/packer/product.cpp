/*
 * Makes files once, keeps them in a cache under a digest of their ingredients, and lays them out
 * as the folders that get published. makeAll runs the recipes in parallel, layOut decides where
 * each file belongs, and mirror brings a folder into that state. publish takes all of these steps,
 * checkLayout stops before touching any folder. The cache should be locked before the first recipe
 * runs.
 */
#include "product.h"

#include <fcntl.h>
#include <nlohmann/json.hpp>
#include <openssl/sha.h>
#include <sstream>
#include <sys/file.h>
#include <thread>
#include <unistd.h>

namespace {

const fs::path cache = "build/content-cache";

// For each path of an output folder, the file in the cache that belongs there.
using Layout = std::map<fs::path, fs::path>;

// A chapter's files are listed below the chapter's code and stored without it.
std::string storageName(const std::string& path)
{
    // scene/ab/room.json becomes scene/room.json; shorter paths and other folders stay as they
    // are.
    const auto parts = split(path, "/");
    if (parts.size() < 3 || (parts[0] != "scene" && parts[0] != "video")) return path;
    return parts[0] + path.substr(parts[0].size() + 1 + parts[1].size());
}

void layOut(Layout& layout, const std::string& path, const fs::path& file)
{
    if (path.starts_with("app:")) {
        // Without {os} in the path, all three rounds set the same entry.
        for (const auto os : {"pc", "and", "ios"}) layout[fs::path("app/assets") / replaceAll(path.substr(4), "{os}", os)] = file;
        return;
    }
    // The cache names a file by what it is made of, so the same scene may be listed under several chapters.
    if (layout.emplace(fs::path("storage/assets") / storageName(path), file).first->second != file)
        complain(path, "another chapter has a different " + storageName(path) + ", and a device keeps both in one folder");
    const fs::path download = "server" / fs::path(path);
    if (download.extension() != ".atf")
        layout[download] = file;
    else
        for (const auto os : {"_pc_", "_an_", "_io_"}) layout[download.parent_path() / (os + download.filename().string())] = file;
}

// The game fetches a file again only when its version has risen, so a file that changed takes the time as its version.
std::string fileList(const std::map<std::string, fs::path>& files, const fs::path& lastList)
{
    std::map<std::string, nlohmann::json> last;
    if (fs::exists(lastList))
        for (const auto& entry : nlohmann::json::parse(readFile(lastList))) last[entry["fileName"]] = entry;

    auto list = nlohmann::json::array();
    for (const auto& [name, file] : files) {
        if (name.starts_with("app:")) continue;
        // The name in the cache is the digest of the ingredients, so it serves as the checksum.
        const std::string sum = file.filename();
        std::time_t version = std::time(nullptr);
        if (const auto old = last.find(name); old != last.end()) {
            const std::time_t oldVersion = old->second["fileVer"];
            // A version rises even if the clock is behind: with 1000 in the last list and 990 now,
            // a changed file gets 1001.
            version = old->second["checkSum"] == sum ? oldVersion : std::max(version, oldVersion + 1);
        }
        list.push_back({{"fileName", name}, {"fileVer", version}, {"checkSum", sum}});
    }
    return list.dump(1);
}

void mirror(const Layout& layout, const fs::path& folder)
{
    // Clears only these three folders; anything else in the target is left alone.
    for (const auto part : {"app", "server", "storage"})
        for (const auto& file : filesBelow(folder / part))
            if (!layout.contains(file.lexically_relative(folder))) fs::remove(file);

    for (const auto& [path, file] : layout) {
        const fs::path target = folder / path;
        std::error_code error;
        // Already a link to the right file in the cache. A missing target sets the error and
        // counts as different.
        if (fs::equivalent(file, target, error)) continue;
        fs::create_directories(target.parent_path());
        // The old file has to go first: a link cannot replace it, and writing into it could change
        // the cached file it is linked to.
        fs::remove(target);
        fs::create_hard_link(file, target, error);
        // Links do not work across file systems. A copy is never equivalent to the cached file, so
        // it is made anew each time.
        if (error) fs::copy_file(file, target);
    }
}

} // namespace

Recipe Recipe::of(std::string bytes)
{
    return {bytes, [bytes](const fs::path& file) { writeFile(file, bytes); }};
}

fs::path Recipe::file() const
{
    const fs::path file = cache / digest(ingredients);
    if (fs::exists(file)) return file;
    // Process and thread are part of the name, so two threads making the same file do not write
    // into each other's. Only the rename gives it its final name, so a recipe that fails halfway
    // leaves nothing that looks finished.
    const fs::path unfinished = (std::ostringstream() << file.string() << '.' << getpid() << '.' << std::this_thread::get_id()).str();
    make(unfinished);
    fs::rename(unfinished, file);
    return file;
}

std::string placeNamed(const std::string& name)
{
    static const auto places = [] {
        std::map<std::string, std::string> paths;
        for (const auto& entry : readEntries("content/places.txt")) {
            const auto words = Phrase(entry.text).words;
            paths[words.at(0)] = words.size() > 1 ? words[1] : "";
        }
        return paths;
    }();
    // An exact name goes first. Otherwise page_intro looks for page_* and puts intro in place of
    // the star in its path. Without an underscore, npos + 1 makes bar 0, which ends the attempt.
    if (const size_t bar = name.find('_') + 1; !places.contains(name) && places.contains(name.substr(0, bar) + '*'))
        return replaceAll(places.at(name.substr(0, bar) + '*'), "*", name.substr(bar));
    if (!places.contains(name)) throw Mistake("places.txt has no place [" + name + "]");
    return places.at(name);
}

// The products' files in the cache, by path.
static std::map<std::string, fs::path> makeAll(const Products& products)
{
    std::vector<fs::path> made(products.size());
    inParallel(products.size(), [&](size_t i) { attempt(products[i].where, [&] { made[i] = products[i].recipe.file(); }); });

    std::map<std::string, fs::path> files;
    // A recipe that failed left an empty path and is passed over here.
    for (size_t i = 0; i < products.size(); ++i)
        if (!made[i].empty() && !files.emplace(products[i].path, made[i]).second)
            complain(products[i].where, products[i].path + " is made twice");
    return files;
}

void checkLayout(const Products& products)
{
    Layout layout;
    for (const auto& [path, file] : makeAll(products)) layOut(layout, path, file);
}

void publish(const Products& products, const fs::path& folder)
{
    const auto files = makeAll(products);
    Layout layout;
    for (const auto& [path, file] : files) layOut(layout, path, file);
    // Installed files go through the cache as well, so that mirror can treat them like the rest;
    // they replace a product at the same path.
    for (const auto& file : filesBelow("content/installed"))
        layout["app" / file.lexically_relative("content/installed")] = Recipe::of(readFile(file)).file();
    // Must be worked out before mirror, which replaces the last list that the versions are taken
    // from.
    layout["server/files.json"] = Recipe::of(fileList(files, folder / "server/files.json")).file();
    mirror(layout, folder);
}

void lockCache()
{
    // The folder itself is what gets locked, so it has to exist first.
    fs::create_directories(cache);
    flock(open(cache.c_str(), O_RDONLY), LOCK_EX); // held until the program ends
}

std::string digest(std::string_view bytes)
{
    unsigned char hash[SHA256_DIGEST_LENGTH];
    SHA256(reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size(), hash);
    std::string text;
    // Uses the first 16 bytes, which gives 32 characters. Another length would rename all cached
    // files and raise the versions of the published ones.
    for (const int byte : std::span(hash, 16)) text += {"0123456789abcdef"[byte / 16], "0123456789abcdef"[byte % 16]};
    return text;
}
