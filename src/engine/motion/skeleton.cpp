/*
 * Turns the bytes of a zip file into a skeleton, or only tests that its three entries can be
 * unpacked. Readers walk the JSON from armatures down to bones, looks and keys, and replace names
 * by indices as they go. Whichever step finds something wrong throws, and the two functions that
 * run in the background turn that into a line in the log and an empty or false result.
 */
#include "engine/motion/skeleton.h"
#include "engine/core/json.h"
#include "engine/core/log.h"
#include "engine/core/loop.h"
#include "engine/graphics/texturefile.h"
#include <numbers>
#include <zip.h>

namespace engine {
namespace {

constexpr size_t MaxPictureSize = 32 << 20;
constexpr size_t MaxJsonSize = 2 << 20; // takes sixty times that in memory; the largest has a twentieth
// Armatures that show each other many times over would make a tiny file fill the memory.
constexpr size_t MaxParts = 10'000;
constexpr int MaxNesting = 16;

constexpr double Degree = std::numbers::pi / 180;
constexpr std::pair<std::string_view, Ease> EaseNames[] = {
    {"", Ease::Linear}, {"linear", Ease::Linear}, {"in", Ease::In},
    {"out", Ease::Out}, {"inOut", Ease::InOut},   {"elasticOut", Ease::ElasticOut},
};

// Thrown by the readers and caught in `unpack` and `isWhole`; the text completes the line in the
// log.
struct Damage {
    std::string what;
};

struct Entry {
    const char* name;
    size_t maxSize;
};
constexpr Entry Bones{"skeleton.json", MaxJsonSize}, Atlas{"atlas.json", MaxJsonSize}, Picture{"atlas.png", MaxPictureSize};

Bytes unzip(const Bytes& file, const Entry& wanted)
{
    // The source only borrows the bytes, so `file` must outlast everything opened here.
    zip_source_t* source = zip_source_buffer_create(file.data(), file.size(), false, nullptr);
    const std::unique_ptr<zip_t, decltype(&zip_discard)> zip(zip_open_from_source(source, ZIP_RDONLY, nullptr), zip_discard);
    if (!zip) {
        // An archive that was opened owns its source; after a failure it still belongs to the
        // caller.
        zip_source_free(source);
        throw Damage{"it is no zip file"};
    }
    zip_stat_t about;
    // Declared after the archive, so that it is closed before it.
    const std::unique_ptr<zip_file_t, decltype(&zip_fclose)> entry(zip_fopen(zip.get(), wanted.name, 0), zip_fclose);
    // The size that the archive states is checked before memory is set aside for it.
    if (!entry || zip_stat(zip.get(), wanted.name, 0, &about) != 0 || about.size > wanted.maxSize)
        throw Damage{concat(wanted.name, " is missing or too large")};

    Bytes content(about.size, 0);
    char beyond; // only reading past the end checks the checksum
    // The second read must give exactly 0: 1 would mean more bytes than stated, and -1 a checksum
    // that does not agree.
    if (zip_fread(entry.get(), content.data(), about.size) != std::ssize(content) || zip_fread(entry.get(), &beyond, 1) != 0)
        throw Damage{concat(wanted.name, " cannot be unpacked")};
    return content;
}

double numberOr(const Json& object, std::string_view key, double absent = 0)
{
    const double value = json::has(object, key) ? json::number(object, key) : absent;
    // Written as a negation so that NaN is refused as well. The limit also keeps the conversion of
    // `playCount` to int within range.
    if (!(std::abs(value) < 1e6)) throw Damage{concat(key, " is out of range")};
    return value;
}

// A bone or an armature that was read, and what the armature comes to when it is built.
struct Known {
    size_t index;
    size_t parts = 0;
    int nesting = 0;
};
using Names = std::map<std::string, Known>; // the first of each name

// Among those that were read so far, which is why nothing can contain itself.
const Known& find(const Names& names, const std::string& name)
{
    const auto found = names.find(name);
    // Parents and armatures that are shown must therefore come earlier in the file than whatever
    // names them.
    if (found == names.end()) throw Damage{concat('"', name, "\" is used before it is defined")};
    return found->second;
}

// What is absent gets the neutral value, 1 for scales and alpha and 0 for the rest, so a key that
// only says rotation 90 becomes a change by pi/2 that leaves everything else as it was.
Pose readPose(const Json& row)
{
    return {numberOr(row, "x"),
            numberOr(row, "y"),
            numberOr(row, "scaleX", 1),
            numberOr(row, "scaleY", 1),
            numberOr(row, "rotation") * Degree,
            numberOr(row, "skew") * Degree,
            numberOr(row, "alpha", 1)};
}

// No easing is the result for "hold", whereas an unknown name is damage.
std::optional<Ease> readEase(const std::string& name)
{
    if (name == "hold") return {};
    for (const auto& [known, ease] : EaseNames)
        if (known == name) return ease;
    throw Damage{concat('"', name, "\" is no easing")};
}

// Besides reading the bone, adds to `armature` what it costs to build. An armature with one bone
// of two looks counts 3 parts; another whose only bone shows that one in two looks counts 3 + 3 +
// 1 + 2 = 9. Such doubling at each level is what the limits are there to stop.
Skeleton::BonePlan readBone(const Json& row, const Names& bones, const Names& armatures, Known& armature)
{
    Skeleton::BonePlan bone{.name = json::text(row, "name"), .origin = readPose(row), .z = json::integer(row, "z")};
    if (json::has(row, "parent")) bone.parent = find(bones, json::text(row, "parent")).index;
    for (const Json& look : json::list(row, "slot")) {
        bone.looks.push_back({.image = json::text(look, "image"), .pivot = {numberOr(look, "pivotX"), numberOr(look, "pivotY")}});
        // A picture takes precedence; the armature is looked up only where no picture is named.
        if (!bone.looks.back().image.empty()) continue;
        const Known& shown = find(armatures, json::text(look, "armature"));
        bone.looks.back().armature = shown.index;
        armature.parts += shown.parts;
        // The deepest look decides: an armature of pictures alone has nesting 0, one that shows it
        // has 1.
        armature.nesting = std::max(armature.nesting, shown.nesting + 1);
    }
    armature.parts += 1 + bone.looks.size();
    return bone;
}

Skeleton::Animation readAnimation(const Json& row, const Names& bones, double frameRate)
{
    // Frames become seconds. An animation lasts at least one frame, so its duration is never zero,
    // and a negative play count becomes 0.
    Skeleton::Animation animation{.name = json::text(row, "name"),
                                  .duration = std::max(1., numberOr(row, "frames")) / frameRate,
                                  .fadeIn = numberOr(row, "fadeIn"),
                                  .playCount = std::max(0, int(numberOr(row, "playCount", 1)))};
    for (const Json& timeline : json::list(row, "timelines")) {
        // Two timelines for the same bone share one list, so the keys of the second must not begin
        // before the last of the first. A bone without a timeline gets no entry.
        auto& keys = animation.timelines[find(bones, json::text(timeline, "bone")).index];
        for (const Json& key : json::list(timeline, "keys"))
            keys.push_back(
                {numberOr(key, "frame") / frameRate, readPose(key), json::integer(key, "look"), readEase(json::text(key, "ease"))});
        // Keys at the same time pass, and keep the order of the file.
        if (keys.empty() || !std::ranges::is_sorted(keys, {}, &Skeleton::Key::time))
            throw Damage{concat("the keys of \"", animation.name, "\" are missing or out of order")};
    }
    return animation;
}

Skeleton readSkeleton(const Json& root)
{
    const double frameRate = numberOr(root, "frameRate", 30);
    // Checked before any time is divided by the frame rate.
    if (frameRate < 1 || json::list(root, "armatures").empty()) throw Damage{"skeleton.json describes no skeleton"};
    Skeleton skeleton;
    Names armatures;
    for (const Json& row : json::list(root, "armatures")) {
        Skeleton::ArmaturePlan armature{.name = json::text(row, "name")};
        // The index is the place that the armature takes when it is appended at the end of this
        // round.
        Known known{skeleton.armatures.size()};
        Names bones;
        for (const Json& bone : json::list(row, "bones")) {
            armature.bones.push_back(readBone(bone, bones, armatures, known));
            // Entered only after it was read, so a bone cannot be its own parent. One that repeats
            // a name stays in the plan, but children and timelines reach the first.
            bones.try_emplace(armature.bones.back().name, Known{armature.bones.size() - 1});
            // Asked after each bone, so that a count already too high ends the reading early.
            if (known.parts > MaxParts || known.nesting > MaxNesting) throw Damage{concat('"', armature.name, "\" is too large")};
        }
        for (const Json& animation : json::list(row, "animations"))
            armature.animations.push_back(readAnimation(animation, bones, frameRate));
        armatures.try_emplace(armature.name, known);
        skeleton.armatures.push_back(std::move(armature));
    }
    return skeleton;
}

AtlasDescription readAtlas(const Json& root)
{
    if (!root.is_object()) throw Damage{"atlas.json describes no atlas"};
    AtlasDescription atlas;
    for (const Json& row : json::list(root, "pictures"))
        atlas.pictures.push_back(
            {json::text(row, "name"),
             {numberOr(row, "x"), numberOr(row, "y"), numberOr(row, "width"), numberOr(row, "height")},
             {numberOr(row, "frameX"), numberOr(row, "frameY"), numberOr(row, "frameWidth"), numberOr(row, "frameHeight")},
             json::flag(row, "rotated")});
    return atlas;
}

Ref<const Skeleton> unpack(const std::string& name, const Bytes& file, TextureReader readTexture)
{
    try {
        // The picture comes last, so damage in either description is found before it is unpacked
        // and decoded.
        const auto skeleton = make<Skeleton>(readSkeleton(json::parse(unzip(file, Bones))));
        const AtlasDescription atlas = readAtlas(json::parse(unzip(file, Atlas)));
        const Texture sheet = readTexture(unzip(file, Picture));
        if (!sheet) throw Damage{"atlas.png is no picture"};
        skeleton->pictures = TextureAtlas(sheet, atlas).pictures();
        // A missing picture is no damage: its name gets an empty entry. As `emplace` succeeds only
        // for a new name, each is logged once, however many looks use it.
        for (const auto& armature : skeleton->armatures)
            for (const auto& bone : armature.bones)
                for (const auto& look : bone.looks)
                    if (!look.image.empty() && skeleton->pictures.emplace(look.image, nullptr).second)
                        logWarning("Skeleton", name, " lacks the picture ", look.image);
        return skeleton;
    } catch (const Damage& damage) {
        logWarning("Skeleton", name, " is damaged: ", damage.what);
        return nullptr;
    }
}

bool isWhole(const std::string& name, const Bytes& file)
{
    try {
        // The contents are thrown away; unpacking to the end is what compares the checksums.
        for (const Entry& entry : {Bones, Atlas, Picture}) unzip(file, entry);
        return true;
    } catch (const Damage& damage) {
        logWarning("Skeleton", name, " is damaged: ", damage.what);
        return false;
    }
}

} // namespace

void checkSkeleton(std::string name, Bytes file, Callback<bool> done)
{
    inBackground([name = std::move(name), file = std::move(file)] { return isWhole(name, file); }, std::move(done));
}

void loadSkeleton(std::string name, Bytes file, Callback<Ref<const Skeleton>> done)
{
    // The reader is made here, on the calling thread, and the worker gets it along with its own
    // name and bytes.
    inBackground(
        [name = std::move(name), file = std::move(file), readTexture = TextureReader()] { return unpack(name, file, readTexture); },
        std::move(done));
}

} // namespace engine
