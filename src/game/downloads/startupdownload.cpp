/*
 * Compares the server's list with the local records and the cache, then fetches what is lacking.
 * The constructor does all the comparing and either completes at once or asks the player; agreeing
 * leads to start, and from there each arrival passes through stored. Both counters steer the flow:
 * whenever presentCount_ reaches fileCount_, complete takes over.
 */
#include "game/downloads/startupdownload.h"
#include "game/base/localmemory.h"
#include "game/guide/texts.h"
#include "game/resources/assetcache.h"
#include "game/ui/commonpopups.h"
#include "game/ui/popupmanager.h"
#include <unordered_set>

namespace {

constexpr EmbedText DataMustBeDownloaded{1};
constexpr size_t ParallelNum = 10;
constexpr int LeaveChapterFiles = 1; // a download option
constexpr double CompletionSeconds = 1;
// All records are one file, so writing it after every arrival would cost more the longer the list. A killed game fetches at most
// this share of the files again.
constexpr double UnsavedShare = 0.05;

void deleteStaleFiles(const AssetList& list)
{
    Json names = Json::array();
    std::unordered_set<std::string> listed;
    for (const AssetListEntry& file : list) {
        names.push_back(file.saveFileName);
        listed.insert(file.saveFileName);
    }

    const LocalRecord record(LocalMemory::KEY_DOWNLOADED_LIST);
    if (json::field(record.load(), "fileList") == names) return;
    for (const Json& name : json::list(record.load(), "fileList"))
        if (!listed.contains(json::text(name))) AssetCache::remove(json::text(name));
    // Written after the deletions: if the game is killed among them, the old list is still there
    // and the next start repeats them.
    record.save({{"fileList", names}});
}

} // namespace

StartUpDownload::StartUpDownload(const AssetList& list, Ref<DownloadProgress> band) : band_(std::move(band))
{
    deleteStaleFiles(list);
    chooseFiles(list);
    band_->maxValue(fileCount_);
    if (queue_.empty()) {
        complete();
        return;
    }
    const auto question = popups().getPopup<AskNextStepPopup>();
    question->setData(DataMustBeDownloaded());
    question->setFunction({this, &StartUpDownload::start}, {this, [] { engine::exitGame(); }});
    question->insist();
}

void StartUpDownload::chooseFiles(const AssetList& list)
{
    const Json& records = LocalRecord(LocalMemory::KEY_FILE_OBJECT).load();
    for (const AssetListEntry& file : list) {
        const bool current = file.isCurrent(json::field(records, file.saveFileName));
        // An outdated or unrecorded chapter file is neither counted nor queued. One whose record
        // is current but whose file is gone from the cache does get queued.
        if (file.isChapterFile() && !current) continue;
        ++fileCount_;
        if (current && AssetCache::exists(file.saveFileName))
            ++presentCount_;
        else
            queue_.push_back(file);
    }
}

void StartUpDownload::start()
{
    const int option = json::integer(LocalRecord(LocalMemory::KEY_DOWN_OPTION).load(), "option");
    // Dropped files count as present, or the total could not be reached: with 10 files, 4 present
    // and 2 chapter files dropped, the count starts at 6.
    if (option == LeaveChapterFiles) presentCount_ += std::erase_if(queue_, std::mem_fn(&AssetListEntry::isChapterFile));
    if (presentCount_ == fileCount_) return complete();

    download_ = std::make_unique<Download>(queue_, ParallelNum);
    download_->stored.on(this, &StartUpDownload::stored);
    download_->failed.on(this, &StartUpDownload::saveRecords);
    download_->progress.on(this, [this](double percentage) { progress.emit(percentage); });
}

void StartUpDownload::stored(const AssetListEntry& file)
{
    unsaved_[file.saveFileName] = file.record();
    if (++presentCount_ == fileCount_) return complete();
    band_->value(presentCount_);
    // With 200 files queued the records are written after every 10 arrivals; with ten, after each
    // one.
    if (unsaved_.size() >= queue_.size() * UnsavedShare) saveRecords();
}

void StartUpDownload::saveRecords()
{
    if (!unsaved_.empty()) LocalRecord(LocalMemory::KEY_FILE_OBJECT).save(std::exchange(unsaved_, Json::object()));
}

void StartUpDownload::complete()
{
    // Comes first, so that the last batch is kept even if the game closes during the wait below.
    saveRecords();
    band_->value(fileCount_);
    band_->forceValue(fileCount_);
    engine::after(CompletionSeconds, {this, [this] { completed.emit(); }});
}
