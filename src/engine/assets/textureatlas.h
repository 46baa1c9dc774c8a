#pragma once
#include "engine/graphics/texture.h"
#include <map>

namespace engine {

// Where the pictures lie on a sheet. As a file:
//   <TextureAtlas imagePath="menuui.png">
//     <SubTexture name="ok" x="0" y="0" width="80" height="40" frameX="-2" frameY="-1" frameWidth="84" frameHeight="42" rotated="true"/>
struct AtlasDescription {
    struct Picture {
        std::string name;
        Rect region, frame; // no frame: the picture was not trimmed
        bool rotated = false;
    };
    std::string imagePath;
    std::vector<Picture> pictures;
};

// None for what is not such a file. Any thread may call it.
std::optional<AtlasDescription> readAtlasDescription(std::string_view xml);

// Textures by name, in name order.
using NamedTextures = std::map<std::string, Texture, std::less<>>;
Texture findTexture(const NamedTextures&, std::string_view name);
NamedTextures withPrefix(const NamedTextures&, std::string_view prefix);
std::vector<Texture> inNameOrder(const NamedTextures&);

// Many named pictures on one sheet.
class TextureAtlas {
public:
    // A picture that does not lie on the sheet is left out, with a line in the log.
    TextureAtlas(Texture sheet, const AtlasDescription&);

    const Texture& texture() const { return sheet_; }
    const NamedTextures& pictures() const { return pictures_; }

    Texture getTexture(std::string_view name) const;                 // none if absent
    std::vector<Texture> getTextures(std::string_view prefix) const; // in name order: the frames of a flipbook

private:
    Texture sheet_;
    NamedTextures pictures_;
};

} // namespace engine
