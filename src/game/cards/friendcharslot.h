#pragma once
#include "game/cards/charinfoslot.h"

// Somebody's main character as a card of 51 x 77, for a row; nothing for an unknown one.
struct FriendCharSlot : Container {
    explicit FriendCharSlot(int charInfoId)
    {
        if (const auto info = CharInfoDataManager::getInstance().getCharInfoData(charInfoId))
            add(make<CharInfoSlot>(*info))->scale(51 / CharInfoSlot::Width);
    }
};
