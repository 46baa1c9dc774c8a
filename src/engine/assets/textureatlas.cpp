/*
 * Reads atlas descriptions from XML and cuts a sheet into named textures. The description is plain
 * data, so it can be made without a sheet and checked against one later, when the atlas is
 * constructed. The helpers on name maps rely on the sorted order of the map and serve both the
 * atlas and whoever else keeps textures by name.
 */
#include "engine/assets/textureatlas.h"
#include "engine/core/log.h"
#include <pugixml.hpp>

namespace engine {

std::optional<AtlasDescription> readAtlasDescription(std::string_view xml)
{
    pugi::xml_document document;
    if (!document.load_buffer(xml.data(), xml.size())) return {};
    // Well-formed XML with another root gives none, just as broken XML does, so the caller cannot
    // tell the two apart here.
    const auto root = document.child("TextureAtlas");
    if (!root) return {};

    AtlasDescription description{root.attribute("imagePath").value()};
    for (const auto picture : root.children("SubTexture")) {
        const auto number = [&](const char* name) { return toNumber(picture.attribute(name).value()); };
        // A frame without width or height means an untrimmed picture, and its offsets are dropped
        // with it.
        const Rect frame{number("frameX"), number("frameY"), number("frameWidth"), number("frameHeight")};
        description.pictures.push_back({.name = picture.attribute("name").value(),
                                        .region = {number("x"), number("y"), number("width"), number("height")},
                                        .frame = frame.empty() ? Rect{} : frame,
                                        .rotated = picture.attribute("rotated").as_bool()});
    }
    return description;
}

Texture findTexture(const NamedTextures& textures, std::string_view name)
{
    const auto found = textures.find(name);
    return found == textures.end() ? nullptr : found->second;
}

NamedTextures withPrefix(const NamedTextures& textures, std::string_view prefix)
{
    const auto first = textures.lower_bound(prefix);
    // Names with one prefix stand side by side in the sorted map. Among "hero", "walk1", "walk2"
    // and "wall", the prefix "walk" starts at "walk1" and stops at "wall". An empty prefix takes
    // all.
    return {first, std::find_if(first, textures.end(), [&](const auto& named) { return !named.first.starts_with(prefix); })};
}

std::vector<Texture> inNameOrder(const NamedTextures& textures)
{
    std::vector<Texture> list;
    // The order is that of text, not of numbers: "walk10" comes before "walk2" unless the numbers
    // have leading zeros.
    for (const auto& [name, texture] : textures) list.push_back(texture);
    return list;
}

// Written so that a value that is no number fails it.
static bool fits(const AtlasDescription::Picture& picture, const TextureData& sheet)
{
    const auto &region = picture.region, &frame = picture.frame;
    // Touching the edge is allowed: on a sheet 80 wide, x 0 with width 80 fits and x 1 does not.
    // The frame may have negative offsets and exceed the sheet; only its size and offsets are
    // bounded.
    return region.x >= 0 && region.y >= 0 && !region.empty() && region.right() <= sheet.width() && region.bottom() <= sheet.height()
        && std::ranges::all_of(std::array{frame.x, frame.y, frame.width, frame.height},
                               [](double value) { return std::abs(value) <= Bitmap::MaxSide; });
}

TextureAtlas::TextureAtlas(Texture sheet, const AtlasDescription& description) : sheet_(std::move(sheet))
{
    int misfits = 0;
    // Without a sheet every picture counts as a misfit and the atlas stays empty. Of two fitting
    // pictures with one name, the later stays. Misfits are counted to give one line in the log
    // instead of one for each.
    for (const auto& picture : description.pictures) {
        if (sheet_ && fits(picture, *sheet_))
            pictures_[picture.name] = subTexture(sheet_, picture.region, picture.frame, picture.rotated);
        else
            ++misfits;
    }
    if (misfits) logWarning("TextureAtlas", misfits, " of the pictures of ", description.imagePath, " do not lie on the sheet");
}

Texture TextureAtlas::getTexture(std::string_view name) const { return findTexture(pictures_, name); }

std::vector<Texture> TextureAtlas::getTextures(std::string_view prefix) const { return inNameOrder(withPrefix(pictures_, prefix)); }

} // namespace engine
