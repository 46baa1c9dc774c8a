/*
 * Asks a separate program where a face is. find() sends it a picture of half the width and height
 * and waits, passing over messages it doesn't know. Anything but a usable rectangle ends as none.
 */
#include "game/camera/photo/facefinder.h"
#include "engine/system/childprogram.h"

// The search is the slow step of a photo, so it gets every other pixel of every other row.
constexpr int Reduction = 2;

static Bytes reducedPicture(const engine::Bitmap& photo)
{
    const int width = photo.width / Reduction, height = photo.height / Reduction;
    Bytes bytes(size_t(width) * height * 4, 0);
    char* next = bytes.data();
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            const uint32_t argb = photo.pixel(x * Reduction, y * Reduction);
            // Alpha goes first, then red, green and blue, whatever the machine's byte order.
            for (const int shift : {24, 16, 8, 0}) *next++ = char(argb >> shift);
        }
    return bytes;
}

static Rect faceInPhoto(const Bytes& rectangle)
{
    // Two bytes, the high one first and signed, scaled back to the photo: 0x01 0x2C is 300, which
    // gives 600.
    const auto value = [&](int at) { return double(int16_t(uint8_t(rectangle[at]) << 8 | uint8_t(rectangle[at + 1])) * Reduction); };
    return {value(0), value(2), value(4), value(6)};
}

std::optional<Rect> FaceFinder::find(const engine::Bitmap& photo) const
{
    const std::vector size{concat(double(photo.width) / Reduction), concat(double(photo.height) / Reduction)};
    engine::ChildProgram worker({program, size, reducedPicture(photo), timeLimit, giveUp});
    worker.send("detectFace");
    while (const auto message = worker.receive()) {
        if (message == "noFace") return {};
        if (message != "onDetectedFace") continue;
        const auto rectangle = worker.receiveBytes(8);
        // An empty rectangle counts as no answer and leads to the warning below.
        if (rectangle && !faceInPhoto(*rectangle).empty()) return faceInPhoto(*rectangle);
        break;
    }
    // A search that was called off is no failure of the program.
    if (!giveUp.stop_requested()) logWarning("FaceFinder", "no answer from ", program.native());
    return {};
}
