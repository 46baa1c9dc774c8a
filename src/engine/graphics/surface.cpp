/*
 * Holds a picture's pixels, or the means to get them, and puts them on a sheet. With a file,
 * `moveTo` decodes when needed and drops the bitmap after the upload; without one the bitmap
 * stays, and `write` changes it and the sheet together.
 */
#include "engine/graphics/surface.h"
#include <cstring>

namespace engine {

// `width` and `height` are declared first, so they are read before the bitmap is moved from.
Surface::Surface(Bitmap bitmap, Bytes file) : width(bitmap.width), height(bitmap.height), bitmap_(std::move(bitmap))
{
    if (!file.empty()) file_ = [file = std::move(file)] { return file; };
}

Surface::Surface(int width, int height, Bytes file) : width(width), height(height), file_([file = std::move(file)] { return file; }) { }

Surface::~Surface()
{
    if (sheet_) sheet_->giveBack(place_, width, height);
}

// Pictures of a middling size would leave half of a shared sheet empty. Pages of glyphs fill theirs, and are drawn between everything else.
bool Surface::sharesASheet() const { return std::max(width, height) <= Sheet::LargestShared / (file_ ? 2 : 1); }

void Surface::moveTo(Ref<Sheet> sheet, Sheet::Place place)
{
    sheet_ = std::move(sheet);
    place_ = place;
    if (bitmap_.empty()) bitmap_ = decodePicture(file_()).value_or(Bitmap());
    // The place was measured for this size, so a failed or differing decode leaves a blank picture
    // instead.
    if (bitmap_.width != width || bitmap_.height != height) bitmap_ = Bitmap(width, height);
    sheet_->write(bitmap_, place_, {0, 0, double(width), double(height)});
    if (file_) bitmap_ = {};
}

void Surface::readAgainFrom(Path path)
{
    file_ = [path = std::move(path)] { return readFile(path).value_or(""); };
}

void Surface::write(const Bitmap& source, int x, int y)
{
    // At x = -3 a source 10 wide keeps 7 columns, from its column 3.
    const Rect part = Rect(x, y, source.width, source.height).intersected(Rect(0, 0, width, height));
    if (part.empty()) return;
    const int left = int(part.x);
    for (int row = int(part.y); row < part.bottom(); ++row)
        std::memcpy(bitmap_.at(left, row), source.at(left - x, row - y), size_t(part.width) * 4);
    if (ready()) sheet_->write(bitmap_, place_, part);
}

} // namespace engine
