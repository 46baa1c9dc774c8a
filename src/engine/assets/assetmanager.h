#pragma once
#include "engine/assets/textureatlas.h"
#include "engine/core/signal.h"
#include "engine/media/sound.h"
#include "engine/system/files.h"

namespace engine {

// Pictures, atlases, sounds and XML, read and decoded on other threads and then found by name: the file's name without folder
// and ending, or a picture's name in its atlas. A name that is loaded again replaces the earlier one.
// Removing only lets go: a texture is freed when nothing shows it any more, and a sound plays to its end.
class AssetManager : public Owner {
public:
    // A file, or every file below a folder. What does not exist, or is of no kind known here, is skipped.
    void enqueue(const Path&);
    // Loads what was enqueued since the last run began. `progress` hears rising ratios, then exactly one 1 when all is registered;
    // with nothing to load that is at the next step. Runs may overlap.
    void loadQueue(Callback<double> progress);
    Signal<const Path&> damaged; // a file that will not decode is skipped, with a line in the log

    // What is absent is none.
    Texture getTexture(std::string_view name) const;                      // a single picture, or one in any atlas
    std::vector<Texture> getTextures(std::string_view prefix) const;      // of both kinds, in name order
    Ref<const TextureAtlas> getTextureAtlas(std::string_view name) const; // named like its sheet, which is no single picture
    Ref<Sound> getSound(std::string_view name) const;
    std::optional<std::string> getXml(std::string_view name) const; // any that describes no atlas
    Ref<SoundChannel> playSound(std::string_view name, double startTime = 0, int loops = 1, double volume = 1) const;

    void addTexture(const std::string& name, Texture);
    void addTextureAtlas(const std::string& name, Ref<const TextureAtlas>);

    void removeTexture(const std::string& name) { textures_.erase(name); }
    void removeTextureAtlas(const std::string& name);
    // Removes everything. Runs that are under way still end with 1, but register nothing.
    void purge();

private:
    struct NamedAtlas {
        std::string name;
        Ref<const TextureAtlas> atlas;
    };
    void adopt(std::vector<struct LoadedFile>&);
    void assembleAtlases(const std::vector<LoadedFile>&);

    std::vector<Path> queue_;
    NamedTextures textures_;
    std::vector<NamedAtlas> atlases_; // the latest first
    std::map<std::string, Ref<Sound>, std::less<>> sounds_;
    std::map<std::string, std::string, std::less<>> xmls_;
    int purges_ = 0;
};

} // namespace engine
