/*
 * Plays scenarios about friends against the development server and compares what the screen shows
 * with what the server received. The server's world is edited before the game reaches its home
 * page, so the game loads the prepared friends.
 */
#include "devserver/world.h"
#include "game/progress/friendmanager.h"
#include "game/ui/buttonmanager.h"
#include "tests/support/playtest.h"

using Friends = PlayTest;

TEST_F(Friends, AtFiftyNobodyIsAskedOrAcceptedAndNamesAreOnlyText)
{
    play("member");
    game.server().edit([](devserver::World& world) {
        // The lookup is dereferenced unchecked: the member command must have made an account with
        // this nickname first.
        auto& own = *world.find([](auto& account) { return account.nickname == "Wren"; });
        for (int i = 0; i < FriendManager::MAX_ACCEPT; ++i) {
            auto& other = world.addAccount(devserver::Login::Guest);
            // Only the first friend has the name with markup and placeholders, and it is at level
            // 40 where the others are at 39.
            other.nickname = i ? "WWWWWWWWWWWWWW" : "<b>{item}{0}";
            other.level = 40 - !!i;
            // A friendship is entered on both sides.
            other.friends.insert(own.idx);
            own.friends.insert(other.idx);
        }
        // The last line of the scenario looks for the odd name in the mail, so the sender has to
        // be that first friend.
        world.sendMail(own, {.type = devserver::Mail::Ticket, .code = 1, .value = "1", .sender = *own.friends.begin()});
    });
    play(R"(home
            press friend_button
            until text "<b>{item}{0}"
            shot full.png
            tap Menu:107
            press accept_friend_button
            expect text Menu:96
            press ok_button
            press request_friend_button
            expect text Menu:96
            expect no call /invite/post
            back
            back
            press mail_button
            until text "<b>{item}{0}")");
}

TEST_F(Friends, AnInvitationIsCountedWithoutAWordToTheServer)
{
    play("home");
    const auto person = make<FriendData>();
    person->id = "7";
    // Counted after home has been played, so only calls that follow the click can change the
    // number.
    const size_t calls = game.server().received().size();
    sendClick({.buttonType = ButtonType::INVITE_FRIEND_BUTTON, .friendData = person});
    play("expect popup ask_nextstep_popup\npress ok_button");
    EXPECT_EQ(friends().inviteCount(), 1);
    EXPECT_FALSE(person->isInviteMessage());
    EXPECT_EQ(game.server().received().size(), calls);
}
