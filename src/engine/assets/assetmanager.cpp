/*
 * Loads files in the background and keeps the results in maps by name. loadQueue gives each file
 * of a run a slot, and each finished file fills its slot and raises a count. The last one hands
 * the whole run to adopt, which registers single assets first and then builds atlases from sheets
 * that are registered by then. Lookups ask the single pictures before the atlases, and the latest
 * atlas before older ones. A purge counter, compared at the end of a run, keeps runs begun before
 * a purge from registering anything.
 */
#include "engine/assets/assetmanager.h"
#include "engine/core/log.h"
#include "engine/core/loop.h"
#include "engine/graphics/texturefile.h"
#include <pugixml.hpp>
#include <variant>

namespace engine {

using Content = std::variant<std::monostate, Texture, Ref<Sound>, AtlasDescription, std::string>; // the first for a damaged file

// One slot of a run. The content is the empty alternative until the file has been read, and stays
// so if it is damaged.
struct LoadedFile {
    Path path;
    Content content;
};

// The ending tells only the kind of asset; the format is told by the first bytes.
enum Kind { NoAsset, PictureFile, SoundFile, XmlFile };
static Kind kindOf(const Path& file)
{
    constexpr std::pair<std::string_view, Kind> kinds[] = {
        {".png", PictureFile}, {".jpg", PictureFile}, {".jpeg", PictureFile}, {".atf", PictureFile},
        {".wav", SoundFile},   {".ogg", SoundFile},   {".mp3", SoundFile},    {".xml", XmlFile},
    };
    // Endings are compared in lower case, so "OK.PNG" counts as a picture.
    for (const auto& [ending, kind] : kinds)
        if (lowerCase(file.extension()) == ending) return kind;
    return NoAsset;
}

// Runs on a background thread, so it works only on its arguments and leaves the manager's maps
// alone.
static Content read(const Path& file, TextureReader readTexture)
{
    const auto orDamaged = [](const auto& asset) { return asset ? Content(asset) : Content(); };
    const Kind kind = kindOf(file);
    if (kind == PictureFile) return orDamaged(readTexture(file));
    // A file that cannot be read counts as an empty one; as XML it then fails to parse and ends up
    // as damaged.
    Bytes bytes = readFile(file).value_or("");
    if (kind == SoundFile) return orDamaged(Sound::decode(std::move(bytes)));
    // The atlas is tried first, because its description is well-formed XML too and would otherwise
    // be kept as plain text.
    if (auto description = readAtlasDescription(bytes)) return std::move(*description);
    return pugi::xml_document().load_buffer(bytes.data(), bytes.size()) ? Content(std::move(bytes)) : Content();
}

// kindOf serves as the filter: NoAsset is 0 and converts to false. It has to stay the first of the
// kinds.
void AssetManager::enqueue(const Path& path) { std::ranges::copy_if(listFiles(path), std::back_inserter(queue_), kindOf); }

void AssetManager::loadQueue(Callback<double> progress)
{
    struct Run {
        std::vector<LoadedFile> files;
        size_t done = 0;
    };
    if (queue_.empty()) return later({this, [progress] { progress(1); }});

    const auto run = make<Run>();
    // The queue is emptied up front, so files enqueued from now on belong to the next run. All
    // slots must exist before the first result comes in, or the count would match the size too
    // early.
    for (const Path& file : std::exchange(queue_, {})) {
        // The slot is remembered by its index, taken just before the file is appended, since the
        // vector may move its elements as it grows.
        const auto loaded = [this, run, progress, place = run->files.size(), purges = purges_](Content content) {
            if (const auto* texture = std::get_if<Texture>(&content)) uploadSoon(*texture);
            run->files[place].content = std::move(content);
            // The count rises even for damaged files and after a purge, so progress still gets to
            // 1. Registering comes before the report, so whoever hears 1 finds the assets. Four
            // files report 0.25, 0.5, 0.75 and 1.
            if (++run->done == run->files.size() && purges == purges_) adopt(run->files);
            progress(double(run->done) / run->files.size());
        };
        run->files.push_back({file});
        inBackground([file, readTexture = TextureReader()] { return read(file, readTexture); }, Callback<Content>(this, loaded));
    }
}

// In the order enqueued, not in the order decoded: which of two files of one name stays must not be a matter of luck.
void AssetManager::adopt(std::vector<LoadedFile>& files)
{
    for (auto& [path, content] : files) {
        const std::string name = path.stem();
        // XML beside an .atf of the same path in this run is expected to describe it. If "ui.xml"
        // comes with "ui.atf" and was read as mere text, it counts as damaged.
        const bool describesNoSheet = std::holds_alternative<std::string>(content)
            && std::ranges::count(files, Path(path).replace_extension(".atf"), &LoadedFile::path);
        if (describesNoSheet || std::holds_alternative<std::monostate>(content)) {
            logWarning("AssetManager", path.native(), " is damaged");
            damaged.emit(path);
        } else if (auto* texture = std::get_if<Texture>(&content))
            addTexture(name, *texture);
        else if (auto* sound = std::get_if<Ref<Sound>>(&content))
            sounds_[name] = *sound;
        else if (auto* xml = std::get_if<std::string>(&content))
            xmls_[name] = std::move(*xml);
    }
    // Atlas descriptions match no branch above. They wait until here because their sheet may stand
    // later in the list.
    assembleAtlases(files);
}

void AssetManager::assembleAtlases(const std::vector<LoadedFile>& files)
{
    std::vector<std::string> sheets;
    for (const auto& [path, content] : files) {
        const auto* description = std::get_if<AtlasDescription>(&content);
        if (!description) continue;
        // For "menu.xml" with the imagePath "menuui.png", the sheet is looked for as "menuui" and,
        // if there is none, as "menu".
        const std::string image = Path(description->imagePath).stem();
        const std::string name = textures_.contains(image) ? image : path.stem().native();
        if (const Texture sheet = findTexture(textures_, name))
            addTextureAtlas(sheets.emplace_back(name), make<TextureAtlas>(sheet, *description));
        else
            logWarning("AssetManager", "the atlas ", path.native(), " has no sheet");
    }
    // Sheets lose their single names only after the loop, so that a second description can still
    // find the same sheet. The atlases hold on to the textures themselves.
    for (const auto& name : sheets) removeTexture(name);
}

Texture AssetManager::getTexture(std::string_view name) const
{
    if (Texture single = findTexture(textures_, name)) return single;
    for (const auto& known : atlases_)
        if (Texture picture = known.atlas->getTexture(name)) return picture;
    return nullptr;
}

std::vector<Texture> AssetManager::getTextures(std::string_view prefix) const
{
    NamedTextures found = withPrefix(textures_, prefix);
    // merge keeps the entry that is already there, so a name found twice resolves as in
    // getTexture: single pictures first, then the latest atlas.
    for (const auto& known : atlases_) found.merge(withPrefix(known.atlas->pictures(), prefix));
    return inNameOrder(found);
}

Ref<const TextureAtlas> AssetManager::getTextureAtlas(std::string_view name) const
{
    const auto found = std::ranges::find(atlases_, name, &NamedAtlas::name);
    return found == atlases_.end() ? nullptr : found->atlas;
}

Ref<Sound> AssetManager::getSound(std::string_view name) const
{
    const auto found = sounds_.find(name);
    return found == sounds_.end() ? nullptr : found->second;
}

std::optional<std::string> AssetManager::getXml(std::string_view name) const
{
    const auto found = xmls_.find(name);
    return found == xmls_.end() ? std::nullopt : std::optional(found->second);
}

Ref<SoundChannel> AssetManager::playSound(std::string_view name, double startTime, int loops, double volume) const
{
    const auto sound = getSound(name);
    return sound ? sound->play(startTime, loops, volume) : nullptr;
}

void AssetManager::addTexture(const std::string& name, Texture texture) { textures_[name] = std::move(texture); }

void AssetManager::addTextureAtlas(const std::string& name, Ref<const TextureAtlas> atlas)
{
    removeTextureAtlas(name);
    // Single pictures are looked up first, so an older one of the same name would hide the picture
    // of the new atlas.
    for (const auto& picture : atlas->pictures()) removeTexture(picture.first);
    atlases_.insert(atlases_.begin(), {name, std::move(atlas)});
}

void AssetManager::removeTextureAtlas(const std::string& name)
{
    std::erase_if(atlases_, [&](const NamedAtlas& known) { return known.name == name; });
}

void AssetManager::purge()
{
    // Runs under way remember the old number, find it changed when they finish, and skip adopt.
    ++purges_;
    queue_.clear();
    textures_.clear();
    atlases_.clear();
    sounds_.clear();
    xmls_.clear();
}

} // namespace engine
