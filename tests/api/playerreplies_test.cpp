/*
 * Feeds hand-written server JSON to the functions that unpack replies and checks the player state
 * they leave behind. The tests load the sample guide first, call setUserData, takeGoods or
 * charInventoryUpdate directly, and then read the shared player, inventory and team objects.
 * Several apply one reply on top of another, because what counts is which old values survive.
 */
#include "game/api/loginnews.h"
#include "game/api/playerreplies.h"
#include "game/player/playerdatamanager.h"
#include "game/player/scramblematchingdata.h"
#include "game/progress/gamecollectmanager.h"
#include "tests/support/gametest.h"
#include "tests/support/guide.h"

namespace {

using testing::ElementsAre;

class PlayerReplies : public GameTest {
protected:
    PlayerReplies() { loadSampleGuide(); }

    static Card held(const char* charNo) { return player().charInventory.getCharDataSearchCharNo(charNo); }
};

TEST_F(PlayerReplies, AProfileKeepsWhatTheNextOneLeavesOut)
{
    // Numbers come both bare and as text, and both must be read. Times go from seconds to
    // milliseconds, so 50 becomes 50'000, and two extra ticket slots on top of five make a maximum
    // of 7.
    setUserData(json::parse(R"({"nickName": "Pip", "userLevel": "4", "userExp": 12, "userGold": "3000000000", "userCash": 7, "userPVP": 9,
        "nextChapter": "2", "firstLoginDate": 50, "chapterKey": 3, "chapterKey_count": 2, "chapterKey_gold": 400, "subChapterCount": 6,
        "pushEnabled": "t", "userAddTicketSlot": 2, "ticket": 6, "ticket_update": 90, "userCharSlot": 25, "userItemSlot": 30,
        "tutorial": "A01A00|charEquip", "gameCollec": "k1|k2"})"));
    const UserData& user = player().userData;
    const TicketData& tickets = player().ticketData;
    EXPECT_EQ(std::tuple(user.nickName, user.level(), user.exp(), user.gold(), user.cash(), user.pvp()),
              std::tuple("Pip", 4, 12, 3e9, 7, 9));
    EXPECT_EQ(std::tuple(user.nextChapter, user.firstLoginDate()), std::tuple(2, 50'000));
    EXPECT_EQ(std::tuple(player().charInventory.maxInvenAccount(), player().itemInventory.maxInvenAccount()), std::tuple(25, 30));
    EXPECT_EQ(std::tuple(tickets.maxTicket(), tickets.isTicketCount, gameInfo().isPushMessage), std::tuple(7, true, true));

    setUserData({});
    EXPECT_EQ(user.nickName, "Pip");

    // Not everything survives an omission: without userAddTicketSlot the maximum falls back to 5,
    // and without pushEnabled the push option goes off, while the six tickets and the chapter key
    // stay. At level 35 experience reads as full, though userExp is 1.
    setUserData({{"userLevel", 35}, {"userExp", 1}});
    EXPECT_EQ(user.exp(), user.totalExp());
    EXPECT_EQ(std::tuple(tickets.maxTicket(), tickets.isTicketCount, gameInfo().isPushMessage), std::tuple(5, false, false));
    EXPECT_EQ(std::tuple(tickets.currentTicket(), tickets.useTicketRecentTime), std::tuple(6, 90'000));
    EXPECT_EQ(std::tuple(user.key(), user.openMultiple(), user.chapterOpenPrice, user.subChapterCount), std::tuple(3, 2, 400, 6));
    EXPECT_THAT(loginNews().completedTutorials, ElementsAre("A01A00", "charEquip"));
    EXPECT_TRUE(GameCollectManager::getInstance().checkCompleteMap("k2"));
}

TEST_F(PlayerReplies, CardsTakeTheirRolesAndWearTheirItems)
{
    // Null entries must be passed over. isSelected 3 makes card 11 the main character and puts it
    // in recall, while 7 does neither for card 12. Team orders count from 1, so pvpOrder 3 lands
    // at index 2.
    takeGoods(json::parse(R"({
        "UserCharInfo": [
            {"charNo": 11, "charCode": 1, "charLevel": 30, "charExp": 2, "isSelected": 3, "apvpOrder": 2, "Sense": "40"},
            null,
            {"charNo": "12", "charLevel": 3, "charExp": 9, "charUp": 2, "charPoint": 17, "Sell": 80, "pvpOrder": 3, "isSelected": 7}],
        "UserItemInfo": [
            {"itemNo": 21, "itemCode": 5, "itemUp": 4, "charNo": "0"},
            null,
            {"itemNo": 22, "itemCode": 6, "charNo": 12, "slotNo": 2},
            {"itemNo": 23, "charNo": 99, "slotNo": 1},
            {"itemNo": 24, "charNo": 12, "slotNo": 9}]})"));

    const Card first = held("11"), second = held("12");
    ASSERT_EQ(player().charInventory.invenCount(), 2);
    EXPECT_EQ(player().equipCharData, first);
    EXPECT_EQ(std::tuple(first->bRecall, first->experience(), first->apvpOrder, first->statData.sense()),
              std::tuple(true, first->totalExp(), 2, 40));
    EXPECT_EQ(std::tuple(second->bRecall, second->experience(), second->enchant(), second->point(), second->sell),
              std::tuple(false, 9, 2, 17, 80));
    EXPECT_THAT(player().pvpMatchingData.serverCharData(), ElementsAre(nullptr, nullptr, second));
    EXPECT_THAT(getScrambleMatchingData().getMyData().attack, ElementsAre(nullptr, first, nullptr))
        << "saved again, whatever the lobby says";
    // Slots count from 1 too: slotNo 2 is read back at index 1. The items for unheld card 99 and
    // for slot 9 go nowhere, and a worn item isn't counted in the bag, which leaves item 21.
    EXPECT_EQ(std::tuple(second->itemEquipData.count(), second->itemEquipData.getItemData(1)), std::tuple(1, 6));
    ASSERT_EQ(player().itemInventory.invenCount(), 1);
    EXPECT_EQ(heldItem("21")->enchant(), 4);
}

TEST_F(PlayerReplies, NothingIsHeldTwiceAndAFullInventoryTakesNoMore)
{
    player().charInventory.maxInvenAccount(2);
    const Card card = createCharData({{"charNo", 1}});
    createItemInvenData(json::parse(R"([{"itemNo": 7}])"));

    takeGoods(json::parse(
        R"({"UserCharInfo": [{"charNo": "1"}, {"charNo": 2}, {"charNo": 3}], "UserItemInfo": [{"itemNo": 7}, {"itemNo": 8}]})"));
    // Card "1" matches the number 1 already held, and the same object stays in the list. Card 2
    // takes the second and last place, so card 3 is turned away.
    EXPECT_THAT(player().charInventory.getCharList(), ElementsAre(card, held("2")));
    EXPECT_EQ(player().itemInventory.invenCount(), 2);
}

TEST_F(PlayerReplies, AChangeOfMainCharacterLeavesUpgradesAndTeamsAlone)
{
    createCharInvenData(json::parse(R"([{"charNo": 1, "charUp": 3, "dpvpOrder": 1}])"));
    // The update names neither charUp nor dpvpOrder, so card 1 must keep 3 and 1 while its level
    // becomes 8. Card 2 wasn't held before and is added.
    charInventoryUpdate(json::parse(R"([{"charNo": 1, "charLevel": 8, "isSelected": 1}, {"charNo": 2, "charCode": 4}])"));
    const Card main = player().equipCharData;
    EXPECT_EQ(std::tuple(main->charNo, main->level(), main->enchant(), main->dpvpOrder), std::tuple("1", 8, 3, 1));
    EXPECT_EQ(held("2")->charInfoDataId, 4);
}

} // namespace
