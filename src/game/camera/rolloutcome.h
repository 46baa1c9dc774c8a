#pragma once
#include "game/player/charinfodata.h"
#include "game/player/shopdata.h"

// What one paid roll of the ghost camera has brought.
struct RollOutcome {
    // Only a roll for gold can win a prize, and then it brings nothing else.
    static RollOutcome read(const Json& response, bool forGold);

    Ref<const CharInfoData> ghost; // none if it has caught none
    std::optional<ShopData> prize; // as the shop's dialog shows it
    std::optional<int> subChapter; // the number of the one that it has opened
};
