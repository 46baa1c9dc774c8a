#include "skeletons.h"

#include "atlas.h"

#include <nlohmann/json.hpp>
#include <zip.h>

namespace {

void writeZip(const fs::path& file, const std::map<std::string, std::string>& entries)
{
    constexpr std::time_t anyFixedDate = 1'000'000'000;

    zip_t* zip = zip_open(file.c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr);
    if (!zip) throw Mistake("cannot write " + file.string());
    for (const auto& [name, bytes] : entries)
        zip_file_set_mtime(zip, zip_file_add(zip, name.c_str(), zip_source_buffer(zip, bytes.data(), bytes.size(), 0), 0), anyFixedDate, 0);
    if (zip_close(zip) != 0) throw Mistake(zip_strerror(zip));
}

Recipe skeletonIn(const fs::path& folder)
{
    auto list = readEntries(folder / "pictures.txt");
    for (auto& entry : list) entry.section = "studio";
    const Atlas atlas(drawPictures(list));

    nlohmann::json description;
    for (const auto& [picture, x, y] : atlas.spots)
        description["pictures"].push_back(
            {{"name", picture.name}, {"x", x}, {"y", y}, {"width", picture.width}, {"height", picture.height}});
    const std::string bones = nlohmann::json::parse(readFile(folder / "skeleton.json")).dump(), spots = description.dump();
    return {"skeleton 1" + bones + spots + atlas.png().ingredients, [=](const fs::path& file) {
                writeZip(file, {{"skeleton.json", bones}, {"atlas.json", spots}, {"atlas.png", readFile(atlas.png().file())}});
            }};
}

} // namespace

void packSkeletons(Products& products)
{
    for (const auto& file : filesBelow("content/skeletons"))
        if (const auto folder = file.parent_path(); file.filename() == "skeleton.json")
            attempt(file, [&] {
                products.push_back({folder.lexically_relative("content/skeletons") += ".skel", file, skeletonIn(folder)});
            });
}
