/*
 * Covers what changes a player's belongings: levels, upgrades, evolution, selling, equipment,
 * shop, camera, albums and teams. A test prepares the account by commands or edits, logs in so
 * that the game sees them, makes the call and compares the holdings with those of a new login.
 * Refused calls go through expectNoChange(), which also does that comparison. Several calls leave
 * used or sold things in the game's records, so the test removes them as the calling page would
 * before it compares.
 */
#include "game/player/collections.h"
#include "game/player/scramblematchingdata.h"
#include "game/player/shopdata.h"
#include "tests/api/apitest.h"

namespace {

using testing::ElementsAre;
using Team = std::vector<PvpOrderEntry>;

class Growth : public ApiTest {
protected:
    // Changes the server only. The game keeps the old levels until the next login.
    void ripenCards()
    {
        editAccount([](Account& account) {
            for (auto& card : account.cards) card.level = 30, card.up = 5;
        });
    }
    // Takes places in the inventory, and gives the new card, or null, with whether it worked.
    std::tuple<Card, bool> evolve(int target, int material)
    {
        return hear<const Card&, bool>(&Api::charEvolve, card(target)->charNo, card(material)->charNo);
    }
};

TEST_F(Growth, ALevelCostsCubic)
{
    const int action = card(0)->statData.action();
    const Reply reply = answer(&Api::charLevelUp, card(0)->charNo);
    // One level costs one of the 50 cubic.
    EXPECT_EQ(json::integer(json::field(reply.response, "UserInfo"), "userCash"), 49);

    startWith({"cash 0"});
    EXPECT_EQ(card(0)->level(), 2);
    EXPECT_GT(card(0)->statData.action(), action);
    expectNoChange([&] { EXPECT_EQ(answer(&Api::charLevelUp, card(0)->charNo).code(), -7); });
}

TEST_F(Growth, TheTopLevelIsRewardedAndMatchesTheAlbum)
{
    // One below the top, so the next level reaches 30 and earns the reward; a further one is
    // refused.
    editAccount([](Account& account) { account.cards[0].level = 29; });
    const Reply reply = answer(&Api::charLevelUp, card(0)->charNo);
    EXPECT_EQ(json::text(json::field(reply.response, "UserCharInfo"), "fullLevelReward"), "y");
    EXPECT_FALSE(answer(&Api::charLevelUp, card(0)->charNo).ok());
    logIn();
    // The server's values and those the album works out for kind 0 must agree.
    EXPECT_EQ(card(0)->statData, CollectionCharManager::getFullLevelStat(0));
}

TEST_F(Growth, TheMainCharacterChangesOnlyIfTheServerAgrees)
{
    startWith({"card 4"});
    // The account holds no card with this number, so the change is refused and the main card must
    // stay.
    expectNoChange([&] { EXPECT_EQ(outcome(&Api::chageMainChar, "5").code(), -2); });
    EXPECT_TRUE(outcome(&Api::chageMainChar, card(1)->charNo).ok());
    EXPECT_EQ(player().equipCharData, card(1));
    expectInStep();
}

TEST_F(Growth, SlotsComeFiveForTenCubic)
{
    std::vector<bool> told;
    api().complete.on(this, [&](bool ok) { told.push_back(ok); });
    startWith({"cash 25"});
    // Type 0 is for cards and 1 for items; type 2 is answered with nothing, so four calls are told
    // three times. The cash goes 25, 15, 5, and the last call cannot be paid.
    for (const int type : {0, 2, 1, 0}) api().extendSlot(type);
    finishCalls();
    EXPECT_THAT(told, ElementsAre(true, true, false));
    EXPECT_THAT(holdings(), testing::HasSubstr("cash 5 tickets 5/5 slots 25 25"));
    expectInStep();
}

TEST_F(Growth, SellingPaysThePrices)
{
    startWith({"card 4", "card 5", "item 7"});
    const std::vector<Card> cards{card(1), card(2)};
    const std::vector<Item> items{item(0)};
    EXPECT_TRUE(succeeds(&Api::sellChar, cards));
    EXPECT_TRUE(succeeds(&Api::sellItem, items));
    // The cards bring 100 and 200 and the item 400, on top of the first 5000.
    EXPECT_EQ(player().userData.gold(), 5000 + 100 + 200 + 400);
    // The call pays but leaves the sold things in the records, and its caller takes them out.
    // Without this the comparison with a new login would fail.
    player().charInventory.removeCharList(cards);
    player().itemInventory.removeItemToInvenList(items);
    expectNoChange([&] { EXPECT_FALSE(succeeds(&Api::sellItem, items)); });
}

TEST_F(Growth, ACardWithADutyIsNotSoldNorAnyOfferedWithIt)
{
    for (int i = 0; i < 5; ++i) tell("card 4");
    editAccount([](Account& account) {
        // Places 1 to 4 get one duty each, a recall or a team, and place 0 is the main card. Place
        // 5 is free, and would sell if it were offered alone.
        account.recall = {.token = "away", .card = account.cards[1].no};
        account.cards[2].attackOrder = account.cards[3].defenceOrder = account.cards[4].pvpOrder = 1;
    });
    logIn();
    for (int busy = 0; busy < 5; ++busy)
        expectNoChange([&] { EXPECT_FALSE(succeeds(&Api::sellChar, std::vector{card(5), card(busy)})) << busy; });
}

TEST_F(Growth, AnUpgradeChangesItsTargetThoughThePageHasGone)
{
    startWith({"card 4", "item 3", "item 1"});
    const int action = item(0)->statData.action();
    Owner page;
    // The page ends before the reply comes, so its callback must stay silent while the item is
    // upgraded all the same.
    api().itemEnchant(item(0)->itemNo, item(1)->itemNo, {&page, [] { ADD_FAILURE(); }});
    page.end();
    // The extra brackets keep the comma in hear<bool, bool> from splitting the macro's arguments.
    EXPECT_EQ((hear<bool, bool>(&Api::charEnchant, card(0)->charNo, card(1)->charNo)), std::tuple(true, true));
    EXPECT_EQ(std::tuple(card(0)->enchant(), item(0)->enchant(), item(0)->statData.action()), std::tuple(1, 1, action + 1));
    EXPECT_LT(player().userData.gold(), 5000);
    player().charInventory.removeCharList({card(1)});
    player().itemInventory.removeItemToInvenList({item(1)});
    expectInStep();
}

TEST_F(Growth, AnUpgradeThatFailsGathersPointsAndOneThatIsRefusedNothing)
{
    for (int i = 0; i < 6; ++i) tell("item 0");
    // Only the first item gets another kind; the five that follow are the material.
    editAccount([](Account& account) { account.items[0].code = 29; });
    // The first value says whether the upgrade took, the second whether the server carried it out:
    // (false, false) is a refusal, (false, true) an attempt that failed.
    const auto upgrade = [this] { return hear<bool, bool>(&Api::itemEnchant, item(0)->itemNo, item(1)->itemNo); };
    startWith({"gold 0"});
    expectNoChange([&] { EXPECT_EQ(upgrade(), std::tuple(false, false)); });

    // Tries until one attempt fails, dropping the used material after each success so that place 1
    // is the next piece.
    startWith({"gold 1000000"});
    while (upgrade() != std::tuple(false, true)) player().itemInventory.removeItemToInvenList({item(1)});
    EXPECT_GT(item(0)->point(), 0);
}

TEST_F(Growth, AReplyThatCannotBeReadSpoilsNeitherPurseNorCard)
{
    // Only a call with /up/ in its path gets the mangled reply, so the login in between still
    // works.
    startWith({"card 4", "wrong next on /up/"});
    const std::string before = holdings();
    hear<bool, bool>(&Api::charEnchant, card(0)->charNo, card(1)->charNo);
    EXPECT_EQ(holdings(), before);
}

TEST_F(Growth, AnEvolvedCardGetsIntoAFullInventory)
{
    tell("card 4");
    tell("item 0");
    ripenCards();
    editAccount([](Account& account) {
        // Two cards fill both slots. The evolved card is added as a third before the old ones go,
        // so the limit must not stop it.
        account.cardSlots = 2;
        account.cards[0].defenceOrder = 2;
        account.items[0].wearer = account.mainCard;
        account.items[0].slot = 1;
    });
    logIn();
    const auto [evolved, ok] = evolve(0, 1);
    ASSERT_TRUE(ok);
    // Kind 0 has become kind 1 at level 1. It stands last in the list and is already the main
    // card, as the old target was.
    EXPECT_EQ(std::tuple(evolved->charInfoDataId, evolved->level(), card(2), player().equipCharData), std::tuple(1, 1, evolved, evolved));
    EXPECT_EQ(evolved->dpvpOrder, 2);
    // The old target's place is handed over while that card is still in the list; after the
    // removal card(0) would be another one.
    player().replaceCard(card(0), evolved);
    player().charInventory.removeCharList({card(0), card(1)});
    expectInStep();
}

TEST_F(Growth, AnEvolutionNeedsARipeMaterialOfTheSameGrade)
{
    startWith({"card 5", "card 6", "card 6"});
    // Done before card 4 is added, so that one stays unripe. The places are then 0 the first card,
    // 1 card 5, 2 and 3 card 6, and 4 card 4.
    ripenCards();
    startWith({"card 4"});
    // The last pair offers a card as its own material.
    const std::pair<int, int> cases[] = {{0, 1} /* another grade */, {0, 4} /* unripe */, {2, 3} /* at its top grade */, {1, 1}};
    for (const auto& [target, material] : cases) expectNoChange([&] { EXPECT_EQ(evolve(target, material), std::tuple(nullptr, false)); });
}

TEST_F(Growth, ItemsGoOnForNothingAndComeOffForAFee)
{
    startWith({"item 0", "gold 99"});
    const std::string charNo = card(0)->charNo, itemNo = item(0)->itemNo;
    expectNoChange([&] { EXPECT_FALSE(succeeds(&Api::changeCharItem, charNo, itemNo, 3)) << "the slot is locked"; });
    EXPECT_TRUE(succeeds(&Api::changeCharItem, charNo, itemNo, 2));
    logIn();
    // Putting on counts slots from 1 and the card's equipment from 0, so slot 2 is found at index
    // 1. Taking off uses the index.
    EXPECT_EQ(card(0)->itemEquipData.getItemData(1), 0);

    // Putting the item on was free, so 99 gold are still there, one short of the fee.
    expectNoChange([&] { EXPECT_EQ(answer(&Api::equipItemClear, charNo, itemNo, 1).code(), -7); });
    startWith({"gold 100"});
    // Nothing is worn at index 0, so the call is refused and the 100 gold remain for the real one.
    expectNoChange([&] { EXPECT_EQ(answer(&Api::equipItemClear, charNo, itemNo, 0).code(), -5); });
    EXPECT_TRUE(answer(&Api::equipItemClear, charNo, itemNo, 1).ok());
    logIn();
    EXPECT_EQ(std::tuple(item(0)->itemNo, player().userData.gold()), std::tuple(itemNo, 0));
}

TEST_F(Growth, EveryProductIsDelivered)
{
    // Room for the cards that the products bring; a full inventory would refuse a draw.
    editAccount([](Account& account) { account.cardSlots = 30; });
    startWith({"gold 500000", "cash 1000", "pvp 1000"});
    for (const auto& product : ShopDataManager::getInstance().records()) {
        const std::string before = holdings();
        EXPECT_TRUE(outcome(&Api::buyShopItem, product->id, "").ok()) << product->name;
        // A product that reports success but delivers nothing, and takes nothing, would be caught
        // here.
        EXPECT_NE(before, holdings());
    }
    EXPECT_EQ(std::tuple(player().charInventory.invenCount(), player().itemInventory.invenCount()), std::tuple(28, 1));
    EXPECT_EQ(std::tuple(player().ticketData.currentTicket(), player().ticketData.maxTicket(), player().userData.pvp()),
              std::tuple(92, 6, 100));
    expectInStep();
}

TEST_F(Growth, OneMoreDrawIsCheaperButAForgedKeyEndsTheGame)
{
    // A draw's reply carries a key for the next one. With it the price falls from 25 to 23, which
    // leaves 2 of 50.
    const std::string key = json::text(outcome(&Api::buyShopItem, 1, "").response, "shopKey");
    EXPECT_TRUE(outcome(&Api::buyShopItem, 1, key).ok());
    EXPECT_EQ(player().userData.cash(), 50 - 25 - 23);

    // The callback must not run: a warning appears, and closing it ends the main loop with exit
    // code 0.
    api().buyShopItem(1, "forged", {this, [] { ADD_FAILURE(); }});
    ASSERT_TRUE(until([this] { return !shown.open.empty(); }));
    EXPECT_THAT(shown.open, ElementsAre("warning: " + menuText(80)));
    shown.ok();
    EXPECT_EQ(loop.exitCode(), 0);
}

TEST_F(Growth, ShopAndCameraWantMoneyAndRoom)
{
    // Two products and both ways to pay for the camera, so one comparison shows four refusals.
    const auto codes = [this] {
        return std::tuple(outcome(&Api::buyShopItem, 2, "").code(), outcome(&Api::buyShopItem, 27, "").code(),
                          answer(&Api::useCamera, Api::PayType::Gold).code(), answer(&Api::useCamera, Api::PayType::Crystal).code());
    };
    startWith({"gold 999", "cash 2", "item 0"});
    expectNoChange([&] { EXPECT_EQ(codes(), std::tuple(-7, -7, -7, -7)); });
    // The one card and the one item now fill their slots. Money is plentiful, so the refusals are
    // about room: -6 from the shop and -11 from the camera.
    editAccount([](Account& account) { account.cardSlots = account.itemSlots = 1; });
    startWith({"gold 9000", "cash 90", "pvp 300"});
    expectNoChange([&] { EXPECT_EQ(codes(), std::tuple(-6, -6, -11, -11)); });
}

TEST_F(Growth, TheCameraCatchesADemonInTheEnd)
{
    startWith({"gold 100000", "cash 300"});
    for (const auto payType : {Api::PayType::Gold, Api::PayType::Crystal}) {
        // The count before the catch is also the place of the new card. If the money runs out
        // first, the failed call ends the test.
        const int cards = player().charInventory.invenCount();
        while (player().charInventory.invenCount() == cards) ASSERT_TRUE(answer(&Api::useCamera, payType).ok());
        EXPECT_TRUE(card(cards)->charInfo().isDemon());
    }
    expectInStep();
}

TEST_F(Growth, TheAlbumIsFetchedOnceAndKeepsWhatWasSold)
{
    startWith({"card 4"});
    ASSERT_TRUE(succeeds(&Api::sellChar, std::vector{card(1)}));
    // A failed fetch must not count as loaded, so the next call asks again and the third needs no
    // request: two in all.
    tell("code -9 next");
    EXPECT_FALSE(succeeds(&Api::loadCollectionData));
    EXPECT_TRUE(succeeds(&Api::loadCollectionData));
    EXPECT_TRUE(succeeds(&Api::loadCollectionData));
    EXPECT_EQ(server.received("chars/all").size(), 2u);
    // The first card and the sold one.
    EXPECT_EQ(CollectionCharManager::getInstance().getObtainCount(), 2);
}

TEST_F(Growth, TheAlbumOfItemsKeepsWhatWasSoldToo)
{
    startWith({"item 1", "item 2"});
    ASSERT_TRUE(succeeds(&Api::sellItem, std::vector{item(0)}));
    CollectionItemManager::getInstance().load();
    EXPECT_TRUE(succeeds(&Api::loadItemCollectionData));
    // Both items count, though one has been sold.
    EXPECT_EQ(CollectionItemManager::getInstance().getObtainCount(), 2);
}

TEST_F(Growth, SavedTeamsComeBackInTheLobbyAndAtTheLogin)
{
    startWith({"card 4"});
    const std::string first = card(0)->charNo, second = card(1)->charNo;
    // Defence comes first, then attack. An order from 1 to 3 is a place in the team, so "2" is
    // index 1 and the places between stay empty.
    EXPECT_TRUE(answer(&Api::saveScrambleSelectChars, Team{{first, "2"}}, Team{{first, "1"}, {second, "3"}}).ok());
    EXPECT_TRUE(answer(&Api::saveSelectChars, 5, Team{{second, "1"}}).ok());
    // Two cards cannot share an order. The whole save is refused and the teams saved before it
    // remain.
    EXPECT_FALSE(answer(&Api::saveScrambleSelectChars, Team{}, Team{{first, "1"}, {second, "1"}}).ok());

    ASSERT_TRUE(succeeds(&Api::loadScrambleMatchingData));
    // The second load fails, so what is checked below must have survived from the first.
    tell("code -7 next");
    EXPECT_FALSE(succeeds(&Api::loadScrambleMatchingData));
    const auto& [own, opponents] = std::tie(getScrambleMatchingData().getMyData(), getScrambleMatchingData().opponents);
    EXPECT_EQ(std::tuple(own.level, own.leftPlayCount, own.rank), std::tuple(1, 3, 6));
    EXPECT_THAT(own.defence, testing::ElementsAre(nullptr, card(0), nullptr));
    EXPECT_THAT(own.attack, testing::ElementsAre(card(0), nullptr, card(1)));
    EXPECT_EQ(opponents[2].name, "Corvin");
    for (const auto& opponent : opponents) EXPECT_GT(opponent.defence.getSelectCount(), 1);

    logIn();
    EXPECT_EQ(std::tuple(card(0)->dpvpOrder, card(1)->apvpOrder), std::tuple(2, 3));
    // The duel's team is not part of the lobby's data and is looked at after the login.
    EXPECT_EQ(player().pvpMatchingData.getPvpData01().getCharData(0), card(1));
}

} // namespace
