#pragma once
#include "engine/core/geometry.h"
#include "engine/core/strings.h"
#include <optional>

namespace engine {

// A picture in memory: rows from the top, four bytes a pixel (red, green, blue, alpha), colours premultiplied by alpha.
// A plain value that any thread may work on.
struct Bitmap {
    static constexpr int MaxSide = 8192;

    Bitmap() = default;
    Bitmap(int width, int height, uint32_t argb = 0);

    int width = 0, height = 0;
    std::vector<uint8_t> pixels;

    bool empty() const { return pixels.empty(); }
    uint32_t pixel(int x, int y) const; // as 0xAARRGGBB, not premultiplied; 0 outside
    uint8_t* at(int x, int y) { return &pixels[(size_t(y) * width + x) * 4]; }
    const uint8_t* at(int x, int y) const { return &pixels[(size_t(y) * width + x) * 4]; }

    // Lays `source` over this one, smoothly scaled into `place`.
    void draw(const Bitmap& source, Rect place, double alpha = 1);
    void blurHorizontally(double amount); // each pixel becomes the mean of about so many around it
};

constexpr uint8_t premultiplied(unsigned channel, unsigned alpha) { return uint8_t((channel * alpha + 127) / 255); }

// PNG or JPEG, told apart by the first bytes. None for anything else, and for what is damaged, cut off or larger than `MaxSide`.
std::optional<Bitmap> decodePicture(std::string_view bytes);
Bytes encodePng(const Bitmap&);

} // namespace engine
