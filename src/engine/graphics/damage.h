#pragma once
#include "engine/core/geometry.h"
#include <cstdint>
#include <vector>

namespace engine {

// Tells where a frame differs from the one before. The screen is cut into tiles, and each keeps a fingerprint of all that is drawn on
// it, in its order.
class DamageMap {
public:
    void begin(Point screenSize);
    void add(Rect area, uint64_t fingerprint);
    void spoil(Rect area);            // it differs, whatever is drawn there
    void forget() { tiles_.clear(); } // the next frame differs everywhere

    // Rectangles that do not overlap and hold every tile that differs.
    std::vector<Rect> changes() const;

    static uint64_t mixed(uint64_t fingerprint, uint64_t more)
    {
        fingerprint = (fingerprint ^ more) * 0x9E3779B97F4A7C15;
        return fingerprint ^ fingerprint >> 29;
    }

private:
    struct Tile {
        uint64_t fingerprint = 1;
        bool spoilt = false;
    };
    template <class Visit> void forTiles(Rect, Visit);
    bool differs(int column, int row) const;

    Rect screen_;
    int columns_ = 0, rows_ = 0;
    std::vector<Tile> tiles_, before_;
};

} // namespace engine
