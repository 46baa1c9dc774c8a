/*
 * Gathers the names that one chapter's rules may use into a set for each kind, and refuses others
 * with a hint. The constructor takes the shared names from the guide tables first, then the
 * chapter's own from its stats, sounds, films, scenes and dialogue. Scenes and dialogue also point
 * at each other's names within the chapter, and these links go through the same require() as the
 * rules. So a set has to be complete before anything is looked up in it.
 */
#include "chapternames.h"

#include <algorithm>
#include <numeric>
#include <regex>
#include <utility>

namespace {

using Row = std::vector<std::string>;

// Where a writer has to look when a name is refused.
const std::map<std::string, std::string> lacks{
    {"OBJECT", "has no bone {} in any of its scenes"},   {"SCENE", "has no scene {} in the table Scene"},
    {"LINE", "has no line {} in its dialogue"},          {"ANSWER", "has no choice with the answer {}"},
    {"TIMEOUT", "has no timed choice that ends in {}"},  {"FILM", "has no film {}"},
    {"STAT", "has no row {} in the table Chapter_Stat"}, {"MUSIC", "finds no sound {} in [music]"},
    {"SOUND", "finds no sound {} in [effects]"},         {"TOOL", "finds no {} in the table Inventory"},
    {"MONOLOGUE", "finds no {} in the table monologue"}, {"POPUP", "finds no {} in the table Popup"},
    {"MISSION", "finds no {} in the table Mission"},     {"MENT", "finds no {} in the table Ment"},
    {"SKILL", "finds no {} in the table Skill"},         {"CARD", "finds no card with the Cue {} in the table Char"},
};

// Says where the names of a kind stand: the sheet and the cell in each row, counted from 0.
struct Column {
    std::string kind, sheet;
    size_t number;
};
const Column sharedNames[]{{"TOOL", "Inventory", 1}, {"MONOLOGUE", "monologue", 1}, {"POPUP", "Popup", 1}, {"MISSION", "Mission", 1},
                           {"MENT", "Ment", 1},      {"SKILL", "Skill", 1},         {"CARD", "Char", 4},   {"CHAPTER", "Chapter", 1}};

// Rows may end early; a cell beyond the end counts as empty.
std::string cell(const Row& row, size_t column) { return column < row.size() ? row[column] : ""; }
// All rows but the first. The sheet must have at least that one.
std::span<const Row> body(const Sheet& sheet) { return std::span(sheet.rows).subspan(1); }

// An empty sheet if there is none of that name.
const Sheet& sheetIn(const TableFiles& files, const std::string& path, const std::string& name)
{
    // Has one blank row, because body() needs a first row to leave out.
    static const Sheet none{"", {{}}};
    if (const auto file = files.find(path); file != files.end())
        for (const Sheet& sheet : file->second)
            if (sheet.name == name) return sheet;
    return none;
}

// The codes of a choice: those of its answers, and last that of its time-out. Empty for a line that only speaks.
Row codesOf(const std::string& script, bool isTimed)
{
    // A colour such as '#F0C67A' has a # of its own, which would split the text in the wrong
    // place.
    static const std::regex fontTag("<font[^>]*>", std::regex::icase);
    const Row parts = split(script.find('#') == script.npos ? script : std::regex_replace(script, fontTag, ""), "#");
    // A question and pairs make an odd count: "Which?#Yes#a#No#b" has five parts, with the codes a
    // and b at 2 and 4. A timed choice with three parts would have a time-out but no answer.
    if (parts.size() % 2 == 0 || (parts.size() == 3 && isTimed)) throw Mistake("is not question#answer#code#answer#code");
    Row codes;
    for (size_t i = 2; i < parts.size(); i += 2) codes.push_back(parts[i]);
    return codes;
}

// Counts the letters to insert, drop or change, so "lamp" and "lump" are 1 apart. One row of the
// usual table is enough: edits[i] stands for the first i letters of `to`, and diagonal keeps the
// value that was just overwritten to its left. Letters are bytes here, so one Korean character can
// count as several.
size_t editsBetween(const std::string& from, const std::string& to)
{
    std::vector<size_t> edits(to.size() + 1);
    std::iota(edits.begin(), edits.end(), 0);
    for (const char letter : from)
        for (size_t i = 1, diagonal = edits[0]++; i <= to.size(); ++i)
            diagonal = std::exchange(edits[i], std::min({edits[i] + 1, edits[i - 1] + 1, diagonal + (letter != to[i - 1])}));
    return edits.back();
}

} // namespace

