#pragma once

// What the game knows of a product by its id alone, beyond its row of the catalogue.
struct FixedProduct {
    static constexpr int TicketSlot = 13;
    static const FixedProduct& of(int id); // an empty one for an id that has no part to play

    int id = -1;
    int stars = 0;               // that rise from its picture
    const char* bonus = nullptr; // of a pack: the caption beside its stamp

    // Of a draw.
    int cards = 0;                // each of which needs a free slot
    const char* reveal = nullptr; // a `PopupType`
    bool special = false;         // grades A to SS
    bool secondArt = false;       // it is paid in the other currency, and its card has another back
};

constexpr int BattleShop = 10; // the shop type of what is sold for battle points; the shop's page has no tab for it
