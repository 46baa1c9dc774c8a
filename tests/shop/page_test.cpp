/*
 * Checks the shop's page from its cards outwards: what a card shows for its row of the sheet,
 * which stars move, how a row scrolls and where the free charge buttons lead. The card test
 * installs a one-row sheet for each case and builds the card directly on the stage. The others
 * open the shop as a player would and then look at the objects on the screen.
 */
#include "game/cards/starparticlelist.h"
#include "game/services/monetizemanager.h"
#include "game/shop/shoppage.h"
#include "tests/shop/shoptest.h"

using ShopCards = ShopTest;

TEST_F(ShopCards, ShowWhatTheirProductCallsFor)
{
    play("home");
    const std::string running = ",2000-01-01 00:00:00,2100-01-01 00:00:00,";
    // Rows 3 and 7 run for a century and row 2 was over in 2000, so the result does not hang on
    // today's date. The last column of a shop row names one of these, or -1 for none.
    installSheet("System_buff",
                 {"0", "1", "2,icon,2000-01-01 00:00:00,2000-01-02 00:00:00,30", "3,icon" + running + "20", "4", "5", "6",
                  "7,icon" + running + "50"});
    struct Case {
        const char *row, *words, *pictures;
        size_t stars;
    };
    // Row 3 takes 20% off, so 300 is shown as 240, while the expired row 2 leaves 300 as it is.
    // Row 7 adds "+50" and does not touch the price. The first bar of a name breaks the line for
    // product 0 but stays a bar for product 18.
    const Case cases[] = {
        {"0,0,shop_book_1,A|B|C,8:300,top,-1", "A\nB|C/top/300", "txt_asss txt_101", 15},
        {"2,0,shop_book_1,A,8:300,top|bottom,3", "A/20%/top/bottom/240", "icon_discount txt_css", 0},
        {"4,0,shop_book_1,A,8:300,,2", "A/300", "txt_asss", 5},
        {"9,1,shop_book_1,A,8:1000,top|bottom,-1", "A/top/bottom/1,000", "icon_plus shop_txt_plus1_3", 0},
        {"11,1,shop_book_1,A,8:5,top,-1", "A/top/5", "", 10},
        {"18,3,shop_book_1,A|B,8:5,top|bottom,-1", "A|B/top/bottom/5", "icon_plus2", 0},
        {"17,2,shop_book_1,A,8:5,top|bottom,7", "A/+50/top/bottom/5", "icon_plus icon_plus2 shop_txt_plus3_4", 15},
        {"26,10,shop_book_1,A,8:5,top|bottom,-1", "A/top/bottom/5", "", 0},
    };
    for (const auto& [row, words, pictures, stars] : cases) {
        SCOPED_TRACE(row);
        installSheet("Shop", {row});
        const auto card = engine::stage().root->add(make<ShopItemSlot>(*ShopDataManager::getInstance().records().at(0)));
        EXPECT_EQ(wordsOn(*card), words);
        EXPECT_EQ(picturesOn(*card,
                             {"icon_discount", "icon_plus", "icon_plus2", "txt_asss", "txt_css", "txt_101", "shop_txt_plus1_3",
                              "shop_txt_plus3_4"}),
                  pictures);
        EXPECT_EQ(within<StarParticle>(*card).size(), stars);
        card->remove();
    }
}

TEST_F(ShopCards, StarsRiseOnlyOnTheTabThatIsShown)
{
    const auto moves = [this](const StarParticle* star) {
        // Compared exactly, since a star that rests keeps the very same height.
        const double before = star->y;
        game.step();
        return star->y != before;
    };
    play("home\npress shop_button");
    const auto* ofADraw = within<StarParticle>(*screen::all<ShopContent>().at(0)).at(0);
    EXPECT_TRUE(moves(ofADraw));
    play("tap Menu:31");
    // The star of the tab just left is still there to be asked: a hidden tab is kept and only
    // stands still.
    EXPECT_FALSE(moves(ofADraw));
    EXPECT_TRUE(moves(within<StarParticle>(*screen::all<ShopContent>().at(0)).at(0)));
    play("open popup game_shop_popup");
    EXPECT_FALSE(moves(within<StarParticle>(popup()).at(0)));
}

TEST_F(ShopCards, TheRowKnowsItsEndsAndADisabledTabIsDeaf)
{
    play("home\npress shop_button");
    const auto* row = screen::all<ShopItemSlotList>().at(0);
    EXPECT_TRUE(!row->isLeftScroll() && row->isRightScroll());
    // Asked right after the drag, while the row is still gliding. Two seconds later it has come to
    // rest at its right end, so only the way back is open.
    play("drag 1100 400 200 400");
    EXPECT_TRUE(row->isScroll());
    play("wait 2");
    EXPECT_TRUE(row->isLeftScroll() && !row->isRightScroll() && !row->isScroll());

    auto* gold = screen::all<ShopMenuTab>().at(0);
    gold->disable();
    // A real tap on the tab's middle, so it is the tab itself that has to ignore it.
    game.tap(gold->boundsIn(nullptr).centre());
    play("expect shop tab 0");
}

TEST_F(ShopCards, EachFreeChargeButtonAsksItsOwnNetwork)
{
    struct Network : IADDelegate {
        // Appends, so a second request or one of the wrong type would spoil the comparison at the
        // end.
        void showAd(std::string_view type, Result) override { asked += type; }
        std::string asked;
    };
    play("home\npress shop_button\nfree charge");
    const auto network = make<Network>();
    // Only this company gets a network, and only after the buttons were opened, so it is looked up
    // at the tap. The other two buttons find none and answer with a message.
    MonetizeManager::getInstance().providers[Company::ADPOPCORN] = network;
    play(R"(tap "무료충전소 1"
            expect text Menu:279
            back
            tap "무료충전소 3"
            expect text Menu:279
            back
            tap "무료충전소 2"
            expect no popup)");
    EXPECT_EQ(network->asked, MonetizeType::OFFERWALL);
}
