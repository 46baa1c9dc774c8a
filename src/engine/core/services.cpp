/*
 * Starts, finds and ends the process-wide services. A static slot for each type gives quick
 * access, while the entries own the objects in the order they were started. At the end all owners
 * are ended first, then the loop finishes, and then the services are released from the last to the
 * first.
 */
#include "engine/core/services.h"
#include "engine/core/log.h"
#include "engine/core/scheduler.h"
#include <algorithm>
#include <cstdlib>

namespace engine {

static Services* current = nullptr;

static void require(bool holds, const char* complaint)
{
    if (holds) return;
    logError("Services", complaint);
    std::abort();
}

Services::Services()
{
    require(!current, "there is one container at a time");
    current = this;
    get<Loop>(); // these two are made first and so ended last: every other service may rely on them
    get<Scheduler>();
}

Services::~Services()
{
    ending_ = true;
    for (auto& entry : entries_)
        if (entry.owner) entry.owner->end();
    auto& loop = get<Loop>();
    loop.finish();
    while (!entries_.empty()) {
        // Retired things go before the next service does, while the older services still stand.
        loop.releaseRetired();
        Entry last = std::move(entries_.back());
        entries_.pop_back();
        // Clears the slot before the object is destroyed, so `find` no longer returns it.
        last.forget();
    }
    current = nullptr;
}

void Services::keep(Entry entry)
{
    require(current && !current->ending_, "a service was asked for while there is no game");
    require(std::ranges::count(current->entries_, entry.key, &Entry::key) == 0, "a service was started twice");
    // Entered after its constructor has run, so a service first asked for in that constructor is
    // listed earlier and outlives this one.
    current->entries_.push_back(std::move(entry));
}

void Services::drop(const void* key)
{
    const auto place = std::ranges::find(current->entries_, key, &Entry::key);
    if (place == current->entries_.end()) return;
    Entry entry = std::move(*place);
    current->entries_.erase(place);
    if (entry.owner) entry.owner->end();
    entry.forget();
    retire(std::move(entry.service));
}

} // namespace engine