ChapterNames::ChapterNames(const std::string& key, const std::string& where, const TableFiles& files, const Sounds& sounds,
                           const Products& products)
    : key_(key), where_(where), folder_(key.substr(0, key.size() - 1))
{
    const auto guide = [&](const std::string& name) -> const Sheet& { return sheetIn(files, "data/guideData.zkd", name); };
    for (const auto& [kind, sheet, column] : sharedNames)
        for (const Row& row : body(guide(sheet))) names_[kind].insert(cell(row, column));
    // Ends here for an unknown chapter, before its own names are looked for.
    if (!names_["CHAPTER"].contains(key)) throw Mistake("there is no " + key + " in the table Chapter");

    for (const Row& row : body(guide("Chapter_Stat")))
        if (cell(row, 1) == key) names_["STAT"].insert(cell(row, 5));
    for (const auto& [name, sound] : sounds) {
        if (sound.section == "music") names_["MUSIC"].insert(name);
        if (sound.section == "effects") names_["SOUND"].insert(name);
    }
    // Only films directly in the chapter's folder count: for the folder A1, video/A1/intro.mp4
    // gives the name intro.
    for (const Product& product : products)
        if (const fs::path path = product.path; path.parent_path() == "video/" + folder_ && path.extension() == ".mp4")
            names_["FILM"].insert(path.stem());
    readScenes(guide("Scene"), products);
    readDialogue(files);
}

void ChapterNames::readScenes(const Sheet& scenes, const Products& products)
{
    Row ways;
    for (const Row& row : body(scenes)) {
        // What passes has at least eight cells, so row[1] can be read directly below.
        if (cell(row, 2) != key_ || cell(row, 7).empty()) continue;
        names_["SCENE"].insert(row[1]);
        std::ranges::copy(split(cell(row, 8), "#"), std::back_inserter(ways));

        const auto skeleton = std::ranges::find(products, "scene/" + folder_ + '/' + row[1] + ".skel", &Product::path);
        // The scene's name is already in by now, so a missing skeleton is reported once and not
        // again by each way that leads there.
        if (skeleton == products.end()) {
            complain(where_, key_ + " lacks the skeleton scene/" + folder_ + '/' + row[1]);
            continue;
        }
        // The part before the first underscore is the name: lamp_on and lamp_off are both the
        // object lamp.
        for (const auto& bone : skeleton->bones) names_["OBJECT"].insert(split(bone, "_")[0]);
    }
    // Waits until all scenes are known, since a way may lead to one further down the table. Only
    // what stands before the semicolon is the scene.
    for (const auto& way : ways)
        if (!way.empty()) attempt(where_, [&] { require("SCENE", split(way, ";")[0]); });
}

void ChapterNames::readDialogue(const TableFiles& files)
{
    std::string name = key_;
    // Unsigned, because tolower must not be given a negative value.
    std::ranges::transform(name, name.begin(), [](unsigned char letter) { return std::tolower(letter); });
    const auto lines = [&](const std::string& language) {
        return body(sheetIn(files, "data/script/script_" + name + '_' + language + ".zkd", name));
    };
    const auto first = lines(languages[0]);
    // All codes go in before any link is checked, so a line may lead to a later one.
    for (const Row& line : first) names_["LINE"].insert(cell(line, 1));

    for (size_t i = 0; i < first.size(); ++i)
        attempt("content/tables/script/" + name + ".txt: " + cell(first[i], 1), [&] {
            const std::string link = cell(first[i], 5);
            const bool isTimed = link == "t" || link == "T";
            Row codes = codesOf(cell(first[i], 8), isTimed);
            // Lines are matched by their position in the sheet. Words may differ between
            // languages, but the codes must be the same and in the same order.
            for (const auto& language : languages)
                if (codesOf(cell(lines(language)[i], 8), isTimed) != codes) throw Mistake("has other answers in " + language);

            if (codes.empty() && !link.empty() && link != "none") require("LINE", link);
            // The last code of a timed choice is what happens when time runs out: a and late
            // become the answer a and the time-out late.
            if (isTimed && !codes.empty()) {
                names_["TIMEOUT"].insert(codes.back());
                codes.pop_back();
            }
            names_["ANSWER"].insert(codes.begin(), codes.end());
        });
}

void ChapterNames::require(const std::string& kind, const std::string& name) const
{
    static const std::set<std::string> none;
    // A kind without any names is treated as an empty set. The kind itself must be listed in
    // `lacks`, or at() throws below.
    const auto& known = names_.contains(kind) ? names_.at(kind) : none;
    if (known.contains(name)) return;

    std::string mistake = key_ + ' ' + replaceAll(lacks.at(kind), "{}", name);
    const auto nearest = std::ranges::min_element(known, {}, [&](const std::string& other) { return editsBetween(name, other); });
    // Up to a third of the letters may differ, rounded down: 2 for a name of seven, none for a
    // name of two, which therefore gets no hint.
    if (nearest != known.end() && editsBetween(name, *nearest) <= name.size() / 3) mistake += "; is it " + *nearest + '?';
    throw Mistake(mistake);
}
