/*
 * Fills the two albums from their sheets and keeps the button's badge in step with both. The album
 * of cards is built with its manager, while that of items waits for `load`, which reads the
 * chapters first because each entry lists those that give it. The server's list can mark only
 * entries that are already there.
 */
#include "game/player/collections.h"
#include "game/base/chapterinfo.h"

void updateCollectionBadge()
{
    // Both albums are asked each time, since clearing one must not hide what is new in the other.
    // An empty album has nothing new.
    newMarks().set(NewMark::bCollectionButton,
                   CollectionCharManager::getInstance().checkCollectionButtonNewMark()
                       || CollectionItemManager::getInstance().checkCollectionButtonNewMark());
}

CollectionCharManager::CollectionCharManager()
{
    const auto read = [](GuideRow row) {
        const int id = row.integer(1);
        return make<CollectionCharData>(CollectionCharData{{row.integer(0), row.text(4), getFullLevelStat(id)}, id});
    };
    entries_ = readRows("Char_Collection", read, withColumn(1));
}

StatData CollectionCharManager::getFullLevelStat(int charInfoId)
{
    // Row 29 holds the rates of a card of level 30. No upgrade step is counted in.
    const CharLevelData& top = CharLevelDataManager::getInstance().getCharLevelData(CharLevelDataManager::MAX_LEVEL - 1);
    return CharInfoDataManager::getInstance()[charInfoId].statsAt(top);
}

void CollectionCharManager::setCollectionServerData(const Json& list)
{
    obtain(list, "charCode");
    // The mark is only ever set, so a later row with a lower level does not take it back.
    for (const Json& row : json::list(list))
        if (json::integer(row, "charLevel") == CharLevelDataManager::MAX_LEVEL) setFullLevel(json::integer(row, "charCode"));
}

void CollectionItemManager::load()
{
    // A second call keeps the entries and their marks. If the sheet gave none, the next call tries
    // again, which is why the chapters are cleared first.
    if (!entries_.empty()) return;
    chapters_.clear();
    // The position in `chapters_` is the chapter's number, which `chaptersGiving` returns and
    // `getChapterInfoModel` takes.
    for (int number = 0; number < ChapterInfo::getLength(); ++number)
        chapters_.push_back(make<ChapterInfoModel>(ChapterInfoWorker::getChapter(ChapterInfo::getCode(number))));

    const auto read = [this](GuideRow row) {
        const int id = row.integer(2), type = row.integer(4);
        const ItemDataManager& items = ItemDataManager::getInstance();
        return make<CollectionItemData>(
            CollectionItemData{{row.integer(0), row.text(3), items[id].statData}, id, type, chaptersGiving(id)});
    };
    entries_ = readRows("Item_Collection", read, withColumn(2));
}

std::vector<int> CollectionItemManager::chaptersGiving(int itemId) const
{
    const auto isIt = [&](const std::string& cell) { return !cell.empty() && engine::toNumber(cell) == itemId; };
    std::vector<int> numbers;
    // A chapter is listed once, even if several of its reward cells name the item.
    for (int number = 0; number < int(chapters_.size()); ++number)
        if (std::ranges::any_of(chapters_[number]->itemRewardList, isIt)) numbers.push_back(number);
    return numbers;
}

Ref<const ChapterInfoModel> CollectionItemManager::getChapterInfoModel(int number) const
{
    return size_t(number) < chapters_.size() ? chapters_[number] : nullptr;
}
