#pragma once
#include "game/downloads/download.h"

// Fetches what is missing of a list of chapter files, one after another. Every file, fetched or not, is an equal step of its progress.
class ChapterDownload : public Owner {
public:
    struct Listener {
        int startPer = 0, endPer = 100;
        Callback<double> update{}; // without one, the loading banner shows the progress
        Callback<> done{};
    };
    ChapterDownload(AssetList files, Listener);

    static bool needsDownload(const AssetListEntry&);
    // Nothing more is fetched or reported; what has arrived stays. Also happens when the owner of `done` ends.
    void cancel();

private:
    void stored(const AssetListEntry&);
    void advance();
    void complete();

    const Listener listener_;
    const bool usesBanner_;
    std::vector<bool> missing_; // for each file of the list
    size_t handled_ = 0;
    Ref<Download> download_; // none if nothing is missing
};
