#pragma once
#include "game/guide/chapterinfo.h"
#include "game/player/charinfodata.h"
#include "game/player/collection.h"
#include "game/player/itemdata.h"

// A card in the album. Its stats are those at the top level.
struct CollectionCharData : CollectionEntry {
    int charInfoDataId = 0;
    bool bFullLevel = false; // the player has raised one that far

    const CharInfoData& getCharInfoData() const { return CharInfoDataManager::getInstance()[charInfoDataId]; } // empty if unknown
    int grade() const { return getCharInfoData().grade; }
};

class CollectionCharManager : public Collection<CollectionCharManager, CollectionCharData, &CollectionCharData::charInfoDataId> {
public:
    CollectionCharManager();

    static StatData getFullLevelStat(int charInfoId);

    void setCollectionServerData(const Json& list); // of `charCode` and `charLevel`
    void setFullLevel(int charInfoId) { mark(charInfoId, &CollectionCharData::bFullLevel); }
};

// An item in the album.
struct CollectionItemData : CollectionEntry {
    int itemId = 0;
    int type = 0;                 // as `ItemData::type`
    std::vector<int> chapterList; // the numbers of the chapters that can give it

    const ItemData& pItemData() const { return ItemDataManager::getInstance()[itemId]; } // empty if unknown
    int grade() const { return pItemData().grade; }
};

// No page leads to the album of items, so it stays empty unless somebody loads it.
class CollectionItemManager : public Collection<CollectionItemManager, CollectionItemData, &CollectionItemData::itemId> {
public:
    void load();

    void setCollectionServerData(const Json& list) { obtain(list, "itemCode"); }
    Ref<const ChapterInfoModel> getChapterInfoModel(int number) const; // or none

private:
    std::vector<int> chaptersGiving(int itemId) const;

    std::vector<Ref<const ChapterInfoModel>> chapters_;
};
