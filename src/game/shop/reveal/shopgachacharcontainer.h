#pragma once
#include "game/cards/charinfoslot.h"

// A drawn character: its card in a frame, with the name beneath. From grade S up the frame is gilded.
struct ShopGachaCharContainer : Container {
    static constexpr Point Size{190, 290}; // with a clear margin, by which neighbours overlap

    explicit ShopGachaCharContainer(const Card&);

    const Ref<CharInfoSlot> charSlot;
};
