#pragma once
#include "game/cards/charinfoslot.h"

// A character's card on a result page, where it shines once and nothing sparkles. It measures just its face, so it may be given a size.
class CharInfoSlot_ChapterResult : public CharInfoSlot {
public:
    explicit CharInfoSlot_ChapterResult(Card card, bool isPvp = false)
    {
        bSlotEffect(false);
        init(std::move(card), isPvp);
    }

    Rect contentBounds() const override { return {0, 0, Width, Height}; }
};
