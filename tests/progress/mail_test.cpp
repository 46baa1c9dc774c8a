/*
 * Checks how mails are read, sorted into the ticket, gacha and gift lists, marked as new and
 * removed. Single rows go straight through MailData::read, with small sheets installed to supply
 * the names. The other cases load from the server's account, whose welcome mails put one entry
 * into each list. The box and its lists are shared objects, so the reference gifts must still be
 * valid after each reload.
 */
#include "game/progress/maildatamanager.h"
#include "tests/progress/progresstest.h"

namespace {

using namespace MailType;

struct Mailbox : ProgressTest {
    void load()
    {
        await([this](Callback<> done) { box.loadMailData(done); });
    }

    MailDataManager& box = MailDataManager::getInstance();
    MailDataList& gifts = *box.getGiftMailList();
};

TEST_F(Mailbox, TellsWhatAMailBrings)
{
    // Only item 0 and character 40 have names here, so item:12 keeps its code but gets an empty
    // name.
    installSheet("Item", {"0,lamp,Lamp"});
    installSheet("Char", {"40,char_01,Corin"});
    // Each row gives a kind and value and the four fields expected from them. An itemCode of -1
    // means no item. For KIND_GACHA the number after item or char chooses the draw instead, so
    // item:3 leaves the code at -1. An amount in three parts such as gold:1:2 yields quantity 0.
    const struct {
        int kind;
        const char* value;
        int priceType, quantity, itemCode;
        std::string name;
    } cases[] = {
        {KIND_TICKET, "7", 12, 7, -1, menuText(32)},
        {KIND_GIFT, "gold:1:2", 12, 0, -1, menuText(32)},
        {KIND_GACHA, "gold:500", 0, 500, -1, menuText(33)},
        {KIND_GIFT, "cash:5", 1, 5, -1, menuText(31)},
        {KIND_GIFT, "ticketSlot:1", 11, 1, -1, menuText(169)},
        {KIND_GIFT, "pvp:30", 32, 30, -1, menuText(219)},
        {KIND_GIFT, "fog:3", 0, 0, -1, ""},
        {KIND_GIFT, "item:0", 3, 1, 0, "Lamp"},
        {KIND_GIFT, "item:12", 3, 1, 12, ""},
        {KIND_GIFT, "char:40", 4, 1, 40, "Corin"},
        {KIND_GACHA, "item:3", 10, 1, -1, popupText(63, " 10+1 ") + menuText(167)},
        {KIND_GACHA, "item:10", 19, 1, -1, menuText(210)},
        {KIND_GACHA, "item:12", 0, 0, -1, ""},
        {KIND_GACHA, "char:5", 711, 1, -1, popupText(61, " 10+1 ") + menuText(167)},
        {KIND_GACHA, "char:25", 27, 1, -1, menuText(201)},
        {KIND_GACHA, "char:17", 0, 0, -1, ""},
        {KIND_GACHA, "char:99", 0, 1, -1, ""},
    };
    for (auto& [kind, value, priceType, quantity, itemCode, name] : cases) {
        const MailData mail = MailData::read({{"msgType", kind}, {"valueData", value}});
        EXPECT_EQ(std::tie(mail.priceType, mail.itemQuantity, mail.itemCode, mail.itemName), std::tie(priceType, quantity, itemCode, name))
            << value;
    }
}

TEST_F(Mailbox, FillsEachPlaceholderOnce)
{
    installSheet("Char", {"40,char_01,Corin"});
    // Every spelling is replaced at its first place only: {friend} and {Friend} both become Odile,
    // but the second {friend} stays as written. The character comes from charCode in msg, not from
    // valueData.
    installSheet("Mail_List", {"5,0,{friend} {Friend} {friend}: {Item} {count} for {캐릭터}"});
    Json row{{"msgCode", 5}, {"nickName", "Odile"}, {"valueData", "gold:9"}, {"msg", "charCode:40"}};
    EXPECT_EQ(MailData::read(row).message, "Odile Odile {friend}: Gold 9" + popupText(11) + " for Corin");
    // The sheet has no row 7, so there is no text to fill in.
    row["msgCode"] = 7;
    EXPECT_EQ(MailData::read(row).message, "");
}

TEST_F(Mailbox, WelcomesANewcomerInEveryTab)
{
    load();
    // The second load must not list the same mails twice.
    load();
    for (auto& list : {box.getTicketMailList(), box.getGachaMailList(), box.getGiftMailList()}) {
        ASSERT_EQ(list->getLength(), 1);
        EXPECT_TRUE(list->bNewMail);
        EXPECT_THAT(list->getMailData(0)->message, testing::StartsWith("A welcome gift"));
        // Seven days in milliseconds, less the moment since the mails were sent.
        EXPECT_NEAR(list->getMailData(0)->remainTime, 7 * 86'400'000., 2000);
    }
}

TEST_F(Mailbox, MarksTheButtonOnlyForAMailNotYetShown)
{
    load();
    EXPECT_TRUE(newMarks().has(NewMark::bMailButton));
    newMarks().set(NewMark::bMailButton, false);
    load();
    // Neither an unchanged mailbox nor a refused load may bring the mark back.
    tell("code -9");
    load();
    EXPECT_FALSE(newMarks().has(NewMark::bMailButton));

    const int shown = MailDataManager::getLastMsg();
    onServer([](World& world, ServerAccount& own) {
        mailReward(world, own, devserver::PlainMail, RewardInfo::GOLD);
        // Puts the newest mail first on the server, so the order of the reply can settle neither
        // the sorting nor the last message.
        std::ranges::reverse(own.mails);
    });
    load();
    EXPECT_TRUE(newMarks().has(NewMark::bMailButton));
    // The highest number after the first load belonged to the welcome gift in this list.
    EXPECT_EQ(gifts.getMailData(0)->index, shown) << "the oldest comes first";
    EXPECT_EQ(gifts.getMailData(1)->index, MailDataManager::getLastMsg());
}

TEST_F(Mailbox, AMailOfUnknownKindIsListedNowhere)
{
    onServer([](World&, ServerAccount& own) { own.mails = {{.no = 9000, .type = {}, .value = "1", .sent = own.firstLogin}}; });
    load();
    EXPECT_EQ(box.getTicketMailList()->getLength() + box.getGachaMailList()->getLength() + gifts.getLength(), 0);
    // The number counts as seen although no list shows the mail.
    EXPECT_EQ(MailDataManager::getLastMsg(), 9000);
}

TEST_F(Mailbox, EveryRemovalIsAnnounced)
{
    load();
    std::vector<int> lengths;
    gifts.change.on(this, [&] { lengths.push_back(gifts.getLength()); });
    // No mail has this index, yet the change is announced with the length still at 1, and the list
    // stops being new.
    gifts.removeMailData(-1);
    EXPECT_FALSE(gifts.bNewMail);
    gifts.removeMailData(gifts.getMailData(0)->index);
    EXPECT_THAT(lengths, ElementsAre(1, 0));
}

TEST_F(Mailbox, TheServerDropsWhatHasExpired)
{
    // One hour beyond the seven days for which the welcome mails last.
    passHours(7 * 24 + 1);
    load();
    EXPECT_EQ(gifts.getLength(), 0);
}

} // namespace
