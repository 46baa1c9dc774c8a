/*
 * Plays scripts against the development server to see that mailed goods reach the account and are
 * shown. The fixture first empties the mailbox and makes room, so the counts depend only on what a
 * test sends. Some tests open popups directly, to try values that play would not bring.
 */
#include "devserver/world.h"
#include "game/api/playerreplies.h"
#include "game/cards/charinfoslot.h"
#include "game/player/playerdatamanager.h"
#include "game/progress/maildatamanager.h"
#include "game/ui/buttonmanager.h"
#include "tests/support/playtest.h"

// The player has room for all, and no mail yet.
class Mail : public PlayTest {
protected:
    Mail()
    {
        play("member");
        // The account is changed on the server itself. The result of find() is used unchecked, so
        // a member named "Wren" must exist by then.
        game.server().edit([](devserver::World& world) {
            auto& own = *world.find([](auto& account) { return account.nickname == "Wren"; });
            own.cardSlots = own.itemSlots = 100;
            own.mails.clear();
        });
    }
};

TEST_F(Mail, EveryDrawThatTheGameCanNameIsGranted)
{
    // Cards are drawn for 1 to 16, 25 to 27, 36 and 37, and items for 1 to 10: 21 and 10 mails, 31
    // in all.
    for (int number = 1; number <= 37; ++number) {
        if (number <= 16 || (number >= 25 && number <= 27) || number >= 36) play(concat("server mail draw char:", number));
        if (number <= 10) play(concat("server mail draw item:", number));
    }
    play("home\npress mail_button\nwait 0.2");
    // The click carries the whole list, so all the mails are taken with one request.
    sendClick({.buttonType = ButtonType::GET_ALLMAIL_BUTTON, .mailDataList = MailDataManager::getInstance().getGachaMailList()});
    play("until account mails 0\nuntil text Menu:92\nexpect account cards 52\nexpect account items 20\nexpect in step");
}

TEST_F(Mail, ABundleShowsEveryCardThatItBrings)
{
    play("server mail draw char:5\nhome\npress mail_button\ntap Menu:167\ntap 1130 235\nuntil popup mail_get_vs_char_popup\nwait 6");
    EXPECT_EQ(screen::all<CharInfoSlot>().size(), 11u);
}

TEST_F(Mail, EachRevealOpensByItsType)
{
    play("home");
    for (const char* kind : {"n_char", "s_char", "vs_char", "n_item", "s_item", "vs_item"})
        play(concat("open popup mail_get_", kind, "_popup\nwait 0.2\nback\nexpect no popup"));
}

TEST_F(Mail, WhatAFullInventoryRefusesIsStillThereToBeShown)
{
    play("home");
    // With room for a single card, the one in the reply finds no place.
    player().charInventory.maxInvenAccount(1);
    // The card must be returned nevertheless, with level 1 as the reply names none. The null item
    // must be left out.
    const MailGoods goods =
        takeMailGoods({{"UserCharInfo", {{"charNo", 5}, {"charCode", 13}, {"Action", 44}, {"Sell", 9}}}, {"UserItemInfo", {nullptr}}});
    ASSERT_EQ(goods.cards.size(), 1u);
    EXPECT_EQ(goods.cards[0]->level(), 1);
    EXPECT_EQ(goods.cards[0]->getStat(0), 44);
    EXPECT_TRUE(goods.items.empty());
}

TEST_F(Mail, TheCalendarBearsADayThatItDoesNotHaveAndTwoKindsOfRewardReadOpen)
{
    play("home");
    for (const int day : {0, 29}) {
        player().attendanceList.attendanceDay = day;
        play("open popup attendance_reward_popup\nwait 0.5\nback");
    }
    for (const auto& [level, opens] : {std::pair{2, true}, {3, false}, {10, true}, {33, false}}) {
        player().userData.level(level);
        play("open popup user_levelup_popup\nwait 0.5");
        EXPECT_EQ(screen::showsText("OPEN"), opens) << level;
        // The popup has to be closed here, before the next level opens it again.
        play("expect text \"MAX\"\npress ok_button");
    }
}
