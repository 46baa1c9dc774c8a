#pragma once
#include "game/player/account.h"

// The battle lobby as the server last described it. Players, cards and items stay the rows that it sent, for the battle to read.
struct ScrambleMatchingData : AccountRecord<ScrambleMatchingData> {
    struct MyData {
        std::string nickName;
        int level = 0, rank = 0;
        int retryGameTime = 0, leftPlayCount = 0; // the wait until the next fight, and how many are left
        Json::array_t defenceData, attackData;    // the cards of the two teams
    };
    struct Opponent {
        Json user;
        Json::array_t chars, items;
    };

    MyData myData;
    std::array<Opponent, 3> opponents;
};
