/*
 * Finds room for pictures on texture arrays and copies their pixels there. A shared sheet splits
 * each layer into 64 by 64 cells with a bit each: `take` marks a free block, `write` fills it, and
 * `giveBack` queues it until `reclaim` flips its bits back. `written` gathers the area touched on
 * each layer.
 */
#include "engine/graphics/sheet.h"
#include "engine/core/log.h"
#include <GLES3/gl3.h>
#include <bit>
#include <utility>

namespace engine {

constexpr int Cells = 64, CellSide = 17, Rim = 1; // a layer holds one picture of 1024 with its rim, or four of 512
constexpr int SharedLayers = 2;

static GLuint makeArray(int width, int height, int layers)
{
    GLuint id = 0;
    glGenTextures(1, &id);
    glBindTexture(GL_TEXTURE_2D_ARRAY, id);
    glTexStorage3D(GL_TEXTURE_2D_ARRAY, 1, GL_RGBA8, width, height, layers);
    if (glGetError() != GL_NO_ERROR)
        logError("Sheet", "the graphics card has no room for ", layers, " x ", width, " x ", height, " pixels");
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    return id;
}

// 15 pixels and two rims fill one cell of 17; 16 need two.
static int cellsFor(int pixels) { return (pixels + 2 * Rim + CellSide - 1) / CellSide; }

Sheet::Sheet() : width(Cells * CellSide), height(width), id_(makeArray(width, height, SharedLayers)), layers_(SharedLayers) { }

// Leaves `layers_` empty, so `take` finds no room here.
Sheet::Sheet(int width, int height) : width(width), height(height), id_(makeArray(width, height, 1)) { }

void Sheet::lose()
{
    // The id is 0 after the first call, so the destructor does not delete it again.
    if (const GLuint id = std::exchange(id_, 0)) glDeleteTextures(1, &id);
}

std::optional<Sheet::Place> Sheet::take(int across, int down)
{
    const int columns = cellsFor(across), rows = cellsFor(down);
    for (int layer = 0; layer < int(layers_.size()); ++layer)
        for (int top = 0; top + rows <= Cells; ++top) {
            uint64_t starts = ~uint64_t();
            for (int row = top; row < top + rows && starts; ++row) starts &= ~layers_[layer][row];
            // In the end a bit is set only where `columns` free cells begin. For three, 11101
            // becomes 01100, then 00100: column 2. The zeros shifted in at the top keep a block
            // from running past the last column.
            for (int i = 1; i < columns && starts; ++i) starts &= starts >> 1;
            if (!starts) continue;
            const Place place{std::countr_zero(starts) * CellSide + Rim, top * CellSide + Rim, layer};
            flip(place, across, down);
            return place;
        }
    return {};
}

void Sheet::giveBack(Place place, int across, int down) { givenBack_.emplace_back(place, across, down); }

void Sheet::reclaim()
{
    for (const auto& [place, across, down] : std::exchange(givenBack_, {})) flip(place, across, down);
}

void Sheet::flip(Place place, int across, int down)
{
    // Three columns from column 2 give 7 << 2. Flipping serves both for taking and for giving
    // back, so the two must alternate with the same size, or cells in use would become free.
    const uint64_t cells = ~uint64_t() >> (Cells - cellsFor(across)) << place.x / CellSide;
    for (int row = 0; row < cellsFor(down); ++row) layers_[place.layer][place.y / CellSide + row] ^= cells;
}

void Sheet::write(const Bitmap& bitmap, Place place, Rect part)
{
    glBindTexture(GL_TEXTURE_2D_ARRAY, id_);
    glPixelStorei(GL_UNPACK_ROW_LENGTH, bitmap.width);
    // The part itself, and whatever of it reaches the rim when it is moved a pixel to each side.
    for (const int dy : {-Rim, 0, Rim})
        for (const int dx : {-Rim, 0, Rim}) {
            // Off the middle, a band is an outermost row or column, put one pixel further out. Of
            // a bitmap 10 wide at 18, column 9 goes to 27 and again to 28, the right rim.
            const Rect band(dx > 0 ? bitmap.width - Rim : 0, dy > 0 ? bitmap.height - Rim : 0, dx ? Rim : bitmap.width,
                            dy ? Rim : bitmap.height);
            const Rect from = part.intersected(band);
            const int x = place.x + int(from.x) + dx, y = place.y + int(from.y) + dy;
            if (from.empty() || x < 0 || y < 0 || x >= width || y >= height) continue; // the edge of a sheet repeats by itself
            glTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, x, y, place.layer, int(from.width), int(from.height), 1, GL_RGBA, GL_UNSIGNED_BYTE,
                            bitmap.at(int(from.x), int(from.y)));
        }
    const Rect area{place.x + part.x - Rim, place.y + part.y - Rim, part.width + 2 * Rim, part.height + 2 * Rim};
    Rect& all = written.try_emplace(place.layer, area).first->second;
    all = all.united(area);
}

} // namespace engine
