#include "game/camera/photo/photofile.h"
#include "engine/core/loop.h"
#include "game/base/formatting.h"

using engine::Bitmap, engine::Path;

std::string photoFileName(const std::tm& taken, int copy)
{
    return concat("Morvane_", taken.tm_year + 1900, taken.tm_mday, taken.tm_hour, taken.tm_min, taken.tm_sec,
                  copy > 1 ? concat('_', copy) : "", ".png");
}

// Makes an empty file of the first name that is free. Looking and making are one step, so two saves at once get two names.
static std::optional<Path> claimName(const Path& folder, const std::tm& taken)
{
    std::error_code ignored; // a folder that cannot be made shows in the next step
    std::filesystem::create_directories(folder, ignored);
    for (int copy = 1;; ++copy) {
        const Path path = folder / photoFileName(taken, copy);
        if (FILE* file = std::fopen(path.c_str(), "wxe")) {
            std::fclose(file);
            return path;
        }
        if (errno == EEXIST) continue;
        const std::string reason = std::generic_category().message(errno);
        logWarning("Photo", "cannot save in ", folder.native(), ": ", reason);
        return {};
    }
}

static std::optional<Path> writePhoto(const Bitmap& photo, const Path& folder, const std::tm& taken)
{
    const Bytes png = encodePng(photo);
    const auto path = png.empty() ? std::nullopt : claimName(folder, taken);
    if (!path || engine::writeFileDurably(*path, png)) return path;
    engine::removeFile(*path);
    return {};
}

void savePhoto(Ref<const Bitmap> photo, Path folder, Callback<std::optional<Path>> done)
{
    const std::tm taken = localDate(engine::Loop::getInstance().unixTime());
    engine::inBackground([=] { return writePhoto(*photo, folder, taken); }, std::move(done));
}
