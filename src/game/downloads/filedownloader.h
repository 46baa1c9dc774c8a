#pragma once
#include "game/base/display.h"
#include "game/downloads/assetlist.h"
#include <map>

namespace engine {
class FileFetch;
}
class ChapterDownload;
class DownloadProgress;
class StartUpDownload;
struct Reply;

// The game ships with almost none of its content. At the first title this asks the server what there is and fetches it; the files of
// single chapters wait until a chapter needs them, or the player asks for a whole part. Every answer comes after the call has returned.
class FileDownloader : public Service<FileDownloader> {
public:
    FileDownloader();
    ~FileDownloader() override;

    // The version check and the start-up download, with their progress at the foot of `view`. `callback` does not run if the game is
    // to end instead: for an emergency notice, a required update, a declined download or a lost connection.
    void checkDownloadAseets(Container& view, Callback<> callback);
    Signal<> download_completed; // just before that callback, unless the server listed no files
    Signal<double> downloading;  // the percentage of one file under way

    // The terms pages as the version check named them, without a language; empty where it named none.
    std::string termsMsUrl, termsPnUrl, termsMbUrl;

    // Whether a file has yet to be fetched: of the chosen chapter, or of the part `episodeCode`.
    bool justCheckChapterFileDownload() const;
    bool justCheckepisodeFileDownload() const;
    // Asks the player if one has; false if the answer is no. Fetches nothing yet.
    void checkChapterFileDownload(Callback<bool> goOn);
    void checkMiniGameFileDownload(const std::string& code, Callback<bool> goOn);

    // Progress runs from `startPer` to `endPer`, and goes to the loading banner where there is no `update`. One download runs at a
    // time: starting another cancels it, and so does the end of `done`'s owner.
    void startChapterFileDownload(Callback<> done, int startPer, int endPer, Callback<double> update = {});
    void startChpaterFileDownloadFromFileCode(const std::string& code, Callback<> done, int startPer, int endPer);
    void startepisodeFileDownload(Callback<double> update, Callback<> done, int startPer, int endPer);
    // The main chapters `chapterStartNum` to `chapterEndNum` of the part `epNum`, with their side stories; all count from 1.
    void startChapterFileDownloadFromPart(Callback<> done, int epNum, int chapterStartNum, int chapterEndNum, int startPer, int endPer,
                                          Callback<double> update = {});
    void cancelDownload();
    void deleteepisodeFileDownload() const;

    // The files of a chapter ("A01A00") and of a part ("A").
    AssetList getChapterFileCodes(const std::string& code) const;
    AssetList getepisodeFileCodes(const std::string& code) const;
    bool checkHasAnotherChapter(const std::string& saveFileName) const; // whether the server lists that file more than once

    // What the progress dialog is to download; whoever opens it sets them first.
    enum DownType { Part, Chapter } downType = Part;
    std::string episodeCode, episodeTitle;
    int episodeNum = 0; // 1 for the part "A"

private:
    void versionChecked(const Reply&);
    void takeAssetList();
    void finishStartUp();
    AssetList neededFor(const std::string& code) const;
    void replaceDamaged();
    void startDownload(AssetList, Callback<> done, int startPer, int endPer, Callback<double> update = {});

    Callback<> callback_;
    Ref<DownloadProgress> band_;
    Ref<StartUpDownload> startUp_;
    AssetList assetList_;
    std::map<std::string, AssetList> chapterFileMap_, episodeFileMap_;
    Ref<ChapterDownload> download_;
    std::unique_ptr<engine::FileFetch> replacements_;
};

inline FileDownloader& downloader() { return FileDownloader::getInstance(); }
