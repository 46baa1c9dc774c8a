/*
 * Finds what changed between two frames, tile by tile. `begin` sets the last frame's tiles aside
 * and starts new ones, `add` and `spoil` mark the tiles that an area touches, and `changes` joins
 * those that differ into rectangles. It has to be called in that order for each frame.
 */
#include "engine/graphics/damage.h"

namespace engine {

constexpr int TileSide = 32;

static int tilesFor(double pixels) { return int(std::ceil(pixels / TileSide)); }

void DamageMap::begin(Point size)
{
    // Clearing first makes `before_` empty after the swap, so tiles of another grid are not
    // compared.
    if (size != Point{screen_.width, screen_.height}) forget();
    screen_ = {0, 0, size.x, size.y};
    columns_ = tilesFor(size.x);
    rows_ = tilesFor(size.y);
    before_.swap(tiles_);
    tiles_.assign(columns_ * rows_, {});
}

template <class Visit> void DamageMap::forTiles(Rect area, Visit visit)
{
    area = area.intersected(screen_);
    // A tile counts even if barely touched: from x = 31 to 65 that is columns 0 to 2.
    const int left = int(area.x) / TileSide, right = tilesFor(area.right()), bottom = tilesFor(area.bottom());
    for (int row = int(area.y) / TileSide; row < bottom; ++row)
        for (int column = left; column < right; ++column) visit(tiles_[row * columns_ + column]);
}

void DamageMap::add(Rect area, uint64_t fingerprint)
{
    forTiles(area, [=](Tile& tile) { tile.fingerprint = mixed(tile.fingerprint, fingerprint); });
}

void DamageMap::spoil(Rect area)
{
    forTiles(area, [](Tile& tile) { tile.spoilt = true; });
}

bool DamageMap::differs(int column, int row) const
{
    const int index = row * columns_ + column;
    return before_.empty() || tiles_[index].spoilt || tiles_[index].fingerprint != before_[index].fingerprint;
}

// Neighbours in a row become one rectangle, which grows downward while the next row has its like.
std::vector<Rect> DamageMap::changes() const
{
    std::vector<Rect> found;
    for (int row = 0; row < rows_; ++row)
        for (int column = 0; column < columns_; ++column) {
            // The tile that ends a run does not differ, so the outer loop may step over it.
            const int first = column;
            while (column < columns_ && differs(column, row)) ++column;
            // Tiles at the right and bottom may stick out of the screen.
            const Rect run = Rect(first * TileSide, row * TileSide, (column - first) * TileSide, TileSide).intersected(screen_);
            if (run.empty()) continue;
            const auto above =
                std::ranges::find_if(found, [&](Rect one) { return one.x == run.x && one.width == run.width && one.bottom() == run.y; });
            if (above == found.end())
                found.push_back(run);
            else
                above->height += run.height;
        }
    return found;
}

} // namespace engine
