/*
 * Turns the bytes of a picture file into a texture. With a screen, or for anything but an intact
 * PNG, the picture is decoded at once. Otherwise the size comes from the PNG's header, and the
 * bytes go to the surface undecoded. Reading from a path runs through the same steps.
 */
#include "engine/graphics/texturefile.h"
#include "engine/graphics/surface.h"
#include <zlib.h>

namespace engine {

static uint32_t numberAt(std::string_view bytes, size_t at)
{
    uint32_t number = 0;
    for (const uint8_t byte : bytes.substr(at, 4)) number = number << 8 | byte;
    return number;
}

// After its signature a PNG is a row of chunks, each its length, its kind, its content and a checksum of the last two.
static bool isWholePng(std::string_view bytes)
{
    constexpr std::string_view Start("\x89PNG\r\n\x1A\n\0\0\0\rIHDR", 16);
    if (!bytes.starts_with(Start)) return false;
    for (bytes.remove_prefix(8); bytes.size() >= 12;) {
        const size_t length = numberAt(bytes, 0);
        // At least 12 bytes are left here, so the subtraction cannot wrap.
        if (length > bytes.size() - 12) break;
        if (crc32_z(0, reinterpret_cast<const Bytef*>(&bytes[4]), length + 4) != numberAt(bytes, length + 8)) break;
        if (bytes.substr(4, 4) == "IEND") return true;
        bytes.remove_prefix(length + 12);
    }
    return false;
}

Texture TextureReader::operator()(Bytes file) const
{
    if (!screenIsOpen_ && isWholePng(file)) {
        // The signature takes 8 bytes, the first chunk's length and kind 4 each: so its content
        // starts at 16.
        const Rect whole(0, 0, numberAt(file, 16), numberAt(file, 20));
        if (whole.empty() || std::max(whole.width, whole.height) > Bitmap::MaxSide) return {};
        return make<TextureData>(TextureData{make<Surface>(int(whole.width), int(whole.height), std::move(file)), whole, whole});
    }
    auto bitmap = decodePicture(file);
    return bitmap ? makeTexture(std::move(*bitmap), std::move(file)) : nullptr;
}

Texture TextureReader::operator()(const Path& file) const
{
    const Texture texture = (*this)(readFile(file).value_or(""));
    if (texture) texture->surface->readAgainFrom(file);
    return texture;
}

} // namespace engine
