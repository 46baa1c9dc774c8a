/*
 * Encodes a photo and saves it under a name that is still free. savePhoto() settles the time and
 * hands the rest to another thread, where writePhoto() fills an unfinished file and gives it its
 * final name after the data is written, so a killed game leaves no half photo under a real name.
 */
#include "game/camera/photo/photofile.h"
#include "engine/core/loop.h"
#include "engine/system/newfile.h"
#include "game/base/formatting.h"

using engine::Bitmap, engine::Path;

std::string photoFileName(const std::tm& taken, int copy)
{
    return concat("Morvane_", taken.tm_year + 1900, taken.tm_mday, taken.tm_hour, taken.tm_min, taken.tm_sec,
                  copy > 1 ? concat('_', copy) : "", ".png");
}

// What a killed game has left of a photo. What is younger may be another copy's, which is still writing it.
static void removeUnfinished(const Path& folder)
{
    const auto aMinuteAgo = std::filesystem::file_time_type::clock::now() - std::chrono::minutes(1);
    std::error_code error, ignored;
    for (std::filesystem::directory_iterator file(folder, error), end; !error && file != end; file.increment(error))
        if (engine::NewFile::isUnfinished(*file) && file->last_write_time(ignored) < aMinuteAgo) engine::removeFile(*file);
}

static std::optional<Path> writePhoto(const Bitmap& photo, const Path& folder, const std::tm& taken)
{
    const Bytes png = encodePng(photo);
    if (png.empty()) return {};

    removeUnfinished(folder);
    engine::NewFile file(folder / photoFileName(taken));
    file.write(png);
    // A name already taken leads on to the next copy without writing the data again; a failed file
    // ends the loop.
    for (int copy = 1; !file.failed(); ++copy)
        if (const Path path = folder / photoFileName(taken, copy); file.finishAs(path)) return path;
    return {};
}

void savePhoto(Ref<const Bitmap> photo, Path folder, Callback<std::optional<Path>> done)
{
    // Read before the work is handed over, so the name tells when the save was asked for, not when
    // the thread got to it.
    const std::tm taken = localDate(engine::Loop::getInstance().unixTime());
    engine::inBackground([=] { return writePhoto(*photo, folder, taken); }, std::move(done));
}
