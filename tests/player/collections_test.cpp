/*
 * Checks which entries of the character and item albums count as obtained, fully levelled or new,
 * and how the button's mark follows them. Server lists come in as parsed JSON, cards and items
 * through the player's inventory, and the tests read the result from cloned entries.
 */
#include "game/base/chapterinfo.h"
#include "game/player/collections.h"
#include "tests/player/playertest.h"

namespace {

class Collections : public PlayerTest {
protected:
    static CollectionCharManager& album() { return CollectionCharManager::getInstance(); }
    static bool badge() { return newMarks().has(NewMark::bCollectionButton); }

    // The ids of the entries that have the mark.
    static std::vector<int> marked(bool CollectionCharData::*flag)
    {
        std::vector<int> ids;
        for (const auto& entry : album().clone())
            if (*entry.*flag) ids.push_back(entry->charInfoDataId);
        return ids;
    }
};

TEST_F(Collections, TheServersListOnlyAdds)
{
    // A code may come as text, like 12. Neither 77, which has no entry, nor the 5 and the null
    // keep the other rows from counting.
    album().setCollectionServerData(json::parse(R"([{"charCode": "12", "charLevel": 30}, {"charCode": 77, "charLevel": 30}, 5, null])"));
    // Lacks 12, which stays obtained and full, and has 10 one level short of full.
    album().setCollectionServerData(json::parse(R"([{"charCode": 10, "charLevel": 29}])"));

    EXPECT_THAT(marked(&CollectionCharData::bObtain), ElementsAre(10, 12));
    EXPECT_THAT(marked(&CollectionCharData::bFullLevel), ElementsAre(12));
    EXPECT_EQ(std::tuple(album().getObtainCount(), album().getLength(), album().isServerLoaded()), std::tuple(2, 3, true));
}

TEST_F(Collections, ACardIsNewOnlyAgainstAListThatStillHolds)
{
    const Json known = json::parse(R"([{"charCode": 10}])");
    owned(card(12));
    album().setCollectionServerData(known);
    // Card 10 is in the list already and 11 has no entry, so the list still holds.
    owned(card(10));
    owned(card(11));
    EXPECT_TRUE(album().isServerLoaded() && !badge());

    // The list lacks 12, so this card is marked and the list stops counting as loaded. After that
    // 13 cannot be told to be new and gets no mark.
    owned(card(12));
    owned(card(13));
    EXPECT_THAT(marked(&CollectionCharData::bNewMark), ElementsAre(12));
    EXPECT_TRUE(!album().isServerLoaded() && badge());

    album().setCollectionServerData(known);
    owned(card(13));
    album().resetNewMark(12);
    EXPECT_TRUE(badge());
    album().resetNewMark(13);
    EXPECT_FALSE(badge());
}

TEST_F(Collections, TheNextAccountStartsWithEmptyAlbums)
{
    album().setCollectionServerData(json::parse(R"([{"charCode": 10, "charLevel": 30}])"));
    owned(card(12));
    album().setCollectionServerData({});

    PlayerDataManager::resetData();

    EXPECT_EQ(std::tuple(album().getObtainCount(), album().getLength(), album().isServerLoaded()), std::tuple(0, 3, false));
    EXPECT_THAT(marked(&CollectionCharData::bFullLevel), IsEmpty());
    EXPECT_FALSE(badge() || album().checkCollectionButtonNewMark());
}

TEST_F(Collections, AnEntryWithoutACharacterIsBlankAndSortsLikeTheOthers)
{
    // A cell such as 4:lost fills column 4, counted from 1. The row without an id is dropped,
    // while 99, which names no character, stays and sorts last.
    installSheet("Char_Collection", {"13", "4:no id", "99,4:lost", "11"});
    auto entries = album().clone();
    SortManager::sort(entries, album().sortType, album().sortKind);

    EXPECT_THAT(indexes(entries), ElementsAre(0, 3, 2));
    EXPECT_EQ(entries.back()->statData, StatData());
    EXPECT_EQ(entries.back()->desc, "lost");
}

TEST_F(Collections, TheAlbumOfItemsIsEmptyUntilLoadedAndThenKnowsWhereEachIsFound)
{
    installSheet("Item", {"0,lamp,Lamp,2,8", "1,key,Key"});
    installSheet("Item_Collection", {"2:0,Bright,4", "3:no id", "2:1,Rusty,2", "2:50"});
    // Item 1 is found in the first and third chapters and item 0 in the third; the -1 adds no
    // chapter to either list.
    installSheet("Chapter", {"A01A000,32:1,34:1", "A02A000,32:-1", "A03A000,32:0,46:1"});
    for (int number = 0; const char* code : {"A01A000", "A02A000", "A03A000"}) ChapterInfo::setCode(number++, code);
    auto& items = CollectionItemManager::getInstance();
    EXPECT_EQ(items.getLength(), 0);

    items.load();
    items.load();
    const auto entries = items.clone();
    ASSERT_THAT(indexes(entries), ElementsAre(0, 2, 3));
    EXPECT_THAT(entries[0]->chapterList, ElementsAre(2));
    EXPECT_THAT(entries[1]->chapterList, ElementsAre(0, 2));
    // The type 4 stands in the album's row, yet the item's own data has it after loading.
    EXPECT_EQ(std::tuple(entries[0]->grade(), entries[0]->statData.action(), item(0)->getItemData().type), std::tuple(2, 8, 4));
    EXPECT_EQ(items.getChapterInfoModel(2)->code, "A03A000");
    EXPECT_FALSE(items.getChapterInfoModel(3));

    items.setCollectionServerData(json::parse(R"([{"itemCode": 0}])"));
    player().itemInventory.insertItem(item(1));
    // Resetting a character's mark must leave the badge on, because item 1 is still new.
    album().resetNewMark(10);
    EXPECT_TRUE(entries[0]->bObtain && entries[1]->bNewMark && badge());
}

} // namespace
