/*
 * Buys from the shop against the development server and compares what the card, the question, the
 * account and the closing dialog say. Most steps are scripts given to `play`, while C++ reads the
 * words and pictures of the open dialog and the calls the server received. A purchase goes from a
 * click to a question, from its OK button to the server, and from the answer to a dialog that
 * shows what was got. Some tests swap the shop's sheet or the server's answer to reach the
 * refusals.
 */
#include "devserver/world.h"
#include "game/base/adbrixmanager.h"
#include "game/base/formatting.h"
#include "game/menu/menupagecontroller.h"
#include "game/shop/gameshoppopup.h"
#include "game/shop/purchasepopups.h"
#include "game/shop/shopitemslot.h"
#include "game/ui/buttonmanager.h"
#include "tests/shop/shoptest.h"

using testing::ElementsAre, testing::EndsWith, testing::HasSubstr;

class Buying : public ShopTest {
protected:
    // As its card's button would.
    void ask(int product)
    {
        // Sends the click without a card, so a product can be asked for whatever tab is open, even
        // one that does not exist.
        sendClick({.buttonType = ButtonType::BUY_ITEM_BUTTON, .itemIndex = product});
        game.step();
    }
    // Counts everything since the test began, so a check of a single purchase has to compare it
    // with an earlier count.
    size_t purchases() { return game.server().received("shop/").size(); }
};

TEST_F(Buying, EveryProductCostsWhatItsCardAndTheQuestionSay)
{
    play("member\nserver gold 500000\nserver cash 1000");
    game.server().edit(
        [](devserver::World& world) { world.find([](auto& account) { return account.nickname == "Wren"; })->cardSlots = 30; });
    play("home\npress shop_button");
    std::string reported;
    const Owner listener;
    AdbrixManager::getInstance().reported.on(&listener, [&](const AdbrixManager::Report& report) {
        if (report.kind == AdbrixManager::Kind::Buy) reported = report.name;
    });
    // Indexed by product id, 0 to 5, and so used for the draws only. Every other tab ends in the
    // same plain dialog.
    const char* const ends[] = {"shop_get_vs_char_popup img_book1", "shop_get_s_char_popup img_card1", "shop_get_n_char_popup img_card2",
                                "shop_get_vs_char_popup img_book1", "shop_get_s_char_popup img_card3", "shop_get_n_char_popup img_card4"};
    for (int tab = ShopType::GACHA_SHOP; tab <= ShopType::COIN_SHOP; ++tab) {
        menu().openShop(tab);
        for (const auto& product : ShopDataManager::getInstance().getShopListType(tab)) {
            SCOPED_TRACE(product->name);
            // Reads the account afresh at each call, so the difference between two calls is what
            // was really paid.
            const auto purse = [&] { return product->priceType == PriceType::GOLD ? game.account().gold : game.account().cash; };
            const int before = purse();
            std::string onCard;
            for (const auto* button : screen::all<ShopItemSlotButton>())
                if (button->data.itemIndex == product->id) onCard = wordsOn(*button);

            play(concat("buy ", product->id));
            EXPECT_THAT(wordsOn(popup()), EndsWith("/" + onCard));
            play("press ok_button\nuntil popup");
            EXPECT_EQ(insertComma(before - purse()), onCard);
            // The space after the plain dialog's name belongs there: it separates the name from a
            // list of pictures that is empty.
            EXPECT_EQ(
                concat(popup().popupType, " ", picturesOn(popup(), {"img_book1", "img_card1", "img_card2", "img_card3", "img_card4"})),
                tab == ShopType::GACHA_SHOP ? ends[product->id] : "acquire_shopitem_popup ");
            EXPECT_EQ(reported, concat(product->id));
            play("back");
        }
    }
    // Two draws of eleven and four of one make 26 cards, beside the one held before.
    play("expect account cards 27\nexpect in step");
}

