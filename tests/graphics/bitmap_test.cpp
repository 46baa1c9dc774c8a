/*
 * Checks the reading and writing of picture files and the drawing on bitmaps in memory. One small
 * sample is encoded, decoded again and compared, exactly for PNG and with a tolerance for JPEG.
 * Helpers build files by hand that are tiny but claim or demand a great deal of work, and these
 * must be refused quickly.
 */
#include "engine/graphics/bitmap.h"
#include "tests/support/fuzz.h"
#include "tests/support/stagetest.h"
#include <jpeglib.h>
#include <png.h>

using namespace engine;

namespace {

// Orange, with the lowest 16 of its 48 rows in blue, so that swapped channels or a flipped picture
// would show.
Bitmap sample()
{
    Bitmap bitmap(64, 48, 0xFFC08040);
    bitmap.draw(Bitmap(1, 1, 0xFF0000FF), {0, 32, 64, 16});
    return bitmap;
}

Bytes encodeJpeg(Bitmap bitmap)
{
    jpeg_error_mgr errors;
    // The error handler has to be in place before the compressor is created, since creating it can
    // already report an error.
    jpeg_compress_struct jpeg{.err = jpeg_std_error(&errors)};
    uint8_t* memory = nullptr;
    unsigned long size = 0;
    jpeg_create_compress(&jpeg);
    jpeg_mem_dest(&jpeg, &memory, &size);
    jpeg.image_width = bitmap.width;
    jpeg.image_height = bitmap.height;
    jpeg.input_components = 4;
    // Must agree with the four components above and be set before jpeg_set_defaults, which derives
    // its settings from it. The alpha byte is skipped.
    jpeg.in_color_space = JCS_EXT_RGBA;
    jpeg_set_defaults(&jpeg);
    jpeg_start_compress(&jpeg, true);
    for (int y = 0; y < bitmap.height; ++y) {
        uint8_t* row = bitmap.at(0, y);
        jpeg_write_scanlines(&jpeg, &row, 1);
    }
    jpeg_finish_compress(&jpeg);
    jpeg_destroy_compress(&jpeg);
    const Bytes file(memory, memory + size);
    // libjpeg allocated this buffer, but freeing it is left to the caller, after the bytes have
    // been copied.
    std::free(memory);
    return file;
}

// A few bytes that ask for gigabytes.
Bytes pngWithEndlessChunk(const char* kind)
{
    const Bytes good = encodePng(sample());
    // The first 33 bytes are the signature (8) and the whole header chunk (25). Then comes a chunk
    // that claims 0x7FFFFFF0 bytes, nearly 2 GiB, and has none.
    return good.substr(0, 33) + "\x7F\xFF\xFF\xF0" + kind;
}

// All its scans but the first are empty, and each goes over the whole picture.
Bytes jpegOfManyScans()
{
    // The length of a segment is big-endian and counts its own two bytes: 9 bytes of content are
    // written as 11.
    const auto segment = [](char marker, const Bytes& content) {
        return Bytes{'\xFF', marker, char((content.size() + 2) >> 8), char(content.size() + 2)} + content;
    };
    const auto scan = [&](int first, int last, int bits, size_t size) {
        return segment('\xDA', {1, 1, 0, char(first), char(last), char(bits)}) + Bytes(size, 0);
    };
    // One code of a single bit, which is 0, so bytes of zeros decode to this symbol again and
    // again.
    const auto codes = [&](char table, char onlySymbol) { return segment('\xC4', Bytes{table, 1} + Bytes(15, 0) + onlySymbol); };
    // A progressive picture of 8192 by 8192, which is 1024 times 1024 blocks. The first scan
    // spends one bit on each block, hence the division by 8.
    Bytes file = "\xFF\xD8" + segment('\xDB', Bytes(1, 0) + Bytes(64, 1)) + segment('\xC2', {8, 32, 0, 32, 0, 1, 1, 0x11, 0}) + codes(0, 0)
        + codes(0x10, '\xE0') + scan(0, 0, 0, 1024 * 1024 / 8);
    // This adds 63 times 14, or 882, scans. Symbol 0xE0 with 14 zero bits skips 16384 blocks, so
    // 64 such codes of 15 bits cover the picture in 120 bytes.
    for (int place = 1; place < 64; ++place)
        for (int bit = 13; bit >= 0; --bit) file += scan(place, place, bit == 13 ? bit : (bit + 1) << 4 | bit, 120);
    return file + "\xFF\xD9";
}

TEST(PictureFiles, APngOfSixteenBitsThatIsInterlacedKeepsEveryRow)
{
    const Bitmap bitmap = sample();
    Bytes file;
    png_structp png = png_create_write_struct(PNG_LIBPNG_VER_STRING, nullptr, nullptr, nullptr);
    png_infop info = png_create_info_struct(png);
    const png_rw_ptr append = [](png_structp writer, png_bytep bytes, size_t count) {
        static_cast<Bytes*>(png_get_io_ptr(writer))->append(bytes, bytes + count);
    };
    png_set_write_fn(png, &file, append, [](png_structp) {});
    png_set_IHDR(png, info, bitmap.width, bitmap.height, 16, PNG_COLOR_TYPE_RGBA, PNG_INTERLACE_ADAM7, 0, 0);
    png_write_info(png, info);
    std::vector<uint8_t> deep;
    // Each byte is doubled, 0x80 to 0x8080, so reducing to 8 bits gives back the exact value.
    for (const uint8_t channel : bitmap.pixels) deep.insert(deep.end(), 2, channel);
    // Every pass is handed all the rows and libpng picks the pixels it needs. A row takes 8 bytes
    // a pixel: four channels of two.
    for (int passes = png_set_interlace_handling(png); passes--;)
        for (int y = 0; y < bitmap.height; ++y) png_write_row(png, &deep[y * bitmap.width * 8]);
    png_write_end(png, info);
    png_destroy_write_struct(&png, &info);
    EXPECT_EQ(decodePicture(file).value().pixels, bitmap.pixels);
}

TEST(PictureFiles, APngKeepsEveryPixelAndItsTransparency)
{
    Bitmap bitmap(30, 20);
    bitmap.draw(sample(), {5, 5, 20, 10}, 0.4);
    const auto back = decodePicture(encodePng(bitmap));
    ASSERT_TRUE(back);
    EXPECT_EQ(back->width, 30);
    EXPECT_EQ(back->pixels, bitmap.pixels);
}

TEST(PictureFiles, AJpegIsKnownByItsFirstBytes)
{
    const auto back = decodePicture(encodeJpeg(sample()));
    ASSERT_TRUE(back);
    EXPECT_THAT(back->pixel(10, 10), IsColour(0xC08040));
    EXPECT_THAT(back->pixel(63, 47), IsColour(0x0000FF));
    // JPEG stores no alpha, so the decoder has to fill it in as opaque.
    EXPECT_EQ(back->pixel(10, 10) >> 24, 0xFF);
}

TEST(PictureFiles, WhatIsCutOffOversizedOrDamagedIsRefusedWithoutHarm)
{
    // The plus turns the lambda into a plain function pointer, so that both entries have the same
    // type.
    for (const auto encode : {+[](Bitmap bitmap) { return encodePng(bitmap); }, encodeJpeg}) {
        const Bytes good = encode(sample());
        // The closing chunk of a PNG takes only 12 bytes, so the cut reaches into the chunk before
        // it.
        EXPECT_FALSE(decodePicture(good.substr(0, good.size() - 30)));
        EXPECT_FALSE(decodePicture(encode(Bitmap(Bitmap::MaxSide + 1, 1))));
        // Damaged bytes may still decode; then the buffer must fit the stated size.
        fuzz(good, [](const Bytes& bad) {
            if (const auto bitmap = decodePicture(bad)) EXPECT_EQ(bitmap->pixels.size(), size_t(bitmap->width) * bitmap->height * 4);
        });
    }
    for (const char* kind : {"tEXt", "zTXt", "iTXt", "sPLT", "pCAL", "sCAL"})
        expectPrompt([&] { EXPECT_FALSE(decodePicture(pngWithEndlessChunk(kind))); });
    expectPrompt([] { EXPECT_FALSE(decodePicture(jpegOfManyScans())); });
}

TEST(Bitmaps, DrawingScalesBlendsAndStopsAtTheEdges)
{
    Bitmap canvas(40, 40, 0xFF000000);
    // Ten times enlarged, so canvas (0, 0) shows sample (10, 30), orange, and (39, 39) shows row
    // 33, blue. Half of each over black gives the expected colours.
    canvas.draw(sample(), {-100, -300, 640, 480}, 0.5);
    EXPECT_THAT(canvas.pixel(0, 0), IsColour(0x604020));
    EXPECT_THAT(canvas.pixel(39, 39), IsColour(0x000080));

    Bitmap stripes(90, 1, 0xFF000000), small(10, 1);
    // Every third pixel is white. Each target pixel covers nine, three of them white: 255 / 3 is
    // 0x55.
    for (int x = 0; x < 90; x += 3) stripes.draw(Bitmap(1, 1, 0xFFFFFFFF), Rect(x, 0, 1, 1));
    small.draw(stripes, {0, 0, 10, 1});
    EXPECT_THAT(small.pixel(5, 0), IsColour(0x555555)) << "shrinking takes the mean of all it covers";
}

TEST(Bitmaps, TheHorizontalBlurLeavesOtherRowsAndTheEdgesAlone)
{
    Bitmap bitmap(20, 2, 0xFF000000);
    bitmap.draw(Bitmap(1, 1, 0xFFFFFFFF), {10, 0, 10, 1});
    bitmap.blurHorizontally(4);
    // The mean is over five pixels, two to each side: at 8 one is white (0x33), at 10 three are
    // (0x99), at 12 all five.
    for (const auto [x, grey] : {std::pair{7, 0}, {8, 0x33}, {10, 0x99}, {12, 0xFF}, {19, 0xFF}})
        EXPECT_EQ(bitmap.pixel(x, 0), 0xFF000000 + grey * 0x010101) << x;
    EXPECT_EQ(bitmap.pixel(15, 1), 0xFF000000);
}

} // namespace
