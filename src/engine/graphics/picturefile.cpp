#include "engine/graphics/bitmap.h"
#include <csetjmp>
#include <cstdio>
#include <jerror.h>
#include <jpeglib.h>
#include <png.h>

namespace engine {

// Texts and tables that say nothing about the pixels. The library would reserve whatever such a chunk claims as its length.
constexpr png_byte IgnoredChunks[] = "tEXt\0zTXt\0iTXt\0sPLT\0pCAL\0sCAL";
// By all scans of a progressive JPEG together: each goes over the whole picture, however little it says. The largest may have twenty.
constexpr double MostPixelsScanned = 20. * Bitmap::MaxSide * Bitmap::MaxSide;

static bool acceptable(size_t width, size_t height) { return width && height && width <= Bitmap::MaxSide && height <= Bitmap::MaxSide; }

// The library reports errors by a long jump, so all that needs cleaning up lives with the caller. Its simpler interface will not do:
// that loses rows of an interlaced picture with 16 bits a channel.
static bool readPng(png_structp png, png_infop info, std::string_view& bytes, Bitmap& bitmap)
{
    if (setjmp(png_jmpbuf(png))) return false;
    png_set_read_fn(png, &bytes, [](png_structp reader, png_bytep into, size_t count) {
        auto& left = *static_cast<std::string_view*>(png_get_io_ptr(reader));
        if (left.size() < count) png_error(reader, "cut off");
        left.remove_prefix(left.copy(reinterpret_cast<char*>(into), count));
    });
    png_set_keep_unknown_chunks(png, PNG_HANDLE_CHUNK_NEVER, IgnoredChunks, sizeof IgnoredChunks / 5);
    png_read_info(png, info);
    const png_uint_32 width = png_get_image_width(png, info), height = png_get_image_height(png, info);
    if (!acceptable(width, height)) return false;
    png_set_alpha_mode(png, PNG_ALPHA_PNG, PNG_DEFAULT_sRGB);
    png_set_expand(png);
    png_set_scale_16(png);
    png_set_gray_to_rgb(png);
    png_set_add_alpha(png, 0xFF, PNG_FILLER_AFTER);
    const int passes = png_set_interlace_handling(png);
    png_read_update_info(png, info);
    if (png_get_rowbytes(png, info) != width * 4) return false;
    bitmap = Bitmap(int(width), int(height));
    for (int pass = 0; pass < passes; ++pass)
        for (int y = 0; y < bitmap.height; ++y) png_read_row(png, bitmap.at(0, y), nullptr);
    return true;
}

static std::optional<Bitmap> decodePng(std::string_view bytes)
{
    const png_error_ptr fail = [](png_structp reader, png_const_charp) { png_longjmp(reader, 1); };
    png_structp png = png_create_read_struct(PNG_LIBPNG_VER_STRING, nullptr, fail, [](png_structp, png_const_charp) {});
    png_infop info = png_create_info_struct(png);
    Bitmap bitmap;
    const bool whole = info && readPng(png, info, bytes, bitmap);
    png_destroy_read_struct(&png, &info, nullptr);
    if (!whole) return {};

    for (uint8_t *rgba = bitmap.pixels.data(), *end = rgba + bitmap.pixels.size(); rgba != end; rgba += 4)
        if (rgba[3] != 0xFF)
            for (int i = 0; i < 3; ++i) rgba[i] = premultiplied(rgba[i], rgba[3]);
    return bitmap;
}

// Or a few more: the two bytes that begin one may stand in a comment.
static double countScans(std::string_view jpeg)
{
    double scans = 0;
    for (size_t at = 0; (at = jpeg.find("\xFF\xDA", at)) != jpeg.npos; ++at) ++scans;
    return scans;
}

// This library, too, leaves by a long jump.
static bool readJpeg(jpeg_decompress_struct& jpeg, std::string_view bytes, Bitmap& bitmap)
{
    std::jmp_buf failure;
    jpeg.client_data = &failure;
    jpeg.err->error_exit = [](j_common_ptr failed) { std::longjmp(*static_cast<std::jmp_buf*>(failed->client_data), 1); };
    jpeg.err->emit_message = [](j_common_ptr reader, int level) {
        // It would only warn of a file that is cut off, and make up the rest in grey. Stray bytes between segments harm nothing.
        if (level < 0 && reader->err->msg_code != JWRN_EXTRANEOUS_DATA) reader->err->error_exit(reader);
    };
    if (setjmp(failure)) return false;

    jpeg_create_decompress(&jpeg);
    jpeg_mem_src(&jpeg, reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size());
    jpeg_read_header(&jpeg, true);
    if (!acceptable(jpeg.image_width, jpeg.image_height)) return false;
    if (jpeg_has_multiple_scans(&jpeg) && countScans(bytes) * jpeg.image_width * jpeg.image_height > MostPixelsScanned) return false;
    jpeg.out_color_space = JCS_EXT_RGBA;
    jpeg_start_decompress(&jpeg);
    bitmap = Bitmap(int(jpeg.output_width), int(jpeg.output_height));
    while (jpeg.output_scanline < jpeg.output_height) {
        uint8_t* row = bitmap.at(0, int(jpeg.output_scanline));
        jpeg_read_scanlines(&jpeg, &row, 1);
    }
    return true;
}

static std::optional<Bitmap> decodeJpeg(std::string_view bytes)
{
    jpeg_error_mgr errors;
    jpeg_decompress_struct jpeg{.err = jpeg_std_error(&errors)};
    Bitmap bitmap;
    const bool whole = readJpeg(jpeg, bytes, bitmap);
    jpeg_destroy_decompress(&jpeg);
    if (!whole) return {};
    return bitmap;
}

std::optional<Bitmap> decodePicture(std::string_view bytes)
{
    if (bytes.starts_with("\x89PNG")) return decodePng(bytes);
    if (bytes.starts_with("\xFF\xD8\xFF")) return decodeJpeg(bytes);
    return {};
}

Bytes encodePng(const Bitmap& bitmap)
{
    if (bitmap.empty()) return {};
    Bitmap straight = bitmap;
    for (int y = 0; y < bitmap.height; ++y)
        for (int x = 0; x < bitmap.width; ++x) {
            if (bitmap.at(x, y)[3] == 0xFF) continue;
            const uint32_t argb = bitmap.pixel(x, y);
            for (int i = 0; i < 3; ++i) straight.at(x, y)[i] = uint8_t(argb >> (16 - 8 * i));
        }

    png_image png{.version = PNG_IMAGE_VERSION,
                  .width = png_uint_32(bitmap.width),
                  .height = png_uint_32(bitmap.height),
                  .format = PNG_FORMAT_RGBA,
                  .flags = PNG_IMAGE_FLAG_FAST};
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(png);
    Bytes file(size, 0);
    if (!png_image_write_to_memory(&png, file.data(), &size, false, straight.pixels.data(), 0, nullptr)) return {};
    return file.substr(0, size);
}

} // namespace engine
