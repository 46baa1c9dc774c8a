#pragma once
#include "game/downloads/download.h"
#include "game/downloads/downloadprogress.h"

// Makes the asset cache match the server's list: deletes what is no longer listed and, if the player agrees, fetches what is missing
// or out of date. Whenever the game ends meanwhile, the next start carries on.
class StartUpDownload : public Owner {
public:
    StartUpDownload(const AssetList&, Ref<DownloadProgress>);

    Signal<double> progress; // of one file under way, in percent
    Signal<> completed;      // a second after the last file, so that the full bar is seen

private:
    void chooseFiles(const AssetList&);
    void start();
    void stored(const AssetListEntry&);
    void saveRecords();
    void complete();

    const Ref<DownloadProgress> band_;
    AssetList queue_;
    int fileCount_ = 0, presentCount_ = 0;
    Json unsaved_ = Json::object(); // the records of the files that came last
    std::unique_ptr<Download> download_;
};
