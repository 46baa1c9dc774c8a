/*
 * Fills, reads, scales and blurs pictures in ordinary memory. Drawing resamples in two steps: each
 * target row gathers its weighted source rows into one line of floats, which is then summed along
 * x with weights worked out once per column and laid over what is there. Colours stay
 * premultiplied throughout; reading one pixel divides alpha out again.
 */
#include "engine/graphics/bitmap.h"
#include "engine/system/memory.h"
#include <array>
#include <cmath>
#include <cstring>

namespace engine {

Bitmap::Bitmap(int columns, int rows, uint32_t argb)
{
    if (columns <= 0 || rows <= 0) return;
    width = columns;
    height = rows;
    const size_t size = size_t(width) * height * 4;
    pixels.reserve(size);
    // Comes between `reserve` and `resize`, so before the zeros are written; `resize` then stays
    // in the same memory.
    preferLargePages(pixels.data(), size);
    pixels.resize(size);
    if (!argb) return;

    const auto channel = [argb](int shift) { return premultiplied(argb >> shift & 0xFF, argb >> 24); };
    const uint8_t colour[] = {channel(16), channel(8), channel(0), uint8_t(argb >> 24)};
    for (size_t i = 0; i < pixels.size(); i += 4) std::memcpy(&pixels[i], colour, 4);
}

uint32_t Bitmap::pixel(int x, int y) const
{
    if (x < 0 || y < 0 || x >= width || y >= height) return 0;
    const uint8_t* rgba = at(x, y);
    const uint32_t alpha = rgba[3];
    // Half of alpha is added to round: a stored 64 at alpha 128 gives 16384 / 128 = 128. An alpha
    // of 0 has no colour to recover.
    const auto channel = [&](int i) { return alpha ? std::min((rgba[i] * 255 + alpha / 2) / alpha, 255u) : 0; };
    return alpha << 24 | channel(0) << 16 | channel(1) << 8 | channel(2);
}

namespace {

// The run of source pixels, along one axis, that makes up one pixel of a scaled picture.
struct Taps {
    int first;
    std::vector<float> weights;
};

// A tent about the centre: interpolation when the picture grows, an average of all that it covers when it shrinks.
Taps tapsAt(double centre, double reach, int size)
{
    // At least 1, so that a picture that grows still blends two neighbours.
    reach = std::max(reach, 1.);
    centre = std::clamp(centre, 0.5, size - 0.5);
    Taps taps{int(std::max(centre - reach + 0.5, 0.))};
    float sum = 0;
    for (int i = taps.first; i < size && i + 0.5 < centre + reach; ++i)
        sum += taps.weights.emplace_back(1 - std::abs(i + 0.5 - centre) / reach);
    // At an edge the tent is cut off; dividing by the sum keeps the brightness.
    for (float& weight : taps.weights) weight /= sum;
    return taps;
}

} // namespace

void Bitmap::draw(const Bitmap& source, Rect place, double alpha)
{
    const Rect area = place.intersected({0, 0, double(width), double(height)}).rounded();
    if (source.empty() || area.empty()) return;
    // Rows already written would otherwise be read again as source.
    if (&source == this) return draw(Bitmap(source), place, alpha);

    // From the uncut place, so that a picture partly outside keeps its scale.
    const Point step{source.width / place.width, source.height / place.height};
    const float opacity = float(std::clamp(alpha, 0., 1.));
    std::vector<Taps> columns;
    for (int x = int(area.x); x < area.right(); ++x) columns.push_back(tapsAt((x + 0.5 - place.x) * step.x, step.x, source.width));

    std::vector<float> line(size_t(source.width) * 4);
    for (int y = int(area.y); y < area.bottom(); ++y) {
        std::ranges::fill(line, 0);
        const Taps rows = tapsAt((y + 0.5 - place.y) * step.y, step.y, source.height);
        for (int row = rows.first; const float weight : rows.weights) {
            const uint8_t* from = source.at(0, row++);
            for (float& sum : line) sum += weight * opacity * *from++;
        }

        uint8_t* to = at(int(area.x), y);
        for (const Taps& taps : columns) {
            std::array<float, 4> over{};
            for (const float* from = &line[taps.first * 4]; const float weight : taps.weights)
                for (float& sum : over) sum += weight * *from++;
            for (int i = 0; i < 4; ++i, ++to) *to = uint8_t(std::min(over[i] + *to * (1 - over[3] / 255) + 0.5f, 255.f));
        }
    }
}

void Bitmap::blurHorizontally(double amount)
{
    // An amount of 5 gives a reach of 2 and a mean of 5 pixels; below 2 the reach is 0 and nothing
    // happens.
    const int reach = int(std::clamp(amount / 2, 0., double(width)));
    const int count = 2 * reach + 1;
    for (int y = 0; y < height && reach; ++y) {
        const std::vector<uint8_t> row(at(0, y), at(0, y) + width * 4);
        for (int channel = 0; channel < 4; ++channel) {
            const auto value = [&](int x) { return row[std::clamp(x, 0, width - 1) * 4 + channel]; };
            int sum = 0;
            for (int x = -reach; x <= reach; ++x) sum += value(x);
            for (int x = 0; x < width; ++x) {
                at(x, y)[channel] = uint8_t((sum + count / 2) / count);
                // The window slides by one: a pixel enters, one leaves, so the cost does not grow
                // with the reach. Beyond the ends the edge pixel repeats.
                sum += value(x + reach + 1) - value(x - reach);
            }
        }
    }
}

} // namespace engine
