/*
 * Sorts the listed files into present and missing ones, hands the missing ones to a Download that
 * fetches one at a time, and walks the list as they arrive. stored() clears a file's flag, and
 * advance() counts on to the next missing file. Past the last one, complete() ends the object and
 * then tells the listener.
 */
#include "game/downloads/chapterdownload.h"
#include "game/base/adbrixmanager.h"
#include "game/base/localmemory.h"
#include "game/guide/texts.h"
#include "game/resources/assetcache.h"
#include "game/services/advertisementmanager.h"
#include <map>

constexpr MenuText DownloadingCase{299}, CaseDownloaded{300};

ChapterDownload::ChapterDownload(AssetList files, Listener listener)
    : listener_(std::move(listener)), usesBanner_(!listener_.update.owner() && !files.empty())
{
    AssetList wanted;
    std::map<std::string, Json> coming; // two chapters may share a file
    for (AssetListEntry& file : files) {
        // A file also counts as present if an earlier entry already brings the same saved file in
        // this version or a later one.
        missing_.push_back(needsDownload(file) && !file.isCurrent(coming[file.saveFileName]));
        if (!missing_.back()) continue;
        coming[file.saveFileName] = file.record();
        wanted.push_back(std::move(file));
    }

    // Deferred, so that `done` cannot run before the constructor returns, even when nothing is
    // missing.
    engine::later({this, &ChapterDownload::advance});
    engine::Loop::getInstance().frame.on(this, [this] {
        if (listener_.done.owner() && !listener_.done) cancel();
    });
    if (wanted.empty()) return;
    if (usesBanner_) loadingBanner().text(DownloadingCase());
    download_ = make<Download>(std::move(wanted), 1);
    download_->stored.on(this, &ChapterDownload::stored);
}

bool ChapterDownload::needsDownload(const AssetListEntry& file)
{
    const bool outdated = file.isChapterFile() && !file.isCurrent(LocalRecord(file.saveFileName).load()); // the start sees to the others
    return outdated || !AssetCache::exists(file.saveFileName);
}

void ChapterDownload::cancel()
{
    end();
    if (download_) download_->end();
    engine::retire(std::move(download_));
}

void ChapterDownload::stored(const AssetListEntry& file)
{
    // Not its `record()`: only the start-up download keeps the checksum.
    LocalRecord(file.saveFileName).save({{"fileName", file.saveFileName}, {"fileVer", file.fileVer}, {"checkSum", ""}});
    *std::find(missing_.begin() + handled_, missing_.end(), true) = false; // they come in the order of the list
    advance();
}

void ChapterDownload::advance()
{
    // With four files, the second and fourth missing, and a range of 0 to 100, the first call
    // reports 25, the next 50 and 75, the last 100. Asking ended() each round stops the walk if
    // `update` cancels.
    while (!ended() && handled_ < missing_.size() && !missing_[handled_]) {
        const double progress = std::lerp(listener_.startPer, listener_.endPer, double(++handled_) / missing_.size());
        if (usesBanner_) loadingBanner().value(int(progress));
        listener_.update(progress);
    }
    if (!ended() && handled_ == missing_.size()) complete();
}

void ChapterDownload::complete()
{
    // The banner and the event depend on `download_`, so they come before cancel() gives it up.
    if (usesBanner_) loadingBanner().text(download_ ? CaseDownloaded() : "");
    if (usesBanner_ && download_) retention("chapter_download_complete");
    cancel();
    listener_.done();
}
