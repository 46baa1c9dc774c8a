#pragma once

// What follows from a mail's `priceType`.
struct MailReward {
    enum Needs { Nothing, CardSlot, ItemSlot };
    enum Draw { NoDraw, Normal, Special, Bundle }; // a bundle of cards may also come as a single one

    const char* icon;
    Needs needs = Nothing;
    Draw draw = NoDraw;
    int slots = 1;

    static MailReward of(int priceType);
};
