#pragma once
#include "game/cards/tableeffect.h"

// What the player watches before a draw shows its result: a card, a box or a book rises, gathers light and bursts. It plays once,
// a row a frame, and removes itself on the frame after its last.
class GetShopItemMotion : public TableEffect {
public:
    struct Picture {
        enum Anchor { TopLeft, Centre };
        const char* name;
        const KeyframeTable& table;
        Anchor anchor = TopLeft;
        engine::Blend blend = engine::Blend::Inherit;
        const char* demonName = name;
    };
    struct Kind {
        std::vector<Picture> bottomFirst;
        int soundRow;
        const char* sound = nullptr;
        Point place{};

        int length() const { return bottomFirst.front().table.length(); }
    };
    static constexpr int ChangeRow = 83; // the last that shows the box or the book, whose burst the results may come out of

    explicit GetShopItemMotion(const Kind&, bool isDemon = false);

    const char* soundName; // none is silence

private:
    void step();

    const Kind& kind_;
    int row_ = 0;
};

extern const GetShopItemMotion::Kind NormalGetCharMotion, SpecialGetCharMotion, VerySpecialGetCharMotion;
extern const GetShopItemMotion::Kind NormalGetItemMotion, SpecialGetItemMotion; // the special box has no sound of its own
