/*
 * Draws the pictures that the lists ask for and turns them into products. draw makes one Picture
 * for each number of a run and each language, with its PNG as a recipe; drawPictures does this in
 * parallel and drops doubles. packPictures then sorts the result into atlases and single files by
 * the path of its place, while saveContactSheet puts a choice of it on one sheet.
 */
#include "pictures.h"

#include "atlas.h"
#include "templates.h"

#include <fnmatch.h>
#include <regex>
#include <sstream>

namespace {

// "spark_{01..12}" gives twelve names with their numbers; any other name gives itself.
std::map<int, std::string> runOf(const std::string& name)
{
    static const std::regex run(R"((.*)\{(\d+)\.\.(\d+)\}(.*))");
    std::smatch match;
    // A name without a run counts as number 0, which is then the value of {n}.
    if (!std::regex_match(name, match, run)) return {{0, name}};
    std::map<int, std::string> names;
    for (int n = std::stoi(match[2]); n <= std::stoi(match[3]); ++n) {
        const std::string digits = std::to_string(n);
        // Pads to the width of the first number as written: {08..10} gives 08, 09, 10, and {8..10}
        // gives 8, 9, 10. The lengths are subtracted unsigned, so max must compare as int to see a
        // negative difference.
        names[n] = match.str(1) + std::string(std::max<int>(0, match.length(2) - digits.size()), '0') + digits + match.str(4);
    }
    return names;
}

Parameters parametersOf(const Phrase& phrase, const std::string& language, int n)
{
    Parameters parameters;
    for (const auto& [key, value] : phrase.settings) {
        // A key such as text.en counts for that language only and is stored as plain text. The
        // value can use {n} and {lang}, but no other parameter yet.
        const auto name = split(key, ".");
        if (name.size() == 1 || name[1] == language) parameters[name[0]] = fillIn(value, {{"n", toText(n)}, {"lang", language}});
    }
    const auto size = split(phrase.words[2], "x");
    if (size.size() != 2) throw Mistake("a size is written 64x48, not " + phrase.words[2]);
    // Set last, so the size of the entry wins over settings named w or h.
    parameters["w"] = size[0];
    parameters["h"] = size[1];
    return parameters;
}

Recipe drawn(const std::string& svg, int width, int height)
{
    return {"picture 1 " + digest(svg), [=](const fs::path& file) {
                Canvas canvas(width, height);
                canvas.drawSvg(svg);
                canvas.save(file);
            }};
}

Crop seenOf(const Recipe& png)
{
    // The four numbers are cached as a small text of their own, so the PNG need not be opened
    // again next time. They must be read back in the order in which they are written.
    const Recipe numbers{"seen 1 " + png.ingredients, [png](const fs::path& file) {
                             const auto [x, y, width, height] = Canvas(png.file()).seen();
                             writeFile(file, (std::ostringstream() << x << ' ' << y << ' ' << width << ' ' << height).str());
                         }};
    Crop seen;
    std::istringstream(readFile(numbers.file())) >> seen.x >> seen.y >> seen.width >> seen.height;
    return seen;
}

Pictures draw(const Entry& entry)
{
    std::string text = entry.text;
    // Further lines belong to the same phrase, so parameters may go on below the first line.
    for (const auto& line : entry.more) text += ' ' + line.text;
    const Phrase phrase(text);
    if (phrase.words.size() != 3) throw Mistake("a picture is a name, a template and a size, then parameters as key=value");
    const std::string& path = placeNamed(entry.section);
    // Without {lang} in the path or the name, all languages would end up in the same file, so only
    // the English one is drawn.
    const bool translated = (path + phrase.words[0]).find("{lang}") != std::string::npos;

    Pictures pictures;
    for (const auto& language : languages) {
        if (!translated && language != "en") continue;
        for (const auto& [n, name] : runOf(replaceAll(phrase.words[0], "{lang}", language))) {
            const Parameters parameters = parametersOf(phrase, language, n);
            const int width = toNumber(parameters.at("w")), height = toNumber(parameters.at("h"));
            const Recipe png = drawn(expandTemplate(phrase.words[1], parameters, language), width, height);
            // seenOf needs the finished PNG unless its numbers are cached, so this is where the
            // drawing usually happens, on the worker's thread.
            pictures.push_back({name, entry.where, entry.section, replaceAll(path, "{lang}", language), width, height, png, seenOf(png)});
        }
    }
    return pictures;
}

std::string describe(const Atlas& atlas, const fs::path& path)
{
    std::string xml = "<TextureAtlas imagePath=\"" + path.filename().string() + "\">\n";
    for (const auto& spot : atlas.spots) {
        xml += "  <SubTexture name=\"" + spot.picture.name + '"';
        for (const auto& [name, value] : spot.numbers()) xml += ' ' + name + "=\"" + toText(value) + '"';
        xml += "/>\n";
    }
    return xml + "</TextureAtlas>\n";
}

} // namespace

