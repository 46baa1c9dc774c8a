/*
 * Packs a skeleton, the plan of its picture sheet and the sheet itself into one zip file.
 * skeletonFile lays out the pictures and returns a product whose recipe writes the file when it is
 * asked to. packSkeletons feeds it from the folders of content/skeletons, and other packers can
 * hand it a skeleton they have built.
 */
#include "skeletons.h"

#include "atlas.h"

#include <zip.h>

namespace {

void writeZip(const fs::path& file, const std::map<std::string, std::string>& entries)
{
    // The date is fixed so that the same contents do not differ by the time of packing.
    constexpr std::time_t anyFixedDate = 1'000'000'000;

    zip_t* zip = zip_open(file.c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr);
    if (!zip) throw Mistake("cannot write " + file.string());
    for (const auto& [name, bytes] : entries) {
        // libzip does not copy the buffer and reads it only in zip_close, so the entries must live
        // until then.
        const auto index = zip_file_add(zip, name.c_str(), zip_source_buffer(zip, bytes.data(), bytes.size(), 0), 0);
        zip_file_set_mtime(zip, index, anyFixedDate, 0);
        if (name.ends_with(".png")) zip_set_file_compression(zip, index, ZIP_CM_STORE, 0); // it is packed already
    }
    // The file is really written here, so this is where a failure to write shows.
    if (zip_close(zip) != 0) throw Mistake(zip_strerror(zip));
}

} // namespace

Product skeletonFile(const std::string& path, const std::string& where, nlohmann::json skeleton, const Pictures& pictures)
{
    const Atlas atlas(pictures);
    nlohmann::json description;
    for (const auto& spot : atlas.spots) {
        nlohmann::json row = spot.numbers();
        row["name"] = spot.picture.name;
        description["pictures"].push_back(row);
    }
    const std::string plans = skeleton.dump(), spots = description.dump();

    Product product{path, where};
    // The ingredients name all that goes into the file. The work holds copies, since it may run
    // after this function has returned.
    product.recipe = {"skeleton 2" + plans + spots + atlas.png().ingredients, [=](const fs::path& file) {
                          writeZip(file, {{"skeleton.json", plans}, {"atlas.json", spots}, {"atlas.png", readFile(atlas.png().file())}});
                      }};
    // Only bones of the scene's three layer armatures are listed, not the parts inside its
    // objects.
    for (auto& armature : skeleton["armatures"])
        if (const auto name = armature["name"]; name == "scene" || name == "sceneBg" || name == "sceneUI")
            for (auto& bone : armature["bones"]) product.bones.push_back(bone["name"]);
    return product;
}

void packSkeletons(Products& products)
{
    for (const auto& file : filesBelow("content/skeletons"))
        if (const auto folder = file.parent_path(); file.filename() == "skeleton.json")
            attempt(file, [&] {
                auto list = readEntries(folder / "pictures.txt");
                for (auto& entry : list) entry.section = "studio";
                // content/skeletons/a/b/skeleton.json becomes a/b.skel.
                products.push_back(skeletonFile(folder.lexically_relative("content/skeletons") += ".skel", file,
                                                nlohmann::json::parse(readFile(file)), drawPictures(list)));
            });
}
