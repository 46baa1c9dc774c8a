/*
 * Runs the version check, sorts the listed files by chapter and part, and fetches or deletes them
 * on demand. Control goes from checkDownloadAseets() through versionChecked() and takeAssetList()
 * to finishStartUp(), which runs the caller's callback. The maps filled on the way answer later
 * questions by chapter or part; before that they give empty lists. The calls that start a chapter
 * or part download pick their files and end in startDownload(), which holds the single
 * ChapterDownload. Those on a whole part read `episodeCode`, which must be set first.
 */
#include "game/downloads/filedownloader.h"
#include "engine/system/device.h"
#include "game/api/userdataserver.h"
#include "game/base/adbrixmanager.h"
#include "game/base/gameinfo.h"
#include "game/base/settings.h"
#include "game/downloads/chapterdownload.h"
#include "game/downloads/startupdownload.h"
#include "game/guide/texts.h"
#include "game/player/chapterrun.h"
#include "game/resources/assetcache.h"
#include "game/resources/resourcemanager.h"
#include "game/server/tsmanager.h"
#include "game/ui/commonpopups.h"
#include "game/ui/popupmanager.h"

namespace {

constexpr EmbedText NewVersionIsOut{0}, CaseMustBeDownloaded{2};
constexpr auto GuideFile = "data/guideData.zkd";
constexpr auto KeptChapter = "dontDelete"; // its files outlast the deletion of any part that shares them

// The button only opens the page; the game ends when the question closes, whichever way that
// happens.
void askToUpdate(int newestBuild)
{
    gameInfo().isIntroView = false;
    api().saveLocalUserData();
    api().saveVersion(newestBuild);

    const auto question = popups().getPopup<AskNextStepPopup>();
    question->setData(NewVersionIsOut());
    const std::string page = getOS() == "pc" ? Settings::getInstance().downloadPage : transport().APK_URL;
    question->setFunction({question.get(), [page] { engine::Device::getInstance().openBrowser(page); }});
    question->closed.on(&popups(), [] { engine::exitGame(); });
}

// Empty while no chapter is chosen, and filesOf() finds nothing under that code.
std::string chosenChapter()
{
    const auto& chapter = run().nowChapterInfo;
    return chapter ? chapter->chapter + chapter->subChapter : "";
}

AssetList filesOf(const std::map<std::string, AssetList>& index, const std::string& code)
{
    const auto found = index.find(code);
    return found == index.end() ? AssetList() : found->second;
}

bool holds(const AssetList& files, const AssetListEntry& file)
{
    return std::ranges::count(files, file.saveFileName, &AssetListEntry::saveFileName) > 0;
}

bool lacksAny(const AssetList& files) { return std::ranges::any_of(files, ChapterDownload::needsDownload); }

} // namespace

FileDownloader::FileDownloader()
{
    resources().damageTold.on(this, [this] {
        engine::later({this, &FileDownloader::replaceDamaged});
    }); // unless the notice has ended the game
}

FileDownloader::~FileDownloader() = default;

void FileDownloader::checkDownloadAseets(Container& view, Callback<> callback)
{
    callback_ = std::move(callback);
    band_ = view.add(make<DownloadProgress>());
    transport().excute(ServiceName::CHECK_VERSION, {}, {}, {this, &FileDownloader::versionChecked});
}

void FileDownloader::versionChecked(const Reply& reply)
{
    const Json& response = reply.response;
    // Comes first, as the addresses in the list are built on it; a reply without it leaves the
    // address as it was.
    if (const std::string cdn = json::text(response, "cdnBaseUrl"); !cdn.empty()) transport().CDN_URL = cdn + "assets/";
    if (json::has(response, "AlertNotice")) return popups().getPopup<AlertNoticePopup>()->text(json::text(response, "AlertNotice"));

    termsMsUrl = json::text(response, "termsMsUrl");
    termsPnUrl = json::text(response, "termsPnUrl");
    termsMbUrl = json::text(response, "termsMbUrl");

    const int newestBuild = json::integer(json::field(response, "VersionData"), "buildVersion");
    // Build 41 is asked to update when 42 is out; a game without a build number takes the newest
    // as its own and goes on.
    if (gameInfo().buildNumber().value_or(newestBuild) < newestBuild) return askToUpdate(newestBuild);

    const Json& assetsData = json::field(response, "AssetsData");
    // An empty list is accepted and finishes the start-up at once; a missing one counts as a
    // failed check.
    if (!assetsData.is_array()) {
        logWarning("FileDownloader", "the version check brought no list of files, code ", reply.code());
        return transport().networkError();
    }
    assetList_ = readAssetList(assetsData, concat(transport().CDN_URL, gameInfo().ASSET_VER, "/"));
    takeAssetList();
}

void FileDownloader::takeAssetList()
{
    if (assetList_.empty()) return finishStartUp();

    for (const AssetListEntry& file : assetList_) {
        if (file.fileName == GuideFile) {
            gameInfo().GUIDE_VER = file.fileVer;
            transport().setServerGuidDataMd5(file.checkSum);
        }
        // A file listed twice for one chapter goes in once. The files of "A01A00" also land under
        // "A", where a file shared by two chapters of the part stands twice.
        if (!file.isChapterFile() || holds(chapterFileMap_[file.fileChapterCode], file)) continue;
        chapterFileMap_[file.fileChapterCode].push_back(file);
        episodeFileMap_[file.fileChapterCode.substr(0, 1)].push_back(file);
    }

    startUp_ = make<StartUpDownload>(assetList_, band_);
    startUp_->progress.on(this, [this](double percentage) { downloading.emit(percentage); });
    startUp_->completed.on(this, [this] {
        download_completed.emit();
        finishStartUp();
    });
}

