#pragma once
#include "engine/net/filefetch.h"
#include "game/downloads/assetlist.h"

// Fetches listed files into the asset cache. If one fails, the player is told once: without a network, or room on the disk, the download
// goes on after the notice, otherwise the game ends.
class Download : public Owner {
public:
    Download(AssetList files, size_t atOnce);
    ~Download() override;

    Signal<const AssetListEntry&> stored; // it is whole and on the disk
    Signal<> failed;
    Signal<double> progress; // of one file under way, in percent

private:
    void fetchMissing();
    void finished(size_t index, engine::FileFetch::Outcome);

    const size_t atOnce_;
    AssetList files_;
    std::vector<bool> stored_;
    bool noticeOpen_ = false;
    std::unique_ptr<engine::FileFetch> fetch_;
};