TEST_F(Buying, ADiscountComesOffOnceAndACardsButtonDropsTheKey)
{
    // Starts with 5,000 gold. The card asks 1,600, which leaves 3,400, and the offer of another
    // takes a tenth off: 1,440.
    play("home\npress shop_button\nexpect text \"20%\"\nbuy 2\npress ok_button\nuntil button one_more_buy_button");
    EXPECT_THAT(wordsOn(popup()), HasSubstr("1,440"));
    play("expect account gold 3400\npress one_more_buy_button");
    EXPECT_THAT(wordsOn(popup()), EndsWith("/1,440"));
    play("press ok_button\nuntil button one_more_buy_button");
    // Still 1,440 and not 1,296, because the tenth is taken from the card's price and not from the
    // last one paid.
    EXPECT_THAT(wordsOn(popup()), HasSubstr("1,440"));
    // OK gives the offer up. Buying from the card costs the full 1,600 again, which leaves 360,
    // and the call carries no key.
    play("expect account gold 1960\npress ok_button\nbuy 2");
    EXPECT_THAT(wordsOn(popup()), EndsWith("/1,600"));
    play("press ok_button\nuntil popup\nexpect text \"360\"\nexpect in step");

    std::vector<bool> keyed;
    for (const auto& call : game.server().received("shop/2/post")) keyed.push_back(json::has(call.body, "shopKey"));
    EXPECT_THAT(keyed, ElementsAre(false, true, false));
    // Halves are rounded up: 22.5 becomes 23 and 4.5 becomes 5, so the cheapest gets no discount,
    // while 14.4 becomes 14.
    EXPECT_THAT((std::array{repeatPrice(300), repeatPrice(25), repeatPrice(15), repeatPrice(5), repeatPrice(16)}),
                ElementsAre(270, 23, 14, 5, 14));
}

TEST_F(Buying, PurseAndRoomAreCheckedAfterOk)
{
    play("home");
    // The purse holds 50 gems and 5,000 gold. Products 1 and 2 cost one more than that, and
    // product 4 costs exactly the 50, which is enough.
    installSheet("Shop",
                 {"0,0,shop_book_1,A,7:1,1,,-1", "1,0,shop_book_1,A,7:1,51,,-1", "2,0,shop_book_1,A,7:0,5001,,-1",
                  "4,0,shop_book_1,A,7:1,50,,-1", "26,10,shop_book_1,A,7:4,99999,,-1", "18,3,shop_book_1,A,7:3,99,,-1"});
    struct Case {
        int product, freeSlots, question; // without a question it is sent
    };
    // Money is checked before room: product 1 lacks both and gets the question about money. A draw
    // of eleven is refused with 10 free places and sent with 11, and product 18 brings no card, so
    // a full inventory does not stop it.
    const Case cases[] = {{1, 0, 76}, {2, 0, 52}, {26, 5, 278}, {0, 10, 58}, {0, 11, 0}, {4, 0, 58}, {4, 1, 0}, {18, -1, 0}};
    for (const auto& [product, freeSlots, question] : cases) {
        SCOPED_TRACE(concat(product, " with room for ", freeSlots));
        const size_t before = purchases();
        // One card is already held, so a limit of 1 + n leaves n places free.
        player().charInventory.maxInvenAccount(1 + freeSlots);
        ask(product);
        // The server is made to refuse, so nothing is paid and the purse is the same for every
        // row. Otherwise product 0 would leave 49 gems and product 4 would fail for the wrong
        // reason.
        play("server heal\nserver code -7\npress ok_button\nwait 0.2");
        EXPECT_EQ(purchases() - before, question ? 0u : 1u);
        play(question ? concat("expect text Menu:", question, "\nback") : "expect no popup");
    }
}

TEST_F(Buying, SomePurchasesEndBeforeTheQuestionOrWithoutAReveal)
{
    play("home");
    ask(99);
    play("expect no popup");

    // With all slots owned a message comes instead of the question. One slot fewer and the
    // question is back.
    player().ticketData.maxTicket(gameInfo().TICKET_MAX_SLOT_COUNT);
    ask(13);
    play("expect popups 1\nexpect text Menu:82\nback");
    player().ticketData.maxTicket(gameInfo().TICKET_MAX_SLOT_COUNT - 1);
    ask(13);
    play("expect popup buy_shopitem_popup\nback");

    // A success that names no card.
    ask(1);
    play("server code 0\npress ok_button\nwait 0.2\nexpect calls 1 shop/\nexpect no popup");
}

