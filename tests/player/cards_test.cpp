/*
 * Checks cards, worn items and the two inventories, from single values up to sorted lists. Cards
 * and items are shared objects: one that is removed for good has its gone flag set, yet whoever
 * still holds it can read its values. Inventories number what they accept by a rising index, which
 * the tests use to name cards and to tell which is more recent. Counters from count() stay live,
 * so one reference shows how many announcements a series of calls made.
 */
#include "game/player/chapterrun.h"
#include "game/player/sortmanager.h"
#include "tests/player/playertest.h"

namespace {

using namespace StatInfo;
using Cards = PlayerTest;

TEST_F(Cards, StopAtTheirLimitsAndSayWhatWasSet)
{
    const Card ann = card(10, "1", {6000, -10, 0, 0});
    const int &changes = count(ann->change), &levelUps = count(ann->char_levelup);

    // Points announce nothing, level and experience use char_levelup, and enchant uses change.
    // Values too large are cut: 150 to 100, level 35 to 30, enchant 7 to 5.
    ann->point(150);
    EXPECT_EQ(std::pair(changes, levelUps), std::pair(0, 0));
    ann->level(35);
    ann->experience(12);
    EXPECT_EQ(std::pair(changes, levelUps), std::pair(0, 2));
    ann->enchant(7);
    EXPECT_EQ(std::pair(changes, levelUps), std::pair(1, 2));

    EXPECT_EQ(std::tuple(ann->level(), ann->enchant(), ann->point()), std::tuple(30, 5, 100));
    EXPECT_THAT(ann->totals(), ElementsAre(5000, -10, 0, 0));
}

TEST_F(Cards, EvolveOnlyWhenFullyGrownAndBelowTheirTopGrade)
{
    // Level 30 and enchant 5 are both required. Cards 11 and 99 meet them and serve as material,
    // yet cannot evolve themselves.
    const struct {
        int id, level, enchant;
        bool material, evolves;
    } cases[] = {
        {10, 30, 5, true, true}, {10, 29, 5, false, false}, {10, 30, 4, false, false}, {11, 30, 5, true, false}, {99, 30, 5, true, false}};
    for (const auto& c : cases) {
        const Card tried = card(c.id);
        tried->level(c.level);
        tried->enchant(c.enchant);
        EXPECT_EQ(std::pair(tried->isEvolveMaterial(), tried->isAbleEvolve()), std::pair(c.material, c.evolves)) << &c - cases;
    }
    EXPECT_EQ(card(99)->getGradeName(), "c");
    EXPECT_EQ(gradeName(9), "C");
}

TEST_F(Cards, AddWhatTheyWear)
{
    const Card ann = card(10, "1", {4990, 100, 0, 0});
    ann->itemEquipData.setItemData(0, item(0, {100, 0, 5, 0}));
    ann->itemEquipData.setItemData(3, item(1, {200, 0, 0, 7}));

    // The card's own 4990 gets 100 and 200 from its items. totals() and the chapter value leave
    // the sum at 5290, whereas getTotalStat stops at 5000; leaving out slot 3 gives 5090.
    EXPECT_THAT(ann->totals(), ElementsAre(5290, 100, 5, 7));
    EXPECT_EQ(ann->getTotalStat(ACTION), 5000);
    EXPECT_EQ(ann->getTotalStat(4), 0);
    EXPECT_EQ(ann->getStatExcludeIndex(ACTION, 3), 5090);
    EXPECT_EQ(ann->getStatExcludeIndex(ACTION, 5), 5290);

    EXPECT_EQ(ann->getTotalChapterStat(ACTION), 5290);
    run().nowChapterBonusStatRatio = 1 + 15 / 100.;
    // 100 times 1.15 is a little below 115 in floating point, and the fraction is cut off, hence
    // 114.
    EXPECT_EQ(ann->getTotalChapterStat(POINTER), 114);
}

TEST_F(Cards, ACloneSharesItsItemsAndNothingElse)
{
    const Card ann = card(10, "1", {10, 0, 0, 0});
    const Item lamp = item(0);
    ann->itemEquipData.setItemData(1, lamp);
    ann->apvpOrder = ann->dpvpOrder = 2;
    ann->bLevelUp = ann->bLevelUpAble = true;
    const int& levelUps = count(ann->char_levelup);

    const Card before = ann->clone();
    before->level(9);
    ann->statData.set(ACTION, 50);
    ann->itemEquipData.removeItemDataToIndex(1);
    lamp->statData.set(ACTION, 3);

    // 10 of its own plus 3 from the lamp: the clone kept its stats and slots when the original's
    // changed, but sees the shared lamp's new value. The team orders and bLevelUpAble are not
    // carried over.
    EXPECT_EQ(before->getTotalStatAction(), 13);
    EXPECT_EQ(std::tuple(before->isPvp(), before->bLevelUp, before->bLevelUpAble), std::tuple(false, true, false));
    EXPECT_EQ(levelUps, 0);
}

TEST_F(Cards, EquipmentNamesTheSlotThatChangedAndLosesWhatIsReplaced)
{
    ItemEquipData worn;
    std::vector<int> slots;
    worn.change.on(this, [&](int slot) { slots.push_back(slot); });
    const Item lamp = item(4), key = item(5);

    worn.setItemData(3, lamp);
    worn.setItemData(3, key);
    // Slots run from 0 to 3; this call and the next are ignored and announce nothing.
    worn.setItemData(-1, key);
    worn.setItemData(4, key);
    EXPECT_EQ(std::tuple(worn.count(), worn.getItemData(3), worn.getItemData(0), worn.getItemData(4)), std::tuple(1, 5, -1, -1));

    worn.removeItemDataToIndex(3);
    EXPECT_THAT(slots, ElementsAre(3, 3, 3));
    // Replacing an item ends it, taking one off does not: the key lives on.
    EXPECT_TRUE(lamp->gone);
    EXPECT_FALSE(key->gone);
}

TEST_F(Cards, AFullInventoryRefusesAllButAnEvolvedCard)
{
    CharInventory& cards = player().charInventory;
    const Card first = owned(card(10)), second = owned(card(10));
    const int &changes = count(cards.change), &upgrades = count(cards.upgrade_inventory);

    cards.maxInvenAccount(1);
    // Two cards are held before the limit drops to 1. A refusal fires upgrade_inventory and uses
    // up no index, so the evolved card, let in regardless, gets 2.
    EXPECT_FALSE(cards.insertCharData(card(12)));
    EXPECT_EQ(std::tuple(cards.invenCount(), changes, upgrades), std::tuple(2, 0, 1));

    cards.insertEvolvedCharData(card(11));
    cards.removeCharData(first->index);
    cards.removeCharData(second->index);
    EXPECT_THAT(indexes(cards.getCharList()), ElementsAre(2));
}

TEST_F(Cards, ACardThatLeavesIsGoneAndKeepsItsValues)
{
    CharInventory& cards = player().charInventory;
    const Card ann = owned(card(10, "1", {7, 0, 0, 0})), bo = owned(card(12, "2")), cy = owned(card(13, "3"));
    const int& changes = count(cards.change);

    cards.removeCharDataToCharNo(ann->charNo);
    cards.removeCharData(ann->index);
    cards.removeCharList({card(10)}); // never owned, though its index is 0 as well
    EXPECT_THAT(cards.getCharList(), ElementsAre(bo, cy));
    EXPECT_TRUE(ann->gone && !bo->gone && !cards.isHaveChar(ann));
    EXPECT_EQ(ann->getTotalStatAction(), 7);

    cards.removeCharList(cards.getCharList());
    EXPECT_TRUE(bo->gone && cy->gone);
    // Four removal calls, four announcements, although two of the calls matched no card.
    EXPECT_EQ(changes, 4);
    // Numbers are not reused, even when the inventory has been emptied.
    EXPECT_EQ(owned(card(10))->index, 3);
}

TEST_F(Cards, EachPageGetsTheCardsThatAreFreeForIt)
{
    const Card main = owned(fullyGrown(card(10))), away = owned(fullyGrown(card(10))), fighter = owned(fullyGrown(card(10)));
    const Card stranger = owned(fullyGrown(card(12))), young = owned(card(10)), higher = owned(fullyGrown(card(11)));
    const Card unknown = owned(fullyGrown(card(99)));
    player().equipCharData = main;
    away->bRecall = true;
    player().pvpMatchingData.getPvpData01().setCharData(2, fighter);
    CharInventory& cards = player().charInventory;

    // Material leaves out the recalled card and the one in the team; the team's list leaves out
    // the equipped and the recalled card but keeps its own fighter.
    EXPECT_THAT(cards.cloneCharListMaterial(), ElementsAre(main, stranger, young, higher, unknown));
    EXPECT_THAT(cards.clonePvpList(), ElementsAre(fighter, stranger, young, higher, unknown));
    // Leaves out main itself, the two in use, the young one and the higher grade; card 99 does not
    // count either.
    EXPECT_THAT(cards.getAbleEvolveCharListForGrade(main, 0), ElementsAre(stranger));
    EXPECT_THAT(cards.getCharListForGrade(1), ElementsAre(higher));
    EXPECT_THAT(cards.getAbleEvolveCharList(),
                testing::AllOf(testing::IsSupersetOf({main, away, stranger}),
                               testing::Each(testing::AllOf(testing::Ne(young), testing::Ne(higher)))));

    EXPECT_EQ(cards.getRecallCharData(), away);
    cards.resetRecalChar();
    EXPECT_FALSE(cards.getRecallCharData());

    EXPECT_TRUE(cards.isEvolveChar());
    cards.removeCharList({main, away, fighter, stranger, higher, unknown});
    EXPECT_FALSE(cards.isEvolveChar());
}

TEST_F(Cards, TeamsNameThemByTheValueOfTheirNumber)
{
    const Card small = owned(fullyGrown(card(10, "12"))), large = owned(card(10, "4294967308")); // 12 again, in 32 bits
    CharInventory& cards = player().charInventory;

    // "0012" finds the card numbered 12, so numbers are read as values and not compared as text.
    cards.setAPvpOrder({{"0012", "3"}});
    cards.setDPvpOrder({{"4294967308", "1"}});
    EXPECT_EQ(std::tuple(small->apvpOrder, small->dpvpOrder, large->apvpOrder, large->dpvpOrder), std::tuple(3, 0, 0, 1));
    cards.resetPvpOrder();
    EXPECT_FALSE(small->isPvp() || large->isPvp());

    EXPECT_TRUE(cards.isFullLevel("012"));
    EXPECT_FALSE(cards.isFullLevel("4294967308") || cards.isFullLevel("13"));
}

TEST_F(Cards, AnEvolvedCardTakesOverItemsAndRoles)
{
    const Card old = owned(card(10)), evolved = owned(card(11)), other = owned(card(12));
    const Item lamp = item(0);
    old->itemEquipData.setItemData(1, lamp);
    player().equipCharData = player().selectCharData = old;
    PvpData& lineUp = player().pvpMatchingData.getPvpData01();
    lineUp.setCharData(0, other);
    lineUp.setCharData(1, old);

    // The first argument is a member that this call overwrites; the old card must be remembered
    // before that, as the selection and the line-up still have to be compared with it.
    player().replaceCard(player().equipCharData, evolved);
    // The lamp has moved on by now, so removing the old card does not end it.
    player().charInventory.removeCharData(old->index);

    EXPECT_TRUE(player().equipCharData == evolved && player().selectCharData == evolved && !player().tmpCharData);
    EXPECT_THAT(lineUp.team(), ElementsAre(other, evolved, nullptr));
    EXPECT_EQ(evolved->itemEquipData.getItemInvenData(1), lamp);
    EXPECT_FALSE(lamp->gone);
}

TEST_F(Cards, TheItemInventoryNumbersWhatItAcceptsAndLeavesAnnouncingToTheCaller)
{
    ItemInventory& items = player().itemInventory;
    const int& changes = count(items.change);
    const Item worn = item(0), sold = item(1), used = item(2), late = item(3);
    items.maxInvenAccount(3);
    for (const Item& each : {worn, sold, used}) items.insertItem(each);
    EXPECT_FALSE(items.insertItem(late));

    items.removeItemToInvenList({sold});
    // The room comes from the sold item, the number does not: late gets 3, not the 1 set free.
    EXPECT_TRUE(items.insertItem(late));
    EXPECT_THAT(indexes(items.getItemInvenDataList()), ElementsAre(0, 2, 3));

    items.removeItemToIndex(used->index);
    // Removal by the item itself leaves gone unset, unlike removal by index or by list.
    items.removeItemToInvenData(items.getItemInvenDataList().front());
    EXPECT_THAT(items.getItemInvenDataList(), ElementsAre(late));
    EXPECT_EQ(std::tuple(worn->gone, sold->gone, used->gone, changes), std::tuple(false, true, true, 0));
}

TEST_F(Cards, AnItemAnnouncesEveryUpgradeAndTakesTen)
{
    const Item lamp = item(0);
    const int& changes = count(lamp->change);
    lamp->point(0);
    lamp->enchant(9);
    EXPECT_TRUE(lamp->isAbleEnchant());
    lamp->enchant(10);
    EXPECT_FALSE(lamp->isAbleEnchant());
    // One for each of the three setter calls; enchanting ends at ten.
    EXPECT_EQ(changes, 3);
}

TEST_F(Cards, SortByEveryCriterionWithTheMoreRecentOfEqualsFirst)
{
    using namespace SortManager;
    owned(card(13, "", {1, 9, 5, 2}))->level(4);
    owned(card(10, "", {3, 8, 5, 3}))->level(9);
    // The worn item would put this card first in every stat; the expected orders follow the cards'
    // own stats, so items do not count.
    owned(card(13, "", {2, 7, 5, 1}))->itemEquipData.setItemData(0, item(0, {99, 99, 99, 99}));

    const struct {
        int criterion;
        std::vector<int> largestFirst, smallestFirst;
    } cases[] = {
        {S_RECENT, {2, 1, 0}, {0, 1, 2}},       {S_GRADE, {2, 0, 1}, {1, 2, 0}},   {S_LEVEL, {1, 0, 2}, {2, 0, 1}},
        {S_ACTION, {1, 2, 0}, {0, 2, 1}},       {S_POINTER, {0, 1, 2}, {2, 1, 0}}, {S_SENSE, {2, 1, 0}, {2, 1, 0}},
        {S_CONVERSATION, {1, 0, 2}, {2, 0, 1}},
    };
    auto list = player().charInventory.cloneCharList();
    for (const auto& c : cases) {
        // T_ASCENDING puts the largest first and T_DESCENDING the smallest. Equals stay newest
        // first in both: with a sense of 5 for all three cards, the order is 2, 1, 0 either way.
        sort(list, c.criterion, T_ASCENDING);
        EXPECT_EQ(indexes(list), c.largestFirst) << c.criterion;
        sort(list, c.criterion, T_DESCENDING);
        EXPECT_EQ(indexes(list), c.smallestFirst) << c.criterion;
    }

    for (int strength : {1, 2}) player().itemInventory.insertItem(item(0, {strength, strength, strength, strength}));
    auto items = player().itemInventory.cloneItemInvenDataList();
    sort(items, S_LEVEL, T_DESCENDING);
    EXPECT_THAT(indexes(items), ElementsAre(1, 0)) << "items have no level";
}

} // namespace