Pictures drawPictures(const std::vector<Entry>& entries)
{
    // Each worker writes only to its own slot, so no lock is needed and the order of the lists is
    // kept. An entry that fails leaves its slot empty.
    std::vector<Pictures> byEntry(entries.size());
    inParallel(entries.size(), [&](size_t i) { attempt(entries[i].where, [&] { byEntry[i] = draw(entries[i]); }); });

    Pictures pictures;
    std::map<std::string, std::string> firstGiven;
    for (auto& some : byEntry)
        for (auto& picture : some)
            if (const auto [first, isNew] = firstGiven.emplace(picture.path + picture.name, picture.where); isNew)
                pictures.push_back(std::move(picture));
            else
                complain(picture.where, picture.name + " is already drawn at " + first->second);
    return pictures;
}

void packPictures(const Pictures& pictures, Products& products)
{
    std::map<std::string, Pictures> atlases;
    // A path ending in .atf is an atlas shared by its pictures, any other is put in front of the
    // name as it stands, and an empty one is not published.
    for (const auto& picture : pictures)
        if (picture.path.ends_with(".atf"))
            atlases[picture.path].push_back(picture);
        else if (!picture.path.empty())
            products.push_back(
                {picture.path + picture.name + (fs::path(picture.name).has_extension() ? "" : ".png"), picture.where, picture.png});

    for (const auto& [path, members] : atlases)
        attempt(members.back().where, [&] {
            const Atlas atlas(members);
            products.push_back({path, members[0].where, atlas.png()});
            products.push_back({replaceAll(path, ".atf", ".xml"), members[0].where, Recipe::of(describe(atlas, path))});
        });
}

void saveContactSheet(const Pictures& pictures, const std::string& pattern, const fs::path& png)
{
    constexpr int sheetWidth = 1600, gap = 8;
    // Lets three of the largest stand in a row: 8 + 3 * 524 + 2 * 8 = 1596 of 1600.
    constexpr double largest = 524;

    std::vector<std::function<void(Canvas&)>> drawings;
    int x = gap, y = gap, bottom = 0;
    for (const auto& picture : pictures) {
        // fnmatch gives 0 for a match, so a picture is passed over only if neither its name nor
        // its place fits.
        if (fnmatch(pattern.c_str(), picture.name.c_str(), FNM_EXTMATCH) && fnmatch(pattern.c_str(), picture.place.c_str(), FNM_EXTMATCH))
            continue;
        const double scale = std::min(1.0, largest / std::max(picture.width, picture.height));
        // bottom is the lowest edge so far plus the gap, so a new row clears the tallest picture
        // above it.
        if (x + picture.width * scale > sheetWidth) x = gap, y = bottom;
        // Drawing waits, because the height of the sheet is known only after the last picture. The
        // position is copied as it is now; the picture is only referred to.
        drawings.push_back([=, &picture](Canvas& sheet) { sheet.draw(Canvas(picture.png.file()), x, y, scale); });
        x += picture.width * scale + gap;
        bottom = std::max<int>(bottom, y + picture.height * scale + gap);
    }
    if (drawings.empty()) throw Mistake("no picture and no place is named " + pattern);

    Canvas sheet(sheetWidth, bottom);
    sheet.fill(.2, .2, .24);
    for (const auto& draw : drawings) draw(sheet);
    sheet.save(png);
}
