#pragma once
#include "game/menu/mainhandlermanager.h"

// Takes the reward out of one mail and shows it. Without room for it, the player is offered the way to the inventory.
struct ReceiveMailHandler : IMainHandler {
    void run() override;
};

// The same for all mails of a tab, in one call and with one message.
struct GetAllMailHandler : IMainHandler {
    void run() override;
};

// Asks for a coupon's code and redeems it. Its reward comes by mail.
struct InputCouponHandler : IMainHandler {
    void run() override;
};
