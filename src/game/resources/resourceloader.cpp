/*
 * Runs a queue of file loads, sorted by priority. loadResource answers from the pool or queues the
 * file, startNext fills the free slots, attempt reads in the background and retries, and finish
 * stores the result, frees the slot and answers those who wait. A load stays in the queue while it
 * runs, so a second request for its name joins it instead of reading the file twice.
 */
#include "game/resources/resourceloader.h"
#include "engine/graphics/texturefile.h"
#include "game/base/display.h"
#include "game/resources/assetcache.h"
#include "game/resources/resourcemanager.h"

namespace {

constexpr int MaxTries = 3, TriesBeforeOrigin = 2, ProfileSide = 32;

// Cut to four characters with the dot, so ".JPEG" becomes ".jpe", which is why isPicture lists
// that form.
std::string kindOf(const std::string& name) { return engine::lowerCase(engine::Path(name).extension().string().substr(0, 4)); }
bool isPicture(const std::string& kind) { return kind == ".png" || kind == ".jpg" || kind == ".jpe" || kind == ".gif"; }

int priorityOf(const std::string& kind, int type)
{
    if (kind == ".xml" || kind == ".zip") return 50;
    if (kind == ".drb" || kind == ".web") return type == LoadOptions::TYPE_ITEM_LIBRARY ? 20 : 40;
    if (isPicture(kind) || kind == ".mp3") return 30;
    // An unknown kind goes behind everything else unless the caller gives a priority.
    return std::numeric_limits<int>::min();
}

Resource readResource(const engine::Path& path, bool isPicture, engine::TextureReader readTexture)
{
    if (isPicture) {
        const auto picture = readTexture(path);
        return {.isSuccess = bool(picture), .picture = picture};
    }
    auto bytes = engine::readFile(path);
    return bytes ? Resource{.isSuccess = true, .bytes = std::move(*bytes)} : Resource();
}

} // namespace

void ResourceLoader::loadResource(const std::string& name, Callback<const Resource&> onLoadComplete, const LoadOptions& options)
{
    if (const auto kept = getResource(name)) {
        if (options.container && kept->picture) options.container->add(make<Image>(kept->picture));
        // The callback holds the resource itself, so it is still there if the pool lets go of it
        // before the answer.
        return engine::later({this, [kept, onLoadComplete] { onLoadComplete(*kept); }});
    }

    auto load = find(name);
    // Only the first request for a queued name sets its priority, type, kept name and tries; the
    // options of later ones do not change them.
    if (load == queue_.end()) {
        const int rank = options.priority.value_or(priorityOf(kindOf(name), options.type));
        const int tries = MaxTries + (options.toOrigin ? TriesBeforeOrigin : 0);
        // The new load goes behind those of equal rank, so these are served in the order of
        // asking. With 50, 30, 30 in the queue, a 40 lands second and another 30 last.
        load = queue_.insert(std::ranges::upper_bound(queue_, rank, std::greater(), &Load::priority),
                             {name, rank, options.type, options.cdnIndex.empty() ? name : options.cdnIndex, tries});
    }
    // A new request overrides an earlier removeResource for a load that is still on its way.
    load->keep = true;
    load->waiting.push_back(std::move(onLoadComplete));
    startNext();
}

Ref<const Resource> ResourceLoader::getResource(const std::string& name) const
{
    const auto kept = pool_.find(name);
    return kept == pool_.end() ? nullptr : kept->second;
}

void ResourceLoader::removeResource(const std::string& name)
{
    pool_.erase(name);
    if (const auto load = find(name); load != queue_.end()) load->keep = false;
}

void ResourceLoader::removeAllResource()
{
    pool_.clear();
    for (Load& load : queue_) load.keep = false;
}

Ref<engine::DisplayObject> ResourceLoader::getLibClass(const std::string& className) const
{
    if (const auto factory = libClasses.find(className); factory != libClasses.end()) return factory->second();
    logWarning("ResourceLoader", "resourceClass null ", className);
    return nullptr;
}

ResourceLoader::Queue::iterator ResourceLoader::find(const std::string& name) { return std::ranges::find(queue_, name, &Load::name); }

void ResourceLoader::startNext()
{
    auto running = std::ranges::count(queue_, true, &Load::running);
    for (Load& load : queue_) {
        if (load.running || running == CONNECTION_COUNT) continue;
        load.running = true;
        ++running;
        attempt(load.name);
    }
}

// Works by name and looks the load up again when the result arrives, because the queue may have
// changed by then and no iterator or reference into the vector would still hold.
void ResourceLoader::attempt(const std::string& name)
{
    const auto path = AssetCache::pathOf(name);
    const auto read = [path, isPicture = isPicture(kindOf(name)), readTexture = engine::TextureReader()] {
        return readResource(path, isPicture, readTexture);
    };
    const auto arrived = [this, name, path](Resource resource) {
        if (resource.isSuccess) return finish(name, std::move(resource));

        const bool exists = engine::fileExists(path);
        // Only a file that exists is read again; a missing one fails at once. With three tries,
        // the third failure brings the count to 0 and goes on below. The load keeps its slot
        // between tries.
        if (exists && --find(name)->triesLeft > 0) return engine::later({this, [this, name] { attempt(name); }});
        if (!exists) logWarning("ResourceLoader", name, " is missing");
        // Here dropDamaged deletes the file that could not be read. The profile picture then
        // counts as loaded, with a plain square in its place, and failed is not sent.
        if (resources().dropDamaged(path) && find(name)->type == LoadOptions::TYPE_PROFILE_IMAGE)
            return finish(name, {.isSuccess = true, .picture = engine::makeTexture({ProfileSide, ProfileSide, 0xFFFFFFFF})});
        failed.emit(name);
        finish(name, {});
    };
    engine::inBackground(read, Callback<Resource>(this, arrived));
}

void ResourceLoader::finish(const std::string& name, Resource result)
{
    Ref<const Resource> resource = make<const Resource>(std::move(result));
    // Files with equal bytes share one object in the pool. Pictures have no bytes here and are
    // left out.
    for (const auto& [other, kept] : pool_) // a case lists some scenes under several names
        if (!resource->bytes.empty() && kept->bytes == resource->bytes) resource = kept;
    const auto place = find(name);
    // The load is taken out of the queue before any callback runs, since a callback may ask for
    // more files and so move the queue's entries. The pool is filled first too, so a callback
    // already finds the resource there.
    const Load load = std::move(*place);
    queue_.erase(place);
    if (resource->isSuccess && load.keep) pool_[load.keptAs] = resource;
    startNext();

    for (const auto& done : load.waiting) done(*resource);
    ++finished_;
    // Counted after the callbacks, so files they asked for are included: 2 done with 6 in the
    // queue gives 0.25.
    mainQueueProgress.emit(double(finished_) / (finished_ + queue_.size()));
    if (!queue_.empty()) return;
    // Reset before the signal, so that loads started by a listener count from zero.
    finished_ = 0;
    mainQueueComplete.emit();
}
