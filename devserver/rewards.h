#pragma once
#include "devserver/world.h"

namespace devserver {

// The texts of the sheet "Mail_List".
enum MailText {
    PlainMail,
    TicketMail,
    WelcomeMail,
    AttendanceMail,
    LevelMail,
    MissionMail,
    RateMail,
    RankMail,
    CouponMail,
    CollectionMail,
    KeycutMail
};

// Mails a reward as the guide tables name it: a `RewardInfo` kind and its amount. Each draw comes in a mail of its own.
void mailReward(World&, Account&, MailText, int kind, int amount = 1);
// What waits for a new player: a draw, some tickets and gold, and a resident who would like to be their friend.
void welcome(World&, Account&);

// What missions count, by their icon in the sheet "Storybook".
enum class Deed { Case, BonusGame, Upgrade, Mission, Purchase };

// Tells the player's missions that this has been done once more.
void countDeed(const World&, Account&, Deed);
int missionsToClaim(const World&, const Account&);

} // namespace devserver
