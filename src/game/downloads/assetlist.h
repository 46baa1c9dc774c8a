#pragma once
#include "game/base/prelude.h"

// One file of the server's list of downloads.
struct AssetListEntry {
    std::string fileName;     // as listed: "scene/A01A00/hall.atf"
    std::string saveFileName; // in the asset cache, where the chapters share their folders: "scene/hall.atf"
    std::string from;         // its address
    std::string fileVer, checkSum;
    std::string fileChapterCode; // "A01A00" for a file that is fetched only when its chapter needs it, else empty

    bool isChapterFile() const { return !fileChapterCode.empty(); }
    // What the device remembers of it once it is stored, and whether such a record is of this version or a later one.
    Json record() const { return {{"fileName", saveFileName}, {"fileVer", fileVer}, {"checkSum", checkSum}}; }
    bool isCurrent(const Json& record) const;
};
using AssetList = std::vector<AssetListEntry>;

// The files of a version check's `AssetsData`, which lie below `root`. A name that would lead out of the cache, or cannot be stored, is
// left out.
AssetList readAssetList(const Json& assetsData, const std::string& root);
