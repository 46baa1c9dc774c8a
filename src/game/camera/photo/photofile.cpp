#include "game/camera/photo/photofile.h"
#include "engine/core/loop.h"
#include "engine/system/newfile.h"
#include "game/base/formatting.h"
#include <mutex>

using engine::Bitmap, engine::Path;

std::string photoFileName(const std::tm& taken, int copy)
{
    return concat("Morvane_", taken.tm_year + 1900, taken.tm_mday, taken.tm_hour, taken.tm_min, taken.tm_sec,
                  copy > 1 ? concat('_', copy) : "", ".png");
}

// What a killed game has left of a photo.
static void removeUnfinished(const Path& folder)
{
    std::error_code error;
    for (std::filesystem::directory_iterator file(folder, error), end; !error && file != end; file.increment(error))
        if (engine::NewFile::isUnfinished(*file)) engine::removeFile(*file);
}

static std::optional<Path> writePhoto(const Bitmap& photo, const Path& folder, const std::tm& taken)
{
    const Bytes png = encodePng(photo);
    if (png.empty()) return {};

    static std::mutex turns; // one save at a time: a second would take the same name, and tidy away the first
    const std::lock_guard turn(turns);
    removeUnfinished(folder);
    int copy = 1;
    while (engine::fileExists(folder / photoFileName(taken, copy))) ++copy;
    const Path path = folder / photoFileName(taken, copy);
    return engine::writeFileDurably(path, png) ? std::optional(path) : std::nullopt;
}

void savePhoto(Ref<const Bitmap> photo, Path folder, Callback<std::optional<Path>> done)
{
    const std::tm taken = localDate(engine::Loop::getInstance().unixTime());
    engine::inBackground([=] { return writePhoto(*photo, folder, taken); }, std::move(done));
}