void FileDownloader::finishStartUp()
{
    // May run inside a signal of `startUp_`, hence engine::retire() instead of dropping the object
    // here.
    engine::retire(std::move(startUp_));
    discard(band_);
    // Taken out of `callback_` before it runs, so that the same callback cannot run twice.
    std::exchange(callback_, {})();
}

AssetList FileDownloader::getChapterFileCodes(const std::string& code) const { return filesOf(chapterFileMap_, code); }

// A chapter's own files, and whatever has gone since the start: a damaged file is dropped when it is found out.
AssetList FileDownloader::neededFor(const std::string& code) const
{
    AssetList files = getChapterFileCodes(code);
    // For files of no chapter only their presence counts here, not their version.
    std::ranges::copy_if(assetList_, std::back_inserter(files),
                         [](const AssetListEntry& file) { return !file.isChapterFile() && !AssetCache::exists(file.saveFileName); });
    return files;
}

// So that the screen that lacked them is whole the next time. What does not arrive waits for the next case or the next start.
void FileDownloader::replaceDamaged()
{
    std::vector<engine::FileFetch::File> files;
    // No chapter is filed under an empty code, so this yields just the missing files that belong
    // to none.
    for (const AssetListEntry& file : neededFor("")) files.push_back({file.from, AssetCache::pathOf(file.saveFileName)});
    // One at a time and without a listener, so nothing is recorded or shown.
    replacements_ = std::make_unique<engine::FileFetch>(std::move(files), 1, engine::FileFetch::Finished());
}

AssetList FileDownloader::getepisodeFileCodes(const std::string& code) const { return filesOf(episodeFileMap_, code); }

bool FileDownloader::checkHasAnotherChapter(const std::string& saveFileName) const
{
    // "scene/A01A00/hall.atf" and the same file under another chapter are both saved as
    // "scene/hall.atf", which makes two.
    return std::ranges::count(assetList_, saveFileName, &AssetListEntry::saveFileName) > 1;
}

// Looks at the chapter's own files alone; checkMiniGameFileDownload() also counts missing files
// that belong to no chapter.
bool FileDownloader::justCheckChapterFileDownload() const { return lacksAny(getChapterFileCodes(chosenChapter())); }

bool FileDownloader::justCheckepisodeFileDownload() const { return lacksAny(getepisodeFileCodes(episodeCode)); }

void FileDownloader::checkChapterFileDownload(Callback<bool> goOn) { checkMiniGameFileDownload(chosenChapter(), std::move(goOn)); }

void FileDownloader::checkMiniGameFileDownload(const std::string& code, Callback<bool> goOn)
{
    // Answered later, as the dialog's answer is, so that `goOn` does not run inside the caller's
    // own call.
    if (!lacksAny(neededFor(code))) return engine::answerLater(goOn, true);

    AskNextStepPopup* question = popups().getPopup<AskNextStepPopup>().get();
    const auto answer = [question, goOn](bool yes) {
        question->close();
        retention(yes ? "chapter_download_try" : "chapter_download_no");
        goOn(yes);
    };
    question->setData(CaseMustBeDownloaded());
    question->setFunction({question, [answer] { answer(true); }}, {question, [answer] { answer(false); }});
}

void FileDownloader::startChapterFileDownload(Callback<> done, int startPer, int endPer, Callback<double> update)
{
    startDownload(neededFor(chosenChapter()), done, startPer, endPer, update);
}

void FileDownloader::startChpaterFileDownloadFromFileCode(const std::string& code, Callback<> done, int startPer, int endPer)
{
    startDownload(neededFor(code), done, startPer, endPer);
}

void FileDownloader::startepisodeFileDownload(Callback<double> update, Callback<> done, int startPer, int endPer)
{
    // Unlike the chapter downloads, this leaves out missing files that belong to no chapter.
    startDownload(getepisodeFileCodes(episodeCode), done, startPer, endPer, update);
}

void FileDownloader::startChapterFileDownloadFromPart(Callback<> done, int epNum, int chapterStartNum, int chapterEndNum, int startPer,
                                                      int endPer, Callback<double> update)
{
    // Part 1 is "A", part 2 is "B".
    AssetList files = getepisodeFileCodes({char('A' + epNum - 1)});
    std::erase_if(files, [=](const AssetListEntry& file) {
        // "A01A00" gives 1; what follows the two digits is ignored, so all codes that share them
        // go together. Codes in this map are not empty, so substr() has a valid start.
        const int chapter = engine::toInt(file.fileChapterCode.substr(1, 2));
        return chapter < chapterStartNum || chapter > chapterEndNum;
    });
    startDownload(std::move(files), done, startPer, endPer, update);
}

void FileDownloader::startDownload(AssetList files, Callback<> done, int startPer, int endPer, Callback<double> update)
{
    // The old download stops before the new one is made, and its `done` does not run any more.
    cancelDownload();
    download_ = make<ChapterDownload>(std::move(files), ChapterDownload::Listener{startPer, endPer, update, done});
}

void FileDownloader::cancelDownload()
{
    if (download_) download_->cancel();
    engine::retire(std::move(download_));
}

void FileDownloader::deleteepisodeFileDownload() const
{
    const AssetList kept = getChapterFileCodes(KeptChapter);
    // The records stay behind, but needsDownload() also asks whether the file exists, so a deleted
    // one counts as missing again.
    for (const AssetListEntry& file : getepisodeFileCodes(episodeCode))
        if (!holds(kept, file)) AssetCache::remove(file.saveFileName);
}