TEST_F(Buying, TwoFingersOnTwoCardsMakeOneQuestion)
{
    play("home\npress shop_button\nwait 0.5");
    const Point one{460, 620}, other{740, 620};
    // Both fingers are down before either is lifted. The first to lift opens the question for its
    // card, and the second must then find its own card deaf.
    engine::stage().touch(0, Touch::Began, one);
    engine::stage().touch(1, Touch::Began, other);
    engine::stage().touch(0, Touch::Ended, one);
    engine::stage().touch(1, Touch::Ended, other);
    play("expect popups 1");
    EXPECT_THAT(wordsOn(popup()), EndsWith("/25"));
    play("press ok_button\nuntil popup\nexpect calls 1 shop/\nexpect account cash 25");
}

TEST_F(Buying, TheTicketDialogTellsItsOpenerOfALackOfCubic)
{
    play("member\nserver cash 4\nhome");
    const Owner opener;
    std::string told;
    // The first function would mean a purchase, so calling it fails the test. The second gets the
    // message that the shop would otherwise show as a question.
    popups().getPopup<GameShopTicketPopup>()->setReturnFunction({&opener, [] { ADD_FAILURE(); }},
                                                                {&opener, [&](const std::string& text) { told = text; }});
    EXPECT_EQ(picturesOn(popup(), {"kr_txt_shop"}), "kr_txt_shop");
    play("buy 14\npress ok_button\nexpect no popup\nexpect no call shop/");
    EXPECT_EQ(told, menuText(76));
}

TEST_F(Buying, TheDoneDialogShowsAnAmountOrAPicture)
{
    using namespace ShopType;
    play("home");
    const auto shown = [&](auto fill) {
        const auto dialog = popups().getExceptionPopup<AcquireShopItemPopup>();
        fill(*dialog);
        // The words joined by strokes, a space, then the pictures in the order of this list and
        // not of the screen.
        const std::string all = concat(wordsOn(*dialog), " ",
                                       picturesOn(*dialog,
                                                  {"menu_icon_gold", "menu_icon_diamond", "menu_icon_ticket", "menu_icon_scramble",
                                                   "shop_ticket_slot", "shop_gold_1", "Image_13", "item_02_2", "char_02"}));
        dialog->close();
        return all;
    };
    const std::pair<int, const char*> products[] = {
        {6, "Notice/Received: 10 Gems/OK/10 menu_icon_diamond"},
        {13, "Notice/Received: Ticket Slot/OK shop_ticket_slot"},
        {14, "Notice/Received: 5 Tickets/OK/5 menu_icon_ticket"},
        {18, "Notice/Received: 2,500 Gold/OK/2,500 menu_icon_gold"},
        {28, "Notice/Exchanged for your points: 3,000 Gold/OK shop_gold_1"},
    };
    for (const auto& [id, expected] : products)
        EXPECT_EQ(shown([&](auto& dialog) { dialog.setData(ShopDataManager::getInstance()[id]); }), expected);

    // Kinds that can be counted show the 7 beside their icon. The others show a picture and leave
    // the number out, and only the last two need a table id.
    const std::tuple<int, int, const char*> gifts[] = {
        {PT_GOLD, -1, "/7 menu_icon_gold"}, {PT_CUBIC, -1, "/7 menu_icon_diamond"},   {PT_TICKET, -1, "/7 menu_icon_ticket"},
        {PT_TICKET_SLOT, -1, " Image_13"},  {PT_SCRAMBLE, -1, " menu_icon_scramble"}, {PT_ITEM, 1, " item_02_2"},
        {PT_CHAR, 4, " char_02"},
    };
    // The bar in the name becomes a line break.
    for (const auto& [kind, tableId, expected] : gifts)
        EXPECT_EQ(shown([&](auto& dialog) { dialog.acquired(kind, 7, "A|B", tableId); }), concat("Notice/Received: A\nB/OK", expected));
}
