/*
 * Keeps one stored flag per file and builds a FileFetch from the files whose flag is unset.
 * finished() sets the flag and passes the file on, or reports the failure. A notice that lets the
 * player go on calls fetchMissing() again, which leaves out what has arrived.
 */
#include "game/downloads/download.h"
#include "game/resources/assetcache.h"
#include "game/server/tsmanager.h"

using engine::FileFetch;

constexpr EmbedText NoRoomForDownload{23};

Download::Download(AssetList files, size_t atOnce) : atOnce_(atOnce), files_(std::move(files)), stored_(files_.size()) { fetchMissing(); }

Download::~Download() = default;

void Download::fetchMissing()
{
    noticeOpen_ = false;
    std::vector<FileFetch::File> missing;
    std::vector<size_t> indices;
    for (size_t i = 0; i < files_.size(); ++i) {
        if (stored_[i]) continue;
        missing.push_back({files_[i].from, AssetCache::pathOf(files_[i].saveFileName)});
        indices.push_back(i);
    }
    // The fetch counts within its own shorter list: with file 0 of three stored, its place 0 is
    // file 1.
    const auto heard = [this, indices](size_t place, FileFetch::Outcome outcome) { finished(indices[place], outcome); };
    fetch_ = std::make_unique<FileFetch>(std::move(missing), atOnce_, FileFetch::Finished(this, heard));
    fetch_->progress.on(this, [this](int64_t received, int64_t total) { progress.emit(100. * received / total); });
}

void Download::finished(size_t index, FileFetch::Outcome outcome)
{
    stored_[index] = outcome == FileFetch::Stored;
    if (stored_[index]) return stored.emit(files_[index]);

    failed.emit();
    // Several files may fail in a row; `failed` tells of each, but the notice is not repeated
    // until fetchMissing() clears the flag.
    if (std::exchange(noticeOpen_, true)) return;
    if (outcome == FileFetch::NotWritten)
        transport().notConnection(NoRoomForDownload, {this, &Download::fetchMissing});
    else if (TSManager::connected())
        transport().networkError();
    else
        transport().notConnection(TSManager::NotOnline, {this, &Download::fetchMissing});
}
