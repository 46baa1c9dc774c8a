/*
 * Builds matrices that brighten, change contrast, saturate or tint, all through one helper that
 * leaves the alpha row as it is, and joins two matrices into one.
 */
#include "engine/graphics/colourmatrix.h"

namespace engine {

constexpr double Luminance[] = {0.299, 0.587, 0.114};

// Each channel keeps so much of itself and gains its share of the pixel's luminance and the offset.
static ColourMatrix mixed(double kept, std::array<double, 3> shares, double offset)
{
    ColourMatrix matrix;
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column)
            matrix.values[row * 5 + column] = float(shares[row] * Luminance[column] + (row == column ? kept : 0));
        matrix.values[row * 5 + 4] = float(offset);
    }
    return matrix;
}

ColourMatrix ColourMatrix::brightness(double amount) { return mixed(1, {}, amount * 255); }

// Scales about 128, which stays put: 128 * (1 + amount) - 128 * amount = 128.
ColourMatrix ColourMatrix::contrast(double amount) { return mixed(1 + amount, {}, -amount * 128); }

// At -1 nothing of the channel is kept and each becomes the luminance. Greys stay as they are,
// since every row still adds up to 1.
ColourMatrix ColourMatrix::saturation(double amount) { return mixed(1 + amount, {-amount, -amount, -amount}, 0); }

ColourMatrix ColourMatrix::tint(uint32_t rgb, double strength)
{
    const auto share = [&](int shift) { return strength * (rgb >> shift & 0xFF) / 255; };
    return mixed(1 - strength, {share(16), share(8), share(0)}, 0);
}

ColourMatrix ColourMatrix::then(const ColourMatrix& next) const
{
    ColourMatrix both;
    for (int row = 0; row < 4; ++row)
        for (int column = 0; column < 5; ++column) {
            // The offset column acts as if multiplied by a constant 1, so `next` adds its own
            // offset on top of the scaled one.
            float sum = column == 4 ? next.values[row * 5 + 4] : 0;
            for (int i = 0; i < 4; ++i) sum += next.values[row * 5 + i] * values[i * 5 + column];
            both.values[row * 5 + column] = sum;
        }
    return both;
}

} // namespace engine
